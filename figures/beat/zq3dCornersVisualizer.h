#pragma once

#include "zqGliding.h"

/// Six corners of threads stretched between two edges. The beat folds them into pyramids, a cube or a star, and sends a
/// bright stripe along the threads.
class zq3dCornersVisualizer : public zqVantrelVisualizer
{
public:
    zq3dCornersVisualizer();

    QString visualizerName() const override { return "Corners"; }
    void draw() override;

protected:
    void setupNextStepForAnimAndFamily(int anim, int family, int step) override;
    void onSilenceChanged(bool isSilent) override;

private:
    enum Family
    {
        Kinds,
        Turns,
        Folds,
        Edges,
        Stripes
    };

    struct Figure
    {
        int kind = 0; ///< in the table of kinds
        unsigned stripeColor = 0;
        unsigned threadColor = 0;
        float stripe = 0; ///< where it is, from the corners at 0 to the edges' ends at 1
        float distance = 0; ///< of the corners from the middle, along the diagonal
        float edge = 1;
        float otherEdge = 1;
    };
    /// The three corners at one end of the diagonal.
    struct Half
    {
        zqAnimatedAngle twist; ///< about the diagonal
        float goal = 0; ///< where the twist ends
    };
    void chooseKind(int kind);
    void twist();
    void startTurn(int step);
    void fold();
    void stretch();
    void slideStripe();
    void stopNearGoal(Half& half) const;
    void drawCorner(int i, const Figure& figure);

    zqGliding<Figure> m_figure;
    zqAnimatedAngle m_tilt{0.6f, 0.01f, 1}; ///< about an axis across the diagonal
    zqAnimatedAngle m_lean{0.4f, 0.02f, 1}; ///< about the third axis
    zqAnimatedAngle m_roll; ///< about the diagonal
    std::array<Half, 2> m_halves;
};
