#pragma once

#include "FilterColorize.h"
#include "zqBandSignals.h"
#include "zqFigure.h"

#include <array>

/// Two stars in a heptagon. Their corners slide along its edges with the mids, the bass bends their sides, and the
/// highs choose how many corners each side passes.
class zqPolygonVisualizer : public zqFigure
{
public:
    enum Bend
    {
        Inwards, ///< in the colours of a wheel
        Outwards ///< each star in its own colour
    };
    explicit zqPolygonVisualizer(Bend bend);

    void onUpdate(zqSoundData* sound, float seconds) override;
    void draw() override;

private:
    void slideIdly();
    void drawStar(float step, float bend, unsigned color);

    Bend m_bend;
    FilterColorize m_wheel;
    zqBandSignals m_bands;
    float m_step = 1; ///< corners from one end of a side to the other, in the first star; one more in the second
    std::array<float, 2> m_steps{1, 1}; ///< what shows, on the way there
    float m_highs = 0; ///< 0 to 1
    float m_loudness = 0; ///< 0 to 1
    float m_idleSlide = 0; ///< of the corners along the edges, 0 to 1
};
