#pragma once

#include "FilterStencil.h"

/// A chessboard that drifts in a circle: coloured, or dark between its squares.
class FilterSquares : public FilterStencil
{
public:
    explicit FilterSquares(bool coloured)
        : m_isColoured(coloured)
    {
    }
    QString name() const override { return m_isColoured ? tr("Color Squares") : tr("Chessboard"); }
    bool isMusicAware() const override { return true; }

protected:
    void onMusic(const zqEffectMusic& music) override;
    bool isVisible(float x, float y) const override;
    void onVisible(zqVertex& point) const override;
    void onInvisible(zqVertex& point) const override;

private:
    bool m_isColoured;
    float m_x = 0; ///< of the board, in squares
    float m_y = 0;
};
