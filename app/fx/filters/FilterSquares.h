#pragma once

#include "FilterStencil.h"

/// A chessboard that drifts in a circle: coloured, or dark between its squares.
class FilterSquares : public FilterTwoHues
{
public:
    explicit FilterSquares(bool coloured);
    QString name() const override { return m_isColoured ? tr("Color Squares") : tr("Chessboard"); }
    bool isMusicAware() const override { return true; }

protected:
    void onMusic(const zqMusic& music) override;
    bool isVisible(float x, float y) const override;

private:
    float m_x = 0; ///< of the board, in squares
    float m_y = 0;
};
