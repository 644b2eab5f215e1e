#include "zqAutoPlayCtrl.h"

zqAutoPlayCtrl::zqAutoPlayCtrl(QObject* parent)
    : QObject(parent)
    , m_global(new zqAutoPlay("global", this))
{
}
