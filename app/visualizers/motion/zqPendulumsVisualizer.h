#pragma once

#include "zqFigure.h"
#include "zqLoudness.h"
#include "zqTurn.h"

#include <array>

/// A row of pendulums that hang, and the same ones standing. They drift in and out of step, so waves run through the
/// rows and the lines that join their bobs. The louder the music, the longer and slower they all are.
class zqPendulumsVisualizer : public zqFigure
{
public:
    struct Settings
    {
        int count;
        float pivotHeight; ///< of the hanging row; the standing one mirrors it
        float yaw; ///< radians by which the viewer looks past the rows
        float length; ///< of the longest one in silence
        float growth; ///< of that in the loudest music
    };
    static const Settings Spine; ///< both rows share their pivots
    static const Settings Gate; ///< one hangs from above, one stands below

    explicit zqPendulumsVisualizer(const Settings& settings);

    void onUpdate(zqSoundData* sound, float seconds) override;
    void draw() override;

private:
    static constexpr int MostPendulums = 10; ///< in a row

    /// Returns its bob.
    Vertex drawPendulum(int place, float length, float angle, float side);

    Settings m_settings;
    zqSwellingLevel m_loudness;
    zqAnimatedAngle m_swing; ///< 0 where they are farthest out
    zqAnimatedAngle m_drift{0, 0.0105f, 1}; ///< of the waves, which turn back at a quarter of a turn
    zqAnimatedAngle m_sway{0, 0.01f, 1}; ///< of the view
    zqTurn m_view;
    float m_hue = 0; ///< steps of the colour wheel
};
