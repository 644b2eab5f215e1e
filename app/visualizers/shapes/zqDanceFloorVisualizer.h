#pragma once

#include "zqFigure.h"
#include "zqFlashLights.h"

/// A floor of tiles that light up with the music and jump on the beat.
class zqDanceFloorVisualizer : public zqFigure
{
public:
    zqDanceFloorVisualizer();

    QString visualizerName() const override { return "Dance Floor"; }
    void draw() override;

private:
    static constexpr int Side = 4;
    static constexpr int Tiles = Side * Side;
    void hopOnBeat();
    void drawTile(int index);
    void drawSquare(const zqVec3& centre, float size, float turn, unsigned color);

    zqFlashLights m_lights{Tiles, 5};
    float m_lastPulse = 0; ///< of the beat, 1 when it comes
    int m_hops = 0; ///< since the last round
};
