#pragma once

#include <array>

/// Finds rising edges: positive while the newer half of a window exceeds the older half.
class zqSigmoidDetector
{
public:
    /// @param period 1 / window length in values (at most 256); below two values the result is 0
    float update(float value, float period);

    float result = 0;

private:
    void setLength(int length);

    std::array<float, 256> m_history{}; ///< newest first
    std::array<float, 256> m_weights{};
    int m_length = 0;
};
