#pragma once

#include "zqProperty.h"
#include "zqSoundDeviceInfo.h"
#include "zqWorkerThread.h"

#include <QMutex>
#include <QSet>

#include <atomic>

/// Plays single notes on an instrument of its soundfonts. Load the driver while notes may come: it holds the sound
/// output. Opening that and reading a soundfont take their time, so the synthesizer has a thread of its own and nobody
/// waits for it: `play` and `stop` return at once, on any thread.
class zqFluidSynthPlayer : public QObject
{
    Q_OBJECT
    Q_PROPERTY(QStringList instruments READ instruments CONSTANT)
    ZQ_PROPERTY(int, instrument, 0) ///< index of `instruments`
public:
    explicit zqFluidSynthPlayer(QObject* parent = nullptr);
    /// A thread that hangs in a dead sound output is left behind.
    ~zqFluidSynthPlayer() override;

    QStringList instruments() const { return m_instruments; }
    /// From `play` on; any thread.
    bool isNotePlaying(uint8_t note) const;
    /// The entry of this player in a list of outputs.
    zqSoundDeviceInfo availableOutput() const;

public slots:
    void loadDriver();
    /// Ends all notes first.
    void unloadDriver();

    /// Starts or releases a note.
    void play(uint8_t note, bool enabled);
    /// Releases every note.
    void stop();
    void resetSettings() { set_instrument(0); }

signals:
    /// A note was started or released; on the thread that called.
    void notePlayed(uint8_t note, bool enabled);

private:
    class Worker;

    QStringList m_instruments;
    std::atomic<bool> m_isLoaded{false}; ///< wanted, at least
    mutable QMutex m_mutex;
    QSet<uint8_t> m_soundingNotes;
    zqWorkerThread<Worker> m_worker;
};
