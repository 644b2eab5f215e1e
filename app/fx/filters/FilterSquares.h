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
    void process(zqVertex& point) override;
    QString name() const override { return m_isColoured ? tr("Color Squares") : tr("Chessboard"); }
    bool isMusicAware() const override { return true; }

private:
    bool m_isColoured;
};
