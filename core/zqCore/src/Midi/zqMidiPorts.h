#pragma once

#include "zqMidiInfo.h"

#include <QList>
#include <QObject>
#include <QTimer>

#include <memory>

namespace coremidi {
class System;
}

/// Knows which MIDI devices are plugged in; one look at the system serves every input.
class zqMidiPorts : public QObject
{
    Q_OBJECT
public:
    explicit zqMidiPorts(coremidi::System& system);
    /// The ports of this machine; they live as long as somebody holds them.
    static std::shared_ptr<zqMidiPorts> shared();

    coremidi::System& system() const { return m_system; }
    const QList<zqMidiInfo>& devices() const { return m_devices; }
    /// Looks again; happens by itself every 2 s.
    void check();

signals:
    void deviceAdded(const zqMidiInfo& info);
    void deviceRemoved(const zqMidiInfo& info);
    /// After each look.
    void checked();

private:
    QList<zqMidiInfo> present() const;

    coremidi::System& m_system;
    QList<zqMidiInfo> m_devices;
    QTimer m_timer;
};
