#pragma once

#include "zqArcadeEngine.h"
#include "zqTurret.h"

#include <array>

/// Rules and picture of "Castle". Raiders that are hit fall as stones into the walls; others break a stone out, or a
/// corner off the keep where nothing holds them. A closed wall flies off as a ring of fire.
class zqRingCastleVisualizer : public zqArcadeEngine
{
    Q_OBJECT
public:
    zqRingCastleVisualizer();

protected:
    static constexpr int StonesInWall = 8;
    static constexpr int MostWalls = 3;

    struct Raider
    {
        float angle;
        float distance; ///< from the middle
        unsigned color;
        float turn = 0; ///< of the angle, a step
        bool dead = false;
    };
    struct Shot
    {
        zqVec2 position, velocity;
        bool dead = false;
    };
    struct Stone
    {
        unsigned color = 0; ///< 0 where the wall has a gap
        zqVec2 from = {}; ///< where its raider was hit
        float flight = 1; ///< 0 there, 1 in the wall

        bool stands() const { return color && flight >= 1; }
    };
    struct Wall
    {
        float radius;
        float turn = 0; ///< radians
        std::array<Stone, StonesInWall> stones = {};
        float flash = 0; ///< since it was closed, 1 to 0

        bool isClosed() const;
        /// The place in the wall that lies at an angle of the picture, as a whole number and its part.
        float placeAt(float angle) const;
        float angleOf(float place) const;
    };
    struct Fire
    {
        float radius;
        int burnt = 0; ///< raiders
        bool dead = false;
    };
    struct Match
    {
        int score = 0;
        int lives = 3;
        bool hasThrown = false; ///< a wall; until then, closed ones tell how
        int reload = 0; ///< steps until the cannon can fire
        zqTurret cannon;
        zqRaid raid;
        std::vector<Wall> walls; ///< from inside
        std::vector<Raider> raiders;
        std::vector<Shot> shots;
        std::vector<Fire> fires;

        float raiderSpeed() const { return 0.0075f * raid.pace(); }
    };

    void startMatch() override;
    void step() override;
    void drawField(float seconds) override;
    QString scoreText() const override { return QString::number(m_match.score); }

    Match m_match;

private:
    enum Sound
    {
        FireSound,
        StoneSound,
        ClosedSound,
        ThrowSound,
        BreakSound,
        KeepSound
    };

    void fire();
    void moveShots();
    void layStone(const Raider& raider);
    void moveWalls();
    void throwWall();
    void spreadFires();
    void moveRaiders();
    bool breaksStone(const Raider& raider);
    void hitKeep(Raider& raider);

    void drawWall(const Wall& wall);
    void drawFallingStones();
    void drawFire(const Fire& fire);
    void drawRaider(const Raider& raider);

    float m_seconds = 0; ///< of running colours
};
