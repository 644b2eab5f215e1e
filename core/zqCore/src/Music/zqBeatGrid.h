#pragma once

#include <array>
#include <vector>

class zqSoundData;

/// Knows where the beats of the music fall, and says each one as it comes.
/// All tempos and all places in the beat are weighed against each other: what is heard makes those likelier that expect
/// it there. A beat is predicted from half a beat before it, so it comes in time, also where nobody plays.
class zqBeatGrid
{
public:
    zqBeatGrid();

    /// One sound block. Null in silence: the beat goes on unheard, and the tempo holds.
    void process(const zqSoundData* data);

    bool isBeat() const { return m_isBeat; } ///< on the one block on which a beat falls
    float bpm() const { return m_bpm; } ///< 78 to 164, 0 until one is found
    /// Place in the beat: 0 on it, rising to 1 before the next.
    float phase() const;
    int beats() const { return m_beats; } ///< counted since the start

private:
    /// Two beats, so that half a block counts in a beat's length.
    static constexpr int ShortestCycle = 44; ///< blocks
    static constexpr int LongestCycle = 92;
    static constexpr int Cycles = LongestCycle - ShortestCycle + 1;
    /// Where in a beat a sound can fall.
    enum Place
    {
        OnBeat,
        Quarter, ///< or half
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

    float onset(const zqSoundData& data);
    void moveOn();
    void weigh(float onset);
    void findTempo();
    void predict();

    std::array<Cycle, Cycles> m_cycles;
    std::vector<int> m_edges; ///< bins where the bands begin
    std::vector<float> m_levels; ///< of the bands in the last block
    float m_usualOnset = 0;
    int m_heard = 0; ///< blocks
    float m_period = 30; ///< blocks a beat
    float m_bpm = 0;
    int m_sinceBeat = 0; ///< blocks
    int m_untilBeat = 0; ///< blocks, once predicted
    bool m_isPredicted = false;
    bool m_isBeat = false;
    int m_beats = 0;
};
