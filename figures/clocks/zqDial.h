#pragma once

#include "zqClockVisualizer.h"

/// A flat clock face, and the strokes that it is made of. Angles are radians, clockwise from twelve.
class zqDial : public zqClockVisualizer
{
    Q_OBJECT
public:
    explicit zqDial(const char* name);

protected:
    static zqVec3 placeAt(float angle, float radius) { return {radius * std::sin(angle), radius * std::cos(angle), 0}; }

    /// A tick or a hand, from one radius to another.
    void drawHand(float angle, float from, float to, unsigned color) { drawHand(angle, from, to, color, color); }
    void drawHand(float angle, float from, float to, unsigned color, unsigned tipColor);
    void drawArc(float radius, float from, float to, unsigned color);
    /// With a colour for every angle.
    template <class ColorAt> void drawColoredArc(float radius, float from, float to, ColorAt colorAt)
    {
        constexpr float PiecesOfRadian = 14;
        const int pieces = 2 + int(PiecesOfRadian * std::fabs(to - from));
        drawLine(pieces, [&](float way) {
            const float angle = from + way * (to - from);
            return Vertex{placeAt(angle, radius), colorAt(angle)};
        });
    }
};
