#include "zqLaserbeatsTrackPoint.h"

#include "zqMaths.h"
#include "zqRainbow.h"
#include "zqRendererOpenlase.h"

#include <algorithm>
#include <cmath>
#include <vector>

static constexpr unsigned Good = 0x00FF00, Fair = 0xFFFF00, Bad = 0xFF0000;
static constexpr float PopSeconds = 0.25f;
static constexpr float HalfBar = 0.04f;
static constexpr float AimRadius = 0.04f;

void zqLaserbeatsTrackPoint::showHitFeedback(float error, float now)
{
    color = error <= 0.5f ? Good : error <= 1 ? Fair : Bad;
    wasHit = true;
    hitAt = now;
}

float zqLaserbeatsTrackPoint::letGo(float beat)
{
    const float part = std::clamp((std::min(beat, end) - heldFrom) / (end - start), 0.0f, 1.0f);
    color = part < 0.2f ? Bad : part < 0.8f ? Fair : Good;
    wasLetGo = true;
    return part;
}

float zqLaserbeatsTrackPoint::scale(float now) const
{
    if (!wasHit)
        return 1;
    const float age = now - hitAt;
    return age < PopSeconds ? std::sin(age / PopSeconds * 1.5f * zqMaths::Pi) + 1 : 0;
}

static void drawOutline(zqRendererOpenlase* renderer, const std::vector<zqVec2>& corners, unsigned color)
{
    renderer->begin(OL_LINESTRIP);
    for (const zqVec2& corner : corners)
        renderer->vertex(corner.x, corner.y, color);
    renderer->vertex(corners[0].x, corners[0].y, color);
    renderer->end();
}

void zqLaserbeatsTrackPoint::drawTap(zqRendererOpenlase* renderer, float x, float now) const
{
    const float size = scale(now);
    if (size <= 0)
        return;
    static const std::vector<zqVec2> Brick{{-0.02f, -0.08f}, {0.02f, -0.08f}, {0.02f, 0.08f}, {-0.02f, 0.08f}};
    static const std::vector<zqVec2> Arrow{{0, 0.08f}, {-0.02f, -0.08f}, {0.02f, -0.08f}};
    std::vector<zqVec2> corners = type == zqLaserbeatsNotes::BRICK ? Brick : Arrow;
    const float way = type == zqLaserbeatsNotes::ARROW_DOWN ? -1 : 1;
    for (zqVec2& corner : corners)
        corner = {x + corner.x * size, height + corner.y * size * way};
    drawOutline(renderer, corners, color);
}

void zqLaserbeatsTrackPoint::drawBar(
    zqRendererOpenlase* renderer, float left, float right, bool isHeld, float now) const
{
    const std::vector<zqVec2> corners{
        {left, height - HalfBar}, {right, height - HalfBar}, {right, height + HalfBar}, {left, height + HalfBar}};
    if (!isHeld) {
        drawOutline(renderer, corners, color);
        return;
    }
    std::vector<zqVec2> closed = corners;
    closed.push_back(corners[0]);
    zqRainbow::drawLine(renderer, closed, -now, -1);
}

void zqLaserbeatsAim::step()
{
    angle = angle * 0.7f + (hits % 2 ? zqMaths::Pi : 0) * 0.3f;
}

void zqLaserbeatsAim::draw(zqRendererOpenlase* renderer, float x, float secondsSinceBeat) const
{
    const float radius = AimRadius * std::max(1.0f, 1.5f - 1.2f * secondsSinceBeat);
    std::vector<zqVec2> corners;
    for (int corner = 0; corner < 4; ++corner) {
        const float direction = angle + float(corner) * zqMaths::Pi / 2;
        corners.push_back({x + radius * std::cos(direction), height + radius * std::sin(direction)});
    }
    drawOutline(renderer, corners, 0xFFFFFF);
}
