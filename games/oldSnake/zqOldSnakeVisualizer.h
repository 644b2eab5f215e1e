#pragma once

#include "zqArcadeEngine.h"
#include "zqGrid.h"

#include <deque>

/// Rules and picture of "Serpent A". A step is a cell; the board's edges meet.
class zqOldSnakeVisualizer : public zqArcadeEngine
{
    Q_OBJECT
public:
    static constexpr int Side = 40; ///< of the board, in cells

    zqOldSnakeVisualizer();

protected:
    static constexpr int MostBonus = 40;

    struct Match
    {
        /// The head comes first; the last cell is the one that the tail has left.
        std::deque<zqCell> path{{24, 19}, {23, 19}};
        zqCell heading{1, 0};
        bool isFed = true; ///< grows in the next step
        bool isWaiting = true; ///< for its first step after a countdown
        bool hasCrashed = false;
        float sinceCrash = 0; ///< seconds
        float flash = 0; ///< from 2 to 0 after a bite; white down to 1

        int score = 0;
        bool hasPrize = false;
        bool isBonus = false;
        zqCell prize;
        int bonus = MostBonus; ///< what a bonus prize is worth; it shrinks while one waits
    };

    void startMatch() override;
    void step() override;
    void drawField(float seconds) override;
    void onGamePlay() override;

    void placePrize();

    Match m_match;
    zqGameLabel m_scoreLabel; ///< while the snake waits, and after a bite

private:
    enum Sound
    {
        DieSound,
        BonusSound,
        PrizeSound,
        TurnSound ///< the first of four
    };

    void ageBonus();
    void turn();
    void turnTo(size_t way);
    void eat();
    void showScore(float height);
    void showScoreOffHead();
    void crash();
    void traceSnake(size_t length);
    void drawSnake();
    void drawPrize();
    void drawCrash();

    zqVectorImage m_outline;
};
