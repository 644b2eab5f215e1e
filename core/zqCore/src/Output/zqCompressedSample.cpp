#include "zqCompressedSample.h"

#include "zqClamp.h"
#include "zqVertex.h"

#include <cmath>

static constexpr int MaxCoordinate = 4095;

static uint16_t scaled(float unit, int maximum)
{
    return uint16_t(clamp01(unit) * float(maximum));
}

zqCompressedSample::zqCompressedSample(const zqVertex& point)
    : greenRed(uint16_t(scaled(point.g(), 255) << 8 | scaled(point.r(), 255)))
    , blue(scaled(point.b(), 255))
    , x(uint16_t(MaxCoordinate - scaled((point.x() + 1) / 2, MaxCoordinate)))
    , y(scaled((point.y() + 1) / 2, MaxCoordinate))
{
    if (!std::isfinite(point.x()) || !std::isfinite(point.y()))
        *this = dark();
}
