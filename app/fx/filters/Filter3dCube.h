#pragma once

#include "zqMusicFilter.h"

/// The picture slides round the faces of a rolling cube.
class Filter3dCube : public zqMusicFilter
{
public:
    explicit Filter3dCube(bool variantB)
        : m_isB(variantB)
    {
    }
    void process(zqVertex& point) override;
    QString name() const override { return m_isB ? tr("3D Cube B") : tr("3D Cube A"); }

private:
    bool m_isB;
};
