#pragma once

#include "openlase.h"
#include "zqAnimatedAngle.h"
#include "zqFraming.h"
#include "zqRendererOpenlase.h"
#include "zqVec3.h"
#include "zqVisualizer.h"

/// Base of all figures: lines that move to the music, drawn in plain laser coordinates. What a figure wants else than
/// usual, it sets in its constructor; `m_is3d` and `m_rate` belong to that, too.
class zqFigure : public zqVisualizer
{
public:
    int targetFPS() const override { return m_fps; }
    /// Chooses how the beam draws, by `m_scan`.
    void onShouldStart() override;
    void visit() override;

protected:
    zqFigure();

    /// How the beam draws. Vertices give a line its shape and colour and take no time: there may be many, and repeating
    /// one doesn't hold the beam.
    struct Scan
    {
        float step = 1.0f / 16; ///< between points of a line; less when the frame has time left, more when it has none
        int startWait = 8; ///< dark points before a line; many short lines need fewer
        int cornerDwell = 3; ///< points that light up a sharp corner
        int slowestFps = 30; ///< of full frames
        bool isOrdered = true; ///< lines are drawn as they come; else in the order and direction that is shortest
        int endDwell = 2; ///< points that light up both ends of a line
        int endWait = 1; ///< dark points after a line
    };
    Scan m_scan;
    int m_fps = 30; ///< of frames with little in them
    bool m_isFramed = false; ///< kept in the middle and in the picture, for what wanders off

    /// @name Lines
    struct Vertex
    {
        zqVec3 place;
        unsigned color = 0; ///< of the way to here
    };
    /// One line of so many pieces; `vertexAt` gives the vertex at a part of the way, 0 to 1. Vertices that lie one upon
    /// the other count as one: a line that shrinks to a point must not keep the beam there.
    template <class VertexAt> void drawLine(int pieces, VertexAt vertexAt)
    {
        m_renderer->begin(OL_LINESTRIP);
        Vertex last;
        for (int i = 0; i <= pieces; ++i) {
            const Vertex v = vertexAt(float(i) / float(pieces));
            if (i > 0 && i < pieces && v.color == last.color && isSamePlace(v.place, last.place))
                continue;
            const bool isLitAgain = i > 0 && last.color == 0 && v.color != 0;
            if (isLitAgain)
                addVertex({last.place, v.color}); // a dash shines from its very beginning
            addVertex(v);
            last = v;
        }
        m_renderer->end();
    }

    /// @name Movement. Frames vary in length, so speeds are steps of a usual frame and `pace` is how many of them the
    /// last frame took.
    float m_stepsPerSecond = 30;
    float seconds() const { return m_renderer->getLastFrameDeltaSeconds(); }
    float pace() const { return seconds() * m_stepsPerSecond; }

    /// How much a figure moves by itself that rests in silence: 1 until the first music of the evening, or it would
    /// look broken to somebody without an input, and then soon 0.
    float idle() const { return m_idle; }

    /// By a frame; the value stays within a turn.
    void turn(zqAnimatedAngle& angle) const;
    /// The same while the figure is idle.
    void drift(zqAnimatedAngle& angle) const;
    /// As `turn`, there and back between two bounds.
    void swing(zqAnimatedAngle& angle, float min, float max) const;
    /// Sets out the other way.
    static void reverse(zqAnimatedAngle& angle, float speed)
    {
        angle.direction = -angle.direction;
        angle.speed = speed;
    }
    /// Sends an angle within a turn up or down to its target, unless it is there: several that do so open like a fan.
    static void headFor(zqAnimatedAngle& angle, float target, float speed);
    /// After `turn`: ends the way at the target.
    void settle(zqAnimatedAngle& angle, float target) const;

    /// For lines that are drawn without `drawLine`.
    void addVertex(const Vertex& v)
    {
        m_renderer->vertex3(v.place.x, v.place.y, v.place.z, v.color);
        if (m_isFramed && v.color != 0)
            frame(v.place);
    }

private:
    void frame(zqVec3 place);
    static bool isSamePlace(const zqVec3& a, const zqVec3& b)
    {
        constexpr float Nearby = 0.001f;
        const zqVec3 way = a - b;
        return way.dotProduct(way) < Nearby * Nearby;
    }

    float m_idle = 1;
    zqFraming m_framing;
};
