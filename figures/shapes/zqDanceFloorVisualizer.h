#pragma once

#include "zqFigure.h"
#include "zqFlashLights.h"

/// A floor of tiles, each with a light of its own that flashes with the music.
class zqDanceFloorVisualizer : public zqFigure
{
public:
    zqDanceFloorVisualizer();

    QString visualizerName() const override { return "Dance Floor"; }
    void draw() override;

private:
    static constexpr int Side = 4;
    static constexpr int Tiles = Side * Side;
    void drawTile(int index);

    zqFlashLights m_lights{Tiles, 5};
};
