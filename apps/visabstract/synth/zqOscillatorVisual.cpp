#include "zqOscillatorVisual.h"

#include "zqMaths.h"

#include <cmath>

static constexpr int MaxPoints = 998; ///< of all copies together: a frame at full speed
static constexpr int ReachSamples = 100;
static constexpr float GrowthPerFrame = 0.003f;

/// Places of the angles for the x axis; y and z follow.
enum Angle
{
    Phase = 0,
    Rotation = 3,
    AngleCount = 6
};

zqOscillatorVisual::zqOscillatorVisual()
    : zqVisAbstractVisualOf(AngleCount)
{
}

void zqOscillatorVisual::drawFigure(const zqOscillatorData& data)
{
    const zqVAColors lineColors = colors(turnAngles(data));
    const Waves line = waves(data);
    const int copies = data.base.echoNumber + 1;
    const auto copyAngle = [&](int copy) {
        return float(data.base.echoOffset * (copy - 1)) * zqMaths::TwoPi / float(100 * copies);
    };

    m_shrink = std::max(1.0f, m_shrink - GrowthPerFrame);
    for (int copy = 0; copy < copies; ++copy) {
        pushPose(copyAngle(copy));
        m_shrink = std::max(m_shrink, reach(line));
        m_renderer->popMatrix3();
    }
    for (int copy = 0; copy < copies; ++copy) {
        pushPose(copyAngle(copy));
        drawLine(line, lineColors, copy, MaxPoints / copies);
        m_renderer->popMatrix3();
    }
}

float zqOscillatorVisual::turnAngles(const zqOscillatorData& data)
{
    const zqAnimatedAngle* beatAngle = nullptr;
    for (int i = 0; i < AngleCount; ++i) {
        const zqVASpeed speed = i < Rotation ? data.phaseSpeed(i) : data.rotateSpeed(i - Rotation);
        turn(m_angles[i], speed);
        if (speed.isBeat && !beatAngle)
            beatAngle = &m_angles[i];
    }
    return beatAngle ? beatAngle->value : 0;
}

zqOscillatorVisual::Waves zqOscillatorVisual::waves(const zqOscillatorData& data) const
{
    Waves waves;
    for (int axis = 0; axis < int(waves.size()); ++axis) {
        const zqOscillatorElementData oscillator = data.oscillators()[axis];
        waves[axis] = {float(oscillator.amplitude) / 100 * loudness(data.isLoudnessLinked(axis)),
            float(oscillator.frequency) * zqMaths::TwoPi, m_angles[Phase + axis].value};
    }
    return waves;
}

zqVec3 zqOscillatorVisual::pointAt(const Waves& waves, float place)
{
    const auto& [x, y, z] = waves;
    return {x.amplitude * std::sin(x.angle(place)), y.amplitude * std::sin(y.angle(place)),
        -z.amplitude * std::cos(z.angle(place))};
}

/// A point passes the turns from the last to the first.
void zqOscillatorVisual::pushPose(float copyAngle)
{
    m_renderer->pushMatrix3();
    m_renderer->rotate3Z(m_angles[Rotation + 2].value);
    m_renderer->rotate3Y(m_angles[Rotation + 1].value);
    m_renderer->rotate3X(m_angles[Rotation].value);
    m_renderer->rotate3Z(copyAngle);
}

float zqOscillatorVisual::reach(const Waves& waves) const
{
    float reach = 0;
    for (int i = 0; i < ReachSamples; ++i) {
        zqVec3 p = pointAt(waves, float(i) / ReachSamples);
        m_renderer->transformVertex3(&p.x, &p.y, &p.z);
        reach = std::max({reach, std::fabs(p.x), std::fabs(p.y)});
    }
    return reach;
}

void zqOscillatorVisual::drawLine(const Waves& waves, const zqVAColors& colors, int copy, int points)
{
    m_renderer->begin(OL_LINESTRIP);
    for (int i = 0; i < points; ++i) {
        const float place = float(i) / float(points - 1);
        const zqVec3 p = pointAt(waves, place) * (1 / m_shrink);
        m_renderer->vertex3(p.x, p.y, p.z, colors.at(place, float(i * (copy + 1)) / MaxPoints));
    }
    m_renderer->end();
}
