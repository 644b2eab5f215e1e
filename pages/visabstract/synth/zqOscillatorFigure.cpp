#include "zqOscillatorFigure.h"

#include "zqColorUtil.h"
#include "zqMaths.h"

#include <algorithm>
#include <cmath>

static constexpr int MaxPoints = 2400; ///< of all copies together
static constexpr int FitSamples = 200;
static constexpr float GrowthPerFrame = 0.003f;
static constexpr float BentEffort = 1.2f; ///< times that of a circle as long
static constexpr float WaveEffort = 0.26f; ///< and for each wave as much as for a piece of a circle so long

namespace {
/// Places of the angles for the x axis; y and z follow.
enum SynthAngle
{
    Phase = 0,
    Rotation = 3,
    SynthAngles = 6
};
} // namespace

zqOscillatorFigure::zqOscillatorFigure()
    : zqVAFigure(SynthAngles)
{
    m_line.reserve(MaxPoints);
}

/// Of the line in loud music, by the mean speed along it: neither phases nor music change it.
static float lengthOf(const zqOscillatorData& data)
{
    float squares = 0;
    for (const zqOscillatorElementData& oscillator : data.oscillators()) {
        const float speed = float(oscillator.amplitude) / 100 * float(oscillator.frequency) * zqMaths::TwoPi;
        squares += speed * speed;
    }
    return std::sqrt(squares / 2);
}

/// Small oscillators make little more than a spot; without any all points lie on one.
static void dimIfShort(std::vector<OLPoint>& line)
{
    constexpr float FullLength = 0.5f; // that has all its light
    float length = 0;
    for (size_t i = 1; i < line.size(); ++i)
        length += std::hypot(line[i].x - line[i - 1].x, line[i].y - line[i - 1].y);
    for (OLPoint& point : line)
        point.color = zqColorUtil::shaded(point.color, 1 - length / FullLength);
}

void zqOscillatorFigure::draw(const zqOscillatorData& data, const zqVAMoment& moment, zqVAPen& pen)
{
    startFrame(data.base, moment);
    const zqVAColors lineColors = colors(turnAngles(data));
    const Waves line = waves(data);
    fit(line);
    const int waveCount = data.oscX.frequency + data.oscY.frequency + data.oscZ.frequency;
    share(1, lengthOf(data) / m_shrink * BentEffort + float(waveCount) * WaveEffort);

    const int points = MaxPoints / copies();
    for (int copy = 0; copy < copies(); ++copy) {
        const zqTurn turned = pose(copy);
        m_line.clear();
        for (int i = 0; i < points; ++i) {
            const float way = float(i) / float(points - 1);
            const zqVec3 p = turned(pointAt(line, placeAt(copy, way))) * (1 / m_shrink);
            m_line.push_back({p.x, p.y, p.z, colorAt(lineColors, copy, way)});
        }
        dimIfShort(m_line);
        pen.drawLine(m_line);
    }
}

float zqOscillatorFigure::turnAngles(const zqOscillatorData& data)
{
    float beatAngles = 0;
    int linked = 0;
    for (int i = 0; i < SynthAngles; ++i) {
        const zqVASpeed speed = i < Rotation ? data.phaseSpeed(i) : data.rotateSpeed(i - Rotation);
        turn(m_angles[i], speed);
        if (speed.isBeat) {
            beatAngles += m_angles[i].value;
            ++linked;
        }
    }
    return linked > 0 ? beatAngles / float(linked) : 0;
}

zqOscillatorFigure::Waves zqOscillatorFigure::waves(const zqOscillatorData& data) const
{
    Waves waves;
    const float quietest = data.isAllLoudnessLinked() ? QuietestSize : 0; // with one axis it lies flat
    for (int axis = 0; axis < int(waves.size()); ++axis) {
        const zqOscillatorElementData oscillator = data.oscillators()[axis];
        waves[axis] = {float(oscillator.amplitude) / 100 * loudness(data.isLoudnessLinked(axis), quietest),
            float(oscillator.frequency) * zqMaths::TwoPi, m_angles[Phase + axis].value};
    }
    return waves;
}

zqVec3 zqOscillatorFigure::pointAt(const Waves& waves, float place)
{
    const auto& [x, y, z] = waves;
    return {x.amplitude * std::sin(x.angle(place)), y.amplitude * std::sin(y.angle(place)),
        -z.amplitude * std::cos(z.angle(place))};
}

zqTurn zqOscillatorFigure::pose(int copy) const
{
    return zqTurn()
        .turnedZ(copyAngle(copy))
        .turnedX(m_angles[Rotation].value)
        .turnedY(m_angles[Rotation + 1].value)
        .turnedZ(m_angles[Rotation + 2].value);
}

/// It shrinks at once and grows slowly: a turning figure must not pump.
void zqOscillatorFigure::fit(const Waves& waves)
{
    m_shrink = std::max(1.0f, m_shrink - GrowthPerFrame);
    for (int copy = 0; copy < copies(); ++copy) {
        const zqTurn turned = pose(copy);
        for (int i = 0; i < FitSamples; ++i) {
            const zqVec3 p = turned(pointAt(waves, float(i) / FitSamples));
            m_shrink = std::max({m_shrink, std::fabs(p.x), std::fabs(p.y)});
        }
    }
}
