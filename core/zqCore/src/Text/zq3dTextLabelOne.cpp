#include "zq3dTextLabelOne.h"

#include "zqColorUtil.h"
#include "zqMaths.h"
#include "zqRendererOpenlase.h"

#include <cmath>

static constexpr float SwayRadians = 30 * zqMaths::Pi / 180;
static constexpr float SecondsPerTurn = 6;
static constexpr float RunPerSecond = 0.3f; ///< united units
static constexpr float EyeDistance = 2.5f; ///< laser units
static constexpr float LightLostPerDepth = 0.5f;

zq3dTextLabelOne::zq3dTextLabelOne(const QString& text, float fontSize)
    : zqTextLabel(text, fontSize)
{
}

void zq3dTextLabelOne::setPosition(const zqVec2& position)
{
    m_isPlaced = true;
    zqTextLabel::setPosition(position);
}

void zq3dTextLabelOne::advance(float seconds)
{
    m_phase = std::fmod(m_phase + seconds * m_speed * zqMaths::TwoPi / SecondsPerTurn, zqMaths::TwoPi);
    m_run = std::fmod(m_run + seconds * m_speed * RunPerSecond, getWidth() + 1);
}

static unsigned dimmed(unsigned color, float depth)
{
    const float light = 1 - LightLostPerDepth * (depth + 1) / 2;
    return unsigned(zqColorUtil::lerpInt(0, int(color & 0xFFFFFF), light));
}

void zq3dTextLabelOne::innerDraw(zqRendererOpenlase* renderer)
{
    advance(renderer->getLastFrameDeltaSeconds());

    // The text turns about the upright line through its middle, which then goes to its place.
    const zqVec2 box(getWidth(), getHeight());
    const zqVec2 middle = getPosition() + box / 2;
    const zqVec2 place = m_isPlaced ? zqMaths::unitedToLaserCoords(middle) : zqVec2();
    const float run = box.x > 1 ? (box.x + 1) / 2 - m_run : 0;
    zqBezierCurveFrame letters = getFrame();
    letters.translate(zqVec2(0.5f + run, 0.5f) - middle);

    const float angle = m_isRotating ? m_phase : SwayRadians * std::sin(m_phase);
    const float side = std::cos(angle) < 0 ? -1 : 1; // the back is written, too
    const float c = side * std::cos(angle);
    const float s = side * std::sin(angle);
    for (const std::vector<OLPoint>& line : drawer().getDrawingData(letters, false)) {
        renderer->begin(OL_LINESTRIP);
        for (const OLPoint& p : line) {
            const float depth = p.x * s;
            const float near = EyeDistance / (EyeDistance + depth);
            renderer->vertex(place.x + p.x * c * near, place.y + p.y * near, dimmed(p.color, depth));
        }
        renderer->end();
    }
}
