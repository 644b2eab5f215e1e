#pragma once

#include "zqMusicFilter.h"

#include <array>

/// Folds the corners of the picture inwards: one after the other (A), or all with the volume (B).
class FilterCorners : public zqMusicFilter
{
public:
    explicit FilterCorners(bool variantB)
        : m_isB(variantB)
    {
    }
    void process(zqVertex& point) override;
    QString name() const override { return m_isB ? tr("Corners B") : tr("Corners A"); }

protected:
    void onMusic(const zqMusic& music) override;

private:
    bool m_isB;
    float m_phase = 0; ///< turns
    /// How far each corner is folded, 0 to 1; counter-clockwise from the upper right.
    std::array<float, 4> m_folds{};
};
