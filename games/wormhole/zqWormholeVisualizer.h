#pragma once

#include "zqArcadeEngine.h"
#include "zqGrid.h"
#include "zqTube.h"
#include "zqTubeRings.h"

#include <optional>

/// Rules and picture of "Geosphere". The levels are texts: a row a ring, a column a place on it, from the foot of the
/// picture counter-clockwise. A digit is a corner of the tube, 9 the farthest from its middle, x a mine on the wall; a
/// ring without corners is round.
class zqWormholeVisualizer : public zqArcadeEngine
{
    Q_OBJECT
public:
    zqWormholeVisualizer();

protected:
    struct Ring
    {
        std::vector<zqVec2> corners; ///< counter-clockwise, 1 from the middle at most
        std::vector<float> mines; ///< their angles
        std::optional<float> ironMine; ///< no shot breaks it

        float radius(float angle) const;
    };
    struct Shot
    {
        float angle;
        float depth;
        bool dead = false;
    };
    /// Opens when its last wire is gone.
    struct Sphere
    {
        float depth = 0; ///< 0 while there is none
        float turn = 0;
        std::vector<int> wires; ///< those that are left, by their place
    };
    struct Match
    {
        zqTubeRings<Ring> rings{8};
        std::vector<Shot> shots;
        Sphere sphere;
        float angle = 0; ///< of the ship
        int passed = 0; ///< rings, for the tube's bends and colours
        int level = 0;
        int row = 0; ///< of the level, the next one to come
        int safeSteps = 0; ///< left after a crash
        int score = 0;
        int lives = 3;

        float speed() const; ///< rings a second
    };

    void load() override;
    void startMatch() override;
    void step() override;
    void drawField(float) override;
    QString scoreText() const override;

    static float wireAngle(const Sphere& sphere, int wire);

    Match m_match;
    std::vector<zqGrid<char>> m_levels;

private:
    enum Sound
    {
        Fire,
        Burst,
        Wire,
        Open,
        Crash
    };

    Ring nextRing();
    void moveShots();
    bool hitMine(const Shot& shot);
    void hitSphere(const Shot& shot);
    void moveSphere();
    void openSphere();
    void crash();

    float wall(float angle, float depth) const;
    zqVec2 placeOnWall(float angle, float depth, float height = 0) const;
    void drawRing(int index);
    void drawMines(int index);
    void drawMine(const Ring& ring, float depth, float angle, unsigned color);
    void drawSphere();
    void drawShip();

    zqTube m_tube; ///< as last drawn
};
