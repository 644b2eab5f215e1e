#pragma once

#include "zqFlight.h"
#include "zqGliding.h"

/// Rings fly out of a funnel, with rays of light that run round them. The beat bends the funnel, squeezes the rings
/// and gives new ones other colours.
class zqBlackHoleVisualizer : public zqVantrelVisualizer
{
public:
    zqBlackHoleVisualizer();

    QString visualizerName() const override { return "Black Hole"; }
    void draw() override;

protected:
    void setupNextStepForAnimAndFamily(int anim, int family, int step) override;

private:
    enum Family
    {
        Bands,
        Palettes,
        Bends,
        Shapes,
        Depth,
        Rays
    };

    struct Hole
    {
        int palette = 0;
        float width = 1; ///< radii of the rings
        float height = 1;
        float depth = 1;
    };
    /// What a ring keeps on its way.
    struct Look
    {
        int band = 0;
        int palette = 0;
    };
    void turnRays();
    unsigned colorAt(float place, const Look& look) const;

    zqGliding<Hole> m_hole;
    int m_band = 2; ///< of rings that begin now
    int m_rays = 2; ///< of each colour
    zqAnimatedAngle m_firstRays{0, 0, 1};
    zqAnimatedAngle m_secondRays{0, 0, -1};
    zqFlight::Path m_path;
    zqFlight m_flight;
    std::array<Look, zqFlight::Rings> m_looks;
};
