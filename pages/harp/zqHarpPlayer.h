#pragma once

#include "zqFluidSynthPlayer.h"
#include "zqHarpMidiPlayer.h"

/// Sounds the harp's notes, on the built-in synthesizer or on a MIDI device. Notes may come from any thread, all other
/// calls from the thread that it lives on.
class zqHarpPlayer : public QObject
{
    Q_OBJECT
public:
    /// Takes the MIDI output over.
    zqHarpPlayer(zqMidiOutput* output, QObject* parent);

    zqFluidSynthPlayer* synth() { return &m_synth; }
    zqHarpMidiPlayer* midi() { return &m_midi; }

    /// Ends all notes, and opens this output in place of the one before.
    void setOutputDevice(const zqSoundDeviceInfo& device);
    /// The same without a new output.
    void closeOutput() { setOutputDevice({}); }
    void play(uint8_t note, bool enabled);
    /// Releases every note.
    void stop();

private:
    QMutex m_mutex; ///< no note comes between two outputs
    zqSoundDeviceInfo::Type m_type = zqSoundDeviceInfo::None; ///< of the output
    zqFluidSynthPlayer m_synth;
    zqHarpMidiPlayer m_midi;
};
