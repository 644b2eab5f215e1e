#include "zqSigmoidDetector.h"

#include "zqBlockHistory.h"

#include <cmath>

float zqSigmoidDetector::update(float value, float period)
{
    pushNewest(m_history, value);

    const int length = period > 0 ? int(std::min(1 / period, float(m_history.size()))) : 0;
    if (length != m_length)
        setLength(length);
    result = 0;
    for (int i = 0; i < m_length; ++i)
        result += m_weights[i] * m_history[i];
    return result;
}

/// Half a cosine, from the newest value down to the oldest.
void zqSigmoidDetector::setLength(int length)
{
    m_length = length < 2 ? 0 : length;
    for (int i = 0; i < m_length; ++i)
        m_weights[i] = 2.0f / length * std::cos(float(M_PI) * i / (length - 1));
}
