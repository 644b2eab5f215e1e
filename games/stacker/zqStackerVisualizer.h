#pragma once

#include "zqArcadeEngine.h"

/// Rules and picture of "Stacker". What hangs over is cut off and falls; ten rows win.
class zqStackerVisualizer : public zqArcadeEngine
{
    Q_OBJECT
public:
    static constexpr int Columns = 10;
    static constexpr int Rows = 10;

    zqStackerVisualizer();

protected:
    struct Row
    {
        int left;
        int width;

        int right() const { return left + width; }
    };
    struct Match
    {
        Row row{3, 4}; ///< that slides; without width after a loss
        int way = 1;
        float sinceMove = 0; ///< seconds
        std::vector<Row> tower;
    };

    void startMatch() override;
    void step() override;
    void drawField(float seconds) override;
    QString scoreText() const override;

    Match m_match;

private:
    /// What was cut off and falls.
    struct Piece
    {
        zqVectorImage image;
        zqPose pose;
        float speed; ///< upwards, a second
        float spin;
        bool dead = false;
    };

    void moveRow();
    void placeRow();
    void dropPiece(const Row& blocks, float spin);
    void celebrate(const Row& row);

    void animate(float seconds);
    void drawTower();

    zqVectorImage m_tower;
    std::vector<Piece> m_pieces;
    float m_place = 0; ///< of the sliding row's left end; glides from column to column
    float m_landingFlash = 0; ///< 1 to 0, of the highest row
    float m_victory = 0; ///< seconds since the tenth row
};
