#include "zqLayerStyles.h"

#include "zqClamp.h"
#include "zqColorUtil.h"
#include "zqHybridFlash.h"
#include "zqMaths.h"
#include "zqMusic.h"
#include "zqProjectionLayer.h"
#include "zqRendererOpenlase.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr float StripesPerUnit = 4;
constexpr float FadeStepsPerUnit = 25;
constexpr float SparksPerUnit = 4;
constexpr float MostSparks = 8;
constexpr float SnakeStepsPerUnit = 30;
constexpr float SnakeReach = 0.5f; ///< to each side of its middle, as a share of the line
constexpr float LightsPerUnit = 25;
constexpr int LightsInChain = 4; ///< lit, dark, lit in a second hue, dark
constexpr float SecondLightHue = 0.33f;
constexpr int DotPoints = 3; ///< for which the beam stays on a dot

using Polyline = std::vector<OLPoint>;

/// Draws strokes, or only counts the points they take.
class Pen
{
public:
    explicit Pen(zqRendererOpenlase* renderer)
        : m_renderer(renderer)
    {
    }

    void begin()
    {
        m_points += WayToStroke;
        m_isAtStart = true;
        if (m_renderer)
            m_renderer->begin(OL_LINESTRIP);
    }
    void vertex(const OLPoint& point, unsigned color, int repeat = 1)
    {
        const float way = m_isAtStart ? 0 : std::hypot(point.x - m_last.x, point.y - m_last.y);
        m_points += way * PointsPerUnit + float(repeat - 1);
        m_last = point;
        m_isAtStart = false;
        if (m_renderer)
            m_renderer->vertex(point.x, point.y, color, repeat);
    }
    void end()
    {
        m_points += EndOfStroke;
        if (m_renderer)
            m_renderer->end();
    }
    int points() const { return int(m_points); }

private:
    static constexpr float PointsPerUnit = 40;
    static constexpr int WayToStroke = 25;
    static constexpr int EndOfStroke = 5;

    zqRendererOpenlase* m_renderer;
    float m_points = 0;
    OLPoint m_last;
    bool m_isAtStart = true;
};

/// How a layer shines at this moment.
struct Light
{
    int colorStyle = zqProjectionLayer::Manual;
    float brightness = 1; ///< 0 to 1
    float hue = 0; ///< in turns, for the styles that take the music's colours
    float stripes = 0; ///< how far stripes have moved, 0 to 1

    unsigned colorOf(const OLPoint& point) const;
};

/// 1 at 0 and at 1, 0 in between.
float wave(float turns)
{
    return 0.5f + 0.5f * std::cos(turns * zqMaths::TwoPi);
}

float brightnessOf(int flashingStyle, size_t slot, const zqMusic& music, const zqHybridFlash& flash)
{
    switch (flashingStyle) {
    case zqProjectionLayer::Auto:
        return music.isSilent ? std::max(flash.brightness[slot], music.slowPulse) : flash.brightness[slot];
    case zqProjectionLayer::Blink:
        return music.tempo20.pulse > 0.5f ? 1 : 0;
    case zqProjectionLayer::Flash:
        return music.reactor4.signal;
    case zqProjectionLayer::Pulse:
        return music.slowPulse;
    case zqProjectionLayer::Glow:
        return music.isSilent ? 1 : wave(music.slowPulse);
    default:
        return 1;
    }
}

Light lightOf(const zqProjectionLayer& layer, int index, const zqMusic& music, const zqHybridFlash& flash)
{
    const size_t slot = size_t(index) % zqHybridFlash::Slots;
    Light light;
    light.colorStyle = layer.colorStyle;
    light.brightness = brightnessOf(layer.flashingStyle, slot, music, flash);
    light.hue = flash.hue[slot];
    if (layer.colorStyle == zqProjectionLayer::Secondary)
        light.hue += 0.5f; // not wrapped: what is above 1 becomes red
    light.stripes = music.breath;
    return light;
}

unsigned Light::colorOf(const OLPoint& point) const
{
    const bool isDarkStripe = int(std::floor(point.y * StripesPerUnit + stripes)) % 2 != 0;
    if (colorStyle == zqProjectionLayer::Striped && isDarkStripe)
        return 0;

    float r = float(point.color >> 16 & 0xFF) / 255;
    float g = float(point.color >> 8 & 0xFF) / 255;
    float b = float(point.color & 0xFF) / 255;
    if (colorStyle == zqProjectionLayer::Manual || colorStyle == zqProjectionLayer::Striped)
        return zqColorUtil::colorRGBf(r * brightness, g * brightness, b * brightness);

    // The music's hue, as bright as it was drawn.
    float h = hue;
    float s = 1;
    float v = brightness * std::max({r, g, b});
    zqColorUtil::hsv2rgb(h, s, v, r, g, b);
    return zqColorUtil::colorRGBf(r, g, b);
}

float distance(const OLPoint& a, const OLPoint& b)
{
    return std::hypot(b.x - a.x, b.y - a.y);
}

float lengthOf(const Polyline& line)
{
    float length = 0;
    for (size_t i = 1; i < line.size(); ++i)
        length += distance(line[i - 1], line[i]);
    return length;
}

/// Between a and b, in the colour of b.
OLPoint between(const OLPoint& a, const OLPoint& b, float part)
{
    return {zqColorUtil::lerpF(a.x, b.x, part), zqColorUtil::lerpF(a.y, b.y, part), 0, b.color};
}

