#pragma once

#include "zqMusicFilter.h"

/// Squashes width and height in turn. Kinds 0 to 2 follow different beats.
class FilterJelly : public zqMusicFilter
{
public:
    explicit FilterJelly(int kind)
        : m_kind(kind)
    {
    }
    void process(zqVertex& point) override;
    QString name() const override { return m_kind == 0 ? tr("Jelly A") : m_kind == 1 ? tr("Jelly B") : tr("Jelly C"); }
    bool isMusicAware() const override { return true; }

protected:
    void onMusic(const zqMusic& music) override;

private:
    int m_kind;
    float m_width = 1; ///< 0.5 to 1
    float m_height = 1;
};
