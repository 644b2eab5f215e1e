#include "zqColorFilters.h"

#include "zqClamp.h"
#include "zqColorUtil.h"

#include <algorithm>

void zqHueFilter::process(zqVertex& point)
{
    float h, s, v;
    zqColorUtil::rgb2hsv(point.r(), point.g(), point.b(), h, s, v);
    h = hue;
    s = std::min(1.0f, std::max(s, 0.5f) + std::max(v - 0.5f, 0.0f));
    zqColorUtil::hsv2rgb(h, s, v, point.r(), point.g(), point.b());
}

void zqHueShiftFilter::process(zqVertex& point)
{
    if (enabled)
        zqColorUtil::hueShift(point.r(), point.g(), point.b(), shift);
}

void zqColorCurveFilter::process(zqVertex& point)
{
    if (!enabled)
        return;

    const auto bend = [](float& channel, const zqColorCurve& curve) {
        if (channel > 0)
            channel = curve.get(std::min(channel, 1.0f)); // effects make some brighter than full
        channel = clamp01(channel);
    };
    bend(point.r(), red);
    bend(point.g(), green);
    bend(point.b(), blue);
}

void zqColorFaderFilter::process(zqVertex& point)
{
    point.r() *= red;
    point.g() *= green;
    point.b() *= blue;
}

void zqColorFilter::process(zqVertex& point)
{
    if (enabled && !point.isBlank())
        point = {point.x(), point.y(), red, green, blue};
}

void zqTtlFilter::process(zqVertex& point)
{
    static constexpr float LowestStrongest = 0.25f;
    static constexpr float SecondShare = 0.5f;
    static constexpr float WeakestShare = 0.66f;
    if (!enabled)
        return;

    float* first = &point.r();
    float* second = &point.g();
    float* third = &point.b();
    if (*first < *second)
        std::swap(first, second);
    if (*second < *third)
        std::swap(second, third);
    if (*first < *second)
        std::swap(first, second);

    const float strongest = *first;
    const bool isLit = strongest >= LowestStrongest;
    *second = isLit && *second >= SecondShare * strongest;
    *third = isLit && *third >= WeakestShare * strongest;
    *first = isLit;
}

void zqPowerFilter::process(zqVertex& point)
{
    point.r() = clamp01(point.r() * factor);
    point.g() = clamp01(point.g() * factor);
    point.b() = clamp01(point.b() * factor);
}

void zqSoundLevelFilter::process(zqVertex& point)
{
    if (m_enabled && m_level < m_border && !isResting())
        point.clear();
}

void zqTracerFilter::process(zqVertex& point)
{
    if (m_isOdd && point.isBlank())
        point = {point.x(), point.y(), 1, 1, 1};
    m_isOdd = !m_isOdd;
}
