#pragma once

#include "zqGliding.h"

/// Seven ribbons: one waving curve, fanned out round the middle. The beat opens and closes the fan.
class zq3dRibbonVisualizer : public zqVantrelVisualizer
{
public:
    zq3dRibbonVisualizer();

    QString visualizerName() const override { return "Ribbon"; }
    void draw() override;

protected:
    void setupNextStepForAnimAndFamily(int anim, int family, int step) override;

private:
    enum Family
    {
        Fan,
        Depth,
        Waves,
        Phases
    };

    static constexpr int Ribbons = 7;

    /// The curve; its waves count turns or half turns along it.
    struct Curve
    {
        float depth = 1; ///< of its start, 0 to 1
        float offset = 1; ///< of its start from the middle, 0 to 1
        float cosine = 1.2f;
        float sine = 1.5f;
        float ripple = 10.8f;
        float twist = 3.3f;
    };
    struct Fold
    {
        zqAnimatedAngle angle;
        float target = 0; ///< radians
    };
    void openFan(int step);
    void chooseWaves(int step);
    void choosePhase(int step);

    zqVec3 pointOf(const Curve& curve, float way) const;
    void move();

    zqGliding<Curve> m_curve;
    std::array<Fold, Ribbons> m_folds;
    zqAnimatedAngle m_cosinePhase{0, 0.05f, 1};
    zqAnimatedAngle m_sinePhase{0, 0.05f, -1};
    zqAnimatedAngle m_turn{0, 0.03f, 1};
};
