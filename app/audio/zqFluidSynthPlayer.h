#pragma once

#include "zqProperty.h"
#include "zqSoundDeviceInfo.h"

#include <QSet>

#include <memory>

struct _fluid_audio_driver_t;
struct _fluid_hashtable_t;
struct _fluid_synth_t;

/// Plays single notes on an instrument of its soundfonts. Load the driver while notes may come: it holds the sound
/// output and a thread.
class zqFluidSynthPlayer : public QObject
{
    Q_OBJECT
    Q_PROPERTY(QStringList instruments READ instruments CONSTANT)
    ZQ_PROPERTY(int, instrument, 0) ///< index of `instruments`
public:
    explicit zqFluidSynthPlayer(QObject* parent = nullptr);
    ~zqFluidSynthPlayer() override;

    QStringList instruments() const { return m_instruments; }
    bool isNotePlaying(uint8_t note) const { return m_soundingNotes.contains(note); }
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
    /// A note was started or released.
    void notePlayed(uint8_t note, bool enabled);

private:
    struct Delete
    {
        void operator()(_fluid_hashtable_t* settings) const;
        void operator()(_fluid_synth_t* synth) const;
        void operator()(_fluid_audio_driver_t* driver) const;
    };

    void createSynth();
    void loadInstrument();
    bool initSoundFont(const QString& fileName, int program);
    void unloadSoundFont();

    QStringList m_instruments;
    bool m_isInstrumentLoaded = false;
    int m_soundFont = -1; ///< the synthesizer's number for it, -1 for none
    QSet<uint8_t> m_soundingNotes;
    std::unique_ptr<_fluid_hashtable_t, Delete> m_settings;
    std::unique_ptr<_fluid_synth_t, Delete> m_synth; ///< null before the first driver
    std::unique_ptr<_fluid_audio_driver_t, Delete> m_driver; ///< null while unloaded
};
