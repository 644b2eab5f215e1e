#pragma once

#include "FilterColorize.h"
#include "zqBandSignals.h"
#include "zqFigure.h"
#include "zqTrail.h"

/// A worm of beads that crawls about a ball. Treble makes it thick, hurries it and runs along it as light; bass and
/// mids turn it over.
class zqWormVisualizer : public zqFigure
{
public:
    zqWormVisualizer();

    QString visualizerName() const override { return "Worm"; }
    void onUpdate(zqSoundData* sound, float seconds) override;
    void draw() override;

private:
    static constexpr int Beads = 40;

    void crawl();

    zqBandSignals m_bands;
    float m_hurry = 0.5f; ///< share of the fastest crawl; grows from 0 to 1 again and again
    float m_bend = 0; ///< of the ball's small turns, radians
    float m_aboutY = 0; ///< of its large ones
    float m_aboutX = 0;
    float m_side = 1; ///< of the axis, for the next bead: 1 or -1
    zqTrail<zqVec3, Beads> m_body;
    zqTrail<float, 12> m_light; ///< the treble, runs along the body
    float m_due = 0; ///< beads, before the first music
    FilterColorize m_wheel;
};
