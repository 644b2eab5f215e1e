#pragma once

#include <QObject>

#include <array>
#include <memory>

class TempoDetector;
class zqBeatGrid;
class zqSoundData;

/// Follows the tempo of live sound and gives a pulse that falls from 1 to 0 over each beat.
class zqTempoTracker : public QObject
{
    Q_OBJECT
public:
    /// A fast tracker looks three times as often as a slow one. Retrigger: a beat restarts a pulse that still falls.
    zqTempoTracker(bool fast, bool retrigger, QObject* parent);
    ~zqTempoTracker() override;

    /// The first sound needs a library that takes a while to load: better before, on a thread that nobody waits for.
    static void loadLibrary();

    /// One sound block; delta in seconds. Blocks overlap by half, so every second one is analysed. Without
    /// a block only the pulse falls. Where the beats are known, they are taken from there.
    void process(const zqSoundData* data, float delta, const zqBeatGrid* grid = nullptr);

    float output() const { return m_pulse; } ///< 1 on a beat, 0 a beat length later
    float bpm() const { return m_bpm; } ///< 120 until a tempo is found
    float confidence() const { return m_confidence; }

Q_SIGNALS:
    void beatDetected();

private:
    static constexpr int BlockFrames = 1470;

    bool prepareDetector();
    /// Feeds the block to the detector; true when a beat lies in it.
    bool detectBeat(const zqSoundData& data);
    void follow(const zqBeatGrid& grid);
    void acceptTempo();
    void announceBeat();
    void startPulse();

    bool m_retrigger;
    int m_hopSize; ///< samples a detector step
    std::unique_ptr<TempoDetector> m_detector; ///< null before the first sound
    std::array<float, BlockFrames> m_input{};
    bool m_skipBlock = false;
    float m_pulse = 0;
    float m_decayRate = 0; ///< of the pulse, a second
    float m_bpm = 120;
    float m_confidence = 0;
    float m_lastBeatMs = 0; ///< the detector's time of its last beat
};
