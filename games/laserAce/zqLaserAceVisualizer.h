#pragma once

#include "zqArcadeEngine.h"
#include "zqLaserAceBoss.h"
#include "zqLaserAceGameElement.h"

#include <QStringList>

/// Rules and picture of "Zudid Ozo". The waves of a level come in as long as the ship lives; when all are over, an
/// aircraft carrier slides by and the next level begins.
class zqLaserAceVisualizer : public zqArcadeEngine
{
    Q_OBJECT
public:
    zqLaserAceVisualizer();

protected:
    static constexpr zqLaserAceShades::Palette ShipShades{0x00FF00, 0x80FF00, 0xFFAA00, 0x00FF00, 0x00FF00, 0xFFFFFF};

    struct Player
    {
        bool isAlive = true;
        int lives = 5;
        int powerupLevel = 0; ///< 0 to 4; from 3 on two side ships shoot, too
        bool hasBomb = false;
        int spawnProtection = 0; ///< steps
        zqVec2 position;
        zqVec2 velocity; ///< of the last step
        zqLaserAceShades shades{ShipShades};
    };
    struct Shot
    {
        zqVec2 position;
        zqVec2 velocity; ///< a step
        bool dead = false;
    };
    /// Fallen from a squadron's last plane.
    struct Powerup
    {
        zqVec2 position;
        bool dead = false;
    };
    /// What comes in during the level that is played.
    struct Level
    {
        std::string commands; ///< signs of the waves
        size_t commandIndex = 0; ///< of the next one
        float sinceCommand = 0; ///< seconds
        zqLaserAceGameElement::Slots nextSlots;
        int squadronRemaining = 0; ///< red planes until one leaves a token
        bool pendingLander = false; ///< waits until no boss is left
    };
    struct Match
    {
        int levelNumber = 1;
        int score = 0;
        int extraLifeScore = 0; ///< points since the last extra life
        Player player;
        Level level;
        std::vector<Shot> playerBullets;
        std::vector<Shot> enemyBullets;
        std::vector<zqLaserAceGameElement> enemies;
        std::vector<zqLaserAceBoss> bosses;
        std::vector<Powerup> powerups;
        float lander = LanderGone; ///< height of the carrier's bow
    };
    static constexpr float LanderGone = -1;

    void load() override;
    void startMatch() override;
    void step() override;
    void drawField(float seconds) override;
    QString scoreText() const override;
    QString resumeText() const override { return noticeText(); } // "PAUSE" stays

    void setUpLevel();

    Match m_match;

private:
    enum Sound
    {
        IntroJingle,
        BigExplosion,
        BossJingle,
        Gun,
        LevelBegin,
        LevelCompleteJingle,
        PowerupSound,
        SuperBossJingle
    };

    void feedWaves();
    void release(char command);
    void makeLander();
    void endLevel();
    void announce(const QString& upper, const QString& lower);

    void movePlayer();
    void spawn();
    void handlePlayerDied();
    void showLives();
    void comeBack();
    void shoot();
    void dropBomb();
    void addPoints(int points);
    void earnLife();

    void movePlayerBullets();
    void hit(zqLaserAceGameElement& plane);
    void hit(zqLaserAceBoss& boss);
    void moveEnemies();
    void moveBosses();
    void moveEnemyBullets();
    void movePowerups();
    /// Whether something touches the living ship; it may cost a life.
    bool ram(const zqVec2& place, float radius);
    void fire(const zqVec2& place, float slant);
    void makeParticleExplosionAt(const zqVec2& place);

    void drawPlayer(const zqVec2& place);
    void drawEnemies();
    void drawWarning(const zqVec2& place, float heading, float halfWidth, const zqLaserAceShades& shades);
    void drawBullets();
    void addBullets(const std::vector<Shot>& shots, unsigned color);

    zqVectorImages m_images;
    std::vector<QStringList> m_scripts; ///< one a level
    float m_seconds = 0; ///< of what blinks
};
