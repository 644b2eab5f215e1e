#pragma once

#include "FilterColorize.h"
#include "zqFigure.h"

/// Three outlines round the middle that the spectrum pushes out, coloured as a wheel.
class zqSynesthesiaVisualizer3 : public zqFigure
{
public:
    zqSynesthesiaVisualizer3();

    QString visualizerName() const override { return "Synesthesia"; }
    void onUpdate(zqSoundData* sound, float seconds) override;
    void draw() override;

private:
    static constexpr int Outlines = 3;
    static constexpr int RadiiOfOutline = 4;

    float radiusAt(int outline, int corner) const;

    std::array<float, Outlines * RadiiOfOutline> m_levels{}; ///< 0 to 1
    zqAnimatedAngle m_breath{0, 0.04f, 1};
    FilterColorize m_wheel;
};
