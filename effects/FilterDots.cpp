#include "FilterDots.h"

#include "zqColorUtil.h"

#include <algorithm>
#include <cmath>

static constexpr float Third = 1.0f / 3;
static constexpr float PreferredBpm = 144;
static constexpr int StepsPerMark = 4; ///< two of them make the mark

static constexpr float ShortestStep = 0.05f / 3; ///< a dot and its gap take three

static void turnToOppositeHue(zqVertex& point)
{
    zqColorUtil::hueShift(point.r(), point.g(), point.b(), 0.5f);
}

bool zqBeamSteps::isNext(const zqVertex& point)
{
    const float dx = point.x() - m_x;
    const float dy = point.y() - m_y;
    const float squaredWay = dx * dx + dy * dy;
    m_x = point.x();
    m_y = point.y();
    if (squaredWay > 0) // else the beam waits, in a corner or to fill the frame
        m_isDense = squaredWay < ShortestStep * ShortestStep;
    if (!m_isDense)
        return true;
    m_way += std::sqrt(squaredWay);
    if (m_way < ShortestStep)
        return false;
    m_way -= ShortestStep;
    return true;
}

bool zqDotCycle::step(zqVertex& point)
{
    if (!m_steps.isNext(point)) {
        if (m_isLit) {
            point.x() = m_lastX;
            point.y() = m_lastY;
        }
        return m_isLit;
    }
    if (m_isLit) {
        m_isLit = m_isDashes && zqFilterMath::rand01() > Third;
        m_gap = 0;
    } else {
        if (++m_gap == 1) {
            point.x() = m_lastX;
            point.y() = m_lastY;
        }
        m_isLit = m_isDashes ? m_gap >= 3 && zqFilterMath::rand01() < Third : m_gap == 2;
    }
    m_lastX = point.x();
    m_lastY = point.y();
    return m_isLit;
}

/// Two thirds of the light are gone: what is left of a dim figure shines brighter for it, in its own colour.
void FilterDots::process(zqVertex& point)
{
    if (!m_dots.step(point)) {
        point.clearColor();
        return;
    }
    constexpr float MostTimes = 3;
    const float strongest = std::max({point.r(), point.g(), point.b(), 1 / MostTimes});
    zqFilterMath::VertexColorScale(point, 1 / strongest);
}

void FilterDotsBright::process(zqVertex& point)
{
    if (!m_dots.step(point))
        turnToOppositeHue(point);
}

void FilterDotsColor::process(zqVertex& point)
{
    m_hue.update(zqMusicFilter::SecondsPerPoint);
    if (!m_dots.step(point))
        return;
    float h, s, v;
    zqColorUtil::rgb2hsv(point.r(), point.g(), point.b(), h, s, v);
    if (m_isWhite) {
        s = 0;
    } else {
        h = m_hue.phase;
        s = 1;
        v *= 2;
    }
    zqColorUtil::hsv2rgb(h, s, v, point.r(), point.g(), point.b());
}

FilterDots2::FilterDots2(bool variantB)
    : m_isB(variantB)
{
    m_step.cycleModulo = StepsPerMark;
    m_turn.wrapLimit = 2;
}

void FilterDots2::onMusic(const zqMusic& music)
{
    const float beats = beatRate(PreferredBpm);
    m_step.rate = m_isB ? 16 * beats : beats;
    m_step.update(SecondsPerReading);
    m_place = m_step.cycleCount;
    if (!m_isB)
        return;
    m_turn.rate = beats / 4;
    m_turn.wrapAtOne = music.rhythm > 0.5f;
    m_turn.update(SecondsPerReading);
    if (m_turn.pulsed)
        m_isReversed = !m_isReversed;
    if (m_isReversed)
        m_place = StepsPerMark - 1 - m_place;
}

void FilterDots2::mark(zqVertex& point) const
{
    if (m_isB)
        point.clearColor();
    else
        turnToOppositeHue(point);
}

void FilterDots2::beginPass()
{
    m_beamSteps = {};
    m_run = 0;
    m_markStepsLeft = 0;
    m_isHeld = false;
}

void FilterDots2::takeStep(bool isLit)
{
    m_run = isLit ? (m_run + 1) % StepsPerMark : 0;
    m_isHeld = m_markStepsLeft > 0;
    if (m_isHeld)
        --m_markStepsLeft;
    else if (isLit && m_run == m_place)
        m_markStepsLeft = 2;
}

void FilterDots2::process(zqVertex& point)
{
    hear();
    if (m_beamSteps.isNext(point))
        takeStep(!point.isBlank());
    if (m_isHeld) {
        // A mark is made of two steps on one spot.
        point.x() = m_lastX;
        point.y() = m_lastY;
        if (m_markStepsLeft == 1)
            mark(point);
    }
    m_lastX = point.x();
    m_lastY = point.y();
}
