#pragma once

/// Where a piece of music is that somebody hears, told now and then by its player. Runs by the clock between the
/// reports, follows them gently and never jumps back. All times in seconds.
class zqHeardTime
{
public:
    /// The music has begun to sound at this place.
    void start(double place, double now);
    /// The player says where it is.
    void hear(double place, double now);
    void pause(double now);
    bool isRunning() const { return m_isRunning; }

    double at(double now) const;

private:
    double m_place = 0; ///< at the last report
    double m_since = 0; ///< when that was
    double m_lead = 0; ///< how far the report was ahead of what `at` had said
    double m_least = 0; ///< said already
    bool m_isRunning = false;
};
