#include "zqPolygonVisualizer.h"

#include "zqAudioBasic.h"
#include "zqClamp.h"
#include "zqColorUtil.h"
#include "zqFollow.h"
#include "zqMaths.h"
#include "zqMusicManager.h"
#include "zqTurn.h"

#include <algorithm>
#include <cmath>

static constexpr int PolygonCorners = 7;
static constexpr float PolygonRadius = 0.95f;
static constexpr float OutwardReach = 0.93f; ///< of sides that bend outwards: the corners make room for them
static constexpr float MiddleOfSide = 0.856f; ///< of the heptagon, from its middle
static constexpr float StepsPerSecond = 3; ///< at which a star becomes another
static constexpr float LoudnessSeconds = 0.3f; ///< over which the colours follow
static constexpr float HighsSeconds = 1; ///< over which the stars follow
static constexpr float FewerHighs = 0.58f; ///< between the two, the stars stay as they are
static constexpr float MoreHighs = 0.64f;
static constexpr float PolygonDriftSeconds = 12; ///< in which the corners slide along an edge without sound

static zqVec3 onHeptagon(float place)
{
    const auto vertex = [](float i) {
        const float angle = zqMaths::TwoPi * (i / PolygonCorners + 0.25f);
        return zqVec3(std::cos(angle), std::sin(angle), 0) * PolygonRadius;
    };
    const float before = std::floor(place);
    return vertex(before) + (vertex(before + 1) - vertex(before)) * (place - before);
}

zqPolygonVisualizer::zqPolygonVisualizer(Bend bend)
    : m_bend(bend)
    , m_bands({0.33f, 0.07f, 0.18f, 0.7f, 0.46f, 0.38f, 0.6f, 0.2f, 0.2f},
          {0.33f, 0.5f, 0.22f, 0.48f, 0.33f, 0.11f, 0.5f, 0.1f, 0.2f},
          {0.25f, 0.12f, 0.3f, 0.44f, 0, 0.24f, 0.4f, 0, 0.1f})
{
    m_fps = 60;
    if (bend == Inwards)
        setPixelShader(&m_wheel);
}

void zqPolygonVisualizer::onUpdate(zqSoundData* sound, float seconds)
{
    m_bands.process(*sound);
    follow(m_loudness, m_musicManager->m_audioBasic->mono, seconds, LoudnessSeconds);

    follow(m_highs, m_bands.high.output, seconds, HighsSeconds);
    if (m_highs > MoreHighs || m_highs < FewerHighs)
        m_nextStep = m_highs > MoreHighs ? 2 : 1;
    m_step += std::clamp(m_nextStep - m_step, -StepsPerSecond * seconds, StepsPerSecond * seconds);
}

void zqPolygonVisualizer::draw()
{
    turn(m_turn);
    m_drift += seconds() / PolygonDriftSeconds;
    m_drift -= std::floor(m_drift);
    const float bend = 0.5f * clamp01(m_bands.bass.output);
    const float share = std::clamp(m_loudness, 0.1f, 0.9f);
    drawStar(m_step, bend, zqColorUtil::colorRGBf(1 - share, 0, share));
    drawStar(m_step + 1, bend, zqColorUtil::colorRGBf(0, 1 - share, share));
}

/// Each side starts where the one before ended, unless the star is on its way to the next one. The bend moves their
/// middles.
void zqPolygonVisualizer::drawStar(float step, float bend, unsigned color)
{
    const float middle = m_bend == Inwards ? 1 - bend : 1 + 0.75f * bend;
    const float scale = std::min(1.0f, OutwardReach / (MiddleOfSide * middle));
    const int nextSide = int(std::lround(step));
    const zqTurn turned = zqTurn().turnedZ(m_turn.value);
    for (int i = 0; i < PolygonCorners; ++i) {
        const float corner = float(i * nextSide % PolygonCorners) + m_bands.mids.spinPosition + m_drift;
        const zqVec3 from = turned(onHeptagon(corner) * scale);
        const zqVec3 to = turned(onHeptagon(corner + step) * scale);
        drawLine(2, [&](float way) {
            return Vertex{way < 0.25f ? from : way > 0.75f ? to : (from + to) * (middle / 2), color};
        });
    }
}
