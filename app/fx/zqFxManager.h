#pragma once

#include "zqProperty.h"
#include "zqPropertyObject.h"

/// The effect manager. This is what pages, autoplay and the shell rely on.
class zqFxManager : public zqPropertyObject
{
    Q_OBJECT
    /// Follows the current page: pages without effects switch it off.
    ZQ_PROPERTY(bool, isEnabled, false)
    /// Set while calibration content is shown, which no effect may touch.
    ZQ_PROPERTY(bool, isBlocked, false)
    /// Enabled and not blocked.
    ZQ_READONLY_PROPERTY(bool, isActive, false)
public:
    using zqPropertyObject::zqPropertyObject;

    /// Applies the effect with this unique id. The current group is searched first; when another one holds the
    /// effect, that group becomes current. False when no group does.
    virtual bool setCurrentEffect(const QString& uid) = 0;

public slots:
    /// Another random effect while the current group is in its random mode; otherwise nothing.
    virtual void nextIfRandom() = 0;
};
