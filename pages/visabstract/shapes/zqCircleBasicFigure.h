#pragma once

#include "zqCircleBasicModel.h"
#include "zqVAFigure.h"

/// Three rosettes round one centre, each turning in space in its own way.
class zqCircleBasicFigure : public zqVAFigure
{
public:
    using Model = zqCircleBasicModel;
    static constexpr const char* Name = "CircleBasic";

    zqCircleBasicFigure();
    void draw(const zqCircleBasicData& data, const zqVAMoment& moment, zqVAPen& pen);

private:
    /// Makes it the line under way.
    void makeRosette(int lobes, float size, const zqTurn& pose, const zqVAColors& colors, int copy);
};
