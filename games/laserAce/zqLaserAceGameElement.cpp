#include "zqLaserAceGameElement.h"

#include "zqMaths.h"

#include <algorithm>
#include <cmath>

using Element = zqLaserAceGameElement;
using Palette = zqLaserAceShades::Palette;

static constexpr float Up = zqMaths::Pi / 2;
static constexpr float Down = -Up;
static constexpr float Right = 0;

static constexpr zqVec2 FirstTile{-0.9f, -0.9f};
static constexpr float TileSize = 0.15f;
static constexpr float MiddleTile = 6;

static constexpr int FirstShotSteps = 99; ///< at most
static constexpr int ShootInterval = 150; ///< steps
static constexpr float LowStart = -0.8f; ///< height

static constexpr Palette YellowShades{0xFFFF00, 0xFFE000, 0xFFC000, 0xFFF000, 0xFFFF20, 0xFFD000};
static constexpr Palette RedShades{0xFF0000, 0xFF0030, 0xFF2000, 0xFF0000, 0xFF4040, 0xFF0060};

static constexpr Element::Kind Yellow{"plane", &YellowShades, 0.06f, 0.035f, 0.13f, 1.1f, 1, 0, 50, false};
static constexpr Element::Kind Bigger{
    "biggerPlane", &zqLaserAceShades::Camouflage, 0.12f, 0.035f, 0.13f, 1.12f, 6, 100, 1000, false};
static constexpr Element::Kind Green{"plane", &zqLaserAceShades::Greens, 0.06f, 0.035f, 0.13f, 1.1f, 1, 0, 30, false};
static constexpr Element::Kind Red{"plane", &RedShades, 0.06f, 0.025f, 0.2618f, 1.1f, 1, 100, 0, true};

namespace {
/// Which side a plane comes from; flights are written down for the left one.
enum class Side
{
    Left,
    Right,
    Any
};

/// How a type of plane comes in. Places are columns and rows of tiles: 0 to 12 lie inside the field.
struct Flight
{
    char symbol;
    const Element::Kind& kind;
    Side side;
    float heading; ///< radians
    zqVec2 start;
    zqVec2 target;
    zqVec2 targetVelocity; ///< laser units a step
    int choices = 0; ///< a number from 0 to this one moves start and target
    zqVec2 startShift = {}; ///< for each of that number
    zqVec2 targetShift = {};
    float turnRate = 0; ///< 0: that of the kind, as below
    float speed = 0;
    int killScore = 0;
    int waitSteps = 0; ///< close to the field, so that the player can be warned
};
} // namespace

// Their signs in the waves: y1 to y4, m1 to m3, g1 to g3, j1, r1 to r7.
static const Flight Flights[] = {
    {'a', Yellow, Side::Any, Down, {-1, 12}, {3, -20}, {0, 0.06f}, 12, {}, {0, 1}},
    {'b', Yellow, Side::Any, Down, {1, 13}, {6, -2}, {0.01f, 0}, 1, {1, 0}, {1, 0}},
    {'c', Yellow, Side::Left, Down, {0, 13}, {0, -2}, {}, 12, {1, 0}, {1, 0}},
    {'d', Yellow, Side::Left, Down, {-1, 9}, {-1, 5}, {0.022f, 0}, 0, {}, {}, 0.05f},
    {'e', Bigger, Side::Left, Down, {1, 13}, {2.067f, 9}, {0.005f, -0.007f}},
    {'f', Bigger, Side::Right, Down, {1, 13}, {2.067f, 9}, {0.005f, -0.007f}},
    {'g', Bigger, Side::Left, Up, {0, -4}, {0, 14.333f}, {}, 0, {1, 0}, {1, 0}, 0, 0.015f},
    {'o', Green, Side::Any, Right, {-1, 10}, {6, 7}, {0, -0.02f}, 5, {}, {1, 0}},
    {'p', Green, Side::Any, Down, {-1, 10}, {-1, 1}, {0.03f, 0}, 2, {0, 1}},
    {'q', Green, Side::Any, Right, {-1, 0}, {0, 2}, {0.008f, 0.008f}, 0, {}, {}, 0, 0.0175f, 5000, 35},
    {'t', Green, Side::Any, Up, {-3, 6}, {0, 12}, {0.03f, -0.03f}, 2, {-1, 0}, {-1, 0}},
    {'h', Red, Side::Left, Right, {-1, 11}, {0, 11}, {0.015f, 0}, 0, {}, {}, 0.13f},
    {'i', Red, Side::Left, Right, {-1, 11}, {32, 9}, {-0.05f, 0}},
    {'j', Red, Side::Left, Right, {-1, 0}, {16, -2}, {-0.05f, 0}, 0, {0, 1}, {0, 1}},
    {'k', Red, Side::Left, Down, {1, 13}, {0.933f, 11}, {0, -0.015f}, 0, {}, {}, 0.06f},
    {'l', Red, Side::Right, Down, {1, 13}, {0.933f, 11}, {0, -0.015f}, 0, {}, {}, 0.06f},
    {'m', Red, Side::Left, Right, {-1, 0}, {20, 0}, {-0.06f, 0}, 0, {0, 1}, {0, 1}},
    {'n', Red, Side::Left, Down, {0, 13}, {0, -8}, {0, 0.06f}, 0, {1, 0}, {1, 0}},
};

