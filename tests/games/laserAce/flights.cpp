#include "zqLaserAceBoss.h"
#include "zqLaserAceGameElement.h"

#include <gtest/gtest.h>

#include <cmath>

using Plane = zqLaserAceGameElement;

namespace {
struct Flight
{
    int steps = 0; ///< until it has left the field
    zqVec2 start;
    zqVec2 end;
};
} // namespace

static Flight fly(Plane plane)
{
    Flight flight{0, plane.position, {}};
    for (; !plane.dead && flight.steps < 2000; ++flight.steps)
        plane.update();
    flight.end = plane.position;
    return flight;
}

/// Planes that chase a moving target come out somewhere else at once when they turn a little differently.
TEST(LaserAceFlights, LeaveTheFieldWhereAndWhenTheyShould)
{
    struct Case
    {
        char symbol;
        int least, most; ///< steps
        zqVec2 side; ///< by which it leaves, coming from the left
    };
    for (const Case& flight : std::initializer_list<Case>{
             {'a', 76, 115, {0, 1}},
             {'b', 50, 120, {0, -1}},
             {'c', 61, 64, {0, -1}},
             {'d', 40, 120, {1, 0}},
             {'e', 210, 226, {0, -1}},
             {'f', 210, 226, {0, -1}},
             {'g', 170, 240, {0, 1}},
             {'o', 40, 120, {0, -1}},
             {'p', 80, 250, {1, 0}},
             {'q', 230, 250, {0, 1}},
             {'t', 40, 200, {0, -1}},
             {'h', 130, 140, {1, 0}},
             {'i', 20, 200, {-1, 0}},
             {'j', 20, 200, {-1, 0}},
             {'k', 185, 197, {0, -1}},
             {'l', 185, 197, {0, -1}},
         }) {
        Plane::Slots nextSlots;
        for (int i = 0; i < 30; ++i) {
            const Flight flown = fly(Plane::launch(flight.symbol, nextSlots));
            EXPECT_GE(flown.steps, flight.least) << flight.symbol;
            EXPECT_LE(flown.steps, flight.most) << flight.symbol;
            const float inward = flown.start.x > 0 ? -1.0f : 1.0f;
            const float out = flown.end.x * flight.side.x * inward + flown.end.y * flight.side.y;
            EXPECT_GT(out, 1) << flight.symbol << " left at " << flown.end.x << ", " << flown.end.y;
        }
    }
}

/// Steps from its start until a part of it can be seen.
template <class Enemy> static int warning(Enemy enemy, float radius)
{
    int steps = 0;
    for (; enemy.isComingFromBelow(); ++steps)
        enemy.update();
    EXPECT_LT(std::max(std::fabs(enemy.position.x), std::fabs(enemy.position.y)) - radius, 1.01f);
    return steps;
}

TEST(LaserAceFlights, AreAnnouncedWhenTheyComeFromBelow)
{
    EXPECT_GE(warning(zqLaserAceBoss::miniBoss(), 0.22f), 50);
    Plane::Slots nextSlots;
    for (int i = 0; i < 5; ++i) {
        for (const char symbol : {'g', 'q'}) {
            const Plane plane = Plane::launch(symbol, nextSlots);
            EXPECT_GE(warning(plane, plane.kind->radius), 25) << symbol;
        }
    }
}

TEST(LaserAceFlights, FanOutFromTheMiddle)
{
    Plane::Slots nextSlots;
    for (const float bend : {-1, -1, 0, 1, 1, -1}) {
        const zqVec2 end = fly(Plane::launch('m', nextSlots)).end;
        if (bend == 0)
            EXPECT_EQ(end, zqVec2(1.125f, 0));
        else
            EXPECT_GT(end.y * bend, 1);
    }
}
