#pragma once

#include "zqAdventureGameElement.h"
#include "zqAdventurePlayer.h"
#include "zqArcadeEngine.h"

/// Rules and picture of "Corvane Dungeon". One room is shown at a time, and its walls only as far as the hero's torch
/// reaches.
class zqAdventureVisualizer : public zqArcadeEngine
{
    Q_OBJECT
public:
    zqAdventureVisualizer();

protected:
    enum class Stage
    {
        Arriving,
        Exploring,
        Dead,
        Complete
    };
    struct Match
    {
        int level = 1;
        Stage stage = Stage::Arriving;
        int hintTimer = 0; ///< steps in which he is told to find the princess
        zqAdventureDungeon dungeon;
        zqAdventurePlayer player;
        // The room he is in:
        zqCell room;
        zqVectorImage walls;
        std::vector<zqAdventureGameElement> roomElements;
        std::vector<zqAdventureBullet> playerBullets;
        std::vector<zqAdventureBullet> monsterBullets;
    };

    void load() override;
    void startMatch() override;
    void step() override;
    void drawField(float seconds) override;
    void onGamePause() override { m_soundEffects.stopAll(); }

    void setUpLevel();
    void setUpCurrentRoom();
    /// Through the door on that side.
    void leaveRoom(int way);

    Match m_match;

private:
    enum Sound
    {
        IntroJingle,
        Step,
        PlayerAttack,
        PlayerHurt,
        PlayerShoot,
        PickUp,
        MonsterHurt,
        MonsterDie,
        FoundPrincess,
        OhThankYou,
        Win,
        PlayerDie
    };

    std::vector<zqRect> wallBoxes() const;
    void movePlayer();
    void attack();
    void moveBullets();
    void moveElements();

    void touch(zqAdventureGameElement& element);
    void pushApart(zqAdventureGameElement& monster);
    void take(zqAdventureGameElement& item);
    void useWeapons();
    void hurt(zqAdventureGameElement& monster, int points, int deadly);
    void hurtPlayer(int points);
    void completeLevel();
    zqCaptions& announce(const QString& text, float seconds);

    void drawWalls();

    zqVectorImages m_images;
};
