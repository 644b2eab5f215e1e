#pragma once

#include "zqGliding.h"

/// Four lines lie, four stand. On the beat they slide from one edge of the field to the other, and grow and shrink.
class zqBeamCrossedLinesVisualizer : public zqVantrelVisualizer
{
public:
    zqBeamCrossedLinesVisualizer();

    QString visualizerName() const override { return "Crossed Lines"; }
    void draw() override;

protected:
    void setupNextStepForAnimAndFamily(int anim, int family, int step) override;
    float beatsForStep(int step, int anim, int family) const override;

private:
    enum Family
    {
        Sides,
        Lengths,
        Colors
    };

    static constexpr int Lines = 8;

    struct Line
    {
        float length = 1;
        float side = 0; ///< the edge that it touches: 0 left or below, 1 right or above
    };
    zqGliding<Line, Lines> m_lines;
    int m_palette = 0;
    zqAnimatedAngle m_loom{0, 0.015f, 1}; ///< of the idle lines, which slide there and back one after the other
};
