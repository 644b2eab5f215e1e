#include "framekit.h"

#include <cmath>

namespace framekit {

void transform(Frame& frame, float scaleX, float scaleY, float radians, float moveX, float moveY)
{
    const float c = std::cos(radians);
    const float s = std::sin(radians);
    for (Point& p : frame.points) {
        const float x = p.x * scaleX;
        const float y = p.y * scaleY;
        p.x = x * c - y * s + moveX;
        p.y = x * s + y * c + moveY;
    }
}
}
