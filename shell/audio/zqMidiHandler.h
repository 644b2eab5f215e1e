#pragma once

#include "zqDeviceChoice.h"
#include "zqMidiInput.h"
#include "zqMidiOutput.h"
#include "zqStoredObject.h"

/// The user's choice of the MIDI device that plays the show and of the one that shows it on its lights, both remembered
/// by name. Passes on what the chosen input plays.
class zqMidiHandler : public zqStoredObject
{
    Q_OBJECT
    /// Switched off by pages that listen to the chosen input themselves: both devices are closed then, until other ones
    /// are chosen.
    ZQ_PROPERTY(bool, isActive, true)
    ZQ_READONLY_PROPERTY(bool, isInputActive, false)
    /// In both lists row 0 is "No".
    Q_PROPERTY(zqSoundDeviceInfoModel* midiInputModel READ midiInputModel CONSTANT)
    ZQ_PROPERTY(int, currentMidiInputIndex, 0)
    /// 0 to 15, or -1 to hear all channels.
    ZQ_RANGE_PROPERTY(int, currentMidiInputChannelIndex, -1, -1, 15)
    ZQ_RANGE_PROPERTY(int, currentMidiOutputChannelIndex, 0, 0, 15)
    Q_PROPERTY(zqSoundDeviceInfoModel* midiOutputModel READ midiOutputModel CONSTANT)
    ZQ_PROPERTY(int, currentMidiOutputIndex, 0)
public:
    explicit zqMidiHandler(QObject* parent);
    /// Takes both over.
    zqMidiHandler(zqMidiInput* input, zqMidiOutput* output, QObject* parent);

    zqSoundDeviceInfoModel* midiInputModel() const { return m_inputs->model(); }
    zqSoundDeviceInfoModel* midiOutputModel() const { return m_outputs->model(); }
    /// Invalid for "No".
    zqMidiInfo chosenInput() const { return m_inputs->chosenMidi(); }
    zqMidiOutput* output() const { return m_output; }

signals:
    /// Of the chosen channel.
    void noteReceived(zqMidiNote note);
    /// Of every channel.
    void messageReceived(zqMidiCCMessage message);

private:
    void restoreChannels();

    void onActiveChanged(bool isActive);
    void onNoteReceived(const zqMidiNote& note);
    void startMidiInput();
    void startMidiOutput();
    void stopMidiInput();

    zqMidiInput* m_input;
    zqMidiOutput* m_output;
    zqDeviceChoice* m_inputs;
    zqDeviceChoice* m_outputs;
};
