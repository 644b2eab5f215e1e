#pragma once

#include "zqGliding.h"

/// A turning sun of nine rays, drawn as one line. Waves run along both edges of the rays; the beat changes them, opens
/// the middle and sends rings of colour outwards. In silence the rays are straight.
class zqSunshineVisualizer : public zqVantrelVisualizer
{
public:
    zqSunshineVisualizer();

    QString visualizerName() const override { return "Sunshine"; }
    void draw() override;

protected:
    void setupNextStepForAnimAndFamily(int anim, int family, int step) override;
    float beatsForStep(int step, int anim, int family) const override;
    void endOfAnimation(int anim, int family) override;
    void onSilenceChanged(bool isSilent) override;

private:
    enum Family
    {
        Turns,
        Colors,
        Speeds,
        Waves,
        Shapes,
        Heights,
        WideRing,
        NarrowRing
    };

    static constexpr float IdleSpeed = 0.0314f; ///< radians a frame

    struct Sun
    {
        unsigned innerColor = 0xFF0000;
        unsigned outerColor = 0xFFFF00;
        float middle = 0.05f; ///< radius at which the rays begin
        float wideRing = 0; ///< radii of the rings of colour
        float narrowRing = 0;
    };
    /// The wave on the first or the second edge of each ray.
    struct Edge
    {
        float height = 0.15f;
        float waves = 3; ///< along the edge
        float speed = 0; ///< radians a frame
        float own = 1; ///< 1: its own wave runs along; 0: it sways with the other edge's
    };
    void reset();
    void changeColors();
    void changeEdge(int step, float Edge::*field, float value);
    void changeEdge(int step, float Edge::*field, float min, float max);
    unsigned colorAt(const Sun& sun, float radius, float way) const;

    zqGliding<Sun> m_sun;
    zqGliding<Edge, 2> m_edges;
    std::array<zqAnimatedAngle, 2> m_phases; ///< of the edges' waves
    zqAnimatedAngle m_turn{0, IdleSpeed, 1};
    int m_palette = 0; ///< that the rings of colour take
    bool m_isFlashing = false; ///< a flash runs outwards while the step of colours does
};
