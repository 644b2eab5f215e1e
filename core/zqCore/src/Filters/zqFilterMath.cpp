#include "zqFilterMath.h"

#include "CCPoint.h"
#include "zqMaths.h"
#include "zqPeriodicGrid.h"
#include "zqRandomGenerator.h"

#include <algorithm>
#include <cmath>

namespace zqFilterMath {

float cycle01(float v)
{
    const float part = v - std::floor(v);
    return part < 1 ? part : 0; // rounding gives 1 just below 0; a non-number gives 0
}

float rand01()
{
    return zqRandomGenerator::instance()->rand01();
}

float cosine(float turns)
{
    return std::cos(turns * zqMaths::TwoPi);
}

float cosine01(float turns)
{
    return 0.5f + 0.5f * cosine(turns);
}

float zigzag(float turns)
{
    return 1 - 2 * thereAndBack(2 * cycle01(turns));
}

void Rotation::set(float turns)
{
    if (turns == m_turns)
        return;
    m_turns = turns;
    m_cosine = std::cos(turns * zqMaths::TwoPi);
    m_sine = std::sin(turns * zqMaths::TwoPi);
}

void rott(float& x, float& y, float turns)
{
    Rotation(turns).apply(x, y);
}

void xy2to1(float& x, float& y)
{
    x = (x + 1) / 2;
    y = (y + 1) / 2;
}

void xy1to2(float& x, float& y)
{
    x = 2 * x - 1;
    y = 2 * y - 1;
}

float rippleEffect(float x, float y, float freq, float offset, float radius, float turn)
{
    const float angle = turn * zqMaths::TwoPi;
    const float d = zqMaths::hypothenuse(x + radius * std::cos(angle), y + radius * std::sin(angle));
    return cosine01(freq * d + offset);
}

float normalizeToBPM(float ref, float bpm)
{
    return bpm > 0 && ref > 0 ? std::ldexp(bpm, -int(std::round(std::log2(bpm / ref)))) : ref;
}

float vertColorMax(const zqVertex& v)
{
    return std::max({v.r(), v.g(), v.b()});
}

void VertexColorScale(zqVertex& v, float k)
{
    v.r() = clamp01(v.r() * k);
    v.g() = clamp01(v.g() * k);
    v.b() = clamp01(v.b() * k);
}

void VertexColorSet(zqVertex& v, unsigned packed)
{
    v.r() = float(packed >> 16 & 0xFF) / 255;
    v.g() = float(packed >> 8 & 0xFF) / 255;
    v.b() = float(packed & 0xFF) / 255;
}

zqVertex vlerp(const zqVertex& a, const zqVertex& b, float t)
{
    const auto mix = [t](float from, float to) {
        return from * (1 - t) + to * t;
    };
    return {mix(a.x(), b.x()), mix(a.y(), b.y()), mix(a.r(), b.r()), mix(a.g(), b.g()), mix(a.b(), b.b())};
}

void ColorBolden(float& r, float& g, float& b, float x, bool strong)
{
    // Weights of the channel's own light, of light taken over from the others, and of what stays behind.
    const float own = strong ? 1 : 1.25f;
    const float taken = strong ? 0.5f : 0.35f;
    const float rest = strong ? 0.25f : 0.65f;
    const float bold[3][3] = {
        {own * r + taken * g + taken * b, rest * g, rest * b},
        {rest * r, taken * r + own * g + taken * b, rest * b},
        {rest * r, rest * g, taken * r + taken * g + own * b},
    };
    const float u = 3 * clamp01(x);
    const int from = std::min(int(u), 2);
    const float t = u - float(int(u));
    const auto& a = bold[from];
    const auto& c = bold[(from + 1) % 3];
    float mixed[3];
    for (int i = 0; i < 3; ++i)
        mixed[i] = a[i] + (c[i] - a[i]) * t;

    const float brightest = std::max({mixed[0], mixed[1], mixed[2]});
    const float k = strong && brightest > 0 ? std::max({r, g, b}) / brightest : 1;
    r = clamp01(mixed[0] * k);
    g = clamp01(mixed[1] * k);
    b = clamp01(mixed[2] * k);
}

void ColorPurify(float& r, float& g, float& b, float k)
{
    const float m = std::max({r, g, b});
    for (float* channel : {&r, &g, &b})
        *channel = clamp01((*channel - m) * k + m);
}

void CycleWithJump::update(float dt, bool trigger)
{
    value += dt * rate;
    remaining -= dt * rate;
    if (remaining <= 0) {
        remaining = 0;
        if (trigger) {
            value += jump;
            remaining = cooldown;
        }
    }
    value -= std::trunc(value);
}

void FramePulse::update(float dt)
{
    const float before = phase;
    phase += dt * rate;
    pulsed = false;
    if (phase >= 1 && (wrapAtOne || (wrapLimit > 0 && phase >= wrapLimit))) {
        phase = before < 1 ? cycle01(phase) : 0;
        pulsed = true;
        cycleCount = (cycleCount + 1) % std::max(cycleModulo, 1);
    }
    if (firstPulse) {
        pulsed = true;
        firstPulse = false;
    }
}

float PulseDecay::update(float dt, float input)
{
    value = std::max(0.f, value - dt * rate);
    if (input > factor * value)
        value = input;
    return value;
}

bool TickDynamic::update(float dt, float level)
{
    elapsed = std::min(elapsed + dt, maxWait);
    const float waited = maxWait > minWait ? (elapsed - minWait) / (maxWait - minWait) : 1;
    fired = elapsed >= minWait && level >= thresholdEarly + (thresholdLate - thresholdEarly) * waited;
    if (fired)
        elapsed = 0;
    return fired;
}

void GridNoise::init(int n)
{
    m_size = std::clamp(n, 2, 32);
    clear(0);
}

void GridNoise::clear(float v)
{
    std::fill_n(m_cells.begin(), m_size * m_size, v);
}

void GridNoise::noise(float amount)
{
    const auto raise = [amount](float cell) {
        return clamp01(cell + rand01() * amount);
    };
    std::transform(m_cells.begin(), m_cells.begin() + m_size * m_size, m_cells.begin(), raise);
}

float GridNoise::get(float x, float y) const
{
    const float half = 0.5f / float(m_size); // values lie in the middle of their cells
    return clamp01(readPeriodicGrid(m_cells.data(), m_size, m_size, x - half, y - half));
}

float GridNoise::get(float x, float y, float scale, float turns) const
{
    const float s = clampf(scale, 0.001f, 1000);
    float u = (x - 0.5f) / s;
    float v = (y - 0.5f) / s;
    rott(u, v, turns);
    return get(u + 0.5f, v + 0.5f);
}

void Perspective::apply(zqVertex& v, float x, float y, float z) const
{
    const float depth = z + depthOffset;
    const float near = clampf(depth, depthMin, depthMax);
    const float px = x / near * projScale;
    const float py = y / near * projScale;
    v.x() = clampf(px, -1, 1);
    v.y() = clampf(py, -1, 1);
    if (v.x() != px || v.y() != py || near != depth) {
        v.clearColor();
        return;
    }
    if (!dimByDepth)
        return;
    const float distance = dimByDistance ? std::sqrt(near * near + x * x + y * y) : near;
    const float f = dimReference / distance;
    VertexColorScale(v, clampf(dimLinear ? f : f * f, dimFloor, dimCeiling));
}
} // namespace zqFilterMath
