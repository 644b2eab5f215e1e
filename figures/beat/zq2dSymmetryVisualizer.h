#pragma once

#include "zqElasticLine.h"
#include "zqVantrelVisualizer.h"

/// Two whips that the sound cracks, mirrored and repeated round the middle to a snowflake.
class zq2dSymmetryVisualizer : public zqVantrelVisualizer
{
public:
    struct Settings
    {
        int copies = 3;
        bool isSecondBetween = false; ///< the second whip lies between the copies of the first one
        float secondHue = 30; ///< degrees from the first one's
        float springs = 0.07f; ///< length at rest
    };
    explicit zq2dSymmetryVisualizer(const Settings& settings);

    void draw() override;

protected:
    void setupNextStepForAnimAndFamily(int anim, int family, int step) override;

private:
    /// How one whip is shown in this frame.
    struct Look
    {
        float angle = 0; ///< radians
        float scale = 1;
        float distance = 0; ///< from the middle
        float hue = 0; ///< degrees at its root
        float hueWay = 0; ///< from there to its tip
    };
    void drawWithMirrorImage(const zqElasticLine& whip, const Look& look);

    Settings m_settings;
    zqElasticLine m_first;
    zqElasticLine m_second;
    zqAnimatedAngle m_turn{0, 0.01f, 1};
};
