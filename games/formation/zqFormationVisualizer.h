#pragma once

#include "zqArcadeEngine.h"
#include "zqFormationEnemy.h"

/// Rules and picture of "Formation". It has no end: who loses the last ship gets another one.
class zqFormationVisualizer : public zqArcadeEngine
{
    Q_OBJECT
public:
    zqFormationVisualizer();

protected:
    struct Match
    {
        int level = 1;
        int score = 0;
        int bonus = 0; ///< of a challenge stage, added to the score behind it
        int steps = 0;
        zqFormationPlayer player;
        zqFormationSquad squad;
        std::vector<zqFormationEnemy> enemies;
        std::vector<zqFormationShot> shots; ///< of the player
    };

    void load() override;
    void startMatch() override;
    void step() override;
    void drawField(float seconds) override;
    void onGamePlay() override { m_captions.setText({}, {}); }

    void loadNewLevel();

    Match m_match;

private:
    enum Sound
    {
        Explosion,
        Fire,
        NewLevel,
        PowerUp,
        Dive,
        Capture,
        KillRed,
        KillYellow,
        KillBoss,
        ChallengeStage
    };

    void announceLevel();
    void completeLevel();
    void sway();
    void moveEnemies();
    void hitEnemies();
    /// False when the last ship is lost.
    bool ramEnemies();
    void removeEnemies();
    void addPoints(const zqFormationEnemy& enemy);
    bool moveEnemyShots();
    void movePlayer();
    void pullPlayer();
    void shoot();
    bool loseShip();
    void reviveShip();
    zqVec2 placeOf(const zqFormationEnemy& enemy) const;

    void drawScore();
    void drawIdleRing();
    void drawEnemy(const zqFormationEnemy& enemy);
    void drawBeam(const zqFormationEnemy& boss, const zqVec2& place);
    void drawPlayer();
    void drawShots();

    zqVectorImages m_images;
    zqGameLabel m_scoreLabel{0, 0.5f}; ///< at the picture's foot
    std::vector<CSPLine> m_paths;
};
