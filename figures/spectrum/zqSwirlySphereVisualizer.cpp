#include "zqSwirlySphereVisualizer.h"

#include "zqColorUtil.h"
#include "zqMaths.h"
#include "zqMusic.h"
#include "zqTurn.h"

#include <algorithm>
#include <cmath>

static constexpr int Pieces = 316;
static constexpr float TurnPerBeat = zqMaths::Pi / 4;
static constexpr float SwirlySphereTightestWinding = 8; ///< turns round the axis by the way from pole to pole

zqSwirlySphereVisualizer::zqSwirlySphereVisualizer()
{
    m_is3d = true;
    m_scan.cornerDwell = 0;
}

void zqSwirlySphereVisualizer::onUpdate(zqSoundData* sound, float)
{
    m_history.process(*sound);
    // It turns as the pulse falls, so an early beat doesn't make it jump.
    m_spin += TurnPerBeat * std::max(0.0f, m_lastBeat - m_music.fastPulse);
    m_spin = std::fmod(m_spin, zqMaths::TwoPi);
    m_lastBeat = m_music.fastPulse;
}

void zqSwirlySphereVisualizer::draw()
{
    turn(m_tilt);
    turn(m_winding);
    const float winding = -SwirlySphereTightestWinding * std::sin(m_winding.value);
    const float size = 0.9f + 0.1f * m_music.fastPulse;
    const zqTurn pose = zqTurn().turnedZ(m_spin).turnedX(m_tilt.value);
    for (const float start : {0.0f, zqMaths::Pi})
        drawLine(Pieces, [&](float way) {
            const float latitude = (way - 0.5f) * zqMaths::Pi;
            const float swirl = (m_history[int(way * Pieces)] * 2.5f - 0.5f) * 0.33f;
            const float longitude = latitude * winding + start + swirl;
            const zqVec3 point{
                std::cos(longitude) * std::cos(latitude), std::sin(latitude), std::sin(longitude) * std::cos(latitude)};
            return Vertex{pose(point * size), zqColorUtil::wheel(int(point.z * 768 + 768))};
        });
}
