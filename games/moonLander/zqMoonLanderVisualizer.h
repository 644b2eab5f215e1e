#pragma once

#include "zqArcadeEngine.h"
#include "zqMoonLanderWorld.h"
#include "zqThrustShip.h"

/// Rules and picture of "Moonlander". The lander keeps its momentum; the camera follows it.
class zqMoonLanderVisualizer : public zqArcadeEngine
{
    Q_OBJECT
public:
    zqMoonLanderVisualizer();

protected:
    struct Match
    {
        int level = 0;
        float score = 0;
        zqMoonLanderWorld world;
        zqThrustShip ship; ///< only its angle and its spin count
        zqVec2 place; ///< of its middle
        zqVec2 velocity; ///< a second
        float fuel = 2;
        int steps = 0; ///< in this level
        bool isCrashed = false;
    };

    void load() override;
    void startMatch() override;
    void step() override;
    void drawField(float seconds) override;
    QString scoreText() const override;

    void beginLevel(int level, float score);

    Match m_match;

private:
    enum Sound
    {
        EngineSound,
        CrashSound,
        LandingSound
    };

    void fly();
    bool isThrusting() const { return m_keys.isHeld(Qt::Key_Up) && m_match.fuel > 0; }
    bool meetsEnemy() const;
    /// Of the lower edge above the ground, where it is least.
    float clearance() const;
    void blowDust();
    void touchDown();
    void crash();

    void drawLander(const zqVec2& place);
    void drawGround(float left, float right);

    zqVectorImages m_images;
};
