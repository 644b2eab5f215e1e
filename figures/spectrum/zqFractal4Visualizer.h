#pragma once

#include "zqFigure.h"
#include "zqSelector.h"
#include "zqVec2.h"

/// Coast lines round a line, a square or a triangle: each piece folds into smaller ones, and the beat opens and shuts
/// the folds.
class zqFractal4Visualizer : public zqFigure
{
public:
    zqFractal4Visualizer();

    QString visualizerName() const override { return "Fractal"; }
    void onUpdate(zqSoundData* sound, float seconds) override;
    void draw() override;

private:
    /// How a piece folds, all by its length.
    struct Folds
    {
        float peakHeight = 0.24f;
        float peakInset = 0.5f; ///< of the two peaks from the ends; they meet at 0.5
        float shoulderHeight = 0;
        float shoulderInset = 1.0f / 3;
    };
    /// The part of the colours that a piece has.
    struct Shade
    {
        float place = 1;
        float span = 1;
    };

    void drawCoast(const zqVec2& from, const zqVec2& to, int depth, float side, Shade shade);
    unsigned colorAt(float place) const;

    zqSelector m_shape;
    zqSelector m_hue;
    Folds m_folds;
    bool m_areTopsFolded = false; ///< between the two peaks of a piece
    float m_breath = 0; ///< of the idle shoulders, by a piece's length
    zqAnimatedAngle m_breathing{0, 0.04f, 1};
    float m_whiteness = 0; ///< 0 to 1; the peaks get white first
};
