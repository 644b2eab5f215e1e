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
    /// Makes it the line under way.
    void makeThread(const Outline& outline, float angle, float winding, const zqTurn& pose, const zqVAColors& colors,
        float progress);

    float m_threadLength = 0; ///< as a part of the outline
};
