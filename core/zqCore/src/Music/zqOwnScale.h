#pragma once

#include <algorithm>

/// Scales a level by its own mean of the last 20 s: masters differ ten-fold, and what follows them should not.
class zqOwnScale
{
public:
    /// What the mean becomes, and the largest result.
    zqOwnScale(float usual, float most)
        : m_usual(usual)
        , m_most(most)
        , m_mean(usual)
    {
    }

    /// One sound block. In silence the scale holds.
    float scaled(float level, bool isSilent)
    {
        constexpr float Blocks = 20 * 60;
        constexpr float Least = 0.01f;
        if (!isSilent)
            m_mean += (level - m_mean) / Blocks;
        return std::min(m_most, level * m_usual / std::max(m_mean, Least));
    }

private:
    float m_usual;
    float m_most;
    float m_mean;
};
