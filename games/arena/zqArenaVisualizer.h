#pragma once

#include "zqFieldShip.h"
#include "zqIntruders.h"
#include "zqOpenFieldEngine.h"

#include <array>

/// Rules and picture of "Arena". Hunters come in through a fence that turns slowly. A shot only pushes them back until
/// it has bounced off the fence; from there on its whole trail burns, and each further hunter counts more.
class zqArenaVisualizer : public zqOpenFieldEngine
{
    Q_OBJECT
public:
    zqArenaVisualizer();

protected:
    static constexpr int FenceSides = 6;

    struct Hunter
    {
        zqVec2 position, velocity;
        bool dead = false;
    };
    struct Leg
    {
        zqVec2 from, to;
        size_t bounces; ///< before it
    };
    struct Shot
    {
        zqVec2 position, velocity;
        std::vector<zqVec2> corners; ///< of its way: where it was fired, and where it bounced
        int hits = 0;
        float trail = 1.2f; ///< the longest; runs out once the shot is spent
        bool isSpent = false;
        bool dead = false;

        size_t bounces() const { return corners.size() - 1; }
        /// Its trail from the head, which may be drawn ahead, back.
        std::vector<Leg> legs(const zqVec2& head) const;
    };
    struct Match
    {
        int score = 0;
        int lives = 3;
        float hunterSpeed = 0.006f;
        float turn = 0.3f; ///< of the fence, radians; a first shot straight up comes back beside the ship
        std::array<float, FenceSides> glow = {}; ///< of its sides, since a shot bounced there, 1 to 0
        zqFieldShip ship;
        zqIntruders intruders;
        std::vector<Hunter> hunters;
        std::vector<Shot> shots;
    };

    void load() override { m_images.load(":/arena/pictures.txt"); }
    void startMatch() override;
    void step() override;
    void drawField(float seconds) override;
    QString scoreText() const override { return QString::number(m_match.score); }

    Match m_match;

private:
    enum Sound
    {
        FireSound,
        BounceSound,
        HitSound,
        LostSound
    };

    zqVec2 outward(int side) const;
    void turnFence();
    void moveShip();
    void moveShot(Shot& shot);
    void pushHunters(const Shot& shot);
    void bounce(Shot& shot);
    void burnHunters(Shot& shot);
    void moveHunters();
    void loseShip();

    void drawFence();
    void drawShot(const Shot& shot);

    zqVectorImages m_images;
    float m_seconds = 0; ///< of turning hunters
};
