#pragma once

#include "zqLoudness.h"
#include "zqVantrelVisualizer.h"

#include <array>

/// Sea creatures: bundles of loops that leave the middle and come back, tumble, and swell with the sound. Every beat
/// makes them start, and sends a ring of light outwards.
class zq3dChaosVisualizer : public zqVantrelVisualizer
{
public:
    enum Kind
    {
        Spirals, ///< tentacles that curl with the mids
        Leaves,
        FoldedLeaves ///< the way back lies at a right angle to the way out
    };
    explicit zq3dChaosVisualizer(Kind kind);

    void onUpdate(zqSoundData* soundData, float seconds) override;
    void draw() override;

protected:
    void setupNextStepForAnimAndFamily(int anim, int family, int step) override;

private:
    enum Family
    {
        Ring,
        Turns ///< one family for each of the three angles
    };

    static constexpr int MostBundles = 4;

    void drawBundle(int bundle, float reach);
    zqVec3 pointOfLoop(int bundle, float reach, float way) const;
    unsigned colorAt(const zqVec3& place) const;

    Kind m_kind;
    std::array<std::array<zqAnimatedAngle, 3>, MostBundles> m_angles; ///< about Z, Y and X
    float m_level = 0; ///< 0 to 1
    zqSinkingLevel m_mids; ///< 0 to 1
};
