#pragma once

#include "zqFigure.h"
#include "zqFlashLights.h"
#include "zqVec2.h"

/// Bubbles that rise with the tempo, light up in turn and dent each other where they meet.
class zqBubblesVisualizer : public zqFigure
{
public:
    zqBubblesVisualizer();

    QString visualizerName() const override { return "Bubbles"; }
    void draw() override;

private:
    static constexpr int Bubbles = 15;
    struct Bubble
    {
        zqVec2 centre;
        float radius = 0;
    };
    void rise(Bubble& bubble, float way);
    void drawBubble(int index);
    zqVec2 dented(const zqVec2& point, int index) const;

    std::array<Bubble, Bubbles> m_bubbles;
    zqFlashLights m_lights{Bubbles, 9};
};
