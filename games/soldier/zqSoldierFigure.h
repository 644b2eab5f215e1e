#pragma once

#include "zqRect.h"

class zqRendererOpenlase;
class zqVectorImages;

/// A man with a gun: the player and every soldier.
struct zqSoldierFigure
{
    static constexpr zqRect Box{-0.06f, 0, 0.12f, 0.23f}; ///< around his position

    zqVec2 position; ///< middle of the feet
    int facing = 0; ///< 0 up, then clockwise in eighths of a turn to 7 up-left
    int age = 0; ///< steps; his feet go on even while he stands

    zqRect box() const { return Box.moved(position); }
    /// Looks where he walks; who stops keeps looking there.
    void face(const zqVec2& way);
    /// Where he looks, of length 1.
    zqVec2 direction() const;

    void draw(zqRendererOpenlase* renderer, const zqVectorImages& images, unsigned uniform, unsigned gun) const;
    void drawBody(zqRendererOpenlase* renderer, const zqVectorImages& images, unsigned uniform) const;
};
