#pragma once

#include "zqFilterMath.h"
#include "zqMusicFilter.h"

/// A turning cross or three coloured stripes over the picture, which wander about the middle.
class FilterCross : public zqMusicFilter
{
public:
    enum Kind
    {
        Cross, ///< white, in a picture that darkens away from it
        Frames, ///< four white corners around the cross
        Stripe ///< red, green, blue
    };

    explicit FilterCross(int kind)
        : m_kind(Kind(kind))
    {
    }
    void process(zqVertex& point) override;
    QString name() const override
    {
        return m_kind == Cross ? tr("Cross A") : m_kind == Frames ? tr("Cross B") : tr("Stripe");
    }
    bool isMusicAware() const override { return true; }

protected:
    void onMusic(const zqMusic& music) override;

private:
    Kind m_kind;
    float m_x = 0; ///< of the middle
    float m_y = 0;
    zqFilterMath::Rotation m_rotation;
};
