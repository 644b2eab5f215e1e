#include "zqAutoDrawData.h"

#include <cmath>

static constexpr int SphereRotateStep = 4; ///< slider values that make a difference
static constexpr float DrawStep = 1.5f;
static constexpr std::array<int, 2> FreePens[zqAutoDrawComData::DrawerCount] = {{70, 45}, {-45, 70}, {90, -70}};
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
    const auto& sliders = drawers[drawer].draw;
    const int slider = axis < int(sliders.size()) ? sliders[axis] : 0;
    return {
        int(std::lround(float(slider) / DrawStep)), 1, base.bpmLink == BpmRotationDrawABC, false, PenHalvings[drawer]};
}

float zqAutoDrawComData::raggedness() const
{
    if (rayTimingVariationLink != 0 || base.audioLink != 0)
        return 0;
    float percent = 0;
    for (const zqAutoDrawElementData& drawer : drawers)
        percent += float(drawer.rayVariation) / DrawerCount;
    return percent / 100;
}

bool zqAutoDrawComData::isAtRest(int drawer) const
{
    return base.bpmLink != BpmRotationDrawABC && drawers[drawer].draw == std::array<int, 2>{};
}

zqAutoDrawComData zqAutoDrawComData::awake() const
{
    zqAutoDrawComData data = *this;
    if (isAtRest(0) && isAtRest(1) && isAtRest(2))
        for (int i = 0; i < DrawerCount; ++i)
            data.drawers[i].draw = FreePens[i];
    return data;
}
