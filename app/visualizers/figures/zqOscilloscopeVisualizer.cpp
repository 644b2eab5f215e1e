#include "zqOscilloscopeVisualizer.h"

#include "CCPoint.h"
#include "zqRendererOpenlase.h"

static constexpr float Gain = 16;
static constexpr unsigned Green = 0x00FF00;
static constexpr float LongestJump = 0.15f; ///< longer ones stay dark
static constexpr float LongestLine = 12; ///< the rest of a wilder wave is left out
static constexpr int MaxVertices = 400; ///< the beam can't follow every sample
static constexpr float ShortestWay = 0.002f; ///< between vertices: a wave that rests is a dim dot
static constexpr int MaxRepeats = 6; ///< frames that wait for a late sound block with the wave before

zqOscilloscopeVisualizer::zqOscilloscopeVisualizer()
{
    setPosition({1, 1});
}

void zqOscilloscopeVisualizer::onShouldStart()
{
    OLRenderParams params;
    params.rate = m_renderer->rate();
    params.on_speed = params.off_speed = 1.0f / 30;
    params.start_wait = 4;
    params.end_wait = 2;
    params.curve_angle = 0.866158f;
    params.snap = 0.005f;
    params.render_flags = OL_RENDER_NOREORDER | OL_RENDER_NOREVERSE;
    params.max_framelen = params.rate / 21;
    m_renderer->setRenderParams(&params);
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

    const int samplesPerVertex = (m_wave.size() + MaxVertices - 1) / MaxVertices;
    int untilVertex = 0;
    zqVec2 vertex;
    bool isLineOpen = false;
    float length = 0;
    for (const zqVec2& sample : m_wave) {
        const zqVec2 point{clampf(Gain * sample.x, -1, 1), clampf(Gain * sample.y, -1, 1)};
        const float way = point.distance(m_point);
        m_point = point;
        if (way > LongestJump) {
            if (isLineOpen)
                m_renderer->end();
            isLineOpen = false;
            continue;
        }
        if (!isLineOpen)
            m_renderer->begin(OL_LINESTRIP);
        const bool isDue = --untilVertex <= 0 && point.distance(vertex) > ShortestWay;
        if (isDue || !isLineOpen) {
            m_renderer->vertex(point.x, point.y, Green);
            vertex = point;
            untilVertex = samplesPerVertex;
        }
        isLineOpen = true;
        length += way;
        if (length >= LongestLine)
            break;
    }
    if (isLineOpen)
        m_renderer->end();
}
