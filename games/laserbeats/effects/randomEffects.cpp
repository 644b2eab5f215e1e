#include "randomEffects.h"

#include "strokes.h"
#include "zqColorUtil.h"
#include "zqMaths.h"
#include "zqRendererOpenlase.h"
#include "zqStreak.h"

#include <algorithm>
#include <cstdint>

static constexpr unsigned Colors[] = {0xFF0000, 0x00FF00, 0x0000FF, 0xFFFF00, 0xFF00FF, 0x00FFFF, 0xFFFFFF};

namespace {
/// Something that came by chance; its qualities stay the same as long as it lives.
struct Thing
{
    int number;
    float age; ///< in the time that it came by

    /// Between two values.
    float pick(unsigned quality, float from, float to) const
    {
        uint32_t bits = uint32_t(number) * 0x9E3779B9u + quality * 0x85EBCA6Bu + 1;
        bits = (bits ^ bits >> 16) * 0x7FEB352Du;
        bits = (bits ^ bits >> 15) * 0x846CA68Bu;
        return from + (to - from) * float(bits >> 16) / 65535;
    }
    zqVec2 place(float far = 1) const { return {pick(0, -far, far), pick(1, -far, far)}; }
};

/// Whatever comes each `interval` and is still there.
std::vector<Thing> thingsAt(float time, float interval, float life)
{
    std::vector<Thing> things;
    for (int number = std::max(0, int(std::ceil((time - life) / interval))); float(number) * interval <= time; ++number)
        things.push_back({number, time - float(number) * interval});
    return things;
}
} // namespace

/// They lie anywhere, others at each start of the program, and close to each other only when no room is found.
static std::vector<zqVec2> placeStars()
{
    constexpr size_t Stars = 8;
    constexpr int Tries = 10;
    constexpr float Apart = 0.5f;
    std::vector<zqVec2> stars;
    while (stars.size() < Stars) {
        zqVec2 place;
        for (int i = 0; i < Tries; ++i) {
            place = {randRange(-1, 1), randRange(-1, 1)};
            if (std::all_of(
                    stars.begin(), stars.end(), [&](const zqVec2& star) { return star.distance(place) > Apart; }))
                break;
        }
        stars.push_back(place);
    }
    return stars;
}

/// They twinkle: each frame turns them another way.
void randomEffects::stars(Renderer* renderer, const Time& time)
{
    static const std::vector<zqVec2> Places = placeStars();
    constexpr float HalfStar = 0.025f;
    int number = int(time.seconds * 30) * int(Places.size());
    renderer->begin(OL_POINTS);
    for (const zqVec2& place : Places) {
        const zqVec2 arm = polar(Thing{number++, 0}.pick(0, 0, TwoPi), HalfStar);
        addStreak(renderer, place - arm, place + arm, 0xFFFFFF);
    }
    renderer->end();
}

void randomEffects::flashingLights(Renderer* renderer, const Time& time)
{
    for (const Thing& light : thingsAt(time.seconds, 0.3f, 0.4f))
        drawCircleInPicture(renderer, light.place(), 0.08f * (1 - light.age / 0.4f), 0x008888);
}

/// A light takes its colour by how many older ones are still lit.
void randomEffects::flashingLightsRainbow(Renderer* renderer, const Time& time)
{
    int lit = 0;
    for (const Thing& light : thingsAt(time.seconds, 0.175f, 0.8f))
        drawCircleInPicture(renderer, light.place(), 0.12f * light.age / 0.8f, Colors[lit++ % 6]);
}

void randomEffects::rain(Renderer* renderer, const Time& time)
{
    for (const Thing& drop : thingsAt(time.seconds, 0.5f, 1)) {
        const zqVec2 head{1 - 2 * drop.age, drop.pick(0, -1, 1)};
        renderer->begin(OL_LINESTRIP);
        renderer->vertex(head.x, head.y, 0xCCCCCC);
        renderer->vertex(head.x + 0.1f, head.y, 0x777777);
        renderer->end();
    }
}

void randomEffects::fountain(Renderer* renderer, const Time& time)
{
    renderer->begin(OL_POINTS);
    for (const Thing& drop : thingsAt(time.seconds, 0.3f, 1.4f)) {
        const zqVec2 velocity = polar(drop.pick(1, 0.9f * Pi, 1.1f * Pi), drop.pick(0, 1.5f, 1.8f));
        const zqVec2 head = zqVec2{1, 0} + velocity * drop.age;
        if (head.x > -1)
            addStreak(renderer, head, head + zqVec2{0.05f, 0}, 0xFFFF00);
    }
    renderer->end();
}

/// A volley each second. A piece takes its colour by how many older ones still fly.
void randomEffects::confetti(Renderer* renderer, const Time& time)
{
    constexpr int Volley = 6;
    constexpr float Life = 3.3f; ///< seconds until the slowest piece has left the picture
    int flying = 0;
    for (const Thing& volley : thingsAt(time.seconds - 1, 1, Life)) {
        for (int i = 0; i < Volley; ++i) {
            const Thing piece{volley.number * Volley + i, volley.age};
            const float side = i % 2 ? 1 : -1;
            const zqVec2 way = polar(piece.pick(1, -0.4f, -0.1f) * Pi, piece.pick(0, 2, 2.3f));
            const zqVec2 place = zqVec2{side, 1} + zqVec2{-side * way.x, way.y} * piece.age;
            if (place.y > -1)
                drawCircleInPicture(renderer, place, 0.03f, Colors[flying++ % 7]);
        }
    }
}

void randomEffects::smallSpikes(Renderer* renderer, const Time& time)
{
    constexpr int Spikes = 10;
    renderer->begin(OL_POINTS);
    for (int i = 0; i < Spikes; ++i) {
        const Thing spike{int(time.beats / 8) * Spikes + i, 0};
        addSpikes(renderer, spike.place(0.95f), 0.04f, 0x7700FF);
    }
    renderer->end();
}

void randomEffects::largeSpikes(Renderer* renderer, const Time& time)
{
    constexpr int Rays = 8;
    const float size = 1 - partOf(time.beats, 1);
    for (const float side : {1.0f, -1.0f}) {
        renderer->begin(OL_POINTS);
        for (int i = 0; i < Rays; ++i) {
            const Thing ray{(int(time.beats) * 2 + (side > 0)) * Rays + i, 0};
            const float angle = ray.pick(0, 0, Pi);
            const zqVec2 tip = polar(angle, -side * size * ray.pick(1, 0.3f, 0.6f));
            addStreak(renderer, {0, side}, zqVec2{0, side} + tip, zqColorUtil::colorForStep(angle, 0));
        }
        renderer->end();
    }
}
