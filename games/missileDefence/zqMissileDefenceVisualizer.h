#pragma once

#include "zqArcadeEngine.h"
#include "zqMissileDefencePicture.h"

/// Rules of "Zeriv Edorozi A". Once all silos are lost, a new game begins by itself.
class zqMissileDefenceVisualizer : public zqArcadeEngine
{
    Q_OBJECT
public:
    zqMissileDefenceVisualizer();

protected:
    /// What comes down in a level.
    struct Wave
    {
        explicit Wave(int level);

        int missiles;
        int missilesAtOnce;
        int ufos;
        float flightSteps;
    };
    struct Match
    {
        int score = 0;
        int level = 1;
        Wave left{1}; ///< of the wave
        int restSteps = 0; ///< until the next wave
        int bombRestSteps = 0;
        bool isLost = false;
        zqVec2 shift; ///< of the shaken field
        std::vector<zqMissileDefenceMissile> enemies, ufos, interceptors;
        std::vector<zqMissileDefencePlayerAsset> assets; ///< from left to right
        zqMissileDefencePlayerTarget target;
    };

    void load() override;
    void startMatch() override;
    void step() override;
    void drawField(float seconds) override;
    void onGamePlay() override;
    void onGamePause() override;

    /// Something of the enemy began to burst in this step: that sounds once.
    bool hasBurst() const;

    Match m_match;

private:
    enum Sound
    {
        CityLost,
        MissileHit,
        SiloLost,
        Refusal,
        WaveCleared,
        LongShot,
        MediumShot,
        ShortShot,
        Music
    };

    void addScore(int points);
    void fire();
    /// The nearest one that can fire, or null.
    zqMissileDefencePlayerAsset* chooseSilo();
    void useBomb();

    void moveMissiles();
    void strike(zqMissileDefenceMissile& enemy);
    void spreadBlasts();
    void settle();
    void jolt();

    void directWave();
    void clearWave();
    void loseMatch();

    zqMissileDefencePicture m_picture;
    zqGameLabel m_scoreLabel; ///< before play, between waves and at the end
};
