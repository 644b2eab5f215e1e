#include "zqAsteroidFieldBodies.h"

#include "zqMaths.h"
#include "zqRandomGenerator.h"

static constexpr float Turn = 0.1308f; ///< radians a step
static constexpr float Thrust = 0.002f;
static constexpr float TopSpeed = 0.02f;
static constexpr float Glide = 0.995f; ///< of the speed is left after a step
static constexpr float Rest = 0.001f; ///< slower is still
static constexpr float RockSpeed = 0.003f;
static constexpr float RockRadius[] = {0.05f, 0.1f, 0.2f};
static constexpr float Shrinking = 0.003f; ///< a step
static constexpr float TinyRadius = 0.075f;
static constexpr float MeanCorner = 58; ///< degrees between two corners of a rock

/// Into the picture from the other side, once it is beyond the edge and this margin.
static float wrapped(float x, float margin = 0)
{
    return x > 1 + margin ? -1 - margin : x < -1 - margin ? 1 + margin : x;
}

void zqAsteroidFieldShip::arrive(const zqVec2& place)
{
    stage = Arriving;
    steps = 0;
    position = place;
    velocity = {};
    steer(0, false);
}

void zqAsteroidFieldShip::explode()
{
    stage = Exploding;
    steps = 0;
    velocity = {};
    steer(0, false);
}

void zqAsteroidFieldShip::steer(float turn, bool isThrusting)
{
    this->turn = turn * Turn;
    this->isThrusting = isThrusting;
}

void zqAsteroidFieldShip::move()
{
    angle += turn;
    if (isThrusting && velocity.magnitude() < TopSpeed)
        velocity += nose() * Thrust;
    for (float* speed : {&velocity.x, &velocity.y})
        *speed = std::abs(*speed) > Rest ? *speed * Glide : 0;
    position += velocity;
    position = {wrapped(position.x), wrapped(position.y)};
    if (++steps == StageSteps && stage == Arriving)
        stage = Alive;
}

zqAsteroidFieldAsteroid::zqAsteroidFieldAsteroid(Size size)
    : velocity(RockSpeed, 0)
{
    velocity.rotate(randRange(0, zqMaths::TwoPi));
    setSize(size);
}

static void addSide(zqVectorImage& outline, const zqVec2& to)
{
    const zqVectorImage::Point from = outline.polylines[0].back();
    const zqVec2 piece = (to - zqVec2(from.x, from.y)) / float(zqAsteroidFieldAsteroid::Pieces);
    for (unsigned i = 1; i <= zqAsteroidFieldAsteroid::Pieces; ++i)
        outline.add(from.x + piece.x * float(i), from.y + piece.y * float(i), from.color + i);
}

void zqAsteroidFieldAsteroid::setSize(Size size)
{
    this->size = size;
    radius = RockRadius[size];
    isShrinking = false;
    breakOff();
}

/// Every other corner lies farther in.
void zqAsteroidFieldAsteroid::breakOff()
{
    outline.clear();
    outline.begin();
    outline.add(1, 0, 0);
    bool isOuter = false;
    for (float degrees = 0; (degrees += randRange(0.6f, 1.5f) * MeanCorner) <= 360; isOuter = !isOuter)
        addSide(outline, polar(degrees / 360 * zqMaths::TwoPi, isOuter ? 1 : randRange(0.6f, 1)));
    addSide(outline, {1, 0});
}

void zqAsteroidFieldAsteroid::move()
{
    position += velocity;
    position = {wrapped(position.x, radius), wrapped(position.y, radius)};
    if (!isShrinking)
        return;
    radius -= Shrinking;
    breakOff();
    if (size == Small)
        dead = radius <= 0;
    else if (radius <= RockRadius[size - 1])
        setSize(Size(size - 1));
}

bool zqAsteroidFieldAsteroid::isTiny() const
{
    return size == Small || radius <= TinyRadius;
}

void zqAsteroidFieldUFO::begin()
{
    const auto random = [](int from, int to) {
        return zqRandomGenerator::instance()->generate(from, to);
    };
    *this = {};
    isActive = isMoving = true;
    isLarge = random(1, 5) > 1;
    radius = isLarge ? 0.06f : 0.12f;
    position = {-1, randRange(-0.9f, 0.9f)};
    velocity = {isLarge ? randRange(0.0075f, 0.0095f) : randRange(0.01f, 0.0145f), 0};
    untilFire = isLarge ? random(60, 119) : random(30, 59);
    untilChange = random(30, 59);
}

void zqAsteroidFieldUFO::move()
{
    const auto random = [](int from, int to) {
        return zqRandomGenerator::instance()->generate(from, to);
    };
    if (isMoving)
        position += velocity;
    if (!isFiring && --untilFire <= 0) {
        isFiring = true;
        untilFire = isLarge ? random(60, 119) : random(30, 59);
    }
    if (isLarge || --untilChange > 0)
        return;
    isMoving = !isMoving;
    untilChange = random(60, 119);
    if (isMoving) {
        velocity = {velocity.magnitude(), 0};
        velocity.rotate(randRange(-zqMaths::Pi / 4, zqMaths::Pi / 4));
    }
}
