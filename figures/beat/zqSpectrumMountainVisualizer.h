#pragma once

#include "zqGliding.h"
#include "zqLoudness.h"
#include "zqTrail.h"

/// Two mountain ranges, one upside down below the other: the spectrum round the loudest low note, and that round the
/// loudest high one. Each shows three ridges, what is heard now and what was just before.
class zqSpectrumMountainVisualizer : public zqVantrelVisualizer
{
public:
    zqSpectrumMountainVisualizer();

    QString visualizerName() const override { return "Spectrum Mountain"; }
    void onUpdate(zqSoundData* sound, float seconds) override;
    void draw() override;

protected:
    void setupNextStepForAnimAndFamily(int anim, int family, int step) override;

private:
    enum Family
    {
        Notes,
        TurnZ,
        TurnAcross,
        Hues
    };

    static constexpr int Peaks = 12;
    static constexpr int Ridges = 3;
    static constexpr int RidgeAge = 4; ///< sound blocks from one to the next

    using Heights = std::array<float, Peaks>; ///< 0 to 1
    struct Range
    {
        int bin = 0; ///< of the spectrum, about which the peaks lie
        int binsPerPeak = 4;
        std::array<zqSwellingLevel, Peaks> levels;
        zqTrail<Heights, (Ridges - 1) * RidgeAge + 1> heights;
    };
    struct Look
    {
        float hue = 0; ///< degrees
    };
    void hear(Range& range, float seconds) const;
    float heightAt(const Range& range, int ridge, int peak) const;
    void drawRidge(const Range& range, int ridge, float up);

    Range m_low;
    Range m_high;
    zqSwellingLevel m_loudness; ///< lifts both ranges
    zqGliding<Look> m_look;
    zqAnimatedAngle m_wind{0, 0.02f, 1}; ///< that moves the idle hills
    zqAnimatedAngle m_turnX{0, 0.005f, -1};
    zqAnimatedAngle m_turnY{0, 0.005f, -1};
    zqAnimatedAngle m_turnZ{0, 0.005f, -1};
};
