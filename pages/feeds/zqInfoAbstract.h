#pragma once

#include "zqInfoCycle.h"

#include <QStringList>

/// A service of an info page: a list to choose from, and what to show of the chosen item. It works while it is active.
/// A service puts its content into `cycle()`; what is current there becomes its `info`. Main thread.
class zqInfoAbstract : public QObject
{
    Q_OBJECT
    ZQ_PROPERTY(bool, active, false)
    /// Text, a list of texts, a `zqCounterInfo` or a `zqNewsInfo`; invalid for nothing new.
    ZQ_READONLY_PROPERTY(QVariant, info, {})
    ZQ_READONLY_PROPERTY(QString, contentTitle, {})
    ZQ_READONLY_PROPERTY(QStringList, items, {})
    /// Row of the chosen item; steps of the page and of autoplay change it.
    ZQ_PROPERTY(int, currentIndex, 0)
public:
    explicit zqInfoAbstract(QObject* parent);

    zqInfoCycle* cycle() const { return m_cycle; }
    /// Whether `info` changes because the user corrects what is on show, which then runs on.
    virtual bool isCorrecting() const { return false; }

public slots:
    /// Of each turn, where several entries take turns.
    void set_durationSec(double seconds) { m_cycle->set_durationSec(seconds); }
    virtual void resetSettings() { m_cycle->set_durationSec(zqInfoCycle::DefaultSeconds); }

protected:
    /// Nobody sees the new list with the row of the old one. True when the row has changed.
    bool setItems(const QStringList& items, int currentIndex);

    /// @name What a service fills in
    virtual void activateImpl() { }
    /// When the service becomes active, and every 10 s from then on.
    virtual void refreshCounterImpl() { }

private:
    void onActiveChanged(bool active);
    void updateCurrentInfo() { update_info(m_cycle->getCurrentInfo()); }

    zqInfoCycle* m_cycle;
    QTimer m_counterTimer;
};
