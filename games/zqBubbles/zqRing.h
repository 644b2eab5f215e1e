#pragma once

#include "zqVec2.h"

class zqRendererOpenlase;

/// A bubble or a jewel: a ring that runs from one colour at its top to another at its foot, cheap enough for forty in
/// a frame.
void drawRing(zqRendererOpenlase* renderer, const zqVec2& centre, float radius, unsigned top, unsigned foot);
