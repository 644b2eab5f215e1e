#pragma once

#include "zqGliding.h"
#include "zqLoudness.h"

/// Streaks of light fly out of a winding vortex, the longer the louder. The beat bends and turns it, and brings
/// the streaks into another order.
class zq3dVortexVisualizer : public zqVantrelVisualizer
{
public:
    zq3dVortexVisualizer();

    QString visualizerName() const override { return "Vortex"; }
    void onUpdate(zqSoundData* soundData, float seconds) override;
    void draw() override;

protected:
    void setupNextStepForAnimAndFamily(int anim, int family, int step) override;

private:
    enum Family
    {
        Orders,
        Turns,
        Sway,
        Roll
    };

    enum Order
    {
        Scattered,
        Spiral,
        ThreeArms,
        Wings,
        Braid
    };
    struct Streak
    {
        float place = 0; ///< 1 at the far end, 0 when it is gone
        float hue = 0; ///< degrees
        zqAnimatedAngle angle; ///< round the vortex
    };
    static constexpr int Streaks = 25;

    void arrange(int i);
    void turnStreaks();
    void drawStreak(const Streak& streak);
    zqVec3 pointAt(float depth, float angle) const;

    std::array<Streak, Streaks> m_streaks;
    Order m_order = Scattered;
    float m_hue = 0; ///< degrees
    float m_secondHue = 90;
    zqAnimatedAngle m_sway{0, 0.02f, 1};
    zqAnimatedAngle m_roll{0, 0.02f, 1};
    zqSinkingLevel m_level; ///< 0 to 1
};