static zqVec2 placeOf(const zqVec2& tile)
{
    return FirstTile + tile * TileSize;
}

static zqVec2 mirrored(const zqVec2& tile)
{
    return {2 * MiddleTile - tile.x, tile.y};
}

/// The number that moves a flight's start and target: the next slot of its type, else any.
static int nextNumber(const Flight& flight, Element::Slots& nextSlots)
{
    int number = 0;
    switch (flight.symbol) {
    case 'g':
        number = nextSlots.bigYellow;
        nextSlots.bigYellow = number < 10 ? number + 2 : 2;
        return number;
    case 'j':
    case 'm':
    case 'n':
        number = nextSlots.red;
        nextSlots.red = number < 8 ? number + 1 : 4;
        return number;
    default:
        return zqRandomGenerator::instance()->generate(0, flight.choices);
    }
}

/// Planes that fan out come the later, and bend the harder, the farther their slot lies from the middle.
static void fanOut(Flight& flight, int slot)
{
    const float offset = float(slot) - MiddleTile;
    const float distance = std::fabs(offset);
    switch (flight.symbol) {
    case 'g':
        flight.start.y -= distance;
        break;
    case 'm':
        flight.start.x -= 2 * distance;
        flight.target.x += 2 * distance;
        flight.targetVelocity.y = offset / 500;
        break;
    case 'n':
        flight.start.y += 2 * distance;
        flight.target.y -= 2 * distance;
        flight.targetVelocity.x = offset / 500;
        break;
    default:
        break;
    }
}

zqLaserAceGameElement::zqLaserAceGameElement(const Kind& kind)
    : kind(&kind)
    , shades(*kind.palette)
    , speed(kind.speed)
    , heading(Down)
    , turnRate(kind.turnRate)
    , hitPoints(kind.hitPoints)
    , killScore(kind.killScore)
    , shootCountdown(zqRandomGenerator::instance()->generate(0, FirstShotSteps))
{
}

zqLaserAceGameElement zqLaserAceGameElement::launch(char symbol, Slots& nextSlots)
{
    const auto* found = std::find_if(
        std::begin(Flights), std::end(Flights), [&](const Flight& flight) { return flight.symbol == symbol; });
    Flight flight = found == std::end(Flights) ? Flights[0] : *found;
    const int number = nextNumber(flight, nextSlots);
    fanOut(flight, number);
    flight.start += flight.startShift * float(number);
    flight.target += flight.targetShift * float(number);
    if (flight.side == Side::Right
        || (flight.side == Side::Any && zqRandomGenerator::instance()->generate(0, 1) == 1)) {
        flight.start = mirrored(flight.start);
        flight.target = mirrored(flight.target);
        flight.targetVelocity.x = -flight.targetVelocity.x;
        flight.heading = std::remainder(zqMaths::Pi - flight.heading, zqMaths::TwoPi);
        if (symbol == 'b')
            flight.start.x += 1;
    }

    zqLaserAceGameElement plane(flight.kind);
    plane.position = placeOf(flight.start);
    plane.target = placeOf(flight.target);
    plane.targetVelocity = flight.targetVelocity;
    plane.heading = flight.heading;
    plane.speed = flight.speed > 0 ? flight.speed : flight.kind.speed;
    plane.turnRate = flight.turnRate > 0 ? flight.turnRate : flight.kind.turnRate;
    if (symbol == 'm' || symbol == 'n')
        plane.turnRate = std::fabs(float(number) - MiddleTile) / 50;
    if (flight.killScore > 0)
        plane.killScore = flight.killScore;
    plane.waitSteps = flight.waitSteps;
    return plane;
}

void zqLaserAceGameElement::update()
{
    if (waitSteps > 0) {
        --waitSteps;
        return;
    }
    target += targetVelocity;
    turn();
    velocity = {speed, 0};
    velocity.rotate(heading);
    position += velocity;

    const bool isInside = std::max(std::fabs(position.x), std::fabs(position.y)) <= kind->exitBound;
    dead = dead || (hasEntered && !isInside);
    hasEntered = hasEntered || isInside;

    if (shootCountdown-- <= 0) {
        shootRequested = true;
        shootCountdown = ShootInterval;
    }
}

/// By its turn rate or not at all: it never comes to rest exactly on its target, and that makes its loops.
void zqLaserAceGameElement::turn()
{
    const zqVec2 way = target - position;
    const float off = std::remainder(std::atan2(way.y, way.x) - heading, zqMaths::TwoPi);
    const float change = off > turnRate ? turnRate : off < -turnRate ? -turnRate : 0;
    heading = std::remainder(heading + change, zqMaths::TwoPi);
}

bool zqLaserAceGameElement::isComingFromBelow() const
{
    return !hasEntered && position.y < LowStart;
}

bool zqLaserAceGameElement::takeShot()
{
    const bool isShooting = shootRequested && velocity.y < 0;
    shootRequested = shootRequested && !isShooting;
    return isShooting;
}
