#include "zqRainbow.h"

#include "zqColorUtil.h"
#include "zqRendererOpenlase.h"

#include <QTime>

static constexpr float Edge = 0.99f;
static constexpr int EdgeSegments = 20;
static constexpr int MsPerTurn = 60000;

float zqRainbow::step()
{
    return -float(QTime::currentTime().msecsSinceStartOfDay() % MsPerTurn) / MsPerTurn;
}

/// The top line runs to the right and the bottom one back, so that the beam goes round.
void zqRainbow::drawEdge(zqRendererOpenlase* renderer, bool top)
{
    const float start = step();
    const float direction = top ? 1 : -1;
    renderer->begin(OL_LINESTRIP);
    for (int i = 0; i <= EdgeSegments; ++i) {
        const float part = float(i) / EdgeSegments;
        const float x = top ? part : 1 - part;
        renderer->vertex((2 * x - 1) * Edge, direction * Edge, zqColorUtil::colorForStep(direction * x / 2 + start, 0));
    }
    renderer->end();
}

void zqRainbow::drawLine(zqRendererOpenlase* renderer, const std::vector<zqVec2>& points, float hue, float)
{
    renderer->begin(OL_LINESTRIP);
    for (const zqVec2& point : points)
        renderer->vertex(point.x, point.y, zqColorUtil::colorForStep(-hue, 0));
    renderer->end();
}
