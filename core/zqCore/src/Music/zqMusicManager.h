#pragma once

#include "zqSpectrumFrame.h"

#include <QObject>

#include <atomic>
#include <memory>

class MusicFeature1;
class zqAudioBasic;
class zqBeatDetector;
class zqBeatFresh;
class zqBeatWarm;
class zqBpmBeatDetector;
class zqHybridAnima;
class zqHybridAutoColor2;
class zqHybridColorPalette;
class zqHybridFlash;
class zqManualBpm;
class zqManualBpmBeat;
class zqMusicReactor;
class zqNewTempo;
class zqSilentThree;
class zqSoundData;
class zqSoundGate;
class zqSpectAdvanced;
class zqSpectrogram;
class zqTempoAC;
class zqTempoTracker;
class zqVantrelBeat;
class zqVantrelBpmSelector;
class zqVantrelGate;
class zqVantrelPeaks;
class zqVantrelSpectrum;

/// The hub of the music analysis: runs every analyser on every sound block and publishes what they hear.
/// The functions may be called from any thread. The analysers themselves are for content on the task thread,
/// which reads them directly and includes the headers of those it needs.
class zqMusicManager : public QObject
{
    Q_OBJECT
public:
    explicit zqMusicManager(QObject* parent = nullptr);
    ~zqMusicManager() override;

    /// Task thread: one sound block; `delta` is its time in seconds.
    void updateWith(std::shared_ptr<zqSoundData> data, float delta);

    /// @name Levels of the last block, 0 before the first
    float bass() const { return m_bass; } ///< 0 to 1
    float mids() const { return m_mids; } ///< 0 to 2
    float high() const { return m_high; } ///< 0 to 3
    float volumePowerPre() const { return m_volumePowerPre; } ///< before the automatic gain
    float volumePowerPost() const { return m_volumePowerPost; } ///< after it
    int soundLevel() const { return m_soundLevel; } ///< 0 to 100, 0 below the sound gate
    /// The level before the sound gate, 0 to 100.
    int realSoundLevel() const { return m_realSoundLevel; }
    void setRealSoundLevel(int level) { m_realSoundLevel = level; }

    /// @name Silence: by level, by rhythm (also as an amount of 0 to 1), and against the recent past
    bool isSilent() const { return m_isSilent; }
    bool isSilent2() const { return m_isSilent2; }
    float isSilent2float() const { return m_silenceAmount; }
    bool isSilent3() const { return m_isSilent3; }

    /// @name Tempo in beats a minute: the manual one when it is enabled, else the one heard times the modifier
    float bestBpm() const;
    float slowBpm() const;
    void setBpmModifier(float factor) { m_bpmModifier = factor; }

    zqVantrelPeaks* peaks() const { return m_peaks.get(); }
    zqManualBpm* manualBpm() const { return m_manualBpm; }
    zqManualBpmBeat* manualBpmBeat() const { return m_manualBpmBeat; }
    zqTempoTracker* tempoTrackerFast() const { return m_tempoTrackerFast.get(); }
    zqTempoTracker* tempoTrackerSlow() const { return m_tempoTrackerSlow.get(); }
    zqBeatDetector* beatDetector() const { return m_beatDetector.get(); }

    /// @name The analysers, each run once a block
    std::unique_ptr<zqTempoAC> m_tempoAc20;
    std::unique_ptr<zqTempoAC> m_tempoAc40;
    std::unique_ptr<zqTempoAC> m_tempoAc117;
    std::unique_ptr<zqTempoAC> m_tempoAc175;
    std::unique_ptr<MusicFeature1> m_musicFeature;
    std::unique_ptr<zqMusicReactor> m_musicReactor1;
    std::unique_ptr<zqMusicReactor> m_musicReactor2;
    std::unique_ptr<zqMusicReactor> m_musicReactor3;
    std::unique_ptr<zqMusicReactor> m_musicReactor4;
    std::unique_ptr<zqMusicReactor> m_musicReactor5;
    std::unique_ptr<zqVantrelBeat> m_vantrelBeat;
    std::unique_ptr<zqVantrelGate> m_vantrelGate;
    std::unique_ptr<zqVantrelSpectrum> m_vantrelSpectrum;
    std::unique_ptr<zqAudioBasic> m_audioBasic;
    std::unique_ptr<zqSpectAdvanced> m_spectAdvanced808;
    zqSpectrumFrame m_spectrumFrame;

    /// @name What several analysers say together, 0 to 1
    float m_hybridPulse = 0; ///< rhythm
    float m_hybridSpectral = 0; ///< surprise in one band
    float m_hybridWarm = 0; ///< the beat that returns
    float m_hybridFresh = 0; ///< sounds not heard for a while

    std::unique_ptr<zqHybridAnima> m_hybridAnima;
    std::unique_ptr<zqHybridAutoColor2> m_hybridAutoColor2;
    std::unique_ptr<zqHybridColorPalette> m_hybridColorPalette;
    std::unique_ptr<zqHybridFlash> m_hybridFlash;

signals:
    /// After every block, on the task thread.
    void updated();

private:
    void publishLevels(const zqSoundData& data);
    void runReactors(const zqSoundData* data);
    void runVantrel(const zqSoundData* data);
    void runSpectrum(const zqSoundData* data);
    void runTempo(const zqSoundData* data, float delta);
    void combine();
    void runHybrids(float delta);
    void chooseTempo();
    void runBeat(float delta);
    void publish();

    std::unique_ptr<zqSpectrogram> m_spectrogram;
    std::unique_ptr<zqSpectrogram> m_noisedSpectrogram;
    std::unique_ptr<zqSpectAdvanced> m_spectAdvanced303;
    std::unique_ptr<zqSoundGate> m_soundGate;
    std::unique_ptr<zqSilentThree> m_silentThree;
    zqManualBpm* m_manualBpm;
    zqManualBpmBeat* m_manualBpmBeat;
    std::unique_ptr<zqNewTempo> m_newTempo;
    std::unique_ptr<zqVantrelBpmSelector> m_bpmSelector;
    std::unique_ptr<zqVantrelPeaks> m_peaks;
    std::unique_ptr<zqTempoTracker> m_tempoTrackerFast;
    std::unique_ptr<zqTempoTracker> m_tempoTrackerSlow;
    std::unique_ptr<zqBeatWarm> m_beatWarm;
    std::unique_ptr<zqBeatFresh> m_beatFresh;
    std::unique_ptr<zqBeatDetector> m_beatDetector;
    std::unique_ptr<zqBpmBeatDetector> m_bpmBeatDetector;
    int m_silentBlocks = 0; ///< in a row

    /// Copies for readers on other threads.
    std::atomic<float> m_bass{0};
    std::atomic<float> m_mids{0};
    std::atomic<float> m_high{0};
    std::atomic<float> m_volumePowerPre{0};
    std::atomic<float> m_volumePowerPost{0};
    std::atomic<int> m_soundLevel{0};
    std::atomic<int> m_realSoundLevel{0};
    std::atomic<bool> m_isSilent{false};
    std::atomic<bool> m_isSilent2{true};
    std::atomic<float> m_silenceAmount{0};
    std::atomic<bool> m_isSilent3{false};
    std::atomic<float> m_selectedBpm{60}; ///< as the selector starts
    std::atomic<float> m_slowBpm{0};
    std::atomic<float> m_bpmModifier{1};
};
