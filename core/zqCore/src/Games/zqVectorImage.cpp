#include "zqVectorImage.h"

#include "zqRendererOpenlase.h"

#include <cmath>

void zqVectorImage::add(float x, float y, unsigned color, int repeat)
{
    polylines.back().insert(polylines.back().end(), repeat > 0 ? repeat : 0, Point{x, y, color});
}

void zqVectorImage::draw(zqRendererOpenlase* renderer, const zqPose& pose, unsigned ownerColor) const
{
    draw(renderer, pose,
        [ownerColor](unsigned color, const zqVec2&) { return color == OwnerColor ? ownerColor : color; });
}

void zqVectorImage::draw(zqRendererOpenlase* renderer, const zqPose& pose, const zqPaint& paint) const
{
    const float cosine = std::cos(pose.angle);
    const float sine = std::sin(pose.angle);
    for (const Polyline& polyline : polylines) {
        renderer->begin(OL_LINESTRIP);
        for (const Point& point : polyline) {
            const float x = point.x * pose.scale.x;
            const float y = point.y * pose.scale.y;
            renderer->vertex(pose.position.x + x * cosine - y * sine, pose.position.y + x * sine + y * cosine,
                paint(point.color, {point.x, point.y}));
        }
        renderer->end();
    }
}
