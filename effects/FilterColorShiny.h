#pragma once

#include "zqMusicFilter.h"

/// Rings of white glint that spread with the level of the music; B has darker and complementary ones between them.
class FilterColorShiny : public zqMusicFilter
{
public:
    explicit FilterColorShiny(bool variantB)
        : m_isB(variantB)
    {
    }
    void process(zqVertex& point) override;
    QString name() const override { return m_isB ? tr("Color Shiny B") : tr("Color Shiny A"); }

protected:
    void onMusic(const zqMusic& music) override;

private:
    bool m_isB;
    float m_level = 0; ///< 0 to 1
};
