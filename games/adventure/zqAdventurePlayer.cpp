#include "zqAdventurePlayer.h"

#include "zqAdventureGameElement.h"
#include "zqColorUtil.h"
#include "zqMaths.h"
#include "zqVectorImages.h"

static constexpr int StrideSteps = 4;

static constexpr unsigned WeakColor = 0xFF0080;

namespace {
/// What depends on where he looks.
struct Side
{
    const char* name;
    zqVec2 hand;
    float thrust;
    zqRect blade; ///< from his feet
    zqVec2 princess; ///< where she walks behind him
};
} // namespace

// Up, right, down, left.
static constexpr Side Sides[] = {
    {"Up", {0.08f, 0.07f}, 0.15f, {0.07f, 0.07f, 0.02f, 0.1f}, {0.03f, -0.1f}},
    {"Right", {0.06f, 0.09f}, 0.07f, {0.06f, 0.08f, 0.1f, 0.02f}, {-0.11f, 0}},
    {"Down", {-0.08f, 0.09f}, 0.11f, {-0.09f, -0.01f, 0.02f, 0.1f}, {-0.03f, 0.08f}},
    {"Left", {-0.06f, 0.09f}, 0.07f, {-0.16f, 0.08f, 0.1f, 0.02f}, {0.11f, 0}},
};

zqVec2 zqAdventurePlayer::thrustOffset() const
{
    return vectorOf(facing) * (isAttacking && hasBlade() ? Sides[facing].thrust : 0);
}

zqRect zqAdventurePlayer::swordBox() const
{
    return hasBlade() ? Sides[facing].blade.moved(position + thrustOffset()) : zqRect();
}

/// His colours turn pink as he gets weaker.
unsigned zqAdventurePlayer::paint(unsigned color) const
{
    static constexpr unsigned Colors[] = {0, 0x8B0E00, 0xFFFF00, 0x00FF00}; // #000001 hair, face, body
    if (color >= std::size(Colors) || color == 0)
        return color;
    if (hurtTimer > 0 && color > 1)
        return HurtColor;
    return zqColorUtil::mix(WeakColor, Colors[color], float(health) / FullHealth);
}

void zqAdventurePlayer::draw(zqRendererOpenlase* renderer, const zqVectorImages& images) const
{
    const zqPaint paint = [this](unsigned color, const zqVec2&) {
        return this->paint(color);
    };
    static constexpr const char* Poses[][2]
        = {{"heroStands", "heroSteps"}, {"heroStandsBeforeHer", "heroStepsBeforeHer"}};
    const bool isBeforeHer = hasPrincess && facing == WayUp;
    images.image(Poses[isBeforeHer][stepCounter / StrideSteps % 2]).draw(renderer, {position}, paint);

    if (hasBlade())
        images.image(weapon == Sword ? "sword" : "stick")
            .draw(renderer, {position + Sides[facing].hand + thrustOffset(), -float(facing) * zqMaths::Pi / 2});
    else
        images.image((hasKey ? "key" : "wand") + QString(Sides[facing].name)).draw(renderer, {position});

    static constexpr const char* Princess[]
        = {"princessFromBehind", "princessAtHisSide", "princessBehindHim", "princessAtHisSide"};
    if (hasPrincess)
        images.image(Princess[facing])
            .draw(renderer, {position + Sides[facing].princess, 0, {facing == WayRight ? -1.0f : 1.0f, 1}});
}
