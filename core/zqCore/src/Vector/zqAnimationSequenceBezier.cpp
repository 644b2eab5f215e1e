#include "zqAnimationSequenceBezier.h"

#include "zqAnimationFile.h"
#include "zqBezierCurveFrame.h"
#include "zqMusicManager.h"
#include "zqPathWalk.h"
#include "zqRendererOpenlase.h"
#include "zqSimpleCrypt.h"
#include "zqSvgDir.h"
#include "zqSvgReader.h"
#include "zqTempoTracker.h"

#include <QDebug>

#include <algorithm>
#include <cmath>

/// Longest steps along paths whose colour changes.
static constexpr float GradientStep = 0.06f;
static constexpr float LightStep = 0.02f;
static constexpr unsigned ChaseColors[] = {0xFF0000, 0x00FF00, 0xFFFF00, 0x00FF00};
static constexpr int ChaseLights = 12; ///< lights and gaps along a path
static constexpr float LitShare = 0.5f; ///< of the way from one light to the next

bool zqAnimationSequenceBezier::isValid(const QString& path)
{
    for (const char* ending : {"zqva2", "zqva2.zqs", "zqva4", "zqva4.zqs"})
        if (path.endsWith(QLatin1String(ending), Qt::CaseInsensitive))
            return true;
    return false;
}

bool zqAnimationSequenceBezier::load(const QString& path)
{
    m_frames.clear();
    m_ranges.clear();
    if (!isValid(path))
        return false;
    const QString file = zqSimpleCrypt::locate(path);
    if (!file.isEmpty() && zqAnimationFile::read(zqSimpleCrypt::instance()->readFile(file), *this))
        return true;
    qWarning() << "Can't read the animation" << path;
    return false;
}

bool zqAnimationSequenceBezier::save4(const QString& path) const
{
    return zqSimpleCrypt::instance()->writeFile(path, zqAnimationFile::write(*this));
}

/// Gives each path its colour as a gradient of one stop: that is the colour that drawing goes by.
static zqAnimationSequenceBezier::Frame withLastingColors(zqAnimationSequenceBezier::Frame frame)
{
    for (zqBezierPath& path : frame)
        if (!path.gradient().isValid())
            path.setGradient({{}, {}, {{0, path.color()}}});
    return frame;
}

void zqAnimationSequenceBezier::loadDir(const QString& dir, const QString& prefix, int maskSize, bool keepPage)
{
    const auto type = keepPage ? zqSvgReader::FitPage : zqSvgReader::FitDrawing;
    std::vector<Frame> frames;
    for (const QString& file : zqSvgDir(dir, prefix, maskSize).files())
        frames.push_back(withLastingColors(zqSvgReader::loadSvg(file, type, -1, false).data()));
    setFrames(std::move(frames));
}

void zqAnimationSequenceBezier::setFrames(std::vector<Frame> frames)
{
    m_frames = std::move(frames);
    m_ranges.clear();
    if (!m_frames.empty())
        m_ranges.push_back({0, int(m_frames.size()) - 1});
}

void zqAnimationSequenceBezier::setRanges(std::vector<FrameRange> ranges)
{
    const int last = int(m_frames.size()) - 1;
    m_ranges.clear();
    for (const FrameRange& range : ranges) {
        const FrameRange limited{std::max(range.first, 0), std::min(range.last, last)};
        if (limited.first <= limited.last)
            m_ranges.push_back(limited);
    }
}

void zqAnimationSequenceBezier::autoscale()
{
    zqBezierCurveFrame all;
    for (const Frame& frame : m_frames)
        all.add(zqBezierCurveObject(frame));
    const zqRect box = all.dim();
    const float size = std::max(box.width(), box.height());
    if (size > 0) {
        move(-box.center().x, -box.center().y);
        scale(2 / size, 2 / size);
    }
}

