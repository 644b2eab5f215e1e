#pragma once

#include "zqGliding.h"
#include "zqLoudness.h"

/// Three rings of petals, one inside the other. Each petal grows and rises with a band of the spectrum; the beat turns
/// the rings and rocks the flower.
class zqSpectrum3dOneVisualizer : public zqVantrelVisualizer
{
public:
    zqSpectrum3dOneVisualizer();

    QString visualizerName() const override { return "Spectrum Flower"; }
    void onUpdate(zqSoundData* sound, float seconds) override;
    void draw() override;

protected:
    void setupNextStepForAnimAndFamily(int anim, int family, int step) override;

private:
    enum Family
    {
        Turns,
        RockX,
        RockY
    };

    static constexpr int Rings = 3;
    static constexpr int Petals = 8; ///< of a ring
    static constexpr int Bands = Rings * Petals;

    void drawRing(int i);
    float levelOf(int ring, int petal) const;

    std::vector<float> m_spectrum; ///< by band, the loudest 1
    std::array<zqSwellingLevel, Bands> m_levels;
    zqSinkingLevel m_loudness{0.78f};
    zqAnimatedAngle m_breath{0, 0.02f, 1}; ///< of the idle petals
    zqAnimatedAngle m_rockX{0, 0.01f, -1};
    zqAnimatedAngle m_rockY{0, 0.01f, -1};
    std::array<zqAnimatedAngle, Rings> m_turns{{{0, 0, -1}, {0, 0, 1}, {0, 0, -1}}}; ///< the largest ring first
};
