#pragma once

#include "zqFigure.h"
#include "zqLoudness.h"

/// Jagged rings on a spiral that widens downwards and twists, like a decorated tree. They swell with the music.
class zqXmasTreeVisualizer : public zqFigure
{
public:
    zqXmasTreeVisualizer();

    QString visualizerName() const override { return "Xmas Tree"; }
    void draw() override;

private:
    void drawStar(const zqVec3& centre, float size, unsigned color);

    zqSinkingLevel m_level;
    float m_twist = 0; ///< from the top to the bottom, radians
    zqAnimatedAngle m_twinkle{0, 0.265f, -1}; ///< of each ring
    zqAnimatedAngle m_hue{0, 0.1f, 1};
};
