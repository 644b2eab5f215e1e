#pragma once

#include "zqArcadeEngine.h"
#include "zqFallingBlocksRules.h"

/// Rules and picture of "Zariravov A" and "B": keys, speed and score.
class zqFallingBlocksVisualizer : public zqArcadeEngine
{
    Q_OBJECT
public:
    explicit zqFallingBlocksVisualizer(const zqFallingBlocksRules& rules);

protected:
    struct Match
    {
        zqBlockField field;
        const zqBlockPiece* next = nullptr;
        int score = 0;
        int lines = 0; ///< removed so far
        int sinceFall = 0; ///< steps
        float leftFlash = 0; ///< seconds
        float rightFlash = 0;
        float scoreSeconds = 0; ///< that it still shows
    };

    void startMatch() override;
    void step() override;
    void drawField(float seconds) override;

    Match m_match;

private:
    enum Sound
    {
        DieSound,
        OneLineSound, ///< and the next three
        StopSound = 5,
        MoveSound
    };

    const zqBlockPiece& drawLot() const;
    void bringPiece();
    void push(int way, float& wallFlash);
    void turn();
    void land();
    void clearRows(const std::vector<int>& rows);
    void endGame();

    void showScore(float seconds);

    void traceStack();
    void tracePiece();
    void drawWalls();

    const zqFallingBlocksRules& m_rules;
    zqVectorImage m_stack;
    zqVectorImage m_piece;
    zqVectorImage m_next;
    zqGameLabel m_scoreLabel;
};
