#pragma once

#include "zqClamp.h"
#include "zqVertex.h"

#include <array>

/// Maths of the effects: cycles, pulses, tiles, perspective, colour shaping. Phases are in turns, 0 to 1.
namespace zqFilterMath {

constexpr float CornerRadius = 1.4142135f; ///< from the middle to a corner of the picture

/// The part of v above its floor.
float cycle01(float v);
/// 0 to 1 for v from 0 to 1, then back to 0 for v up to 2.
inline float thereAndBack(float v)
{
    return v < 1 ? v : 2 - v;
}
/// A random float in [0, 1), never 1.
float rand01();

/// A cosine over turns, from -1 to 1 or from 0 to 1; highest at 0.
float cosine(float turns);
float cosine01(float turns);
/// The same with straight sides, from -1 to 1.
float zigzag(float turns);

/// Turns (x, y) counter-clockwise.
void rott(float& x, float& y, float turns);
/// A turn worked out once and used for many points.
class Rotation
{
public:
    Rotation() = default;
    explicit Rotation(float turns) { set(turns); }
    /// Costs nothing while the turn stays the same.
    void set(float turns);
    float turns() const { return m_turns; }

    void apply(float& x, float& y) const { turn(x, y, m_sine); }
    void revert(float& x, float& y) const { turn(x, y, -m_sine); }

private:
    void turn(float& x, float& y, float sine) const
    {
        const float turnedX = x * m_cosine - y * sine;
        y = y * m_cosine + x * sine;
        x = turnedX;
    }

    float m_turns = 0;
    float m_cosine = 1;
    float m_sine = 0;
};
/// Between laser coordinates (-1..1) and unit ones (0..1).
void xy2to1(float& x, float& y);
void xy1to2(float& x, float& y);
/// Rings around a point `radius` away from the centre: 0 to 1.
float rippleEffect(float x, float y, float freq, float offset, float radius, float turn);
/// bpm doubled or halved until it is nearest to ref; ref when bpm isn't known.
float normalizeToBPM(float ref, float bpm);

float vertColorMax(const zqVertex& v);
void VertexColorScale(zqVertex& v, float k);
/// Takes the channels of a packed colour.
void VertexColorSet(zqVertex& v, unsigned packed);
zqVertex vlerp(const zqVertex& a, const zqVertex& b, float t);
/// Pulls a colour towards bold red, green or blue; x (0..1) walks round the three.
void ColorBolden(float& r, float& g, float& b, float x, bool strong);
/// Stretches the channels away from the strongest one.
void ColorPurify(float& r, float& g, float& b, float k);

/// A phase that runs on and jumps ahead on a trigger, at most once a cooldown.
struct CycleWithJump
{
    float value = 0;
    float rate = 0;
    float cooldown = 0;
    float remaining = 0;
    float jump = 0;

    void update(float dt, bool trigger);
};

/// A phase that reports each full turn.
struct FramePulse
{
    float phase = 0;
    float rate = 0; ///< turns a second
    bool pulsed = true;
    bool firstPulse = true;
    bool wrapAtOne = true;
    float wrapLimit = 4;
    int cycleCount = 0;
    int cycleModulo = 2;

    FramePulse(float rate, float phase)
        : phase(phase)
        , rate(rate)
    {
    }
    void update(float dt);
};

/// Follows peaks at once and falls steadily.
struct PulseDecay
{
    float value = 0;
    float rate = 0; ///< fall a second
    float factor = 0; ///< how far an input must exceed the value to renew it

    float update(float dt, float input);
};

/// Fires on strong levels early and on weaker ones later.
struct TickDynamic
{
    float minWait = 0; ///< seconds
    float maxWait = 0;
    float thresholdEarly = 0;
    float thresholdLate = 0;
    bool fired = false;
    float elapsed = 0;

    bool update(float dt, float level);
};

/// A periodic grid of up to 32 x 32 values, read smoothly.
class GridNoise
{
public:
    void init(int n);
    void clear(float v);
    /// Raises each cell by its own random share of an amount.
    void noise(float amount);
    float get(float x, float y) const;
    /// The grid scaled and turned about its middle.
    float get(float x, float y, float scale, float turns) const;
    int size() const { return m_size; }
    float& cell(int x, int y) { return m_cells[y * m_size + x]; }

private:
    int m_size = 32;
    std::array<float, 32 * 32> m_cells{};
};

/// Projects a point in space onto the beam; what lies outside or too near goes dark.
struct Perspective
{
    float projScale = 1;
    float depthOffset = 0;
    float depthMin = 0.25f;
    float depthMax = 100;
    bool dimByDepth = true;
    float dimReference = 1;
    bool dimByDistance = false;
    bool dimLinear = true;
    float dimFloor = 0.5f;
    float dimCeiling = 1.5f;

    void apply(zqVertex& v, float x, float y, float z) const;
};
} // namespace zqFilterMath
