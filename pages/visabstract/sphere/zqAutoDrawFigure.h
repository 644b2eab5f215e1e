#pragma once

#include "zqAutoDrawModel.h"
#include "zqTrail.h"
#include "zqVAFigure.h"

/// Three pens travel over a ball, each drawing the way that it came; the trails turn about the middle of the ball.
class zqAutoDrawFigure : public zqVAFigure
{
public:
    using Model = zqAutoDrawModel;
    static constexpr const char* Name = "AutoDraw";

    zqAutoDrawFigure();
    void draw(const zqAutoDrawComData& settings, const zqVAMoment& moment, zqVAPen& pen);
    void onBeats(int list);

private:
    static constexpr int TrailFrames = 60; ///< of usual length, at most
    static constexpr int MostPenSteps = 3; ///< places of a pen in a frame: with one, a fast pen would draw corners

    /// Where a pen was, and how long it took to get there.
    struct Footprint
    {
        zqVec3 place;
        float pace = 0;
    };
    struct Drawer
    {
        std::array<zqAnimatedAngle, 3> draw; ///< of the pen, about x, y and z
        std::array<zqAnimatedAngle, 3> rotate; ///< of the trail
        float radius = 1; ///< of the pen's way
        float lastRadius = 1; ///< the same in the last frame
        float beatRadius = 1; ///< that the last beat gave it

        zqTrail<Footprint, TrailFrames * MostPenSteps + 1> trail;
    };

    /// Finds the pen a new distance in every frame, or on the beat.
    void vary(Drawer& drawer, const zqAutoDrawComData& data, int rayVariation);
    void varyOnBeat(Drawer& drawer, const zqAutoDrawComData& data, int rayVariation);
    /// The size of what a pen drew.
    float trailSize(const zqAutoDrawComData& data, int drawer) const;
    void movePen(Drawer& drawer, const std::array<zqVASpeed, 3>& speeds);
    /// How much of a trail is drawn.
    float shownFrames(const Drawer& drawer) const;
    /// Makes it the line under way.
    void makeTrail(const Drawer& drawer, float size, const zqTurn& pose, const zqVAColors& colors, int copy);

    std::array<Drawer, zqAutoDrawComData::DrawerCount> m_drawers;
    bool m_isVariationDue = false;
    float m_mostFrames = TrailFrames; ///< of a trail that there is room for
};
