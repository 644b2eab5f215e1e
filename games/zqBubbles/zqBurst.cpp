#include "zqBurst.h"

#include "zqColorUtil.h"
#include "zqDirections.h"
#include "zqMaths.h"
#include "zqRainbow.h"
#include "zqRandomGenerator.h"
#include "zqRendererOpenlase.h"

static constexpr float Reach = 3.2f;
static constexpr float HalfSide = 0.005f;
static constexpr int FadeSteps = 40;
static constexpr float LeastLight = 0.1f; ///< what is darker would only cost the beam its time
static constexpr int Wait = 3; ///< dark points, until the beam has come to rest

zqBurst::zqBurst(const zqVec2& centre, float seconds)
{
    position = centre;
    setLifetime(seconds);
    for (Square& square : m_squares) {
        const zqVec2 way = polar(randRange(0, zqMaths::TwoPi), Reach);
        square = {{way.x * randRange(-0.4f, 0.1f), way.y * randRange(-0.4f, 0.1f)}, pick(zqRainbow::Colors)};
    }
}

/// Each step takes more of the light that is left.
static float lightAt(float age)
{
    float light = 1;
    for (int step = 1; float(step) <= age * FadeSteps; ++step)
        light *= 1 - float(step) / FadeSteps;
    return light;
}

void zqBurst::draw(zqRendererOpenlase* renderer)
{
    const float age = 1 - getLifetimePercentage();
    const float light = lightAt(age);
    if (light < LeastLight)
        return;
    static constexpr zqVec2 Corners[] = {{-1, -1}, {-1, 1}, {1, 1}, {1, -1}, {-1, -1}};
    renderer->begin(OL_POINTS);
    for (const Square& square : m_squares) {
        const zqVec2 place = position + square.way * age;
        const unsigned color = zqColorUtil::mix(0, square.color, light);
        renderer->vertex(place.x - HalfSide, place.y - HalfSide, 0, Wait);
        for (const zqVec2& corner : Corners)
            renderer->vertex(place.x + HalfSide * corner.x, place.y + HalfSide * corner.y, color);
    }
    renderer->end();
}
