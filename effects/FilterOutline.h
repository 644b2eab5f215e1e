#pragma once

#include "zqFilterMath.h"
#include "zqMusicFilter.h"

/// Presses all that lies outside onto the border of a turning diamond or of a circle that shrinks with the volume.
class FilterOutline : public zqMusicFilter
{
public:
    explicit FilterOutline(bool variantB)
        : m_isCircle(variantB)
    {
    }
    void process(zqVertex& point) override;
    QString name() const override { return m_isCircle ? tr("Outline Circle") : tr("Outline Diamond"); }
    bool isMusicAware() const override { return true; }

protected:
    void onMusic(const zqMusic& music) override;

private:
    bool m_isCircle;
    float m_radius = 1; ///< 0.5 to 1.5 laser units
    float m_scale = 1; ///< of the picture
    zqFilterMath::Rotation m_rotation; ///< of the diamond
};
