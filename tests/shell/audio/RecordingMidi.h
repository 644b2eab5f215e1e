#pragma once

#include "zqMidiClient.h"

#include <mutex>

/// The MIDI system that a `RecordingClient` sends to. The test plugs devices and reads what they got.
class RecordingMidi
{
public:
    using Message = std::vector<unsigned char>;

    /// Everything sent so far, if it is as many messages or more within a second.
    std::vector<Message> sent(size_t count) const;
    void forget();

    QStringList ports{"Keys", "Pad"};
    bool isBusy = false;
    int openPort = -1;

private:
    friend class RecordingClient;
    mutable std::mutex m_mutex;
    std::vector<Message> m_sent;
};

class RecordingClient : public zqMidiClient
{
public:
    explicit RecordingClient(RecordingMidi& midi)
        : m_midi(midi)
    {
    }

    QStringList portNames() override { return m_midi.ports; }
    bool openPort(int number) override
    {
        m_midi.openPort = m_midi.isBusy ? -1 : number;
        return isPortOpen();
    }
    void closePort() override { m_midi.openPort = -1; }
    bool isPortOpen() const override { return m_midi.openPort >= 0; }
    void send(const std::vector<unsigned char>& message) override
    {
        std::lock_guard lock(m_midi.m_mutex);
        if (isPortOpen())
            m_midi.m_sent.push_back(message);
    }

private:
    RecordingMidi& m_midi;
};
