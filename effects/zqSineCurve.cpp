#include "zqSineCurve.h"

#include "zqClamp.h"
#include "zqMaths.h"

#include <algorithm>
#include <cmath>

static constexpr float SineCurveLength = 0.5f;

void zqSineCurve::set(float frequency, float phase, float amplitude, float fading)
{
    float x = 0;
    float slope = 0;
    const auto climbTo = [&](float place) {
        const float angle = (frequency * place + phase) * zqMaths::TwoPi;
        const float height = amplitude * clamp01(1 - place * fading);
        const float sine = std::sin(angle);
        slope = height > 0 ? height * frequency * zqMaths::TwoPi * std::cos(angle) - amplitude * fading * sine : 0;
        return height * sine;
    };
    climbTo(x);
    for (int i = 0; i < Count; ++i) {
        x += SineCurveLength / Count / std::sqrt(1 + slope * slope);
        m_xs[i] = x;
        m_ys[i] = climbTo(x);
    }
}

void zqSineCurve::at(float share, float& x, float& y) const
{
    const float place = clamp01(share) * Count;
    const int i = std::min(int(place), Count - 1);
    const int next = std::min(i + 1, Count - 1);
    const float t = clamp01(place - float(i));
    x = m_xs[i] + (m_xs[next] - m_xs[i]) * t;
    y = m_ys[i] + (m_ys[next] - m_ys[i]) * t;
}
