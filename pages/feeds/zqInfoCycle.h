#pragma once

#include "zqProperty.h"

#include <QTimer>
#include <QVariant>

#include <map>

/// What a service has to show, under numbers of its own. One entry is current; while the cycle runs, the enabled ones
/// take turns. Main thread.
class zqInfoCycle : public QObject
{
    Q_OBJECT
    ZQ_READONLY_PROPERTY(int, currentCycle, None)
    ZQ_PROPERTY(double, durationSec, DefaultSeconds) ///< of each turn
public:
    static constexpr int None = -1;
    static constexpr double DefaultSeconds = 30;

    explicit zqInfoCycle(QObject* parent);

    /// Invalid when there is nothing current.
    QVariant getCurrentInfo() const;
    /// To the next enabled entry; from the last one to the first.
    void nextCycle();

public slots:
    void setActive(bool active);
    /// The first enabled entry becomes current at once, and a disabled one never stays it.
    void setEnabled(int index, bool enabled);
    void setInfo(int index, const QVariant& info);

signals:
    void infoChanged(int index, QVariant info);

private:
    struct Entry
    {
        bool isEnabled = false;
        QVariant info;
    };

    std::map<int, Entry> m_entries;
    QTimer m_timer;
};
