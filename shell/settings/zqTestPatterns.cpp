#include "zqTestPatterns.h"

#include "zqClamp.h"
#include "zqColorUtil.h"
#include "zqHardwareFilter.h"
#include "zqMaths.h"
#include "zqPointRate.h"
#include "zqRendererOpenlase.h"

#include <cmath>
#include <initializer_list>

static constexpr unsigned White = 0xFFFFFF;
static constexpr unsigned Dark = 0;
static constexpr int OrderAndDirectionKept = OL_RENDER_NOREORDER | OL_RENDER_NOREVERSE;
static constexpr float OnePointPerVertex = 9999;
/// The darkest grey that a laser of 8 bits can still show.
static constexpr float Faintest = 1.0f / 254;
static constexpr float FromBelow = -0.25f; ///< phase of a circle that starts at its lowest point

namespace {

struct Corner
{
    float x, y;
    unsigned color;
    int dwell = 1;
};

} // namespace

static void strip(zqRendererOpenlase* renderer, std::initializer_list<Corner> corners)
{
    renderer->begin(OL_LINESTRIP);
    for (const Corner& c : corners)
        renderer->vertex(c.x, c.y, c.color, c.dwell);
    renderer->end();
}

/// Parameters for strokes that keep their order: speeds and the points at their ends.
static OLRenderParams params(const zqRendererOpenlase* renderer, float speed, int startWait, int dwell, int endWait)
{
    OLRenderParams params;
    params.rate = renderer->rate();
    params.on_speed = params.off_speed = speed;
    params.start_wait = startWait;
    params.start_dwell = params.end_dwell = dwell;
    params.end_wait = endWait;
    params.render_flags = OrderAndDirectionKept;
    return params;
}

zqTestPattern::zqTestPattern(const QString& name, int rate)
    : m_name(name)
{
    setPosition({1, 1});
    m_rate = rate;
    m_isMusicAware = false;
}

zqSquareVisualizer::zqSquareVisualizer()
    : zqTestPattern("Square", zqSlowPointRate)
{
}

void zqSquareVisualizer::draw()
{
    constexpr float edge = 0.99f;
    strip(m_renderer,
        {{-edge, -edge, White, 3}, {-edge, edge, White, 6}, {edge, edge, White, 6}, {edge, -edge, White, 6},
            {-edge, -edge, White, 3}});
}

zqColorTestVisualizer::zqColorTestVisualizer()
    : zqTestPattern("Color Test")
{
}

void zqColorTestVisualizer::draw()
{
    const OLRenderParams strokes = params(m_renderer, 1.0f / 30, 1, 1, 1);
    m_renderer->setRenderParams(&strokes);
    m_renderer->pushMatrix();
    m_renderer->translate(-0.9f, -0.7f);
    m_renderer->scale(1.6f, 0.9f);
    drawGreys();
    drawCurves();
    drawRamps();
    m_renderer->popMatrix();
}

void zqColorTestVisualizer::drawGreys()
{
    constexpr int steps = 8;
    for (int i = 0; i <= steps; ++i) {
        const float brightness = float(i) / steps;
        zqCircleVisualizer::circle(
            m_renderer, 16, brightness, -0.1f, 0.0625f, std::max(Faintest, brightness), FromBelow, 1, 3, 1, false);
    }
}

static constexpr int CurveSteps = 16;

void zqColorTestVisualizer::drawCurves()
{
    const zqColorCurveFilter* curves = m_filter.load()->baseColorCurveFilter();
    const auto drawCurve = [this](const zqColorCurve& curve, unsigned color) {
        m_renderer->begin(OL_LINESTRIP);
        for (int i = 0; i <= CurveSteps; ++i) {
            const float x = float(i) / CurveSteps;
            m_renderer->vertex(x, curve.get(x), color);
        }
        m_renderer->end();
    };
    drawCurve(curves->red, 0xFF0000);
    drawCurve(curves->green, 0x00FF00);
    drawCurve(curves->blue, 0x0000FF);
}

void zqColorTestVisualizer::drawRamps()
{
    constexpr float heights[] = {1.1f, 1.18f, 1.26f};
    for (int column = 0; column < 2; ++column)
        for (int row = 0; row < 3; ++row) {
            m_renderer->begin(OL_LINESTRIP);
            for (int i = 0; i <= CurveSteps; ++i) {
                const float value = std::max(Faintest, float(i) / CurveSteps);
                const unsigned color = zqColorUtil::colorHSV(60 * column + 120 * row, 1, value);
                m_renderer->vertex(column * 0.5f + value * 0.4f, heights[row], color);
            }
            m_renderer->end();
        }
}

zqShapeTestVisualizer::zqShapeTestVisualizer()
    : zqTestPattern("Shape Test", zqSlowPointRate)
{
}

