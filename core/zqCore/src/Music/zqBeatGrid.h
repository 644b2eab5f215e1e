#pragma once

#include "zqBeatSense.h"

#include <algorithm>
#include <array>
#include <vector>

class zqSoundData;

/// Knows where the beats of the music fall, and says each one as it comes.
/// All tempos and all places in the beat are weighed against each other: what is heard makes those likelier that expect
/// it there. A beat is predicted from half a beat before it, so it comes in time, also where nobody plays.
/// After silence there may be other music: all is weighed anew, the beat begins with the first sound, and the last
/// tempo goes on until another one shows.
class zqBeatGrid
{
public:
    zqBeatGrid();

    /// One sound block. Null in silence: the beat goes on unheard, and the tempo holds.
    void process(const zqSoundData* data);

    bool isBeat() const { return m_isBeat; } ///< on the one block on which a beat falls
    float bpm() const { return m_bpm; } ///< 60 to 164, 0 until one is found
    /// Place in the beat: 0 on it, rising to 1 before the next.
    float phase() const { return std::min(0.999f, float(m_sinceBeat) / m_period); }
    int beats() const { return m_beats; } ///< counted since the start

private:
    /// Two beats, so that half a block counts in a beat's length.
    static constexpr int ShortestCycle = 44; ///< blocks
    static constexpr int LongestCycle = 120;
    static constexpr int Cycles = LongestCycle - ShortestCycle + 1;
    static constexpr int Bands = zqBeatSense::Bands;
    static constexpr int LongestBar = 2 * LongestCycle;
    static constexpr int Remembered = (zqBeatSense::MostBeats + 2) * LongestCycle / 2; ///< blocks

    /// Where in a beat a sound can fall.
    enum Place
    {
        OnBeat,
        OffBeat, ///< half a beat later
        Quarter,
        Between,
        Places
    };

    /// What is likely to stand at each place of a cycle of one length; place 0 was reached with the newest block.
    struct Cycle
    {
        std::vector<float> chances;
        std::vector<unsigned char> places;
        float commonness = 0; ///< of the tempo in any music
    };

    void beginAnew();
    float onset(const zqSoundData& data);
    void findRepeats();
    void moveOn();
    void weigh(float onset);
    void shareOut();
    void findTempo();
    void predict();
    void judge();
    float likeliestBeat(float period) const;
    std::vector<float> fitsRound(float period, float sinceBeat, int places) const;
    float fit(float period, float sinceBeat) const;

    std::array<Cycle, Cycles> m_cycles;
    std::array<zqBeatSense::Levels, Remembered> m_levels{}; ///< the newest first
    std::array<float, Bands> m_usualRises{};
    std::array<std::array<float, Bands>, LongestBar + 2> m_rises{}; ///< beyond the usual ones; the newest first
    std::array<float, LongestBar + 2> m_repeats{}; ///< how much the music resembles itself so many blocks ago
    int m_heard = 0; ///< blocks since the last silence
    float m_period = 30; ///< blocks a beat
    float m_bpm = 0;
    int m_sinceBeat = 0; ///< blocks
    int m_untilBeat = 0; ///< blocks; 0 before it is predicted
    bool m_isBeat = false;
    int m_beats = 0;
};
