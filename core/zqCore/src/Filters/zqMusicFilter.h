#pragma once

#include "zqFilter.h"
#include "zqFilterMath.h"
#include "zqMusic.h"
#include "zqPointRate.h"

#include <array>

class zqMusicManager;

/// Base of the effects that move with the music. Time runs with the processed points. The music is read every few
/// milliseconds, so that a point costs no look-up.
class zqMusicFilter : public zqFilter
{
public:
    static constexpr float SecondsPerPoint = 1.0f / zqPointRate;
    static constexpr float BlocksPerPoint = 0.002f; ///< a sound block lasts 500 points
    static constexpr int PointsPerReading = 100; ///< so often is the music read
    static constexpr float SecondsPerReading = PointsPerReading * SecondsPerPoint;
    static constexpr float BlocksPerReading = PointsPerReading * BlocksPerPoint;

    using zqFilter::zqFilter;

protected:
    /// The music at this point. Call it once for each, first of all.
    const zqMusic& hear()
    {
        if (--m_pointsLeft < 0)
            listen();
        return m_music;
    }
    /// After each reading, before the first point that follows it: the place for what is worked out from the music and
    /// for slow motion.
    virtual void onMusic(const zqMusic&) { }
    /// For what the values of `hear` don't tell; null without music.
    static const zqMusicManager* musicManager();
    /// Beats a second, with the tempo folded by octaves to the one nearest the preferred; that one while none is known.
    float beatRate(float preferredBpm);
    /// Sets the rate of a pulse to that, a little faster or slower until each cycle begins on a beat.
    void keepInStep(zqFilterMath::FramePulse& pulse, float preferredBpm);

private:
    struct Rate
    {
        float preferredBpm = 0; ///< 0 marks a free place
        float perSecond = 0;
    };

    void listen();

    zqMusic m_music;
    int m_pointsLeft = 0;
    std::array<Rate, 8> m_rates; ///< folded for the tempo of m_music
};
