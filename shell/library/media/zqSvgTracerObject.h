#pragma once

#include "zqBezierPath.h"

#include <QElapsedTimer>

#include <array>
#include <vector>

class zqRendererOpenlase;

/// Draws a drawing as if a glowing pen did it: it grows along its paths, with sparks behind the tip, stands for a
/// while and begins again.
class zqSvgTracerObject
{
public:
    static constexpr int ForEver = -1;

    explicit zqSvgTracerObject(const std::vector<zqBezierPath>& paths);

    /// Both begin a new trace. How long the pen takes, and how long the finished drawing stands.
    void updateTraceDuration(int seconds);
    void updateTraceFade(int seconds);

    void innerDraw(zqRendererOpenlase* renderer);
    /// The same at a given time since the last frame.
    void drawAfter(int stepMs, zqRendererOpenlase* renderer);

private:
    struct TracePoint
    {
        zqVec2 position;
        unsigned color = 0; ///< 0xRRGGBB
        bool isPathEnd = false;
    };
    /// A curve and its trace points.
    struct Piece
    {
        zqBezierCurve curve;
        size_t first = 0;
        size_t count = 0;
    };
    struct Spark
    {
        float angle = 0; ///< radians from the way back
        float length = 0;
        int lifeLeftMs = 0;
        int lifeMs = 0;
        int hue = 0; ///< degrees
    };

    void addPoints(const zqBezierPath& path, Piece& piece);
    void gracefulRestart();
    void updateSparks(int stepMs);
    unsigned colorBehindPen(size_t point, float head) const;
    zqVec2 tipAt(float head) const;
    void drawTrace(zqRendererOpenlase* renderer);
    void drawPen(zqRendererOpenlase* renderer, const zqVec2& tip, size_t next, float head);
    void drawSparks(zqRendererOpenlase* renderer, const zqVec2& tip) const;
    static Spark newSpark();

    int m_pointsPerStep = 1; ///< of the pen
    std::vector<TracePoint> m_points;
    std::vector<Piece> m_pieces;
    std::array<Spark, 15> m_sparks;
    QElapsedTimer m_timer; ///< since the last frame; invalid before the first
    zqVec2 m_lastTip;
    qint64 m_elapsedMs = 0; ///< since the trace began; a drawing may stand for months
    int m_durationMs = 5000;
    int m_fadeMs = ForEver;
};
