#pragma once

#include "zqFilter.h"

/// A: draws the picture as dots on a grid. B: pulls its strokes onto grid lines.
class FilterPixelate : public zqFilter
{
public:
    explicit FilterPixelate(bool variantB)
        : m_isB(variantB)
    {
    }
    void process(zqVertex& point) override;
    QString name() const override { return m_isB ? tr("Pixelize B") : tr("Pixelize A"); }

private:
    struct Cell
    {
        float x = 0;
        float y = 0;
    };
    void rest(zqVertex& point, const Cell& cell);
    void followLines(float& x, float& y, const Cell& cell, bool isLit);

    bool m_isB;
    Cell m_lastCell; ///< where the beam rests
    /// @name The grid line that the beam follows
    bool m_isOnRow = true;
    float m_line = 0; ///< its place
    bool m_isLit = false;
};
