#pragma once

#include "zqProperty.h"
#include "zqPropertyObject.h"
#include "zqVisualizeItem.h"

#include <QMap>

/// A named list of visualizers that a page shows as one tile and plays as one unit.
/// This is what pages and the shell rely on.
class zqVisGroup : public zqPropertyObject
{
    Q_OBJECT
    ZQ_READONLY_PROPERTY(QString, groupId, {})
    ZQ_PROPERTY(QString, title, {})
    /// An active group plays its current visualizer.
    ZQ_PROPERTY(bool, isActive, false)
    /// Whether steps between groups visit this one.
    ZQ_PROPERTY(bool, isAutoEnabled, true)
    ZQ_READONLY_PROPERTY(QString, contentTitle, {})
    ZQ_READONLY_PROPERTY(QString, contentIcon, {})
public:
    using zqPropertyObject::zqPropertyObject;

    /// One-time set-up once the entries are there; the page that takes the group calls it.
    virtual void init() = 0;
    virtual bool isInited() const = 0;
    /// The entries by their id.
    virtual QMap<QString, zqVisualizeItem> visualizers() const = 0;
    /// False when the group has no such entry.
    virtual bool setCurrentVisualizer(const QString& id) = 0;
    /// Ticks the current entry, or unticks it.
    virtual void toggleSelected() = 0;
    virtual void resetSettings() = 0;
};
