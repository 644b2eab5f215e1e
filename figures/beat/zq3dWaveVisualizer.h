#pragma once

#include "zqGliding.h"

/// Ten lines, one behind the other, that wave together, and along which dashes slide. The beat changes the waves and
/// the colours, and turns all; in silence they stand upright.
class zq3dWaveVisualizer : public zqVantrelVisualizer
{
public:
    zq3dWaveVisualizer();

    QString visualizerName() const override { return "Wave"; }
    void draw() override;

protected:
    void setupNextStepForAnimAndFamily(int anim, int family, int step) override;
    void onSilenceChanged(bool isSilent) override;

private:
    enum Family
    {
        Slide,
        Colors,
        Roll,
        Ripple,
        Lift,
        Spread,
        Phases,
        Chop,
        Swell,
        Storm
    };

    static constexpr int Lines = 10;

    struct Waves
    {
        unsigned farColor = 0;
        unsigned nearColor = 0;
        unsigned dashColor = 0;
        float slide = 0; ///< of the dashes, by the line
        float spread = 0; ///< 0: long dashes side by side; 1: dots, each line's elsewhere, and the far lines rise
        float liftExponent = 1;
        float phase = 1; ///< of the chop, by the line: quarter turns
        float chop = 0; ///< 0 to 1
        float rippleWaves = 1; ///< on the nearest line
        float swellWaves = 1; ///< half ones, along the lines
        float sway = 1; ///< across the lines
        float storm = 0; ///< 0 to 1: how much of swell and sway there is
    };
    void chooseColors(int index);
    void chooseWaves(int family, int step);
    void turnAnew(int family, int step);
    void move();
    void drawWave(int line, const Waves& waves);
    float heightAt(float along, float across, const Waves& waves) const;

    zqGliding<Waves> m_waves;
    int m_colors = 0; ///< in the tables
    std::array<float, Lines> m_offsets; ///< of the dashes, by the line
    zqAnimatedAngle m_roll{0, 0.05f, 1}; ///< of the great wave
    zqAnimatedAngle m_tilt; ///< of the whole sea
    zqAnimatedAngle m_ripple{0, 0.05f, 1};
    zqAnimatedAngle m_swell;
};
