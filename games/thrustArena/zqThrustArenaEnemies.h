#pragma once

#include "zqRect.h"

#include <vector>

// Who fights in "Zivave Deder". Positions are middles, angles radians, speeds laser units a second, times steps.

struct zqThrustArenaBullet
{
    static constexpr float Size = 0.04f;
    static constexpr float StepSeconds = 1.0f / 30; ///< of the game

    zqVec2 position;
    zqVec2 velocity;
    bool isFriendly = false;
    int steps = 30; ///< left of its flight
    bool dead = false;
};
using zqThrustArenaBullets = std::vector<zqThrustArenaBullet>;

class zqThrustArenaEnemy
{
public:
    enum class Laser
    {
        Off,
        Charging,
        Firing
    };
    /// What all of a kind have in common.
    struct Kind
    {
        const char* picture;
        zqVec2 size;
        int health;
        int points;
        unsigned color; ///< 0: all of them in turn
    };

    explicit zqThrustArenaEnemy(const Kind& kind);
    virtual ~zqThrustArenaEnemy() = default;

    /// Turns, chooses its way and fires.
    virtual void step(const zqVec2& ship, zqThrustArenaBullets& bullets) = 0;
    /// Whether it rams the ship.
    virtual bool isRamming() const { return false; }

    zqRect box() const
    {
        return {position.x - kind.size.x / 2, position.y - kind.size.y / 2, kind.size.x, kind.size.y};
    }
    zqVec2 muzzle() const;
    /// Whether its laser, on or off, points at a box.
    bool isAimedAt(const zqRect& target) const;

    const Kind kind;
    int health;
    unsigned color;
    zqVec2 position;
    zqVec2 velocity;
    float angle = 0;
    Laser laser = Laser::Off;

protected:
    void fire(zqThrustArenaBullets& bullets, const zqVec2& from, float angle, float speed) const;
    /// The point of its rim in a direction.
    zqVec2 rim(float angle) const;
};

/// Drifts about in curves; the red ones fire ahead.
class zqThrustArenaWanderer : public zqThrustArenaEnemy
{
public:
    explicit zqThrustArenaWanderer(bool isArmed);
    void step(const zqVec2& ship, zqThrustArenaBullets& bullets) override;

private:
    const bool m_isArmed;
    float m_wobble = 0;
    int m_untilShot;
};

/// Flies straight at the ship.
class zqThrustArenaChaser : public zqThrustArenaEnemy
{
public:
    zqThrustArenaChaser();
    void step(const zqVec2& ship, zqThrustArenaBullets& bullets) override;
    bool isRamming() const override { return true; }
};

/// Comes near, stops and fires.
class zqThrustArenaAvoider : public zqThrustArenaEnemy
{
public:
    zqThrustArenaAvoider();
    void step(const zqVec2& ship, zqThrustArenaBullets& bullets) override;

private:
    int m_untilShot;
};

/// Loads a laser for a while, and fires it for a while.
class zqThrustArenaLaserGun : public zqThrustArenaEnemy
{
public:
    struct Times
    {
        int waiting;
        int charging;
        int firing;
    };
    void step(const zqVec2& ship, zqThrustArenaBullets& bullets) override;

protected:
    zqThrustArenaLaserGun(const Kind& kind, const Times& times);

private:
    const Times m_times;
    int m_untilNext = 0;
};

/// Keeps its laser on the ship: only who shoots it in time escapes.
class zqThrustArenaSniper : public zqThrustArenaLaserGun
{
public:
    zqThrustArenaSniper();
    void step(const zqVec2& ship, zqThrustArenaBullets& bullets) override;
};

/// Its laser cuts the arena in two.
class zqThrustArenaLaserWall : public zqThrustArenaLaserGun
{
public:
    explicit zqThrustArenaLaserWall(float angle);
};

/// Fires four ways at once, by turns upright and across.
class zqThrustArenaCrossShooter : public zqThrustArenaEnemy
{
public:
    zqThrustArenaCrossShooter();
    void step(const zqVec2& ship, zqThrustArenaBullets& bullets) override;

private:
    int m_untilShot;
    float m_targetAngle = 0;
};

/// Sprays to and fro below itself, the faster the less is left of it.
class zqThrustArenaBossOne : public zqThrustArenaEnemy
{
public:
    zqThrustArenaBossOne();
    void step(const zqVec2& ship, zqThrustArenaBullets& bullets) override;

private:
    int m_untilShot = 0;
    float m_sweep = 0;
};

/// Sprays to two opposite sides, all the way round and back.
class zqThrustArenaBossTwo : public zqThrustArenaEnemy
{
public:
    zqThrustArenaBossTwo();
    void step(const zqVec2& ship, zqThrustArenaBullets& bullets) override;

private:
    int m_untilShot = 0;
    float m_sweep = 0;
};
