#include "zqCircleBasicVisual.h"

#include "zqMaths.h"

#include <cmath>

static constexpr float Radius = 0.999f;
static constexpr int MinSteps = 68; ///< of a rosette
static constexpr int StepsPerLobe = 16; ///< fewer look broken ...
static constexpr int FrameSteps = 900; ///< ... but a frame has no room for more

/// The axes of an element's two turns.
using Rotate = void (zqRendererOpenlase::*)(float radians);
static constexpr struct
{
    Rotate first;
    Rotate second;
} Turns[] = {
    {&zqRendererOpenlase::rotate3X, &zqRendererOpenlase::rotate3Y},
    {&zqRendererOpenlase::rotate3Y, &zqRendererOpenlase::rotate3Z},
    {&zqRendererOpenlase::rotate3X, &zqRendererOpenlase::rotate3Z},
};

zqCircleBasicVisual::zqCircleBasicVisual()
    : zqVisAbstractVisualOf(2 * int(std::size(Turns)))
{
}

void zqCircleBasicVisual::drawFigure(const zqCircleBasicData& data)
{
    const zqVAColors lineColors = colors();
    const int copies = data.base.echoNumber + 1;
    const float copyAngle = float(data.base.echoOffset) * zqMaths::TwoPi / (100 * float(copies));

    for (int i = 0; i < int(std::size(Turns)); ++i) {
        const zqCircleBasicElementData& element = data.elements[i];
        zqAnimatedAngle& first = m_angles[2 * i];
        zqAnimatedAngle& second = m_angles[2 * i + 1];
        turn(first, data.speed(element.rotateX));
        turn(second, data.speed(element.rotateY));

        const float size = loudness(data.isLoudnessLinked(i));
        for (int copy = 0; copy < copies; ++copy) {
            m_renderer->pushMatrix3();
            // A point passes them from the last to the first.
            (m_renderer->*Turns[i].second)(second.value);
            (m_renderer->*Turns[i].first)(first.value);
            m_renderer->rotate3X(copyAngle * float(copy - 1));
            drawRosette(element.geometry, size, lineColors, copy, copies);
            m_renderer->popMatrix3();
        }
    }
}

void zqCircleBasicVisual::drawRosette(int lobes, float size, const zqVAColors& colors, int copy, int copies)
{
    const float depth = lobes > 0 ? Radius / float(lobes) : 0;
    const int room = FrameSteps / (copies * int(std::size(Turns)));
    const int steps = std::max(MinSteps, std::min(StepsPerLobe * lobes, room));
    m_renderer->begin(OL_LINESTRIP);
    for (int i = steps; i >= 0; --i) {
        const float place = float(i) / float(steps);
        const float angle = place * zqMaths::TwoPi;
        const float radius = size * (Radius - depth + depth * std::cos(angle * float(lobes)));
        const float progress = place * float(copy + 1) / float(copies);
        m_renderer->vertex3(radius * std::cos(angle), radius * std::sin(angle), 0, colors.at(place, progress));
    }
    m_renderer->end();
}
