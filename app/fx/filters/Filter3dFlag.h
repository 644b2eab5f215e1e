#pragma once

#include "zqMusicFilter.h"

/// A flag in the wind.
class Filter3dFlag : public zqMusicFilter
{
public:
    void process(zqVertex& point) override;
    QString name() const override { return tr("3D Flag"); }
};
