#pragma once

#include "zqAdventureDungeon.h"
#include "zqRect.h"

class zqRendererOpenlase;
class zqVectorImages;

/// Of whom something has just hit.
static constexpr unsigned HurtColor = 0xFF0000;

/// A shot of the hero's wand or of a monster.
struct zqAdventureBullet
{
    enum Type
    {
        Spark,
        Arrow,
        Acid,
        Shriek
    };

    Type type;
    zqVec2 position;
    int way;
    float speed; ///< a step
    bool dead = false;

    void draw(zqRendererOpenlase* renderer, const zqVectorImages& images, float ahead) const;
};

/// What a sign of the map stands for: a line of the table in the source file.
struct zqAdventureKind
{
    enum Behaviour : char
    {
        Stairs,
        Item,
        // Monsters:
        Chase,
        WanderAndSpit,
        FlyToTheEdges,
        LineUpAndShoot,
        Charge
    };

    char symbol;
    Behaviour behaviour;
    const char* picture;
    zqRect box; ///< around its foot
    float speed = 0; ///< a step, on each axis
    int hitPoints = 0;
    int damage = 0; ///< to who touches it
    int attackSteps = 0; ///< from one attack to the next
    zqAdventureBullet::Type bullet = zqAdventureBullet::Spark;

    /// Null when the sign stands for none.
    static const zqAdventureKind* of(char symbol);
};

/// What stands in a room besides the hero: the stairs, an item, the princess or a monster.
class zqAdventureGameElement
{
public:
    zqAdventureGameElement(const zqAdventureKind& kind, const zqVec2& place, zqCell mapCell);

    /// One step of a monster, with the hero there. Returns its shot, if it fires.
    std::optional<zqAdventureBullet> update(const zqVec2& hero);
    /// Whether it may hurt the hero again who touches it.
    bool attacks();
    void hurt(int points);
    void draw(zqRendererOpenlase* renderer, const zqVectorImages& images) const;

    bool isMonster() const { return kind->behaviour >= zqAdventureKind::Chase; }
    bool isHurt() const { return m_hurtTimer > 0; }
    zqRect box() const { return kind->box.moved(position); }

    const zqAdventureKind* kind;
    zqVec2 position;
    zqCell mapCell;
    int hitPoints;
    bool dead = false;

private:
    std::optional<int> act(const zqVec2& hero);
    std::optional<int> wander();
    std::optional<int> fly(const zqVec2& hero);
    std::optional<int> lineUp(const zqVec2& hero);
    void charge(const zqVec2& hero);

    bool approach(float& coordinate, float goal, float near) const;
    bool approach(const zqVec2& goal);
    void rest();

    std::optional<zqVec2> m_target;
    bool m_isInHisRow = false; ///< a skeleton lines up beside him, not above or below
    bool m_looksRight = true;
    // Steps left:
    int m_waitTimer = 0;
    int m_hurtTimer = 0;
    int m_attackTimer = 0;
};
