#pragma once

#include "zqDirections.h"
#include "zqMaths.h"
#include "zqVec2.h"

#include <cmath>

class zqRendererOpenlase;

static constexpr float Pi = zqMaths::Pi;
static constexpr float TwoPi = zqMaths::TwoPi;

/// How much of a period has passed, 0 to 1.
inline float partOf(float time, float period)
{
    return time / period - std::floor(time / period);
}

/// Only the arcs that lie in the picture.
void drawCircleInPicture(zqRendererOpenlase* renderer, const zqVec2& centre, float radius, unsigned color);
void drawArc(zqRendererOpenlase* renderer, float radius, float from, float to, unsigned color);
/// Two streaks through a place, in an open stroke of single points. Each frame turns them another way.
void addSpikes(zqRendererOpenlase* renderer, const zqVec2& centre, float radius, unsigned color);