void zqShapeTestVisualizer::draw()
{
    OLRenderParams strokes = params(m_renderer, 1.0f / 30, 4, 1, 2);
    strokes.curve_dwell = strokes.corner_dwell = 1;
    m_renderer->setRenderParams(&strokes);

    strip(m_renderer, {{-1, -1, White, 2}, {-1, 1, White, 6}, {1, 1, White, 6}, {1, -1, White, 6}, {-1, -1, White, 2}});

    m_renderer->pushMatrix();
    m_renderer->scale(0.5f, 0.5f);
    strip(m_renderer, {{-0.5f, -0.5f, White, 3}, {0.5f, -0.5f, White, 3}});
    strip(m_renderer, {{0.5f, -0.25f, White, 3}, {-0.5f, -0.25f, White, 3}});
    // The beam crosses the ends of these at full speed.
    strip(m_renderer,
        {{-0.75f, 0.25f, Dark}, {-0.5f, 0.25f, Dark}, {-0.5f, 0.25f, White, 2}, {0.5f, 0.25f, White, 2},
            {0.55f, 0.25f, Dark}, {0.75f, 0.25f, Dark}});
    strip(m_renderer,
        {{0.75f, 0.5f, Dark}, {0.5f, 0.5f, Dark}, {0.5f, 0.5f, White, 2}, {-0.5f, 0.5f, White, 2}, {-0.55f, 0.5f, Dark},
            {-0.75f, 0.5f, Dark}});
    m_renderer->popMatrix();

    constexpr struct
    {
        float y, brightness;
    } circles[] = {{0.37204725f, Faintest}, {0.1875f, 0.25f}, {0, 0.5f}, {-0.1875f, 0.75f}, {-0.375f, 1}};
    for (const auto& c : circles)
        zqCircleVisualizer::circle(m_renderer, 24, -0.75f, c.y, 0.125f, c.brightness, FromBelow, 0, 2, 1, false);
}

zqCircleColorTestVisualizer::zqCircleColorTestVisualizer()
    : zqTestPattern("Circle Color Test")
{
}

void zqCircleColorTestVisualizer::draw()
{
    const OLRenderParams strokes = params(m_renderer, 0.025f, 2, 1, 2);
    m_renderer->setRenderParams(&strokes);

    float direction = 1;
    float radius = 1;
    for (int steps = 128; steps >= 16; steps /= 2) {
        zqCircleVisualizer::circle(m_renderer, steps, 0, 0, radius, radius, FromBelow, 1, 1, direction, true);
        direction = -direction;
        radius -= 0.25f;
    }
    for (int corner = 0; corner < 4; ++corner) {
        m_renderer->pushMatrix();
        m_renderer->rotate(corner * zqMaths::Pi / 2);
        strip(m_renderer, {{-0.874f, -0.999f, White}, {-0.999f, -0.999f, White}, {-0.999f, -0.874f, White}});
        m_renderer->popMatrix();
    }
}

zqCircleVisualizer::zqCircleVisualizer()
    : zqTestPattern("Circle")
{
}

void zqCircleVisualizer::onShouldStart()
{
    const OLRenderParams strokes = params(m_renderer, OnePointPerVertex, 0, 0, 0);
    m_renderer->setRenderParams(&strokes);
}

void zqCircleVisualizer::draw()
{
    for (int steps = 100; steps <= 300; steps += 50)
        circle(m_renderer, steps, 0, 0, 1, 1, 0, 0, 0, 1, false);
}

void zqCircleVisualizer::circle(zqRendererOpenlase* renderer, int n, float x, float y, float radius, float brightness,
    float phase, int overlap, int lead, float sweep, bool rainbow)
{
    const unsigned level = unsigned(255 * clamp01(brightness));
    const unsigned grey = zqColorUtil::colorRGB(level, level, level);
    renderer->begin(OL_LINESTRIP);
    for (int i = -overlap - lead; i <= n + overlap + lead; ++i) {
        const float turns = i * sweep / n + phase;
        const float angle = zqMaths::TwoPi * turns;
        const bool isLead = i < -overlap || i > n + overlap;
        const unsigned color = rainbow ? zqColorUtil::colorHSV(int(turns * 360 + 720) % 360, 1, brightness)
            : isLead                   ? Dark
                                       : grey;
        renderer->vertex(x + radius * std::cos(angle), y + radius * std::sin(angle), color);
    }
    renderer->end();
}

zqCoverageVisualizer::zqCoverageVisualizer()
    : zqTestPattern("Coverage Test", zqSlowPointRate)
{
}

void zqCoverageVisualizer::onShouldStart()
{
    m_renderer->setRenderParamsSpeed();
}

void zqCoverageVisualizer::draw()
{
    constexpr int framesPerWay = 480;
    constexpr int framesPerTurn = 750;
    constexpr float wayRadius = 0.375f;
    constexpr float lineEnd = 4.2f; ///< beyond the projection from every place on the way
    m_way = std::fmod(m_way + 1.0f / framesPerWay, 1.0f);
    m_turn = std::fmod(m_turn + 1.0f / framesPerTurn, 1.0f);

    const float angle = zqMaths::TwoPi * m_way;
    m_renderer->loadIdentity();
    m_renderer->translate(wayRadius * std::cos(angle), wayRadius * std::sin(angle));
    m_renderer->rotate(zqMaths::TwoPi * m_turn);
    for (int direction = 0; direction < 4; ++direction) {
        m_renderer->rotate(zqMaths::Pi / 4);
        for (int line = -4; line < 4; ++line)
            strip(m_renderer, {{-lineEnd, line * 0.5f, White}, {lineEnd, line * 0.5f, White}});
    }
}
