#include "zqColorUtil.h"

#include "zqClamp.h"
#include "zqMaths.h"

#include <algorithm>
#include <array>
#include <cmath>

static constexpr float NearlyEqual = 0.005f;

namespace {
struct Rgb
{
    float r, g, b;
};
} // namespace

/// The hue circle in six sectors of 60 degrees; the end of the last is red again.
static Rgb fromHsv(float sectors, float s, float v)
{
    const float sector = std::floor(sectors);
    const float f = sectors - sector;
    const float p = v * (1 - s);
    const float q = v * (1 - s * f);
    const float t = v * (1 - s * (1 - f));
    switch (int(sector) % 6) {
    case 0:
        return {v, t, p};
    case 1:
        return {q, v, p};
    case 2:
        return {p, v, t};
    case 3:
        return {p, q, v};
    case 4:
        return {t, p, v};
    default:
        return {v, p, q};
    }
}

/// Not limited to a byte, but never undefined.
static int inBits(float channel)
{
    return std::fabs(channel) < 1e6f ? int(channel * 255) : 0;
}

/// The channel as a laser's 8-bit colour gives it.
static float inBytes(float channel)
{
    return clamp01(float(int(255 * channel)) / 255);
}

unsigned zqColorUtil::colorRGBf(float r, float g, float b)
{
    return colorRGB(unsigned(inBits(r)), unsigned(inBits(g)), unsigned(inBits(b)));
}

unsigned zqColorUtil::colorHSV(float hueDegrees, float saturation, float value)
{
    const Rgb c = fromHsv(zqMaths::periodIntervalKeeper(hueDegrees, 0, 360) / 60, saturation, value);
    return colorRGBf(c.r, c.g, c.b);
}

unsigned zqColorUtil::colorForStep(float step, float offset)
{
    const double turns = (std::fabs(step) < NearlyEqual ? 0 : 1 - double(step)) + double(offset);
    return colorHSV(float(turns * 360), 1, 1);
}

int zqColorUtil::lerpInt(int a, int b, float t)
{
    t = clamp01(t);
    const auto channel = [=](int shift) {
        const int from = a >> shift & 0xFF;
        const int to = b >> shift & 0xFF;
        return int(float(from) + float(to - from) * t) << shift;
    };
    return channel(16) | channel(8) | channel(0);
}

void zqColorUtil::hsv2rgb(float& h, float& s, float& v, float& r, float& g, float& b)
{
    h = clamp01(h);
    s = clamp01(s);
    v = clamp01(v);
    const Rgb c = fromHsv(h * 359 / 60, s, v);
    r = inBytes(c.r);
    g = inBytes(c.g);
    b = inBytes(c.b);
}

void zqColorUtil::rgb2hsv(float& r, float& g, float& b, float& h, float& s, float& v)
{
    r = clamp01(r);
    g = clamp01(g);
    b = clamp01(b);
    v = std::max({r, g, b});
    const float delta = v - std::min({r, g, b});
    s = v > 0 ? delta / v : 0;
    h = 0;
    if (delta <= 0)
        return;
    float sectors;
    if (v - r < NearlyEqual)
        sectors = (g - b) / delta;
    else if (v - g < NearlyEqual)
        sectors = (b - r) / delta + 2;
    else
        sectors = (r - g) / delta + 4;
    h = clamp01(sectors / 6 - std::floor(sectors / 6));
}

void zqColorUtil::hueShift(float& r, float& g, float& b, float turns)
{
    float h, s, v;
    rgb2hsv(r, g, b, h, s, v);
    h += turns;
    h -= std::floor(h);
    hsv2rgb(h, s, v, r, g, b);
}

void zqColorUtil::hueSet(float& r, float& g, float& b, float hue)
{
    float h, s, v;
    rgb2hsv(r, g, b, h, s, v);
    h = hue - std::floor(hue);
    hsv2rgb(h, s, v, r, g, b);
}

/// The pure colour in six sectors of 256 steps.
static std::array<int, 3> pureColor(int step)
{
    const int ramp = step % 256;
    switch (step / 256 % 6) {
    case 0:
        return {255, ramp, 0};
    case 1:
        return {255 - ramp, 255, 0};
    case 2:
        return {0, 255, ramp};
    case 3:
        return {0, 255 - ramp, 255};
    case 4:
        return {ramp, 0, 255};
    default:
        return {255, 0, 255 - ramp};
    }
}

unsigned zqColorUtil::wheel(int step)
{
    step %= WheelSteps;
    const auto [r, g, b] = pureColor(step < 0 ? step + WheelSteps : step);
    return colorRGB(unsigned(r), unsigned(g), unsigned(b));
}
