#pragma once

#include "zqBlockHistory.h"

#include <array>

class zqSoundData;

/// A beat in one of the analyser's lists. Slots and gaps are sound blocks of 1/60 s.
struct VantrelBeatPeakStruct
{
    int index = 0; ///< slot in the window, 0 oldest to 119 newest
    int gap = 0; ///< slots since the previous beat, 0 for the first
};

/// What is known about one distance between beats.
struct VantrelBeatDiffStruct
{
    int count = 0; ///< how often two beats lie this far apart
    int increments = 0; ///< how well the distance fits its neighbours as a multiple
    int chainSum = 0; ///< slots covered by the longest regular chain that ends with this distance
    int chainWeight = 0; ///< beats in that chain
    float bpm = 0; ///< tempo of that chain
};

/// A candidate tempo.
struct VantrelBeatBpmStruct
{
    float bpm = 0;
    int hits = 0;
    int score = 0;
};

/// Sharp rises of the energy, and beats that go on evenly, for the few figures that flash with them. The beat that
/// figures step on is that of `zqBeatGrid`.
///
/// Finds beats in two seconds of spectral energy in three ways, lets the distances between them vote for a tempo, and
/// lays a grid of beats at that tempo over the strongest beat.
class zqVantrelBeat
{
public:
    static constexpr int WindowBlocks = 120;
    static constexpr int DistanceCount = 92; ///< distances 0 to 91 blocks, down to 40 bpm
    static constexpr int CandidateCount = 20;

    using Window = std::array<float, WindowBlocks>;

    float bpm = 120; ///< the best tempo, beats per minute
    float output = 0; ///< 1 on a block that falls on the beat grid, else 0
    float realTimePeak = 0; ///< 1 on a block whose energy rises sharply, else 0

    /// One sound block; returns `output`.
    float process(const zqSoundData* soundData);

    /// How many times the smaller distance fits into the larger, 0 when it misses by more than 4 blocks each time.
    static int getMultiplier(int a, int b);
    /// 1.5 when the distances clearly are not in the ratio 3 : 2, else 0.
    static float getMultiplierFloat(int a, int b);

    /// @name The table of candidate tempi
    const std::array<VantrelBeatBpmStruct, CandidateCount>& bpmStats() const { return m_bpmStats; }
    /// Adds a vote to the entry of exactly this tempo, or lets it replace the weakest entry.
    void addNewBpm(float bpm, int score);
    /// Folds the candidates into 50 to 160 bpm and publishes the best one when the table agrees.
    void makeStatBpm();
    /// Merges candidates that are multiples of each other.
    void cleanBpms();

private:
    using Distances = std::array<VantrelBeatDiffStruct, DistanceCount>;
    struct Peaks
    {
        std::array<VantrelBeatPeakStruct, WindowBlocks> list;
        int count = 0;
    };

    void analyseRealTime();
    void buildPeakRealTime();
    void analyse();
    void buildPeakProba();
    void buildPeakStage2();
    void buildFirstVirtual();

    /// Lets the distances between the beats of a window vote for a tempo.
    void rateBeats(const Window& beats);
    static void buildPeakVect(Peaks& peaks, const Window& values);
    static void buildDiffs(const Peaks& peaks, Distances& distances);
    static void computeMaxIncrements(const Peaks& peaks, Distances& distances);
    static void computeBestBpm(const Peaks& peaks, Distances& distances);
    void addBestDiff(const Distances& distances);

    static bool hasLowerScore(const VantrelBeatBpmStruct& a, const VantrelBeatBpmStruct& b);
    VantrelBeatBpmStruct& bestCandidate();
    float tableSpread() const;
    static void mergeRelated(VantrelBeatBpmStruct& a, VantrelBeatBpmStruct& b);

    Window m_energy{}; ///< weighted spectral energy
    Window m_energyNorm{}; ///< the same, its maximum at 1
    Window m_virtualBeats{}; ///< marks of strong beats, then the beat grid
    Window m_realTimeBeats{}; ///< 1 where the energy rose sharply
    Window m_maxBeats{}; ///< 1 at the loudest block of each 0.6 s
    Window m_probaBeats{}; ///< beat probability

    std::array<VantrelBeatBpmStruct, CandidateCount> m_bpmStats;

    int m_stage2Counter = 0; ///< blocks since the last search for the loudest one
    int m_cooldown = 0; ///< blocks since the last sharp rise, 0 when the next may count
    zqWarmUp m_warmUp;
};
