#pragma once

/// Tells when a number of points have passed.
class zqPointCounter
{
public:
    explicit zqPointCounter(int points)
        : m_points(points)
    {
    }
    /// Counts one point.
    bool isDue()
    {
        if (++m_count < m_points)
            return false;
        m_count = 0;
        return true;
    }

private:
    int m_points;
    int m_count = 0;
};
