#pragma once

#include "zqVec2.h"

class zqRendererOpenlase;

/// A bubble or a jewel: a ring that runs from one colour at its top to another at its foot. With 12 points forty of
/// them fit into a frame; more points are more light.
void drawRing(
    zqRendererOpenlase* renderer, const zqVec2& centre, float radius, unsigned top, unsigned foot, int points = 12);
