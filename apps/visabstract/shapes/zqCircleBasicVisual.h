#pragma once

#include "zqCircleBasicModel.h"
#include "zqVisAbstractVisual.h"

/// Three rosettes round one centre, each turning in space in its own way.
class zqCircleBasicVisual : public zqVisAbstractVisualOf<zqCircleBasicModel>
{
public:
    zqCircleBasicVisual();

    QString visualizerName() const override { return "CircleBasic"; }

protected:
    void drawFigure(const zqCircleBasicData& data) override;

private:
    void drawRosette(int lobes, float size, const zqVAColors& colors, int copy, int copies);
};
