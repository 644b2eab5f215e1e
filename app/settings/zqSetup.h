#pragma once

#include "zqProperty.h"
#include "zqPropertyObject.h"

/// The program's global settings. This is what pages and the shell rely on.
class zqSetup : public zqPropertyObject
{
    Q_OBJECT
    ZQ_PROPERTY(bool, isCheckUpdate, true)
    /// Whether the burn and balloon pages are listed from the next start on.
    ZQ_READONLY_PROPERTY(bool, burnPages, false)
public:
    using zqPropertyObject::zqPropertyObject;

    /// False when there is no slider of that id.
    virtual bool setSliderValue(const QString& sliderId, double value) = 0;

public slots:
    /// Reads every setting again, or returns all to their defaults.
    virtual void restore(bool isReset = false) = 0;
};
