#include "zqAutoDrawData.h"

#include <algorithm>
#include <cmath>

static constexpr int SphereRotateStep = 4; ///< slider values that make a difference
static constexpr float DrawStep = 1.5f;
static constexpr int SlowestPen = 20; ///< below this both of its sliders are off ...
static constexpr int FreePens[zqAutoDrawComData::DrawerCount][2]
    = {{70, 45}, {-45, 70}, {90, -70}}; ///< ... and it goes
static constexpr int PenHalvings[zqAutoDrawComData::DrawerCount] = {3, 3, 4};

bool zqAutoDrawComData::isLoudnessLinked(int drawer) const
{
    return base.audioLink == drawer + 1 || base.audioLink == DrawerCount + 1;
}

zqVASpeed zqAutoDrawComData::rotateSpeed(int drawer, int axis) const
{
    const int rotate = drawers[drawer].rotate[axis];
    return {rotate / SphereRotateStep, 1, base.bpmLink == BpmRotationABC, base.bpmLink == NoBpmLink && rotate == 0};
}

zqVASpeed zqAutoDrawComData::drawSpeed(int drawer, int axis) const
{
    const auto& [x, y] = drawers[drawer].draw;
    const bool isLinked = base.bpmLink == BpmRotationDrawABC;
    const bool isFree = !isLinked && std::max(std::abs(x), std::abs(y)) < SlowestPen;
    const int speed = isFree ? FreePens[drawer][axis] : drawers[drawer].draw[axis];
    return {int(std::lround(float(speed) / DrawStep)), 1, isLinked, false, PenHalvings[drawer]};
}
