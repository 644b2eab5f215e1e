#pragma once

#include "zqGliding.h"

/// Stars laid over a sphere that spin and tilt, with lights that run round their outlines.
class zqFlyingStarsVisualizer : public zqVantrelVisualizer
{
public:
    zqFlyingStarsVisualizer();

    QString visualizerName() const override { return "Flying Stars"; }
    void draw() override;

protected:
    void setupNextStepForAnimAndFamily(int anim, int family, int step) override;
    int chooseStep(int anim, int family, int random) override;

private:
    enum Family
    {
        Shapes,
        Tilts,
        Spins
    };

    static constexpr int Stars = 4;
    static constexpr int Lights = 4;

    struct Star
    {
        float valley = 0.3f; ///< radius
        float tip = 0.9f; ///< radius
        float width = 0.9f; ///< on the sphere
        float sphere = 0.9f; ///< radius
        float tiltX = 0; ///< radians
        float tiltY = 0;
        float light = 0.1f; ///< length, a part of the outline
    };
    /// What runs round a star, the first two lights forwards and the others back.
    struct Run
    {
        zqAnimatedAngle spin;
        std::array<float, Lights> places{0, 0.17f, 0.07f, 0.27f}; ///< where the lights begin, 0 to 1 round the outline
        float speed = 0.05f; ///< outlines a frame
        int lastTilt = 0; ///< step
    };
    void chooseShape(int i);
    void tilt(int i, int step);
    void drawStar(int i);
    void move(Run& run) const;
    unsigned colorAt(int i, float way, float light) const;

    zqGliding<Star, Stars> m_stars;
    std::array<Run, Stars> m_runs;
};
