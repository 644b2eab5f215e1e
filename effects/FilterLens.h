#pragma once

#include "zqMusicFilter.h"

/// A lens wanders over the picture.
class FilterLens : public zqMusicFilter
{
public:
    enum Kind
    {
        Round, ///< magnifies
        Warp, ///< folds the picture in a ring
        Pinch
    };

    explicit FilterLens(int kind)
        : m_kind(Kind(kind))
    {
    }
    void process(zqVertex& point) override;
    QString name() const override
    {
        return m_kind == Round ? tr("Lens Round") : m_kind == Warp ? tr("Lens Warp") : tr("Lens Pinch");
    }

protected:
    void onMusic(const zqMusic& music) override;

private:
    /// How far a point moves away from the middle of the lens, as a share of its distance.
    float push(float distance) const;

    Kind m_kind;
    float m_x = 0; ///< of the lens
    float m_y = 0;
};
