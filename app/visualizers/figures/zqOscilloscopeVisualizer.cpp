#include "zqOscilloscopeVisualizer.h"

#include "CCPoint.h"

static constexpr float Gain = 16;
static constexpr unsigned Green = 0x00FF00;
static constexpr float LongestJump = 0.15f; ///< longer ones stay dark
static constexpr float LongestLine = 12; ///< the rest of a wilder wave is left out
static constexpr int MaxRepeats = 6; ///< frames that wait for a late sound block with the wave before

zqOscilloscopeVisualizer::zqOscilloscopeVisualizer()
{
    m_fps = 60;
    m_scan = {1.0f / 30, 4, 0, 50};
}

void zqOscilloscopeVisualizer::onUpdate(zqSoundData* sound, float)
{
    if (m_timesDrawn > 0)
        m_wave.clear();
    m_timesDrawn = 0;
    m_wave.add(*sound);
}

void zqOscilloscopeVisualizer::draw()
{
    if (m_timesDrawn++ > MaxRepeats)
        return;

    bool isLineOpen = false;
    float length = 0;
    for (const zqVec2& sample : m_wave) {
        const zqVec2 point{clampf(Gain * sample.x, -1, 1), clampf(Gain * sample.y, -1, 1)};
        const float way = point.distance(m_point);
        m_point = point;
        length += way;
        if (length > LongestLine)
            break;
        const bool isJump = way > LongestJump;
        if (isLineOpen && isJump)
            m_renderer->end();
        else if (!isLineOpen && !isJump)
            m_renderer->begin(OL_LINESTRIP);
        isLineOpen = !isJump;
        if (isLineOpen)
            m_renderer->vertex(point.x, point.y, Green);
    }
    if (isLineOpen)
        m_renderer->end();
}
