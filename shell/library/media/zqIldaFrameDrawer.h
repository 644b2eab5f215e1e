#pragma once

#include "openlase.h"

#include <vector>

class zqRendererOpenlase;

/// Draws the frames of laser shows. They are made for the beam, slow down and rest where it needs it, and are drawn
/// point by point. One that would take so long that it flickers is drawn as fast as the beam can: of that its lines
/// count, and not each of its points.
class zqIldaFrameDrawer
{
public:
    static void draw(zqRendererOpenlase* renderer, const std::vector<OLPoint>& frame);
};
