#include "zqPolygonVisualizer.h"

#include "zqClamp.h"
#include "zqColorUtil.h"
#include "zqFollow.h"
#include "zqMaths.h"
#include "zqMusic.h"

#include <algorithm>
#include <cmath>

static constexpr int PolygonCorners = 7;
static constexpr float PolygonRadius = 0.95f;
static constexpr float OutwardsSize = 0.74f; ///< of the heptagon whose sides bend outwards: they need room
static constexpr float StepsPerSecond = 3; ///< at which a star becomes another
static constexpr float LoudnessSeconds = 0.3f; ///< over which the colours follow
static constexpr float Quiet = 0.1f; ///< both stars become the first one
static constexpr float Loud = 0.9f; ///< or the second one
static constexpr float HighsSeconds = 1; ///< over which the stars follow
static constexpr float FewerHighs = 0.58f; ///< between the two, the stars stay as they are
static constexpr float MoreHighs = 0.64f;
static constexpr float IdleSlideSeconds = 12; ///< of the corners along an edge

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
    follow(m_loudness, m_music.level, seconds, LoudnessSeconds);

    follow(m_highs, m_bands.high.output, seconds, HighsSeconds);
    if (m_highs > MoreHighs || m_highs < FewerHighs)
        m_step = m_highs > MoreHighs ? 2 : 1;
    const float steps[] = {m_loudness > Loud ? m_step + 1 : m_step, m_loudness < Quiet ? m_step : m_step + 1};
    for (size_t i = 0; i < m_steps.size(); ++i)
        m_steps[i] += std::clamp(steps[i] - m_steps[i], -StepsPerSecond * seconds, StepsPerSecond * seconds);
}

void zqPolygonVisualizer::draw()
{
    slideIdly();
    const float bend = 0.5f * clamp01(m_bands.bass.output);
    const float share = std::clamp(m_loudness, Quiet, Loud);
    drawStar(m_steps[0], bend, zqColorUtil::colorRGBf(1 - share, 0, share));
    drawStar(m_steps[1], bend, zqColorUtil::colorRGBf(0, 1 - share, share));
}

/// An edge that was begun is finished with the first music: there the star is the same as at first.
void zqPolygonVisualizer::slideIdly()
{
    const bool isIdle = !m_music.hasHeardMusic;
    if (isIdle || m_idleSlide > 0)
        m_idleSlide += seconds() / IdleSlideSeconds;
    if (m_idleSlide >= 1)
        m_idleSlide = 0;
}

/// Each side starts where the one before ended, unless the star is on its way to the next one. The bend moves their
/// middles.
void zqPolygonVisualizer::drawStar(float step, float bend, unsigned color)
{
    const float middle = m_bend == Inwards ? 1 - bend : 1 + 0.75f * bend;
    const float size = m_bend == Inwards ? 1 : OutwardsSize;
    const int nextSide = int(std::lround(step));
    for (int i = 0; i < PolygonCorners; ++i) {
        const float corner = float(i * nextSide % PolygonCorners) + m_bands.mids.spinPosition + m_idleSlide;
        const zqVec3 from = onHeptagon(corner) * size;
        const zqVec3 to = onHeptagon(corner + step) * size;
        drawLine(2, [&](float way) {
            return Vertex{way < 0.25f ? from : way > 0.75f ? to : (from + to) * (middle / 2), color};
        });
    }
}
