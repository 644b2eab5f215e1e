#pragma once

#include "zqGameObject.h"

#include <array>

/// Where a bubble, a jewel or a peg was, eight small squares fly apart. They fade early in their life.
class zqBurst : public zqGameObject
{
public:
    zqBurst(const zqVec2& centre, float seconds);
    void draw(zqRendererOpenlase* renderer) override;

private:
    struct Square
    {
        zqVec2 way; ///< of its whole life
        unsigned color;
    };
    std::array<Square, 8> m_squares;
};
