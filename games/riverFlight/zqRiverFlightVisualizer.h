#pragma once

#include "zqArcadeEngine.h"
#include "zqRiverFlightCourse.h"

/// Rules and picture of "Daruz Ozadi". The craft only moves sideways; the river brings everything else.
class zqRiverFlightVisualizer : public zqArcadeEngine
{
    Q_OBJECT
public:
    zqRiverFlightVisualizer();

protected:
    /// What all planes, helicopters, bridges or tanks have in common.
    struct Kind
    {
        const char* picture;
        unsigned color; ///< of its explosion
        int points; ///< for a hit
        int sound;
    };
    static const Kind Plane, Helicopter, Bridge, Tank;

    struct Thing
    {
        const Kind* kind; ///< null for a shot
        zqRect box;
        zqVec2 velocity; ///< a second
        bool dead = false;
    };
    struct Match
    {
        int score = 0;
        int steps = 0;
        zqRect craft{-0.075f, -0.9f, 0.15f, 0.07f};
        float fuel = 1; ///< 1 is full
        int untilShot = 0; ///< steps
        bool isRightGun = false; ///< fires next
        int alarm = 0; ///< steps in which the land is red
        bool isCrashed = false;
        zqRiverFlightCourse course;
        std::vector<Thing> things;
        std::vector<Thing> shots;
        std::vector<Thing> enemyShots;
    };

    void load() override;
    void startMatch() override;
    void step() override;
    void drawField(float seconds) override;
    QString scoreText() const override;

    Match m_match;

private:
    enum Sound
    {
        RefuelSound,
        LargeExplosionSound,
        MediumExplosionSound,
        SmallExplosionSound,
        ShotSound
    };

    void steer();
    void moveThings();
    void extendRiver();
    void sendTraffic();
    void addAfloat(const Kind& kind, float width, float height, float y);
    void addPlane();
    void firePlane();
    void hitThings();
    void blowUp(Thing& thing);
    void refuel();
    bool isCraftHit();
    void crash();

    void drawLand();
    void drawThings();

    zqVectorImages m_images;
};
