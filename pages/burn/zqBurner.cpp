#include "zqBurner.h"

#include "zqClamp.h"
#include "zqCore.h"
#include "zqFrameBuffer.h"
#include "zqRendererOpenlase.h"
#include "zqService.h"
#include "zqVisualizationTask.h"

#include <QDebug>

/// The whole power, wherever the beam stands or crawls; geometry corrections stay.
static constexpr int BurnModes = zqRendererOpenlase::SkipStillDimming | zqRendererOpenlase::SkipSpeedLimit
    | zqRendererOpenlase::SkipColour | zqRendererOpenlase::Skip3dRotation;
static constexpr size_t WaitingPoints = 900; ///< in the output, on average: they differ by some hundredths of a second
static constexpr int FramesUntilGone = 100; ///< of others, after which an output won't ask again

zqBurner::zqBurner()
{
    setPosition({1, 1});
    m_isMusicAware = false;
}

void zqBurner::beginBurn()
{
    const QMutexLocker lock(&m_mutex);
    endBurn();
    if (m_estimate <= 0)
        return;
    rewind();
    qDebug() << "Burning for" << estimate() << "s";
    m_sent.clear();
    m_lost.clear();
    m_spot = {};
    m_output = nullptr;
    m_state = Running;
}

void zqBurner::cancelBurn()
{
    const QMutexLocker lock(&m_mutex);
    endBurn();
}

void zqBurner::endBurn()
{
    m_state = Idle;
    m_progress = 0;
}

void zqBurner::pauseBurn()
{
    const QMutexLocker lock(&m_mutex);
    if (m_state == Running)
        m_state = Paused;
}

void zqBurner::loseOutput()
{
    const QMutexLocker lock(&m_mutex);
    if (m_state != Running)
        return;
    m_state = Paused;
    m_lost.insert(m_lost.begin(), m_sent.begin(), m_sent.end());
    m_sent.clear();
    if (!m_lost.empty())
        m_spot = m_lost.front();
}

void zqBurner::resumeBurn()
{
    const QMutexLocker lock(&m_mutex);
    if (m_state == Paused)
        m_state = Running;
}

void zqBurner::setSpeeds(float first, float second)
{
    const QMutexLocker lock(&m_mutex);
    m_speeds[0] = clamp01(first);
    m_speeds[1] = clamp01(second);
    m_estimate = secondsToBurn();
}

void zqBurner::draw()
{
    zqVisualizationTask* task = findService(&zqCore::task);
    const zqFrameBuffer* output = task ? task->renderState()->buffer : nullptr;
    // The main thread can't tell it: it hangs.
    if (output && output->isUnwatched())
        loseOutput();
    const QMutexLocker lock(&m_mutex);
    if (m_state == Idle) {
        m_renderer->setFrameModes(zqRendererOpenlase::Skip3dRotation | zqRendererOpenlase::SkipColour);
        preview();
    } else if (isTurnOf(output)) {
        nextPoints();
        sendPoints();
    }
}

bool zqBurner::isTurnOf(const zqFrameBuffer* output)
{
    if (output != m_output && m_output && ++m_otherFrames < FramesUntilGone)
        return false;
    m_output = output;
    m_otherFrames = 0;
    return true;
}

void zqBurner::nextPoints()
{
    m_points.clear();
    if (m_state == Paused) {
        m_points.assign(FramePoints, {m_spot.x, m_spot.y, 0, MarkerColor});
        return;
    }
    const bool isLeft = !m_lost.empty() || burn(m_points);
    while (!m_lost.empty() && m_points.size() < FramePoints) {
        m_points.push_back(m_lost.front());
        m_lost.pop_front();
    }
    m_sent.insert(m_sent.end(), m_points.begin(), m_points.end());
    m_sent.erase(m_sent.begin(), m_sent.end() - long(std::min(m_sent.size(), WaitingPoints)));
    for (const OLPoint& point : m_points) {
        if (point.color != 0)
            m_spot = point;
    }
    m_progress = isLeft ? burntPart() : finalProgress();
    if (!isLeft)
        m_state = Idle;
}

/// Exactly these: the renderer would scan a shorter frame slower, and put a dark way before one that begins elsewhere.
void zqBurner::sendPoints()
{
    m_renderer->setFrameModes(BurnModes);
    m_renderer->setRenderParamsRaw();
    OLRenderParams params = m_renderer->renderParams();
    params.snap = 4;
    m_renderer->setRenderParams(&params);

    // At least one dark point: the output sends far ahead only what ends in the dark, and would often run dry.
    const OLPoint end = m_points.empty() ? m_spot : m_points.back();
    m_points.resize(std::max(m_points.size(), FramePoints) + 1, {end.x, end.y, 0, 0});
    m_renderer->begin(OL_POINTS);
    for (const OLPoint& point : m_points)
        m_renderer->vertex(point.x, point.y, point.color);
    m_renderer->end();
}