/// Walks a line in short steps from vertex to vertex: visit(point, its place on the line from 0 to 1).
template <class Visit> void walk(const Polyline& line, float stepsPerUnit, Visit visit)
{
    const float total = lengthOf(line);
    float passed = 0;
    for (size_t i = 1; i < line.size(); ++i) {
        const float length = distance(line[i - 1], line[i]);
        const int steps = std::max(1, int(length * stepsPerUnit));
        for (int k = 1; k <= steps; ++k) {
            const float part = float(k) / float(steps);
            visit(between(line[i - 1], line[i], part), total > 0 ? (passed + part * length) / total : 0);
        }
        passed += length;
    }
}

/// Visits `count` points at equal distances, the first one `offset` (0 to 1) of a distance from the line's start:
/// visit(point, its number). A line without a length is a single point.
template <class Visit> void visitEvenly(const Polyline& line, int count, float offset, Visit visit)
{
    const float spacing = lengthOf(line) / float(count);
    if (spacing == 0) {
        visit(line.front(), 0);
        return;
    }
    int number = 0;
    float passed = 0;
    for (size_t i = 1; i < line.size(); ++i) {
        const float length = distance(line[i - 1], line[i]);
        for (; length > 0 && number < count; ++number) {
            const float part = ((float(number) + offset) * spacing - passed) / length;
            if (part > 1)
                break;
            visit(between(line[i - 1], line[i], clamp01(part)), number);
        }
        passed += length;
    }
}

void drawSolid(Pen& pen, const Polyline& line, const Light& light)
{
    pen.begin();
    pen.vertex(line.front(), 0);
    for (const OLPoint& point : line)
        pen.vertex(point, light.colorOf(point));
    pen.vertex(line.back(), 0);
    pen.end();
}

/// A wave of light runs along the line.
void drawFade(Pen& pen, const Polyline& line, const Light& light, float phase)
{
    pen.begin();
    pen.vertex(line.front(), 0);
    walk(line, FadeStepsPerUnit, [&](const OLPoint& point, float place) {
        Light faded = light;
        faded.brightness *= wave(phase - place);
        pen.vertex(point, faded.colorOf(point));
    });
    pen.end();
}

/// Dots travel along the line, one behind the other.
void drawSparks(Pen& pen, const Polyline& line, const Light& light, float phase)
{
    const int sparks = int(clampf(lengthOf(line) * SparksPerUnit, 1, MostSparks));
    visitEvenly(line, sparks, phase, [&](const OLPoint& point, int) {
        pen.begin();
        pen.vertex(point, light.colorOf(point), DotPoints);
        pen.end();
    });
}

/// A bright stretch slides over the line as the phase goes from 0 to 1; at both ends of the phase it is outside.
void drawSnakes(Pen& pen, const Polyline& line, const Light& light, float phase)
{
    const float middle = phase * 2 - SnakeReach;
    bool isInside = false;
    walk(line, SnakeStepsPerUnit, [&](const OLPoint& point, float place) {
        const bool wasInside = isInside;
        isInside = std::fabs(place - middle) < SnakeReach;
        if (isInside && !wasInside)
            pen.begin();
        if (isInside)
            pen.vertex(point, light.colorOf(point));
        else if (wasInside)
            pen.end();
    });
    if (isInside)
        pen.end();
}

/// A chain of lights in two colours; with the phase the lit ones move on.
void drawLights(Pen& pen, const Polyline& line, const Light& light, float phase)
{
    const int lights = std::max(1, int(lengthOf(line) * LightsPerUnit));
    const int shift = int(phase * LightsInChain);
    Light second = light;
    second.hue += SecondLightHue;

    pen.begin();
    visitEvenly(line, lights, 0.5f, [&](const OLPoint& point, int number) {
        const int place = (number + shift) % LightsInChain;
        if (place % 2 != 0)
            return;
        pen.vertex(point, 0);
        pen.vertex(point, (place == 0 ? light : second).colorOf(point), DotPoints);
    });
    pen.end();
}

} // namespace

/// Drawn lines come as many short ones, which the beam runs through. Dots hold it by repeated vertices.
static void setSmooth(zqRendererOpenlase* renderer, bool isSmooth)
{
    OLRenderParams params = renderer->renderParams();
    const int flags = isSmooth ? params.render_flags | OL_RENDER_SMOOTH : params.render_flags & ~OL_RENDER_SMOOTH;
    if (flags == params.render_flags)
        return;
    params.render_flags = flags;
    renderer->setRenderParams(&params);
}

int drawLayer(const zqProjectionLayer& layer, int index, const zqMusic& music, const zqHybridFlash& flash,
    zqRendererOpenlase* renderer)
{
    const Light light = lightOf(layer, index, music, flash);
    if (light.brightness == 0)
        return 0;
    if (renderer)
        setSmooth(renderer,
            layer.drawingStyle != zqProjectionLayer::Sparks && layer.drawingStyle != zqProjectionLayer::Lights);

    Pen pen(renderer);
    for (const Polyline& line : layer.polylines) {
        if (line.empty())
            continue;
        switch (layer.drawingStyle) {
        case zqProjectionLayer::Normal:
            drawSolid(pen, line, light);
            break;
        case zqProjectionLayer::Fade:
            drawFade(pen, line, light, music.reactor1.walkPhase);
            break;
        case zqProjectionLayer::Sparks:
            drawSparks(pen, line, light, music.reactor2.walkPhase);
            break;
        case zqProjectionLayer::Snakes:
            drawSnakes(pen, line, light, music.reactor3.spin);
            break;
        case zqProjectionLayer::Lights:
            drawLights(pen, line, light, music.reactor3.walkPhase);
            break;
        default:
            break;
        }
    }
    return pen.points();
}

void drawPlainLayer(const zqProjectionLayer& layer, zqRendererOpenlase* renderer)
{
    setSmooth(renderer, true);
    Pen pen(renderer);
    for (const Polyline& line : layer.polylines) {
        if (!line.empty())
            drawSolid(pen, line, Light());
    }
}
