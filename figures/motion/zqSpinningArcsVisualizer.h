#pragma once

#include "zqFigure.h"
#include "zqLoudness.h"

#include <array>

/// Quarters of circles, one outside the other, that spin each about axes of its own. After each beat one of them may
/// take up another axis, or let it go.
class zqSpinningArcsVisualizer : public zqFigure
{
public:
    zqSpinningArcsVisualizer();

    QString visualizerName() const override { return "Spinning Arcs"; }
    void onUpdate(zqSoundData* sound, float seconds) override;
    void draw() override;

private:
    static constexpr int Arcs = 24;
    struct Arc
    {
        zqAnimatedAngle aboutX;
        zqAnimatedAngle aboutY;
        zqAnimatedAngle aboutZ;
        bool spinsX = false;
        bool spinsY = false;
    };
    void changeAxes();
    void drawArc(Arc& arc, float radius, unsigned color);

    std::array<Arc, Arcs> m_arcs; ///< the innermost first
    int m_changed = 0; ///< the arc that changed last
    float m_lastBeat = 0; ///< the beat's pulse, which falls from 1 to 0
    zqSwellingLevel m_loudness;
    zqAnimatedAngle m_spin{0, 0, 1}; ///< of all arcs, with the beat
};
