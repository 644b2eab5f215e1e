#pragma once

#include "zqGliding.h"

/// Four ring segments that turn in space. The beat gives them new radii, spans and turns, and now and then another
/// look: colours, and the shapes and poses that go with them.
class zq3dCircleArcVisualizer : public zqVantrelVisualizer
{
public:
    zq3dCircleArcVisualizer();

    QString visualizerName() const override { return "Circle Arc"; }
    void draw() override;

protected:
    void setupNextStepForAnimAndFamily(int anim, int family, int step) override;
    float beatsForStep(int step, int anim, int family) const override;

private:
    enum Family
    {
        Looks,
        Radii,
        Spans,
        Tilts,
        Turns
    };

    static constexpr int Arcs = 4;

    struct Arc
    {
        int look = 0;
        unsigned curveColor = 0;
        unsigned sideColor = 0;
        float innerRadius = 0.5f;
        float outerRadius = 1;
        float span = 1.5707964f; ///< radians
    };
    struct Pose
    {
        zqAnimatedAngle x{-0.7853982f, 0, 1};
        zqAnimatedAngle y;
        zqAnimatedAngle z{0, 0.02f, 1};
    };

    void chooseLook(int arc, int look);
    void chooseRadii(int arc, int step);
    void chooseSpan(int arc);
    void chooseTilt(Pose& pose, int step) const;
    void chooseTurn(Pose& pose) const;

    void turnAll(Pose& pose) const;
    void drawArc(const Arc& arc, const Pose& pose);

    zqGliding<Arc, Arcs> m_arcs;
    std::array<Pose, Arcs> m_poses;
};
