#pragma once

#include "zqVec3.h"

#include <vector>

namespace zqTavrin {

/// A ring of colours, each running smoothly into the next.
class zqColourSpline
{
public:
    /// 0xRRGGBB, at least one.
    explicit zqColourSpline(const std::vector<unsigned>& colours);

    /// Any number of turns; whole ones give the first colour.
    unsigned colourAt(float turns) const;

private:
    std::vector<zqVec3> m_colours; ///< red, green, blue: 0 to 1
};

/// A strong colour of any hue, bright enough for a beam.
unsigned randomColour();

} // namespace zqTavrin
