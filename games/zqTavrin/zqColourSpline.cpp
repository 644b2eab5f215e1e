#include "zqColourSpline.h"

#include "zqColorUtil.h"
#include "zqRandomGenerator.h"
#include "zqSpline.h"

#include <algorithm>
#include <array>

namespace zqTavrin {

zqColourSpline::zqColourSpline(const std::vector<unsigned>& colours)
{
    for (const unsigned colour : colours)
        m_colours.push_back(
            zqVec3(float(colour >> 16 & 255), float(colour >> 8 & 255), float(colour & 255)) * (1 / 255.0f));
}

unsigned zqColourSpline::colourAt(float turns) const
{
    // The curve swings a little beyond its colours.
    const zqVec3 c = pointOnRing(m_colours, turns);
    return zqColorUtil::colorRGBf(
        std::clamp(c.x, 0.0f, 1.0f), std::clamp(c.y, 0.0f, 1.0f), std::clamp(c.z, 0.0f, 1.0f));
}

unsigned randomColour()
{
    float a = zqRandomGenerator::instance()->rand01();
    float b = zqRandomGenerator::instance()->rand01();
    if (a + b > 1) {
        a = 1 - a;
        b = 1 - b;
    }
    // Three shares of one light; the largest grows and the smallest shrinks, so that none looks grey.
    std::array<float, 3> shares{a, b, std::max(0.0f, 1 - a - b)};
    float& largest = *std::max_element(shares.begin(), shares.end());
    float& smallest = *std::min_element(shares.begin(), shares.end());
    largest = std::pow(largest, 0.32f);
    smallest = std::pow(smallest, 2.32f);
    return zqColorUtil::colorRGBf(shares[0], shares[1], shares[2]);
}

} // namespace zqTavrin
