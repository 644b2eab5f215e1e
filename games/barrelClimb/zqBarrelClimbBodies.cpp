#include "zqBarrelClimbBodies.h"

#include "zqMaths.h"

static constexpr float Edge = 0.95f; ///< of the picture, for what moves

// The player
static constexpr float WalkSpeed = 0.02f;
static constexpr float ClimbSpeed = 0.01f;
static constexpr float SwingSpeed = 0.005f; ///< onto a ladder
static constexpr float FlightSpeed = 0.02f;
static constexpr float HoverSpeed = 0.008f; ///< at most
static constexpr float HoverSteps = 40; ///< up and down once
static constexpr float JumpSpeed = 0.033f;
static constexpr float Gravity = 0.003f;
static constexpr float FallSpeed = 0.03f;
static constexpr float Hold = 0.05f; ///< a ladder must go on so far to be climbed
static constexpr int StrideSteps = 6;
static constexpr float RungDistance = 0.05f;

void zqBarrelClimbPlayer::move(const Wish& wish, const zqBarrelClimbLevel& level)
{
    hitSteps = std::max(0, hitSteps - 1);
    shieldSteps = std::max(0, shieldSteps - 1);
    if (mode == Flying && --flightSteps <= 0)
        mode = Airborne;
    const zqRect* ladder = level.ladderAt(position);
    if (mode == Climbing && !ladder)
        mode = Airborne;
    const bool findsLadder = wish.y != 0 && ladder && level.ladderAt(position + zqVec2(0, Hold * float(wish.y)));
    if (mode != Flying && findsLadder)
        mode = Climbing;

    look(wish);
    if (mode == Flying)
        fly(wish);
    else if (mode == Climbing)
        climb(wish, *ladder, level);
    else
        walk(wish, level);
    position = placeIn(0);
}

zqVec2 zqBarrelClimbPlayer::placeIn(float steps) const
{
    const zqVec2 place = position + velocity * steps;
    return {std::clamp(place.x, -Edge, Edge), std::clamp(place.y, -Edge, Edge)};
}

void zqBarrelClimbPlayer::look(const Wish& wish)
{
    const bool isHeldUp = mode == Grounded && wish.x != wish.later;
    if (mode == Climbing && wish.y != 0)
        facing = {0, 1};
    else if (isHeldUp)
        facing = {0, -1};
    else if (wish.later != 0)
        facing = {wish.later, 0};
    else if (wish.y != 0)
        facing = {0, wish.y};
}

/// Who steers neither up nor down bobs in the air.
void zqBarrelClimbPlayer::fly(const Wish& wish)
{
    velocity = zqVec2(float(wish.later), float(wish.y)) * FlightSpeed;
    if (wish.y == 0)
        velocity.y = HoverSpeed * std::sin(zqMaths::TwoPi * float(flightSteps) / HoverSteps);
    position += velocity;
}

/// Who reached for it from beside it swings onto its nearer rail. One that ends in the air holds him at its top.
void zqBarrelClimbPlayer::climb(const Wish& wish, const zqRect& ladder, const zqBarrelClimbLevel& level)
{
    velocity = {float(wish.x) * WalkSpeed, float(wish.y) * ClimbSpeed};
    if (wish.x == 0)
        velocity.x
            = std::clamp(std::clamp(position.x, ladder.left(), ladder.right()) - position.x, -SwingSpeed, SwingSpeed);
    const float top = ladder.top();
    if (position.y + velocity.y >= top && !level.platformAt(position.x, top - Hold, top + zqBarrelClimbLevel::Step))
        velocity.y = 0;
    position += velocity;
}

/// In the air it keeps its speed to the side until it is steered. A girder that its feet reach lifts it, also on its
/// way up; beyond a girder's end it falls at full speed at once.
void zqBarrelClimbPlayer::walk(const Wish& wish, const zqBarrelClimbLevel& level)
{
    const int way = mode == Grounded ? wish.x : wish.later;
    if (mode == Grounded || way != 0)
        velocity.x = float(way) * WalkSpeed;
    if (mode == Grounded) {
        velocity.y = wish.jumps ? JumpSpeed : 0;
        mode = wish.jumps ? Airborne : Grounded;
    }
    if (mode == Grounded && way != 0)
        ++walkSteps;

    position += velocity;
    const float sink = mode == Grounded ? zqBarrelClimbLevel::Step / 4 : 0; // down a slope
    const auto* platform = level.platformAt(position.x, position.y - sink, position.y + zqBarrelClimbLevel::Step);
    if (platform && velocity.y > 0) {
        position.y = platform->heightAt(position.x);
    } else if (platform) {
        position.y += std::min(platform->heightAt(position.x) - position.y, WalkSpeed); // steps are no jerk
        velocity.y = 0;
        mode = Grounded;
    } else if (position.y <= -Edge) {
        velocity.y = 0;
        mode = Grounded;
    } else if (mode == Grounded) {
        position.y -= FallSpeed;
        velocity.y = -FallSpeed;
        mode = Airborne;
    } else {
        velocity.y = std::max(velocity.y - Gravity, -FallSpeed);
    }
}

