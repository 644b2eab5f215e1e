#pragma once

#include "zqFigure.h"
#include "zqLoudness.h"

#include <array>

/// A row of pendulums that hang, and the same ones standing. The longer one is, the slower it swings, so they drift in
/// and out of step. Loud music lengthens them all.
class zqPendulumsVisualizer : public zqFigure
{
public:
    struct Settings
    {
        int count;
        float pivotHeight; ///< of the hanging row; the standing one mirrors it
        bool isFromSide; ///< the rows stretch across the picture, not away from the viewer
        float growth; ///< of the longest one in the loudest music
        float sharpness; ///< of its answer to the loudness
    };
    static const Settings Star; ///< all swing about the middle
    static const Settings Gate; ///< one row hangs from above, one stands below

    explicit zqPendulumsVisualizer(const Settings& settings);

    void onUpdate(zqSoundData* sound, float seconds) override;
    void draw() override;

private:
    static constexpr int MostPendulums = 10; ///< in a row

    struct Pendulum
    {
        float angle = 1.5707964f; ///< radians from where it rests
        float speed = 0; ///< radians a second

        void swing(float length);
    };
    void drawPendulum(int place, const zqVec3& bob, float side);

    Settings m_settings;
    zqSwellingLevel m_loudness;
    std::array<Pendulum, MostPendulums> m_pendulums;
    float m_dueSteps = 0;
    float m_hue = 0; ///< steps of the colour wheel
};
