#pragma once

#include "zqArcadeEngine.h"
#include "zqStarField.h"
#include "zqThrustShip.h"

#include <deque>

/// Rules and picture of "DEZ Udavo". The world wraps round; the ship flies on and on, and things are kept at that of
/// their places which lies nearest to it.
class zqGemMinerVisualizer : public zqArcadeEngine
{
    Q_OBJECT
public:
    zqGemMinerVisualizer();

protected:
    struct Gem
    {
        zqVec2 position;
        int worth = 1; ///< times 50
        float spin = 0; ///< radians a second
        bool dead = false;
    };
    struct Mine
    {
        zqVec2 position;
        zqVec2 velocity; ///< a second
        float speed = 0;
        float spin = 0; ///< radians a second
        bool isChaser = false;
        bool isChasing = false;

        void head(float angle);
    };
    /// Times are steps.
    struct Match
    {
        int score = 0;
        int steps = 0;
        zqThrustShip ship;
        zqVec2 place; ///< of its middle
        float turn = 0; ///< as the player steers it
        bool isThrusting = false;
        bool isDestroyed = false;
        std::deque<zqVec2> wake; ///< the oldest first
        zqStarField stars;
        std::vector<Gem> gems;
        std::vector<Mine> mines;
        int chasers = 0;
        zqVec2 magnet;
        bool isMagnetTaken = false;
        int untilMagnet = 0;
        int magnetSteps = 0; ///< left of its power
        float sinceStep = 0; ///< seconds, after the end
    };

    void load() override;
    void startMatch() override;
    void step() override;
    void drawField(float seconds) override;
    void onGamePlay() override;

    Match m_match;

private:
    enum Sound
    {
        GemSound,
        MagnetSound,
        ExplosionSound,
        ThrustSound
    };

    void greet();
    void moveOn();
    void flyShip();
    void takeGems();
    void takeMagnet();
    void leadMines();
    void hitMine();
    void addChaser();
    bool isMagnetThere() const { return m_match.untilMagnet <= 0 && !m_match.isMagnetTaken; }

    void drawWorld(const zqVec2& ship);
    void drawShip(const zqVec2& ship);
    void drawBars();

    zqVectorImages m_images;
};
