#pragma once

#include <array>

/// Compares each new value with the recent past; newer values weigh more.
class zqStatValue
{
public:
    static constexpr unsigned MaxWindow = 4096;

    /// Window length in values, 1 to 4096.
    void set(unsigned window);
    /// Returns the ratio.
    float add(float x);

    float value = 0; ///< the newest value
    float mean = 0; ///< of the older values
    float ratio = 0; ///< value / mean
    float rank = 0; ///< share of the older values below this one, 0.5 when there are none
    float product = 0; ///< ratio x rank

private:
    std::array<float, MaxWindow> m_history{}; ///< newest first
    unsigned m_window = 1;
    unsigned m_count = 0;
};
