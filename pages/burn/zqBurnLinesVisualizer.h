#pragma once

#include "zqRasterBurner.h"

/// Burns a picture row by row: the beam crosses dark cells at the slow speed, light ones at the fast speed, and those
/// that don't burn at once.
class zqBurnLinesVisualizer : public zqRasterBurner
{
public:
    QString visualizerName() const override { return "BurnLines"; }

protected:
    void setGrid(const zqBurnGrid& grid) override;
    void rewind() override;
    bool burn(std::vector<OLPoint>& points) override;
    float burntPart() const override;
    float finalProgress() const override { return 0; }
    float secondsToBurn() const override;
    void preview() override;

private:
    /// What cells take, whatever the speeds are.
    struct Work
    {
        double points = 0; ///< that no speed changes
        double slowCells = 0; ///< as many as are crossed at the slow speed, and at the fast one
        double fastCells = 0;

        void operator+=(const Work& other);
    };

    struct Run
    {
        int row;
        int first; ///< column
        int end; ///< the column where it is over
    };

    static std::vector<Run> runsOf(const zqBurnGrid& sketch);
    Work workOf(int column, int row) const;
    double pointsFor(const Work& work) const;
    double lightness(int column, int row) const;
    void finishCell();

    zqBurnGrid m_grid;
    zqBurnGrid m_sketch; ///< as fine as a frame can show it
    std::vector<Run> m_runs; ///< of the sketch
    int m_green = 0; ///< of black ones
    Work m_work; ///< of the whole grid
    Work m_done;
    int m_row = 0;
    int m_settled = 0; ///< points since the beam came to this row
    int m_column = 0; ///< of the cell that is left behind
    double m_fraction = 0; ///< of the way to the next one
};
