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
        zqVec2 shownPlace; ///< of the piece's middle; glides after it
        float shownAngle = 0;
    };

    void startMatch() override;
    void step() override;
    void drawField(float seconds) override;
    QString scoreText() const override;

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

    void traceStack();
    void tracePiece();
    zqVec2 piecePlace() const;
    void drawWalls();

    const zqFallingBlocksRules& m_rules;
    const zqTiles m_tiles;
    zqVectorImage m_stack;
    zqVectorImage m_piece;
    zqVectorImage m_next;
};
