#pragma once

#include "zqGliding.h"

/// A wave that turns about the middle, cut into dashes. On the beat a light runs along it from end to end.
class zqBeamSnakeVisualizer : public zqVantrelVisualizer
{
public:
    zqBeamSnakeVisualizer();

    QString visualizerName() const override { return "Snake"; }
    void draw() override;

protected:
    void setupNextStepForAnimAndFamily(int anim, int family, int step) override;

private:
    enum Family
    {
        Lights,
        Dashes,
        Colors,
        Turns
    };

    struct Snake
    {
        float light = 0; ///< its place, from 0 at one end to 1 at the other
    };
    static float glowAt(float place, float light);
    unsigned colorAt(float place, float light) const;

    zqGliding<Snake> m_snake;
    zqAnimatedAngle m_wave{0, 0.02f, 1};
    zqAnimatedAngle m_turn{0, 0.005f, 1};
    int m_pieces = 10; ///< that the snake is cut into
    int m_palette = 0;
};
