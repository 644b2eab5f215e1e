#pragma once

#include "zqDiscr.h"
#include "zqFigure.h"
#include "zqNoiseField.h"
#include "zqTrail.h"
#include "zqVec2.h"

/// Four ribbons that hang like a curtain. The sound enters at the top, a ribbon for each music reactor, and flows down.
class zqStreamVisualizer : public zqFigure
{
public:
    zqStreamVisualizer();

    QString visualizerName() const override { return "Stream"; }
    void onUpdate(zqSoundData* sound, float seconds) override;
    void draw() override;

private:
    static constexpr int Ribbons = 4;
    static constexpr int Blocks = 360;
    /// What a sound block left in a ribbon.
    struct Record
    {
        float swing = 0; ///< to the side, -1 to 1
        float length = 0.5f / 60; ///< of the ribbon, laser units
        float level = 0; ///< 0 to 1
    };

    void flipSwitches();
    void drawRibbon(int ribbon);
    zqVec2 bent(const zqVec2& point) const;
    unsigned colorAt(int ribbon, float level, float light) const;

    std::array<zqTrail<Record, Blocks>, Ribbons> m_ribbons;
    zqDiscr m_hues; ///< on: near each other by ribbon, far apart by level
    zqDiscr m_lights; ///< on: pure colours in full light whatever the level
    zqDiscr m_storm; ///< on: bent by the noise that runs with the beat, not by the calm one
    zqDiscr m_wideHead; ///< off: the ribbons begin at one place
    float m_hueOfStyle = 0; ///< turns
    float m_calmAmount = 0; ///< laser units
    float m_push = 0; ///< along the ribbons by each beat, 0 to 1
    zqAnimatedAngle m_sway{0, 0.03f, 1}; ///< of idle ribbons to the side
    zqNoiseField m_calm{9, 8, 0.03f, true, 2};
    zqNoiseField m_stormAlong{4, 5, 0.33f, true, 2};
    zqNoiseField m_stormAside{5, 4, 0.33f, true, 2};
};
