#pragma once

#include "FilterColorize.h"
#include "zqFigure.h"
#include "zqLoudness.h"
#include "zqTurn.h"

/// Two small cubes that orbit inside the frame of a big one, and swell with the sound.
class zq3dCubeVisualizer : public zqFigure
{
public:
    zq3dCubeVisualizer();

    QString visualizerName() const override { return "Cube"; }
    void onUpdate(zqSoundData* sound, float seconds) override;
    void draw() override;

private:
    float angle(double speed) const;
    zqTurn tumbled(double speed) const;
    template <class Placed> void drawCube(Placed placed, unsigned color);

    FilterColorize m_wheel;
    double m_seconds = 0; ///< since the figure was first seen; all angles follow it
    float m_power = 0; ///< of the last sound block, 0 to 1
    zqSinkingLevel m_level;
};
