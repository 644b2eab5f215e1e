#include "zqSerpentPickup.h"

#include "zqColorUtil.h"
#include "zqLaserFont.h"
#include "zqMaths.h"
#include "zqRendererOpenlase.h"

#include <array>

static constexpr float Rim = 25; ///< cells from the eye to the food, just within the picture
static constexpr float Radius = 1.2f; ///< of a coin: it leaves its letter room
static constexpr int CoinCorners = 10;
static constexpr float ShrinkSeconds = 5; ///< before a coin is gone

namespace {
struct Coin
{
    const char* letter;
    unsigned ring, text; ///< colours, which trade places with each pulse
};
} // namespace

/// By kind, from `Shrink` on.
static constexpr std::array<Coin, 3> Coins{
    {{"S", 0xFFFF00, 0x00FFFF}, {"R", 0x00FF00, 0xFFFF00}, {"E", 0xFF0000, 0xFFFFFF}}};

static void drawCross(zqRendererOpenlase* renderer, const zqVec2& middle, unsigned colour)
{
    for (const float side : {-0.5f, 0.5f}) {
        renderer->begin(OL_LINESTRIP);
        renderer->vertex(middle.x - side, middle.y - 0.5f, colour);
        renderer->vertex(middle.x + side, middle.y + 0.5f, colour);
        renderer->end();
    }
}

static void drawRing(zqRendererOpenlase* renderer, const zqVec2& middle, const zqVec2& radius, unsigned colour)
{
    renderer->begin(OL_LINESTRIP);
    for (int i = 0; i <= CoinCorners; ++i) {
        const float angle = zqMaths::TwoPi * float(i) / CoinCorners;
        renderer->vertex(middle.x + radius.x * std::cos(angle), middle.y + radius.y * std::sin(angle), colour);
    }
    renderer->end();
}

void zqSerpentPickup::draw(zqRendererOpenlase* renderer, const zqVec2& eye, float pulse) const
{
    zqVec2 middle(float(cell.x) + 0.5f, float(cell.y) + 0.5f);
    const float distance = middle.distance(eye);
    const float rim = kind == Target ? Rim : Rim + 0.5f - Radius;
    if (distance > rim)
        middle = eye + (middle - eye) * (rim / distance);
    if (kind == Target)
        return drawCross(renderer, middle, zqColorUtil::mix(0xFF0000, 0x00FF00, pulse));

    const Coin& coin = Coins[size_t(kind) - 1];
    const float size = std::min(1.0f, secondsLeft / ShrinkSeconds);
    const float turn = 2 * pulse - 1;
    drawRing(renderer, middle, zqVec2(kind == ExtraLife ? 1 : turn, 1) * (Radius * size),
        zqColorUtil::mix(coin.ring, coin.text, pulse));
    zqTavrin::zqLaserFont(zqVec2(turn, 1) * (0.02f * size))
        .drawCentred(renderer, middle, coin.letter, zqColorUtil::mix(coin.text, coin.ring, pulse));
}
