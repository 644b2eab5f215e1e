#pragma once

#include "zqArcadeEngine.h"
#include "zqMazeChaseRules.h"
#include "zqMazeGhost.h"
#include "zqMazeWalls.h"

/// Rules and picture of both versions of "Daradaro": a runner eats the dots of a dark maze, by the light of his torch,
/// hunted by four ghosts.
class zqMazeChaseVisualizer : public zqArcadeEngine
{
    Q_OBJECT
public:
    explicit zqMazeChaseVisualizer(const zqMazeChaseRules& rules);

    void onGameShow() override;

protected:
    struct Match
    {
        int score = 0;
        int nextLife = 10000; ///< the score that earns one
        int lives = 3;
        int level = 1;
        int steps = 0;
        zqMaze maze;
        zqMazeRunner runner;
        zqCell wish; ///< where the player wants to go, also when there is no way yet; (0, 0) before the first key
        std::vector<zqMazeGhost> ghosts;
        int ghostPoints = 0; ///< for the next one
        int shieldSteps = 0; ///< left, in which nothing does harm
        float scoreSeconds = 0; ///< that the score still shows in play
    };

    void load() override;
    void startMatch() override;
    void step() override;
    void drawField(float seconds) override;
    void onGamePlay() override;

    void enterMaze();
    void placeFigures();

    Match m_match;

private:
    enum Sound
    {
        DieSound,
        DotSound,
        PowerDotSound,
        GhostSound,
        ExtraLifeSound,
        IntroSound
    };

    void enterNextMaze();
    zqCell wishedWay();
    void eat(zqMaze::Thing thing);
    void usePower();
    void meetGhosts();
    void addPoints(int points);
    int pointsFactor() const { return (m_match.level + 1) / 2; }
    void clearMaze();
    void loseLife();
    void loseMatch();
    bool isScoreShown() const;

    void drawThings(const zqVec2& torch);
    void drawSpot(const zqVec2& place, unsigned color, int points, const zqVec2& radius);
    void drawRunner();
    void drawDisc(const zqMazeFigure& figure, unsigned color);
    void drawGhost(const zqMazeGhost& ghost, unsigned color);
    void drawFigure(const QString& name, const zqMazeFigure& figure, unsigned color, int position);

    const zqMazeChaseRules& m_rules;
    std::vector<zqGrid<char>> m_maps;
    zqVectorImages m_images;
    zqMazeWalls m_walls;
    zqGameLabel m_scoreLabel;
    float m_blinkSeconds = 0;
};
