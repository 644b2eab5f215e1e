#pragma once

#include "zqGliding.h"

/// Five wavy rings on a globe. Each turns its own way; the beat lifts its waves and turns the dance round.
class zq3dSphereDancingAVisualizer : public zqVantrelVisualizer
{
public:
    zq3dSphereDancingAVisualizer();

    QString visualizerName() const override { return "Sphere Dancing"; }
    void draw() override;

protected:
    void setupNextStepForAnimAndFamily(int anim, int family, int step) override;

private:
    enum Family
    {
        Waves,
        Slide,
        Dance
    };

    static constexpr int Rings = 5;

    struct Ring
    {
        float waves = 0.3f; ///< their height, radians of latitude
    };
    void drawRing(int i);

    zqGliding<Ring, Rings> m_rings;
    std::array<zqAnimatedAngle, Rings> m_spins;
    zqAnimatedAngle m_slide; ///< of all rings along the globe
    zqAnimatedAngle m_globeX{3.1415927f, 0.01f, 1};
    zqAnimatedAngle m_globeY{1.5707964f, 0.02f, 1};
};
