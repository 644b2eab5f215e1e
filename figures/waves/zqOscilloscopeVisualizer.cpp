#include "zqOscilloscopeVisualizer.h"

#include "CCPoint.h"
#include "zqMusic.h"

#include <utility>

static constexpr float OscilloscopeGain = 16;
static constexpr unsigned Green = 0x00FF00;
static constexpr float LongestJump = 0.15f; ///< longer ones stay dark
static constexpr float LongestLine = 12; ///< the rest of a wilder wave is left out
static constexpr int MostPieces = 60; ///< of it; the jumps between more would take too long for a frame

zqOscilloscopeVisualizer::zqOscilloscopeVisualizer()
{
    m_fps = 60;
    m_scan = {1.0f / 30, 4, 0, 50};
    m_scan.endDwell = 0;
    m_scan.endWait = 2;
}

void zqOscilloscopeVisualizer::onUpdate(zqSoundData* sound, float)
{
    if (std::exchange(m_isDrawn, false))
        m_wave.clear();
    m_wave.add(*sound, m_music.isSilent);
}

void zqOscilloscopeVisualizer::draw()
{
    m_wave.waitForSound();
    m_isDrawn = true;

    bool isLineOpen = false;
    float length = 0;
    int pieces = 0;
    for (const zqVec2& sample : m_wave) {
        const zqVec2 point{clampf(OscilloscopeGain * sample.x, -1, 1), clampf(OscilloscopeGain * sample.y, -1, 1)};
        const float way = point.distance(m_point);
        m_point = point;
        const bool isJump = way > LongestJump;
        if (isLineOpen && isJump) {
            m_renderer->end();
        } else if (!isLineOpen && !isJump) {
            if (++pieces > MostPieces)
                break;
            m_renderer->begin(OL_LINESTRIP);
        }
        isLineOpen = !isJump;
        if (isJump)
            continue;
        m_renderer->vertex(point.x, point.y, Green);
        length += way;
        if (length >= LongestLine)
            break;
    }
    if (isLineOpen)
        m_renderer->end();
}
