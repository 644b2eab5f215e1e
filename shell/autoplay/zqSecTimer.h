#pragma once

#include "zqProperty.h"

#include <QTimer>

/// Fires every few seconds, and tells how far it is.
class zqSecTimer : public QObject
{
    Q_OBJECT
    /// Starting counts from zero.
    ZQ_PROPERTY(bool, isActive, false)
    ZQ_PROPERTY(double, duration, 12) ///< seconds
    ZQ_PROPERTY(bool, isSingleShot, false)
public:
    explicit zqSecTimer(QObject* parent);

    /// 0 to 1, as it will be in `aheadMs` milliseconds.
    float progress(int aheadMs) const;

    /// Counts from zero again if it is active.
    void restart();

public slots:
    void reset() { set_duration(12); }

signals:
    void timeout();

private:
    void onTimeout();

    QTimer m_timer;
};
