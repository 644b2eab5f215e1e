#include "zqBubblesVisualizer.h"

#include "AudioBlock.h"
#include "zqClamp.h"
#include "zqColorUtil.h"
#include "zqMaths.h"
#include "zqMusic.h"

static constexpr int BubblesPieces = 72;
static constexpr float Gleam = 0.765f; ///< where the line begins and ends, and is brightest, in turns
static constexpr float Width = 0.7f; ///< of the row that they start in, from the middle
static constexpr float Top = 0.85f;
static constexpr float Brink = 0.25f; ///< from here on to the top and from the bottom they fade
static constexpr float RisePerBeat = 0.5f;

/// From blue to azure, and on to white.
static unsigned waterColor(float hue, float light)
{
    const float blue = std::min(hue, 0.5f);
    return zqColorUtil::colorHSV(360 * (0.66f - 0.22f * blue), 1 - 2 * (hue - blue), light);
}

zqBubblesVisualizer::zqBubblesVisualizer()
{
    m_fps = 50;
    m_scan.startWait = 4;
    m_scan.cornerDwell = 0;
    m_scan.isOrdered = false;
    for (int i = 0; i < Bubbles; ++i)
        m_bubbles[i] = {{zqMaths::rndFloatBetween(-Width, Width), Top * (2 * float(i) / Bubbles - 1)},
            zqMaths::rndFloatBetween(0.15f, 0.3f)};
}

void zqBubblesVisualizer::draw()
{
    m_lights.update(m_music, seconds());
    const float speed = RisePerBeat * m_music.tempo20.step * AudioBlock::BlocksPerSecond;
    for (Bubble& bubble : m_bubbles)
        rise(bubble, speed * seconds());
    for (int i = 0; i < Bubbles; ++i)
        if (m_lights[i] > 0)
            drawBubble(i);
}

void zqBubblesVisualizer::rise(Bubble& bubble, float way)
{
    bubble.centre.y += way;
    if (bubble.centre.y > Top)
        bubble = {{zqMaths::rndFloatBetween(-Width, Width), bubble.centre.y - 2 * Top},
            zqMaths::rndFloatBetween(0.075f, 0.225f)};
}

void zqBubblesVisualizer::drawBubble(int index)
{
    const Bubble& bubble = m_bubbles[index];
    const float light = m_lights[index] * clamp01((Top - std::fabs(bubble.centre.y)) / Brink);
    const unsigned color = waterColor(m_music.flashes->hue[index], light);
    drawLine(BubblesPieces, [&](float way) {
        const float angle = (way + Gleam) * zqMaths::TwoPi;
        const zqVec2 point = dented(bubble.centre + zqVec2(std::cos(angle), std::sin(angle)) * bubble.radius, index);
        return Vertex{{point.x, point.y, 0}, color};
    });
}

/// The others push a point of the outline away, most where it is half way into them.
zqVec2 zqBubblesVisualizer::dented(const zqVec2& point, int index) const
{
    zqVec2 push;
    for (int i = 0; i < Bubbles; ++i) {
        const zqVec2 way = point - m_bubbles[i].centre;
        const float depth = way.magnitude() / (1.25f * m_bubbles[i].radius);
        if (i != index && depth < 1)
            push += way * (0.45f * (m_lights[i] + 1) * (1 - std::fabs(1 - 2 * depth)));
    }
    return point + push;
}
