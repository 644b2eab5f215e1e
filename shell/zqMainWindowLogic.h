#pragma once

#include "zqProperty.h"
#include "zqStoredObject.h"

#include <QByteArray>
#include <QSize>

/// Size, state and splitter of the main window, kept in the settings.
class zqMainWindowLogic : public zqStoredObject
{
    Q_OBJECT
    Q_PROPERTY(int minimumWidth READ minimumWidth CONSTANT)
    Q_PROPERTY(int minimumHeight READ minimumHeight CONSTANT)
    ZQ_RANGE_PROPERTY(int, width, 920, 1, LargestSide)
    ZQ_RANGE_PROPERTY(int, height, 400, 1, LargestSide)
    /// The window fills the screen; `width` and `height` are what it returns to.
    ZQ_PROPERTY(bool, isMaximized, false)
    ZQ_PROPERTY(QByteArray, splitViewState, {})
public:
    /// A window from a larger screen starts as large as this one allows.
    explicit zqMainWindowLogic(QObject* parent, QSize screen = screenSize());

    static constexpr int minimumWidth() { return 920; }
    static constexpr int minimumHeight() { return 400; }

private:
    static QSize screenSize();

    static constexpr int LargestSide = 9999;
};