void zqAnimationSequenceBezier::scale(float x, float y)
{
    for (Frame& frame : m_frames)
        for (zqBezierPath& path : frame)
            path.scale(x, y);
}

void zqAnimationSequenceBezier::move(float dx, float dy)
{
    for (Frame& frame : m_frames)
        for (zqBezierPath& path : frame)
            path.translate({dx, dy});
}

void zqAnimationSequenceBezier::removeblank()
{
    std::vector<Frame> kept;
    std::vector<int> keptBefore{0}; ///< for each frame, how many kept ones precede it
    for (Frame& frame : m_frames) {
        if (!frame.empty())
            kept.push_back(std::move(frame));
        keptBefore.push_back(int(kept.size()));
    }
    qDebug() << "removed frames ct " << m_frames.size() - kept.size();

    std::vector<FrameRange> ranges = m_ranges;
    for (FrameRange& range : ranges)
        range = {keptBefore[size_t(range.first)], keptBefore[size_t(range.last) + 1] - 1};
    m_frames = std::move(kept);
    setRanges(std::move(ranges));
}

unsigned zqAnimationSequenceBezier::colorAlong(float position) const
{
    return position >= rangeStart && position <= rangeEnd ? insideColor : outsideColor;
}

void zqAnimationSequenceBezier::drawBezierStrips(zqRendererOpenlase* renderer, const Frame& frame) const
{
    for (const zqBezierPath& path : frame) {
        if (path.isEmpty())
            continue;
        renderer->begin(OL_BEZIERSTRIP);
        const float count = float(path.size());
        for (size_t i = 0; i < path.size(); ++i) {
            const zqBezierCurve& curve = path.data()[i];
            const unsigned color = colorAlong(float(i) / count);
            for (const zqVec2& p : {curve.start(), curve.control1(), curve.control2()})
                renderer->vertex3(p.x, p.y, 0, color);
        }
        const zqVec2& end = path.data().back().end();
        renderer->vertex3(end.x, end.y, 0, colorAlong(1));
        renderer->end();
    }
}

void zqAnimationSequenceBezier::drawLineStrips(zqRendererOpenlase* renderer, const Frame& frame) const
{
    for (const zqBezierPath& path : frame) {
        const bool hasOneColor
            = path.gradient().isValid() ? path.gradient().stops().size() == 1 : insideColor == outsideColor;
        renderer->begin(OL_LINESTRIP);
        walkPath(path, hasOneColor ? 0 : GradientStep, [&](const zqVec2& p, float position) {
            const unsigned color = path.gradient().isValid() ? path.colorAt(p) : colorAlong(position);
            renderer->vertex3(p.x, p.y, 0, color);
        });
        renderer->end();
    }
}

/// Short lights that run on by one place with every beat.
static void drawChasingLights(zqRendererOpenlase* renderer, const zqAnimationSequenceBezier::Frame& frame)
{
    const zqMusicManager* music = zqMusicManager::heard();
    const float phase = music ? 1 - music->tempoTrackerSlow()->output() : 0;
    for (const zqBezierPath& path : frame) {
        renderer->begin(OL_LINESTRIP);
        walkPath(path, LightStep, [&](const zqVec2& p, float position) {
            const float place = position * ChaseLights - phase + ChaseLights;
            const float light = std::floor(place);
            const unsigned color = place - light < LitShare ? ChaseColors[int(light) % 4] : 0;
            renderer->vertex3(p.x, p.y, 0, color);
        });
        renderer->end();
    }
}

void zqAnimationSequenceBezier::drawFrame(zqRendererOpenlase* renderer, int index)
{
    if (index < 0 || index >= int(m_frames.size()))
        return;
    const Frame& frame = m_frames[size_t(index)];
    switch (m_renderAlg) {
    case BezierStrips:
        return drawBezierStrips(renderer, frame);
    case LineStrips:
        return drawLineStrips(renderer, frame);
    case ChasingLights:
        return drawChasingLights(renderer, frame);
    default:
        return;
    }
}
