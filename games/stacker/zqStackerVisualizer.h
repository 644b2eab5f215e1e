#pragma once

#include "zqArcadeEngine.h"

/// Rules and picture of "Stacker". What hangs over is cut off; ten rows win.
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

    Match m_match;

private:
    void moveRow();
    void placeRow();
    void showCount();
    void drawRow(const Row& row, int height);

    zqTextLabel m_countLabel; ///< of stacked rows
};
