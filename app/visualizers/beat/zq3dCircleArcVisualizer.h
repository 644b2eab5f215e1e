#pragma once

#include "zqAnimatedAngle.h"
#include "zqVantrelVisualizer.h"

#include <array>

/// Four ring segments that turn in space. The beat gives them new radii, spans and turns, and now and then another
/// look: colours, and the shapes and poses that go with them.
class zq3dCircleArcVisualizer : public zqVantrelVisualizer
{
public:
    zq3dCircleArcVisualizer();

    QString visualizerName() const override { return "Circle Arc"; }
    void draw() override;

protected:
    int maxStepForFamily(int family) const override;
    void setupNextStepForAnimAndFamily(int anim, int family, int step) override;
    float durationForStep(int step, int anim, int family) const override;
    void endOfAnimation(int anim, int family) override;

private:
    struct Shape
    {
        float innerRadius = 0.5f;
        float outerRadius = 1;
        float span = 1.5707964f; ///< radians
    };
    struct Arc
    {
        Shape shape;
        Shape target;
        zqAnimatedAngle x{-0.7853982f, 0, 1};
        zqAnimatedAngle y;
        zqAnimatedAngle z{0, 0.02f, 1};
    };

    void chooseRadii(Arc& arc, int position, int step) const;
    void chooseSpan(Arc& arc) const;
    void chooseTilt(Arc& arc, int step) const;
    void chooseTurn(Arc& arc) const;

    Shape shownShape(const Arc& arc) const;
    void drawArc(const Arc& arc, unsigned curveColor, unsigned sideColor);
    void turn(Arc& arc) const;

    std::array<Arc, 4> m_arcs;
    int m_look = 0;
    int m_nextLook = 0;
};
