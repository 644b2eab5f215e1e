#pragma once

#include "zqProperty.h"
#include "zqPropertyObject.h"

#include <QStringList>

class zqVisGroup;
class zqVisGroupManager;

/// What the pop-up of a visualizer edits: the visualizer's own effect, and how long autoplay stays on it. Every change
/// reaches the visualizer's group at once.
class zqVisSetup : public zqPropertyObject
{
    Q_OBJECT
    /// Of "Saved" and of a playlist that is being put together, this is the visualizer in its own group.
    ZQ_READONLY_PROPERTY(QString, visId, {})
    ZQ_READONLY_PROPERTY(QString, groupId, {})
    ZQ_READONLY_PROPERTY(QString, visTitle, {})
    ZQ_READONLY_PROPERTY(bool, isDurationAssigned, false)
    ZQ_READONLY_PROPERTY(double, duration, DefaultDuration) ///< seconds
    /// The choice of effects; the first one stands for whatever runs at the moment of the choice.
    Q_PROPERTY(QStringList effects READ effects CONSTANT)
    ZQ_READONLY_PROPERTY(bool, isEffectAssigned, false)
    ZQ_READONLY_PROPERTY(int, effectIndex, 0)
public:
    static constexpr double DefaultDuration = 12;

    explicit zqVisSetup(QObject* parent);
    /// Not owned.
    void initGroupManager(zqVisGroupManager* groupManager) { m_groupManager = groupManager; }

    QStringList effects() const { return m_effects; }

public slots:
    void setVisualizer(const QString& groupId, const QString& id);
    /// Lets go of the visualizer.
    void reset();

    void setIsDurationAssigned(bool isAssigned);
    /// Texts that are no number do nothing.
    void setDuration(const QString& seconds);
    void setIsEffectAssigned(bool isAssigned);
    void setEffectIndex(int index);

private:
    zqVisGroup* findGroup(const QString& id) const;
    /// Tells the managers that show the visualizer, each with the id that it has there.
    template <class Change> void forEachManager(Change change) const;
    void applyDuration();
    void applyEffect();

    zqVisGroupManager* m_groupManager = nullptr;
    const QStringList m_effects;
};
