#pragma once

#include "zqSurfRevModel.h"
#include "zqTurn.h"
#include "zqVAFigure.h"

/// A shell woven of threads: pieces of its outline, turned about the x axis and wound round it, half of them to the
/// left and half to the right. They travel along the outline and back, while the shell turns.
class zqSurfRevFigure : public zqVAFigure
{
public:
    using Model = zqSurfRevModel;
    static constexpr const char* Name = "SurfaceRev";

    zqSurfRevFigure();
    void draw(const zqSurfRevData& data, const zqVAMoment& moment, zqVAPen& pen);

private:
    /// The closed outline in the plane of x and y.
    struct Outline
    {
        float size = 1;
        int lobes = 0;

        zqVec3 at(float place) const;
    };
    struct Thread
    {
        float angle; ///< about the axis, where the outline begins
        float winding; ///< radians on the whole outline
        float progress; ///< of its hues
        bool isForward; ///< through them
    };
    /// Makes it the line under way.
    void makeThread(const Outline& outline, const Thread& thread, const zqTurn& pose, const zqVAColors& colors);
};
