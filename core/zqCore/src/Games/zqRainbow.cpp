#include "zqRainbow.h"

#include "zqColorUtil.h"
#include "zqRendererOpenlase.h"

#include <QTime>

#include <algorithm>
#include <cmath>

static constexpr float Edge = 0.99f;
static constexpr int EdgeSegments = 20;
static constexpr int MsPerTurn = 60000;
static constexpr float ColorsPerTurn = 36; ///< of a line that runs through the rainbow
static constexpr int MaxPieces = 1000; ///< of a segment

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

void zqRainbow::drawLine(zqRendererOpenlase* renderer, const std::vector<zqVec2>& points, float hue, float turns)
{
    float length = 0;
    for (size_t i = 1; i < points.size(); ++i)
        length += points[i].distance(points[i - 1]);

    renderer->begin(OL_LINESTRIP);
    float passed = 0;
    for (size_t i = 0; i < points.size(); ++i) {
        const zqVec2 from = points[i > 0 ? i - 1 : 0];
        const zqVec2 way = points[i] - from;
        const float part = length > 0 ? way.magnitude() / length : 0;
        const int pieces = std::clamp(int(std::ceil(std::fabs(turns * part) * ColorsPerTurn)), 1, MaxPieces);
        for (int piece = 1; piece <= pieces; ++piece) {
            const float done = float(piece) / float(pieces);
            const zqVec2 place = from + way * done;
            renderer->vertex(place.x, place.y, zqColorUtil::colorForStep(0, hue + turns * (passed + part * done)));
        }
        passed += part;
    }
    renderer->end();
}
