#pragma once

#include "zqLoudness.h"
#include "zqTrail.h"
#include "zqVantrelVisualizer.h"

/// An emblem of three birds' heads that grow from one middle. It breathes with the music and rocks on the beat, and a
/// dotted light circles round it.
class zqLogoTavrinVisualizer : public zqVantrelVisualizer
{
public:
    zqLogoTavrinVisualizer();

    QString visualizerName() const override { return "Dadev"; }
    void onUpdate(zqSoundData* soundData, float seconds) override;
    void draw() override;

protected:
    void setupNextStepForAnimAndFamily(int anim, int family, int step) override;

private:
    enum Family
    {
        Tilts,
        Lights,
        Rocks,
        Colors
    };

    static constexpr int PointsPerFrame = 3;
    static constexpr int TrailPoints = 30 * PointsPerFrame;

    void drawHead(int i);
    void leaveTrail();
    void drawTrail();

    int m_hue = 0; ///< in the table of colours
    zqSinkingLevel m_level{0.6f}; ///< of the music
    zqAnimatedAngle m_tilt{0, 0.02f, 1}; ///< of each head about its own axis
    zqAnimatedAngle m_light{0, 0.05f, 1}; ///< place of the circling light, and phase of the relief
    zqAnimatedAngle m_pitch;
    zqAnimatedAngle m_yaw;
    zqAnimatedAngle m_roll;
    zqTrail<float, TrailPoints> m_trail; ///< where the light was, radians
};
