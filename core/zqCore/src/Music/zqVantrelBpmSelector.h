#pragma once

#include <array>

/// Makes one tempo out of three estimates that each err in their own way: by an octave, by a third, or by jitter.
class zqVantrelBpmSelector
{
public:
    /// One sound block's estimates in bpm: of the fast tempo tracker, the beat analyser and the peak analyser.
    void process(float trackerBpm, float beatBpm, float peakBpm);

    /// The chosen tempo, beats per minute.
    float bestBpm() const { return m_bestBpm; }

private:
    using Window = std::array<float, 60>;

    /// One estimate over the last second.
    struct Estimate
    {
        float mean = 0;
        float deviation = 0;
        float min = 0;
    };
    static Estimate measure(const Window& window);

    bool isFilling() const;
    void doStats();
    void chooseTracker(float bpm);
    void chooseBeat(float bpm);
    /// Applies the first rule that fits when neither all estimates nor beats and peaks agree; false when none does.
    bool chooseAmongRivals(const Estimate& tracker, const Estimate& beat, const Estimate& peak, bool trackerSet);
    void correctOctave(const Estimate& tracker, const Estimate& beat, const Estimate& peak, bool final);

    float m_bestBpm = 60;
    float m_choice = 0; ///< bpm of the last pass
    float m_beatMemory = 0; ///< bpm last chosen on the beat analyser's side
    float m_trackerMemory = 0; ///< bpm last chosen on the tempo tracker's side
    Window m_trackerHistory{};
    Window m_beatHistory{};
    Window m_peakHistory{};
};
