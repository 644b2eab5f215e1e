#include "zqVectorImage.h"

#include "zqRendererOpenlase.h"

void zqVectorImage::add(float x, float y, unsigned color, int repeat)
{
    polylines.back().insert(polylines.back().end(), repeat > 0 ? repeat : 0, Point{x, y, color});
}

void zqVectorImage::draw(zqRendererOpenlase* renderer, const zqVec2& position, unsigned ownerColor, int repeat) const
{
    for (const Polyline& polyline : polylines) {
        renderer->begin(0);
        for (const Point& point : polyline) {
            const unsigned color = point.color == OwnerColor ? ownerColor : point.color;
            renderer->vertex(position.x + point.x, position.y + point.y, color, repeat);
        }
        renderer->end();
    }
}
