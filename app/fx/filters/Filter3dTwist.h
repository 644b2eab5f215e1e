#pragma once

#include "zqMusicFilter.h"

/// Twists the picture like a ribbon along its length.
class Filter3dTwist : public zqMusicFilter
{
public:
    explicit Filter3dTwist(bool variantB)
        : m_isB(variantB)
    {
    }
    void process(zqVertex& point) override;
    QString name() const override { return m_isB ? tr("3D Twist B") : tr("3D Twist A"); }
    bool isMusicAware() const override { return true; }

private:
    bool m_isB;
};

/// Swings the upper and the lower edge against each other.
class Filter3dTwist2 : public zqMusicFilter
{
public:
    void process(zqVertex& point) override;
    QString name() const override { return tr("3D Twist C"); }
    bool isMusicAware() const override { return true; }
};
