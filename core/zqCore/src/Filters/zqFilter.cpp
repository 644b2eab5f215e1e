#include "zqFilter.h"

#include "LaserPoint.h"
#include "zqFilterProcessor.h"

void zqFilter::processFilter(zqVertex& point)
{
    if (m_processor)
        m_processor->processFilter(this, point);
    else
        process(point);
}

void zqFilter::ShaderFunc(float* x, float* y, unsigned* color)
{
    const auto channel = [color](int shift) {
        return float(*color >> shift & 0xFF) / 255;
    };
    zqVertex point(*x, *y, channel(16), channel(8), channel(0));
    process(point);
    *x = point.x();
    *y = point.y();
    *color = LaserPoint(point).c32();
}
