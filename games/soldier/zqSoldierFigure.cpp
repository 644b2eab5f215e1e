#include "zqSoldierFigure.h"

#include "zqMaths.h"
#include "zqVectorImages.h"

static constexpr int StrideSteps = 6;
static constexpr float Eighth = zqMaths::TwoPi / 8;

void zqSoldierFigure::face(const zqVec2& way)
{
    if (way.x != 0 || way.y != 0)
        facing = (int(std::lround(std::atan2(way.x, way.y) / Eighth)) + 8) % 8;
}

zqVec2 zqSoldierFigure::direction() const
{
    return {std::sin(float(facing) * Eighth), std::cos(float(facing) * Eighth)};
}

static zqPaint paintOf(const zqSoldierUniform& uniform)
{
    return [&uniform](unsigned color, const zqVec2&) {
        return color > 0 && color <= uniform.size() ? uniform[color - 1] : color;
    };
}

void zqSoldierFigure::draw(
    zqRendererOpenlase* renderer, const zqVectorImages& images, const zqSoldierUniform& uniform, unsigned gun) const
{
    const bool isRightFootUp = age / StrideSteps % 2 != 0;
    images.image(isRightFootUp ? "rightFootUp" : "leftFootUp").draw(renderer, {position}, paintOf(uniform));

    // The left half of the turn is the right one in a mirror.
    static constexpr const char* Guns[] = {"gunUp", "gunUpRight", "gunRight", "gunDownRight", "gunDown"};
    const bool isMirrored = facing > 4;
    images.image(Guns[isMirrored ? 8 - facing : facing])
        .draw(renderer, {position, 0, {isMirrored ? -1.0f : 1.0f, 1}}, gun);
}

void zqSoldierFigure::drawStanding(
    zqRendererOpenlase* renderer, const zqVectorImages& images, const zqSoldierUniform& uniform) const
{
    images.image("standing").draw(renderer, {position}, paintOf(uniform));
}

/// He fell to the one side or the other, for good, and every other one with open eyes.
void zqSoldierFigure::drawBody(
    zqRendererOpenlase* renderer, const zqVectorImages& images, const zqSoldierUniform& uniform, unsigned eyes) const
{
    const zqPose pose{position, age % 2 == 0 ? zqMaths::Pi / 2 : -zqMaths::Pi / 2};
    images.image("standing").draw(renderer, pose, paintOf(uniform));
    static constexpr const char* Eyes[] = {"leftEye", "rightEye", "bothEyes"};
    const auto look = size_t(age / 2 % 6);
    if (look < std::size(Eyes))
        images.image(Eyes[look]).draw(renderer, pose, eyes);
}
