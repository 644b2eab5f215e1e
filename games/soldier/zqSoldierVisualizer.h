#pragma once

#include "zqArcadeEngine.h"
#include "zqGrid.h"
#include "zqSoldierGameElement.h"

/// Rules and picture of "ZQ Force". The map rolls down by what the player walks above his band at the foot of the
/// picture; at its end he may walk on, and has to get rid of the exit guards.
class zqSoldierVisualizer : public zqArcadeEngine
{
    Q_OBJECT
public:
    zqSoldierVisualizer();

protected:
    struct Player : zqSoldierFigure
    {
        int lives = 5;
        int grenades = 6;
        bool alive = false;
        bool grenadeRequested = false; ///< waits while he shoots
        int invulnerableTimer = 0; ///< steps
    };
    struct Bullet
    {
        zqVec2 position;
        zqVec2 velocity; ///< a step
        float fall = 0; ///< what a grenade's rise loses in each step
        int lifetime = 0; ///< steps left; 0: no limit
        bool big = false; ///< a grenade or shell
        unsigned color = 0xFFFFFF;
        float targetY = 0; ///< an enemy's shot ends below it
        bool dead = false;

        /// Until it leaves the picture.
        void fly();
    };
    struct Obstacle
    {
        const char* picture; ///< null: nothing to see
        zqVec2 position;
        zqRect box;
        bool dead = false;
    };
    /// The map that is played.
    struct Field
    {
        std::vector<Obstacle> obstacles;
        std::vector<zqSoldierGameElement> enemies; ///< and crates, captives, rivers
        std::vector<Bullet> playerBullets;
        std::vector<Bullet> enemyBullets;
        std::vector<Bullet> sparks; ///< slow down and go out
        int captorCount = 0; ///< who must die until the captives are free
        float levelLength = 0; ///< how far it rolls
        float scrollPosition = 0; ///< how far it has
        bool levelExitReached = false;
        int exitCheckTimer = 0; ///< steps until the next look for guards
    };
    struct Match
    {
        int levelNumber = 1;
        int mapIndex = 0;
        int score = 0;
        float enemyBulletSpeed = 0.02f; ///< a step
        int shotSoundCooldown = 0; ///< steps
        Player player;
        Field field;
    };

    void load() override;
    void startMatch() override;
    void step() override;
    void drawField(float seconds) override;
    QString scoreText() const override;
    QString resumeText() const override { return noticeText(); } // "PAUSE" stays

    void setUpLevel();
    void spawn();
    void beginLevel();
    /// Unless he can't be hit.
    void handlePlayerDied();

    Match m_match;

private:
    enum Sound
    {
        IntroJingle,
        Explosion,
        MachineGun,
        LevelBegin,
        LevelComplete,
        PickUpBox,
        Die
    };

    void place(char symbol, const zqVec2& position);
    float movePlayer();
    void scroll(float way);
    void reachExit();
    void checkExit();
    void completeLevel();
    void startNextLevel();

    void shoot();
    void throwGrenade();
    void movePlayerBullets();
    void hit(Bullet& bullet);
    void explode(const Bullet& grenade);
    void hurt(zqSoldierGameElement& enemy, int hitPoints);
    void kill(zqSoldierGameElement& enemy);
    void addPoints(int points);

    void moveEnemies();
    void touch(zqSoldierGameElement& enemy);
    void fire(const zqSoldierGameElement& enemy);
    void moveEnemyBullets();
    void announceNextLife();

    void makeBigExplosionAt(const zqVec2& place);
    void makeParticleExplosionAt(const zqVec2& place);
    void moveSparks();

    void drawPlayer();
    void drawEnemy(const zqSoldierGameElement& enemy);
    void drawBullets(const std::vector<Bullet>& bullets);

    zqVectorImages m_images;
    std::vector<zqGrid<char>> m_levels;
};
