#pragma once

#include "zqMusicFilter.h"

/// The picture slides about and folds back at the edges. A: on a fixed path, in the size of the volume. B: where the
/// music spins it.
class FilterSlide : public zqMusicFilter
{
public:
    explicit FilterSlide(bool variantB)
        : m_isB(variantB)
    {
    }
    void process(zqVertex& point) override;
    QString name() const override { return m_isB ? tr("Slide B") : tr("Slide A"); }
    bool isMusicAware() const override { return true; }

protected:
    void onMusic(const zqMusic& music) override;

private:
    bool m_isB;
    float m_phase = 0; ///< turns of the path
    float m_scale = 1;
    float m_x = 0; ///< where the middle of the picture lies
    float m_y = 0;
};
