#pragma once

#include "zqRect.h"

#include <array>

class zqRendererOpenlase;
class zqVectorImages;

/// Shades that run round a uniform.
using zqSoldierUniform = std::array<unsigned, 10>;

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

    void draw(zqRendererOpenlase* renderer, const zqVectorImages& images, const zqSoldierUniform& uniform,
        unsigned gun) const;
    /// Without his gun, as he stands there.
    void drawStanding(
        zqRendererOpenlase* renderer, const zqVectorImages& images, const zqSoldierUniform& uniform) const;
    void drawBody(zqRendererOpenlase* renderer, const zqVectorImages& images, const zqSoldierUniform& uniform,
        unsigned eyes) const;
};
