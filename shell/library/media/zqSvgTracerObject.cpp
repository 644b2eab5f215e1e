#include "zqSvgTracerObject.h"

#include "zqColorUtil.h"
#include "zqFrameBuffer.h"
#include "zqMaths.h"
#include "zqRendererOpenlase.h"

#include <algorithm>
#include <cmath>

// The pen's time for a curve goes by its steps; each has several points, to draw it smoothly.
static constexpr float StepsPerUnit = 10;
static constexpr int LeastSteps = 4; ///< of a curve
static constexpr int MostSteps = 200;
static constexpr int MostPointsPerStep = 4;
static constexpr int MostPoints = 4 * zqFrameBuffer::Capacity - 40; ///< the frame's rest is for the pen and its sparks
static constexpr int LengthSamples = 100;
static constexpr int ShortestTraceMs = 200;
static constexpr int ShortestFadeMs = 20;

static constexpr unsigned PenColor = 0xFF5500;
static constexpr int GlowingSteps = 20; ///< behind the pen

static constexpr int SparkLifeMs = 500;
static constexpr int SparkEndMs = 100; ///< dark at the end of its life
static constexpr float SparkSpread = zqMaths::Pi / 6;
static constexpr float SparkFlight = 0.4f; ///< laser units in its life
static constexpr float SparkFall = 0.25f;

static int stepsOf(const zqBezierCurve& curve)
{
    const float steps = std::min(curve.length(LengthSamples) * StepsPerUnit, float(MostSteps));
    return std::max(int(steps), LeastSteps);
}

/// A crowded drawing gets fewer points a step, so that the frame takes all of it.
zqSvgTracerObject::zqSvgTracerObject(const std::vector<zqBezierPath>& paths)
{
    int steps = 1;
    for (const zqBezierPath& path : paths) {
        for (const zqBezierCurve& curve : path.data()) {
            m_pieces.push_back({curve, 0, size_t(stepsOf(curve))});
            steps += int(m_pieces.back().count);
        }
    }
    m_pointsPerStep = std::clamp(MostPoints / steps, 1, MostPointsPerStep);

    auto piece = m_pieces.begin();
    for (const zqBezierPath& path : paths) {
        for (size_t i = 0; i < path.data().size(); ++i)
            addPoints(path, *piece++);
        if (!path.isEmpty())
            m_points.back().isPathEnd = true;
    }
    gracefulRestart();
}

/// The piece counts its steps until now.
void zqSvgTracerObject::addPoints(const zqBezierPath& path, Piece& piece)
{
    piece.first = m_points.size();
    piece.count *= size_t(m_pointsPerStep);
    for (size_t i = 0; i < piece.count; ++i) {
        const zqVec2 position = piece.curve.getPoint(float(i) / float(piece.count - 1));
        m_points.push_back({position, path.colorAt(position)});
    }
}

void zqSvgTracerObject::updateTraceDuration(int seconds)
{
    m_durationMs = std::max(seconds * 1000, ShortestTraceMs);
    gracefulRestart();
}

void zqSvgTracerObject::updateTraceFade(int seconds)
{
    m_fadeMs = seconds < 0 ? ForEver : std::max(seconds * 1000, ShortestFadeMs);
    gracefulRestart();
}

void zqSvgTracerObject::gracefulRestart()
{
    std::generate(m_sparks.begin(), m_sparks.end(), newSpark);
    m_elapsedMs = 0;
    m_timer.invalidate();
}

zqSvgTracerObject::Spark zqSvgTracerObject::newSpark()
{
    Spark spark;
    spark.angle = zqMaths::rndFloatBetween(-SparkSpread, SparkSpread);
    spark.lifeMs = spark.lifeLeftMs = int(zqMaths::rndFloatBetween(SparkLifeMs / 2.0f, SparkLifeMs));
    spark.length = zqMaths::rndFloatBetween(0.1f, 0.3f);
    spark.hue = int(zqMaths::rndFloatBetween(-90, 90));
    return spark;
}

