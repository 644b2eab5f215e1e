#include "zqVAFigure.h"

#include "zqColorUtil.h"
#include "zqMaths.h"

#include <algorithm>
#include <cmath>

static constexpr float LevelExponent = 2;
static constexpr float FrameRoom = 96; ///< for the efforts of all lines; more would flicker
static constexpr float LineEffort = 1.2f; ///< to get to a line and away from it
static constexpr float TravelFrames = 150; ///< in which a part goes round its line
static constexpr float LongestTail = 0.5f; ///< of such a part

zqVec3 inPerspective(const zqVec3& point)
{
    constexpr float EyeDistance = 2;
    const float scale = EyeDistance / (EyeDistance - point.z);
    return {point.x * scale, point.y * scale, 0};
}

static float treated(float level, int treatment)
{
    switch (treatment) {
    case zqVABaseData::Log:
        return zqMaths::normLog(level, LevelExponent);
    case zqVABaseData::Exp:
        return zqMaths::normExp(level, LevelExponent);
    default:
        return level;
    }
}

zqVAFigure::zqVAFigure(int angleCount)
    : m_angles(angleCount)
{
}

void zqVAFigure::onBeats(int)
{
    for (zqAnimatedAngle& angle : m_angles)
        angle.direction = -angle.direction;
}

void zqVAFigure::startFrame(const zqVABaseData& data, const zqVAMoment& moment)
{
    m_data = data;
    m_moment = moment;
    m_level = treated(moment.level, data.audioTreatment);
    m_travel += moment.pace / TravelFrames;
    m_travel -= std::floor(m_travel);
}

void zqVAFigure::turn(zqAnimatedAngle& angle, const zqVASpeed& speed) const
{
    if (speed.isHome)
        angle.value = 0;
    angle.speed = speed.step(m_moment.beatStep) * m_moment.pace;
    angle.update(0, zqMaths::TwoPi, true);
}

float zqVAFigure::loudness(bool isLinked, float quietest) const
{
    return isLinked ? quietest + (1 - quietest) * m_level : 1;
}

zqVAColors zqVAFigure::colors(float beatHue, float quietestHue) const
{
    switch (m_data.colorLink) {
    case zqVABaseData::ColorAudioSignal:
        return {m_data, loudness(true, quietestHue) * 360};
    case zqVABaseData::ColorSameAsBpmLink:
        return {m_data, beatHue * 360 / zqMaths::TwoPi};
    default:
        return {m_data, 0};
    }
}

float zqVAFigure::copyAngle(int copy) const
{
    return float(m_data.echoOffset * (copy - 1)) * zqMaths::TwoPi / float(100 * copies());
}

void zqVAFigure::share(int lines, float effort)
{
    const float room = FrameRoom / float(copies()) - float(lines) * LineEffort;
    m_shownPart = std::min(1.0f, room / std::max(1.0f, effort));
}

float zqVAFigure::placeAt(int copy, float way) const
{
    if (m_shownPart == 1)
        return way;
    const float place = m_travel + float(copy) / float(copies()) + m_shownPart * way;
    return place - std::floor(place);
}

unsigned zqVAFigure::colorAt(const zqVAColors& colors, int copy, float way) const
{
    const float place = placeAt(copy, way);
    const unsigned color = colors.at(place, place * float(copy + 1) / float(copies()));
    const float tail = std::min(LongestTail, 1 - m_shownPart);
    return way < tail ? zqColorUtil::shaded(color, 1 - way / tail) : color;
}
