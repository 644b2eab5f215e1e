#include "zqHarpPlayer.h"

static constexpr int SynthShift = 12; ///< half tones: the soundfonts are at their best an octave higher

zqHarpPlayer::zqHarpPlayer(zqMidiOutput* output, QObject* parent)
    : QObject(parent)
    , m_midi(output, nullptr)
{
}

void zqHarpPlayer::setOutputDevice(const zqSoundDeviceInfo& device)
{
    const QMutexLocker lock(&m_mutex);
    m_type = device.type();
    const bool isSynth = m_type == zqSoundDeviceInfo::Stub;
    isSynth ? m_synth.stop() : m_synth.unloadDriver();
    m_midi.setMidiOutPort(m_type == zqSoundDeviceInfo::Midi ? zqMidiInfo::fromSoundDeviceInfo(device).id() : -1);
    if (isSynth)
        m_synth.loadDriver();
}

void zqHarpPlayer::play(uint8_t note, bool enabled)
{
    const QMutexLocker lock(&m_mutex);
    if (m_type == zqSoundDeviceInfo::Stub)
        m_synth.play(uint8_t(note + SynthShift), enabled);
    else if (m_type == zqSoundDeviceInfo::Midi)
        m_midi.play(note, enabled);
}

void zqHarpPlayer::stop()
{
    m_synth.stop();
    m_midi.stop();
}
