#pragma once

#include "zqVec2.h"

class zqRendererOpenlase;

/// While it lives, strokes lie in a larger world: the camera shows the part of it around a centre.
class zqGameCamera
{
public:
    /// Zoom 2 shows half as much, twice as large; the world turns counter-clockwise, in radians.
    zqGameCamera(zqRendererOpenlase* renderer, zqVec2 centre, float zoom = 1, float turn = 0);
    ~zqGameCamera();
    zqGameCamera(const zqGameCamera&) = delete;
    zqGameCamera& operator=(const zqGameCamera&) = delete;

private:
    zqRendererOpenlase* m_renderer;
};
