#include "zqFontSupport.h"

#include <QDebug>

void zqFontSupport::set3d(bool, bool)
{
    qWarning() << "set3d"
               << "stub is used";
}

void zqFontSupport::setLetterSpace(double)
{
    qWarning() << "setLetterSpace"
               << "stub is used";
}

void zqFontSupport::setSpeed(float)
{
    qWarning() << "setSpeed"
               << "stub is used";
}

void zqFontSupport::setTextSize(float)
{
    qWarning() << "setTextSize"
               << "stub is used";
}
