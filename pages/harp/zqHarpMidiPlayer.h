#pragma once

#include "zqMidiOutput.h"

#include <QMutex>
#include <QSet>

/// Plays notes on a MIDI device. Notes may come from any thread, all other calls from the thread that it lives on.
class zqHarpMidiPlayer : public QObject
{
    Q_OBJECT
public:
    /// Takes the output over.
    zqHarpMidiPlayer(zqMidiOutput* output, QObject* parent);
    ~zqHarpMidiPlayer() override;

    const zqMidiOutput* output() const { return m_output; }

    /// Opens a device of the output in place of the one before; an id below 0 only closes that.
    void setMidiOutPort(int id);
    /// General MIDI program, 0 to 127. A device that is opened later gets it too.
    void setInstrument(int instrument);
    void play(uint8_t note, bool enabled);
    /// Releases every note.
    void stop();

private:
    zqMidiOutput* m_output;
    int m_instrument = 0;
    QMutex m_mutex;
    QSet<uint8_t> m_soundingNotes;
};
