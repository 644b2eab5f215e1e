#pragma once

#include "zqMidiInfo.h"
#include "zqSoundStubDevice.h"

class zqMidiInput;

/// A MIDI device as sound input: the notes go to the shared record, the sound analysis hears silence.
class zqMidiDevice : public zqSoundStubDevice
{
    Q_OBJECT
public:
    explicit zqMidiDevice(QObject* parent = nullptr);

    static void registerMetaType();

    void start(const zqMidiInfo& info);
    void stop() override;
    QList<zqMidiInfo> getDevices() const;
    zqMidiInput* input() const { return m_input; }

private:
    zqMidiInput* m_input;
};
