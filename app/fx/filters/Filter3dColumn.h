#pragma once

#include "zqMusicFilter.h"

/// Wraps the picture around a turning column that breathes.
class Filter3dColumn : public zqMusicFilter
{
public:
    void process(zqVertex& point) override;
    QString name() const override { return tr("3D Column"); }
    bool isMusicAware() const override { return true; }
};