int zqBarrelClimbPlayer::stride() const
{
    return mode == Climbing ? int(std::floor(position.y / RungDistance)) : walkSteps / StrideSteps;
}

bool zqBarrelClimbPlayer::touches(const zqRect& body) const
{
    constexpr zqRect Feet{-0.04f, 0, 0.08f, 0.01f};
    return mode != Flying && Feet.moved(position).overlaps(body);
}

// Barrels
static constexpr float RollSpeed = 0.01f;
static constexpr float SpinStep = zqMaths::Pi / 12;
static constexpr zqVec2 Fall{0, -0.01f};
static constexpr float Above = 1.05f; ///< the picture

void zqBarrelClimbBarrel::move(int direction, const zqBarrelClimbLevel& level)
{
    if (driftSteps > 0 && --driftSteps == 0)
        velocity.y = Fall.y;
    position += velocity * float(direction);
    stayInPicture(driftSteps > 0 || direction < 0);
    angle += float(spin) * SpinStep;
    if (driftSteps > 0)
        return;

    const auto* platform = level.platformAt(position.x, position.y - RollSpeed, position.y + zqBarrelClimbLevel::Step);
    if (!platform) {
        isDropping = false;
    } else if (!isDropping) {
        const float way = platform->heightAt(position.x) - position.y;
        position.y += std::clamp(way, -2 * RollSpeed, 2 * RollSpeed);
        velocity = {float(platform->roll) * RollSpeed, 0};
        spin = -platform->roll;
    }
}

void zqBarrelClimbBarrel::stayInPicture(bool isRising)
{
    if (std::fabs(position.x) > Edge) {
        position.x = std::copysign(Edge, position.x);
        if (driftSteps == 0) {
            velocity = Fall;
            isDropping = true;
        }
    }
    if (position.y < -Edge) {
        position.y = Above;
        velocity = Fall;
        isActive = true;
    }
    position.y = std::min(position.y, isRising ? Edge - 2 * Radius : Above);
}

void zqBarrelClimbBarrel::drift(int steps)
{
    driftSteps = steps;
    velocity = {randRange(-0.0025f, 0.0025f), randRange(0.001f, 0.005f)};
}

// Flames
static constexpr float HighestSpeed = 0.005f;
static constexpr float Near = 0.1f;
static constexpr float NearForHunters = 0.15f;
static constexpr float HunterFloor = -0.61f; ///< above the heads of those on the lowest girder

float zqBarrelClimbFlame::randomSpeed()
{
    return randRange(0, 1);
}

/// One step closer, or away when it is negative.
static void approach(float& value, float target, float step)
{
    if (std::fabs(target - value) > std::fabs(step))
        value += target > value ? step : -step;
}

void zqBarrelClimbFlame::move(int direction, const zqVec2& player)
{
    const float step = speed * HighestSpeed * float(direction);
    if (driftSteps > 0) {
        --driftSteps;
        position += velocity * speed * float(direction);
        return;
    }
    const float near = kind == 'E' ? NearForHunters : Near;
    const bool hasArrived = std::fabs(position.x - target.x) < near && std::fabs(position.y - target.y) < near;
    if (hasArrived)
        speed = randomSpeed();
    if (kind == 'E') {
        approach(position.x, player.x, HighestSpeed);
        approach(position.y, std::max(player.y, HunterFloor), step);
        return;
    }
    if (hasArrived)
        target = kind == 'F' ? player : zqVec2(randRange(-Edge, Edge), randRange(-Edge, Edge));
    approach(position.x, target.x, step);
    approach(position.y, target.y, step);
}

void zqBarrelClimbFlame::drift(int steps)
{
    driftSteps = steps;
    velocity = {randRange(-0.0025f, 0.0025f), randRange(0, 0.005f)};
}
