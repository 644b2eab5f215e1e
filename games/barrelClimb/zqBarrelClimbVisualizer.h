#pragma once

#include "zqArcadeEngine.h"
#include "zqBarrelClimbSight.h"

/// Rules and picture of "Zode Vavive": levels and their stars, what hurts, and the four power-ups.
class zqBarrelClimbVisualizer : public zqArcadeEngine
{
    Q_OBJECT
public:
    zqBarrelClimbVisualizer();

    /// Where the next match begins.
    void setLevelIndex(int index) override { m_level = index; }
    int level() const { return m_level; }

signals:
    /// The player has reached another level. Also sent by the task's thread.
    void levelReached();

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
        zqBarrelClimbPlayer player;
        zqBarrelClimbSight sight;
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
    const zqVectorImage& seen(zqBarrelClimbSight::Kind kind, const char* picture, const zqVec2& place) const;
    zqPaint playerPaint() const;
    void drawPlayer();
    QString playerPicture() const;
    void drawFlame(const zqBarrelClimbFlame& flame);
    void drawPowerUp();

    zqGrid<char> m_maps;
    zqVectorImages m_images;
    float m_seconds = 0; ///< of running colours
};
