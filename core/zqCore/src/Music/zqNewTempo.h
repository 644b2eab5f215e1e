#pragma once

/// The tempo tracker is exact, but takes some 15 s to follow a new tempo. This notices it sooner: when the beats agree
/// with how the rhythm repeats itself.
class zqNewTempo
{
public:
    /// One sound block's tempos in bpm; returns the tracker's or the new one.
    float process(float tracked, float beats, float repeated);

    /// The same tempo within 5 %, or half or twice as fast.
    static bool isRelated(float a, float b);

private:
    float m_bpm = 0; ///< the new tempo
    int m_evidence = 0; ///< blocks that spoke for it, less those that didn't
    int m_blocksLeft = 0; ///< until the tracker must know it
};
