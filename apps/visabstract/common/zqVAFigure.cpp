#include "zqVAFigure.h"

#include "zqMaths.h"

static constexpr float LevelExponent = 2;

zqVec3 inPerspective(const zqVec3& point)
{
    const float scale = EyeDistance / (EyeDistance - point.z);
    return {point.x * scale, point.y * scale, point.z};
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

zqVAColors zqVAFigure::colors(float beatHue) const
{
    switch (m_data.colorLink) {
    case zqVABaseData::ColorAudioSignal:
        return {m_data, m_level * 360};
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
