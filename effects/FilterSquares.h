#pragma once

#include "FilterStencil.h"

/// A chessboard of two hues that drifts in a circle.
class FilterSquares : public FilterTwoHues
{
public:
    FilterSquares();
    QString name() const override { return tr("Color Squares"); }
    bool isMusicAware() const override { return true; }

protected:
    void onMusic(const zqMusic& music) override;
    bool isVisible(float x, float y) const override;

private:
    float m_x = 0; ///< of the board, in squares
    float m_y = 0;
};
