#include "zqThrustShip.h"

#include "zqRendererOpenlase.h"

#include <algorithm>

static constexpr float LeastInput = 0.2f;
static constexpr float TopSpeed = 1.2f;
static constexpr float Thrust = 0.8f; ///< a second
static constexpr float Glide = 1.2f;

/// A turn the other way begins with half the swing thrown back.
void zqThrustShip::turn(float input, float seconds, const Swing& swing)
{
    angle += spin * seconds;
    if (std::abs(input) <= LeastInput) {
        spin = std::copysign(std::max(std::abs(spin) - swing.brake * seconds, 0.0f), spin);
        return;
    }
    if (spin * input < 0)
        spin *= -0.5f;
    spin = std::clamp(spin + input * swing.gain * seconds, -swing.most, swing.most);
}

void zqThrustShip::fly(bool isThrusting, float seconds)
{
    if (isThrusting)
        heading = angle;
    speed = std::clamp(speed + (isThrusting ? Thrust : -Glide) * seconds, 0.0f, TopSpeed);
}

void drawFlame(zqRendererOpenlase* renderer, const zqVec2& tail, const zqVec2& nose, float width, float length,
    unsigned color, float spread)
{
    const zqVec2 side = leftOf(nose) * (width / 2);
    const auto tip = [&](float aside) {
        return tail + side * aside - nose * randRange(0, length);
    };
    renderer->begin(OL_LINESTRIP);
    for (const zqVec2& corner : {tail + side, tip(spread), tip(0), tip(-spread), tail - side})
        renderer->vertex(corner.x, corner.y, color);
    renderer->end();
}
