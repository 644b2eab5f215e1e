#pragma once

#include "zqAdventureDungeon.h"
#include "zqRect.h"

class zqRendererOpenlase;
class zqVectorImages;

/// The hero: what he carries, how he is, and how he looks.
struct zqAdventurePlayer
{
    enum Weapon
    {
        Stick,
        Sword,
        Wand
    };

    static constexpr int FullHealth = 10;

    zqVec2 position; ///< middle of the feet
    zqVec2 previousPosition; ///< before this step
    int facing = WayDown;
    Weapon weapon = Stick;
    bool hasKey = false; ///< in his hand: he can't fight
    bool hasPrincess = false; ///< behind him
    bool isAttacking = false; ///< thrusts
    bool hitDone = false; ///< by this thrust, or since a monster touched the weapon
    int health = FullHealth;
    int hurtTimer = 0; ///< steps
    int stepCounter = 0; ///< of his walk

    /// What monsters and shots hit.
    zqRect box() const { return zqRect(-0.04f, 0, 0.08f, 0.2f).moved(position); }
    /// What walls stop.
    zqRect feet() const { return zqRect(-0.06f, 0, 0.12f, 0.12f).moved(position); }
    /// What hurts monsters; nothing while he holds something else.
    zqRect swordBox() const;
    bool hasBlade() const { return !hasKey && weapon != Wand; }
    int weaponPower() const { return weapon == Stick ? 1 : 2; }

    void draw(zqRendererOpenlase* renderer, const zqVectorImages& images) const;

private:
    zqVec2 thrustOffset() const;
    unsigned paint(unsigned color) const;
};
