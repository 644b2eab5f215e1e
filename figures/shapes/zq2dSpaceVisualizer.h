#pragma once

#include "FilterColorize.h"
#include "zqBandSignals.h"
#include "zqFigure.h"
#include "zqLoudness.h"

struct LaserPoint;

/// A net of lines that the music turns and folds: into a flower, or in ripples.
class zq2dSpaceVisualizer : public zqFigure
{
public:
    enum Shape
    {
        Flower, ///< the square turns and is pulled into a circle, through which rings of light wander
        Ripples ///< of place and light
    };
    struct Settings
    {
        int size; ///< crossings on a side
        Shape shape;
        bool isDotted; ///< only the crossings shine
    };
    explicit zq2dSpaceVisualizer(const Settings& settings);

    void onUpdate(zqSoundData* sound, float seconds) override;
    void draw() override;

private:
    void drawLines(bool isUpright, float spread);
    LaserPoint folded(LaserPoint point) const;

    Settings m_settings;
    FilterColorize m_wheel;
    zqBandSignals m_bands;
    zqSinkingLevel m_spread;
    zqAnimatedAngle m_drift{0, 0.01f, 1}; ///< of both while it is idle
    float m_turn = 0; ///< of the net, radians
    float m_wave = 0; ///< of the rings and ripples, radians
};