void zqSvgTracerObject::updateSparks(int stepMs)
{
    for (Spark& spark : m_sparks) {
        spark.lifeLeftMs -= stepMs;
        if (spark.lifeLeftMs < 0)
            spark = newSpark();
    }
}

void zqSvgTracerObject::innerDraw(zqRendererOpenlase* renderer)
{
    const int step = m_timer.isValid() ? int(m_timer.elapsed()) : 0;
    m_timer.start();
    drawAfter(step, renderer);
}

void zqSvgTracerObject::drawAfter(int stepMs, zqRendererOpenlase* renderer)
{
    m_elapsedMs += stepMs;
    if (m_fadeMs != ForEver && m_elapsedMs > m_durationMs + m_fadeMs)
        m_elapsedMs = 0;
    if (m_elapsedMs < m_durationMs)
        updateSparks(stepMs);
    drawTrace(renderer);
}

unsigned zqSvgTracerObject::colorBehindPen(size_t point, float head) const
{
    const auto glowing = float(GlowingSteps * m_pointsPerStep);
    const float heat = (float(point + 1) + glowing - head) / glowing;
    return unsigned(zqColorUtil::lerpInt(int(m_points[point].color), int(PenColor), heat));
}

/// The pen moves smoothly along the curves, between the points of the trace.
zqVec2 zqSvgTracerObject::tipAt(float head) const
{
    const auto next = std::upper_bound(m_pieces.begin(), m_pieces.end(), head,
        [](float place, const Piece& piece) { return place < float(piece.first); });
    const Piece& piece = *std::prev(next);
    return piece.curve.getPoint(std::min((head - float(piece.first)) / float(piece.count), 1.0f));
}

void zqSvgTracerObject::drawTrace(zqRendererOpenlase* renderer)
{
    const float head = float(m_points.size()) * float(m_elapsedMs) / float(m_durationMs);
    const bool isDrawing = m_elapsedMs <= m_durationMs;
    bool isOpen = false;
    for (size_t i = 0; i < m_points.size(); ++i) {
        if (!isOpen)
            renderer->begin(OL_LINESTRIP);
        isOpen = true;

        if (isDrawing && float(i + 1) > head) {
            drawPen(renderer, tipAt(head), i, head);
            return;
        }
        const TracePoint& point = m_points[i];
        renderer->vertex(point.position.x, point.position.y, colorBehindPen(i, head));
        if (point.isPathEnd) {
            renderer->end();
            isOpen = false;
        }
    }
}

/// Ends the path in work. However crowded the drawing is, that path and the sparks stay in sight.
void zqSvgTracerObject::drawPen(zqRendererOpenlase* renderer, const zqVec2& tip, size_t next, float head)
{
    const OLRenderParams drawing = renderer->renderParams();
    OLRenderParams pen = drawing;
    pen.render_flags &= ~OL_RENDER_THINNED;
    renderer->setRenderParams(&pen);
    renderer->vertex(tip.x, tip.y, colorBehindPen(next, head));
    renderer->end();
    if (next > 0)
        drawSparks(renderer, tip);
    renderer->setRenderParams(&drawing);
    m_lastTip = tip;
}

void zqSvgTracerObject::drawSparks(zqRendererOpenlase* renderer, const zqVec2& tip) const
{
    const zqVec2 back = m_lastTip - tip;
    const float wayBack = std::atan2(back.y, back.x);
    for (const Spark& spark : m_sparks) {
        if (spark.lifeLeftMs < SparkEndMs)
            continue;
        const float age = 1 - float(spark.lifeLeftMs) / float(spark.lifeMs);
        const zqVec2 flight = zqVec2(std::cos(wayBack + spark.angle), std::sin(wayBack + spark.angle)) * SparkFlight;
        const zqVec2 start = tip + flight * age - zqVec2(0, SparkFall * age * age);
        const zqVec2 end = tip + flight * (age + spark.length) - zqVec2(0, 2 * SparkFall * age * age);
        const unsigned color = zqColorUtil::colorHSV(float(spark.hue), 1, 1);
        renderer->begin(OL_LINESTRIP);
        renderer->vertex(start.x, start.y, color);
        renderer->vertex(end.x, end.y, color);
        renderer->end();
    }
}
