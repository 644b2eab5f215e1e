#include "zqSurfRevFigure.h"

#include "zqMaths.h"

#include <algorithm>
#include <cmath>

static constexpr float SurfaceRadius = 0.8f;
static constexpr float QuietestShell = 0.4f;
static constexpr int FormPerLobe = 7;
static constexpr float MostTurns = 5; ///< that a thread winds round the axis on the whole outline
static constexpr float ThreadLength = 0.19f; ///< of the outline
static constexpr int ThreadSteps = 40;
static constexpr float FreeTravel = 0.009f; ///< outlines a frame
static constexpr float BeatTravel = 1.0f / 32; ///< outlines by the radians of the beat

namespace {
enum SurfaceAngle
{
    Travel, ///< not in radians: 0 to 1 leads from one end of the outline to the other, 1 to 2 back
    TurnY,
    TurnZ,
    SurfaceAngles
};
} // namespace

zqSurfRevFigure::zqSurfRevFigure()
    : zqVAFigure(SurfaceAngles)
{
    m_line.reserve(ThreadSteps + 1);
}

/// Threads that wind are long on their way round: they need no more beside them.
static int meridians(int screw)
{
    return screw == 0 ? 3 : screw < 34 ? 2 : 1;
}

void zqSurfRevFigure::draw(const zqSurfRevData& data, const zqVAMoment& moment, zqVAPen& pen)
{
    startFrame(data.base, moment);
    m_angles[Travel].speed = (data.isTravelLinked() ? BeatTravel * moment.beatStep : FreeTravel) * pace();
    m_angles[Travel].update(0, 2, true);
    turn(m_angles[TurnY], data.rotateYSpeed());
    turn(m_angles[TurnZ], data.rotateZSpeed());

    const zqTurn pose = zqTurn().turnedY(m_angles[TurnY].value).turnedZ(m_angles[TurnZ].value);
    const Outline outline{loudness(data.base.audioLink != 0, QuietestShell), data.element.form / FormPerLobe};
    const zqVAColors threadColors = colors();
    const int count = meridians(data.element.screw);
    const float between = zqMaths::TwoPi / float(count);
    const float spread = between * float(data.base.echoOffset) / float(100 * copies());
    const float turns = float(data.element.screw) / 100 * MostTurns;
    for (const int side : {1, -1}) {
        // Each runs through its hues the other way than the one before.
        bool isForward = side < 0;
        for (int meridian = 0; meridian < count; ++meridian)
            for (int copy = 0; copy < copies(); ++copy) {
                const float start = side > 0 ? 0 : between / 2;
                const float angle = start + between * float(meridian) + spread * float(copy);
                const float progress = float(copy + 1) / float(copies());
                makeThread(
                    outline, {angle, turns * zqMaths::TwoPi * float(side), progress, isForward}, pose, threadColors);
                pen.drawLine(m_line);
                isForward = !isForward;
            }
    }
}

zqVec3 zqSurfRevFigure::Outline::at(float place) const
{
    const float angle = place * zqMaths::TwoPi;
    const float depth = lobes > 0 ? 1 / float(lobes) : 0;
    const float radius = SurfaceRadius * size * (1 - depth + depth * std::cos(angle * float(lobes)));
    return {radius * std::cos(angle), radius * std::sin(angle), 0};
}

void zqSurfRevFigure::makeThread(
    const Outline& outline, const Thread& thread, const zqTurn& pose, const zqVAColors& colors)
{
    const float way = m_angles[Travel].value;
    const float start = (way < 1 ? way : 2 - way) * (1 - ThreadLength);
    m_line.clear();
    for (int i = 0; i <= ThreadSteps; ++i) {
        const float part = float(i) / ThreadSteps;
        const float place = start + part * ThreadLength;
        const zqVec3 p = pose(outline.at(place).rotate3d(zqVec3::X_VECTOR, thread.angle + thread.winding * place));
        const float hue = (thread.isForward ? part : 1 - part) * thread.progress;
        m_line.push_back({p.x, p.y, p.z, colors.at(place, hue)});
    }
}
