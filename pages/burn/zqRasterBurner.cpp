#include "zqRasterBurner.h"

#include <algorithm>

static constexpr int FaintestGlow = 10; ///< of 255

void zqRasterBurner::loadImage(const QImage& image)
{
    m_image = image;
    m_isTestPattern = false;
    update();
}

void zqRasterBurner::loadTestPattern()
{
    m_image = {};
    m_isTestPattern = true;
    update();
}

bool zqRasterBurner::setParams(const zqBurnGrid::Params& params)
{
    if (state() != Idle)
        return false;
    m_params = params;
    update();
    return true;
}

void zqRasterBurner::update()
{
    const zqBurnGrid grid
        = m_isTestPattern ? zqBurnGrid::ofTestPattern(m_params) : zqBurnGrid::ofPicture(m_image, m_params);
    m_previewPicture = grid.preview();
    changeContent([&] { setGrid(grid); });
}

/// Squared, for on the dark wall a faint light looks as bright as a middle grey does on paper.
unsigned zqRasterBurner::glow(int value, int green)
{
    const int light = value * value / zqBurnGrid::Full;
    return light < FaintestGlow ? 0 : unsigned(std::max(light * green / zqBurnGrid::Full, 1)) << 8;
}
