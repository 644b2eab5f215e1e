#pragma once

#include "zqProperty.h"
#include "zqStoredObject.h"

#include <QByteArray>

/// Size and splitter of the main window, kept in the settings.
class zqMainWindowLogic : public zqStoredObject
{
    Q_OBJECT
    Q_PROPERTY(int minimumWidth READ minimumWidth CONSTANT)
    Q_PROPERTY(int minimumHeight READ minimumHeight CONSTANT)
    Q_PROPERTY(int defaultWidth READ defaultWidth CONSTANT)
    ZQ_RANGE_PROPERTY(int, width, 920, 1, LargestSide)
    ZQ_RANGE_PROPERTY(int, height, 400, 1, LargestSide)
    ZQ_PROPERTY(QByteArray, splitViewState, {})
public:
    explicit zqMainWindowLogic(QObject* parent);

    static constexpr int minimumWidth() { return 920; }
    static constexpr int minimumHeight() { return 400; }
    static constexpr int defaultWidth() { return 920; }

private:
    static constexpr int LargestSide = 9999;
};
