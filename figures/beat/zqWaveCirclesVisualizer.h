#pragma once

#include "zqGliding.h"

/// Three circles round one middle, each bent by two waves that travel round it. The beat changes their waves, widths
/// and colours.
class zqWaveCirclesVisualizer : public zqVantrelVisualizer
{
public:
    zqWaveCirclesVisualizer();

    QString visualizerName() const override { return "Wave Circles"; }
    void draw() override;

protected:
    void setupNextStepForAnimAndFamily(int anim, int family, int step) override;
    float beatsForStep(int step, int anim, int family) const override;

private:
    enum Family
    {
        FirstHeights,
        Radii,
        Colors,
        FirstWaves,
        SecondWaves,
        Speeds,
        SecondHeights,
        Families
    };

    static constexpr int Circles = 3;

    struct Circle
    {
        float radius = 0.8f;
        float firstHeight = 0.168f;
        float firstWaves = 9; ///< round the circle
        float firstSpeed = 0; ///< radians a frame
        float secondHeight = 0.021f;
        float secondWaves = 2;
        float secondSpeed = 0.628f;
        unsigned color = 0xFF0000; ///< on one quarter
        unsigned otherColor = 0xFF6600; ///< on the opposite one
    };
    void changeColors(int circle, int step);
    void drawCircle(int i);

    zqGliding<Circle, Circles> m_circles;
    std::array<zqAnimatedAngle, Circles> m_firstPhases;
    std::array<zqAnimatedAngle, Circles> m_secondPhases;
    zqAnimatedAngle m_turn{0, 0.0188f, 1};
};
