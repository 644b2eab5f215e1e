#pragma once

#include "zqArcadeEngine.h"
#include "zqBarrelClimbBodies.h"

/// Rules and picture of "Zode Vavive": levels and their stars, what hurts, and the four power-ups.
class zqBarrelClimbVisualizer : public zqArcadeEngine
{
    Q_OBJECT
public:
    zqBarrelClimbVisualizer();

protected:
    struct PowerUp
    {
        char kind = 0; ///< as in the map; 0 in levels without one
        zqVec2 place;
        bool isTaken = false;
    };
    struct Match
    {
        zqBarrelClimbLevel level;
        zqVectorImage scene; ///< girders and ladders
        zqBarrelClimbPlayer player;
        std::vector<zqBarrelClimbBarrel> barrels;
        std::vector<zqBarrelClimbFlame> flames;
        PowerUp powerUp;
        int reverseSteps = 0; ///< in which time runs backwards
        int rescued = 0; ///< stars
        bool isWon = false;
    };

    void load() override;
    void onGameShow() override;
    void startMatch() override;
    void step() override;
    void drawField(float seconds) override;
    QString scoreText() const override;

    Match m_match;
    int m_level = 0; ///< that is played; a new match goes on there

private:
    enum Sound
    {
        AntiGravitySound,
        BarrelBreaksSound,
        DieSound,
        FlameHitsSound,
        FlameFleesSound,
        FlightSound,
        BarrelHitsSound,
        IntroSound,
        JumpSound,
        LadderSound,
        LevelBeginSound,
        ShieldSound,
        StarSound,
        StepSound,
        TimeReverseSound
    };

    void buildLevel();
    void showLevel();
    void movePlayer();
    void rescueStar();
    void winMatch();
    void meetBarrels();
    void meetFlames();
    void hurt(Sound sound);
    void takePowerUp();

    int direction() const { return m_match.reverseSteps > 0 ? -1 : 1; }
    zqPaint playerPaint() const;
    void drawPlayer();
    QString playerPicture() const;
    void drawFlame(const zqBarrelClimbFlame& flame);

    zqGrid<char> m_maps;
    zqVectorImages m_images;
    float m_seconds = 0; ///< of flickering and running colours
};
