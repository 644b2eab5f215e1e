#pragma once

#include "zqRect.h"

#include <vector>

class zqRendererOpenlase;

/// Where a thing of a world that wraps round is seen: the one of its places that lies nearest to the viewer. A size of
/// 0 doesn't wrap.
zqVec2 nearestPlace(const zqVec2& place, const zqVec2& viewer, const zqVec2& worldSize);

/// Twinkling stars, for a game with a camera.
class zqStarField
{
public:
    zqStarField() = default;
    explicit zqStarField(std::vector<zqVec2> places);
    /// Anywhere in an area.
    zqStarField(int count, const zqRect& area);

    /// Those that the camera sees from there; in a world that wraps round, also across its seam.
    void draw(zqRendererOpenlase* renderer, const zqVec2& camera, const zqVec2& worldSize = {}) const;
    /// In a world that ends at its edges, wherever its middle lies.
    void draw(
        zqRendererOpenlase* renderer, const zqVec2& camera, const zqVec2& worldSize, const zqVec2& worldMiddle) const;

private:
    std::vector<zqVec2> m_places; ///< from left to right, so that the beam doesn't jump about
};
