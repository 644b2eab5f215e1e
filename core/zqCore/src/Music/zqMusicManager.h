#pragma once

#include "zqMusic.h"

#include <QObject>

#include <array>
#include <atomic>
#include <memory>

class MusicFeature1;
class zqAudioBasic;
class zqBeatDetector;
class zqHybridAnima;
class zqHybridAutoColor2;
class zqHybridColorPalette;
class zqHybridFlash;
class zqManualBpm;
class zqManualBpmBeat;
class zqMusicReactor;
class zqSoundData;
class zqSpectAdvanced;
class zqTempoAC;
class zqTempoTracker;
class zqVantrelBeat;
class zqVantrelGate;
class zqVantrelPeaks;
class zqVantrelSpectrum;

/// The hub of the music analysis: runs every analyser on every sound block and publishes what they hear.
/// The functions may be called from any thread. Content and effects read `zqMusic` on the task thread, and the
/// analysers themselves only for what it doesn't tell.
class zqMusicManager : public QObject
{
    Q_OBJECT

    struct Analysers;
    const std::unique_ptr<Analysers> m_own; ///< what everybody else only reads; first, for the members below lead there

public:
    explicit zqMusicManager(QObject* parent = nullptr);
    ~zqMusicManager() override;

    /// The one that content and effects hear: the core's, or that of a program without a core. Null without music.
    static const zqMusicManager* heard() { return s_heard; }
    /// Null ends that. While neither content nor effects run.
    static void setHeard(const zqMusicManager* music) { s_heard = music; }

    /// Task thread: one sound block; `delta` is its time in seconds.
    void updateWith(const std::shared_ptr<zqSoundData>& data, float delta);

    /// @name Levels of the last block, 0 before the first
    float bass() const { return m_bass; } ///< 0 to 1
    float mids() const { return m_mids; } ///< 0 to 2
    float high() const { return m_high; } ///< 0 to 3
    float volumePowerPre() const { return m_volumePowerPre; } ///< before the automatic gain
    float volumePowerPost() const { return m_volumePowerPost; } ///< after it
    int soundLevel() const { return m_soundLevel; } ///< 0 to 100, 0 below the sound gate
    /// The highest of the last second, 0 in silence: what tells whether there is music to shine to.
    int heldSoundLevel() const { return m_heldSoundLevel; }
    /// The level before the automatic gain and the sound gate, 0 to 100.
    int realSoundLevel() const { return m_realSoundLevel; }
    void setRealSoundLevel(int level) { m_realSoundLevel = level; }

    /// Judged once, before the automatic gain. The other is a name that content knows it by.
    bool isSilent() const { return m_isSilent; }
    bool isSilent2() const { return m_isSilent; }
    /// Since the start of the program; on the task thread.
    bool hasHeardMusic() const { return m_hasHeardMusic; }

    /// @name Tempo in beats a minute: the manual one when it is enabled, else the one heard times the modifier
    float bestBpm() const;
    float slowBpm() const;
    void setBpmModifier(float factor) { m_bpmModifier = factor; }

    zqManualBpm* manualBpm() const { return m_manualBpm; }
    zqManualBpmBeat* manualBpmBeat() const { return m_manualBpmBeat; }
    const zqVantrelPeaks* peaks() const;
    const zqTempoTracker* tempoTrackerFast() const;
    const zqTempoTracker* tempoTrackerSlow() const;
    /// The beats that are heard, whatever the manual tempo.
    const zqBeatDetector* beatDetector() const;
    /// How much of the time to the next `beatDetected` has passed, 0 to 1.
    float beatProgress() const;

    /// What content hears of the last block; on the task thread.
    const zqMusic& music() const { return m_music; }

    /// A beat falls on the last block.
    bool isBeat() const { return m_isBeat; }
    /// Where the music stands in its beats, at the tempo of `bestBpm`: whole on a beat, and counted up to
    /// `BeatsCounted`.
    float beatPlace() const { return m_beatPlace; }
    static constexpr int BeatsCounted = 256;

    /// @name The analysers, each run once a block
    const zqTempoAC* const m_tempoAc20;
    const zqTempoAC* const m_tempoAc40;
    const zqTempoAC* const m_tempoAc117;
    const zqTempoAC* const m_tempoAc175;
    const MusicFeature1* const m_musicFeature;
    const zqMusicReactor* const m_musicReactor1;
    const zqMusicReactor* const m_musicReactor2;
    const zqMusicReactor* const m_musicReactor3;
    const zqMusicReactor* const m_musicReactor4;
    const zqMusicReactor* const m_musicReactor5;
    const zqVantrelBeat* const m_vantrelBeat;
    const zqVantrelGate* const m_vantrelGate;
    const zqVantrelSpectrum* const m_vantrelSpectrum;
    const zqAudioBasic* const m_audioBasic;
    const zqSpectAdvanced* const m_spectAdvanced808;

    /// @name What several analysers say together, 0 to 1
    const float& m_hybridPulse; ///< rhythm
    const float& m_hybridSpectral; ///< surprise in one band
    const float& m_hybridWarm; ///< the beat that returns
    const float& m_hybridFresh; ///< sounds not heard for a while

    const zqHybridAnima* const m_hybridAnima;
    const zqHybridAutoColor2* const m_hybridAutoColor2;
    const zqHybridColorPalette* const m_hybridColorPalette;
    const zqHybridFlash* const m_hybridFlash;

signals:
    /// After every block, on the task thread.
    void updated();
    /// A beat of the manual tempo when it is enabled, else one heard; on the manager's thread.
    void beatDetected();

private:
    static inline const zqMusicManager* s_heard = nullptr;

    void publishLevels(const zqSoundData& data);
    void runReactors(const zqSoundData* data);
    void runVantrel(const zqSoundData* data);
    void runSpectrum(const zqSoundData* data);
    void runTempo(const zqSoundData* data, float delta);
    void combine();
    void runHybrids();
    void chooseTempo();
    void runBeat(float delta);
    void countBeats(float delta);
    void publish();

    zqManualBpm* m_manualBpm;
    zqManualBpmBeat* m_manualBpmBeat;
    std::atomic<bool> m_isBeat{false};
    std::atomic<float> m_beatPlace{0};
    std::array<int, 60> m_soundLevels{}; ///< of the last second
    bool m_hasHeardMusic = false;
    zqMusic m_music;

    /// Copies for readers on other threads.
    std::atomic<float> m_bass{0};
    std::atomic<float> m_mids{0};
    std::atomic<float> m_high{0};
    std::atomic<float> m_volumePowerPre{0};
    std::atomic<float> m_volumePowerPost{0};
    std::atomic<int> m_soundLevel{0};
    std::atomic<int> m_heldSoundLevel{0};
    std::atomic<int> m_realSoundLevel{0};
    std::atomic<bool> m_isSilent{true};
    std::atomic<float> m_selectedBpm{60}; ///< as the selector starts
    std::atomic<float> m_slowBpm{0};
    std::atomic<float> m_bpmModifier{1};
};
