#include "CSPLine.h"

#include <algorithm>
#include <cmath>
#include <utility>

CSPLine::CSPLine(std::vector<zqVec2> keys)
    : m_keys(std::move(keys))
{
}

void CSPLine::SetTension(float tension)
{
    m_tension = std::clamp(tension, -1.0f, 1.0f);
}

void CSPLine::SetContinuity(float continuity)
{
    m_continuity = std::clamp(continuity, -1.0f, 1.0f);
}

void CSPLine::SetBias(float bias)
{
    m_bias = std::clamp(bias, -1.0f, 1.0f);
}

zqVec2 CSPLine::Point(float t) const
{
    if (m_keys.empty())
        return {};
    const size_t count = m_keys.size();
    const float round = t - std::floor(t / float(count)) * float(count);
    const size_t first = size_t(round);
    const float s = round - float(first);
    const auto key = [&](size_t offset) {
        return m_keys[(first + offset) % count];
    };
    const zqVec2 from = key(0);
    const zqVec2 to = key(1);
    const zqVec2 arriving = from - key(count - 1);
    const zqVec2 between = to - from;
    const zqVec2 leaving = key(2) - to;

    const float slack = (1 - m_tension) / 2;
    const zqVec2 start
        = (arriving * ((1 + m_bias) * (1 + m_continuity)) + between * ((1 - m_bias) * (1 - m_continuity))) * slack;
    const zqVec2 end
        = (between * ((1 + m_bias) * (1 - m_continuity)) + leaving * ((1 - m_bias) * (1 + m_continuity))) * slack;

    const float s2 = s * s;
    const float s3 = s2 * s;
    return from * (2 * s3 - 3 * s2 + 1) + start * (s3 - 2 * s2 + s) + to * (3 * s2 - 2 * s3) + end * (s3 - s2);
}
