#pragma once

#include "zqMusicFilter.h"

/// The picture under moving water: rows rise and sink (kind 0), or also widen and narrow (1).
class FilterWater : public zqMusicFilter
{
public:
    explicit FilterWater(int kind)
        : m_isWide(kind != 0)
    {
    }
    void process(zqVertex& point) override;
    QString name() const override { return m_isWide ? tr("Water B") : tr("Water A"); }

protected:
    void onMusic(const zqMusic& music) override;

private:
    bool m_isWide;
    float m_phase = 0; ///< turns
};
