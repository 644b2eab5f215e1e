#pragma once

#include "zqProperty.h"

#include <QObject>

class QKeyEvent;

/// Records the key that the user wants as a hotkey. This is what the window's key filter relies on.
class zqAbstractHotkeyManager : public QObject
{
    Q_OBJECT
    /// True while the next key is recorded and must act on nothing else.
    ZQ_READONLY_PROPERTY(bool, isSetMode, false)
public:
    using QObject::QObject;

    virtual void setShortcut(QKeyEvent* event) = 0;
};
