#pragma once

#include "zqVec2.h"

class zqRendererOpenlase;

/// Adds a short streak of light to an open stroke of single points: shots and sparks, at a fifth of a line's price.
/// More points from end to end are more light.
void addStreak(zqRendererOpenlase* renderer, const zqVec2& tail, const zqVec2& head, unsigned color, int points = 3);

/// The same for a closed square, so small that it is a bright dot. `corner` is its lower left one.
void addSquare(zqRendererOpenlase* renderer, const zqVec2& corner, unsigned color);
