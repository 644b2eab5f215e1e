#include "zqAnimationBpmDelegator.h"

#include "zqBeatPace.h"
#include "zqCore.h"
#include "zqService.h"
#include "zqVisDirectionCtrl.h"

#include <algorithm>
#include <cmath>

static constexpr int TickMs = 16;
static constexpr int LongestWaitMs = 1000;
static constexpr float JustNow = 0.2f; ///< so many beats ago is early enough to begin at once

zqAnimationBpmDelegator::zqAnimationBpmDelegator(QObject* parent)
    : QObject(parent)
    , m_timer(this)
{
    m_timer.setInterval(TickMs);
    connect(&m_timer, &QTimer::timeout, this, &zqAnimationBpmDelegator::onTimerUpdate);
}

void zqAnimationBpmDelegator::setFrameCount(unsigned long count)
{
    m_frameCount = int(count);
    if (m_currentFrame >= m_frameCount)
        m_currentFrame = 0;
}

static float positiveOr(float value, float fallback)
{
    return std::isfinite(value) && value > 0 ? value : fallback;
}

void zqAnimationBpmDelegator::setBpm(float bpm)
{
    m_bpm = positiveOr(bpm, DefaultBpm);
}

void zqAnimationBpmDelegator::setFps(float fps)
{
    m_fps = positiveOr(fps, DefaultFps);
}

void zqAnimationBpmDelegator::cue()
{
    if (s_isRewinding) {
        m_currentFrame = 0;
        m_fraction = 0;
        m_isGoingBack = false;
    }
}

void zqAnimationBpmDelegator::start()
{
    cue();
    if (const zqMusicManager* music = beatToMeet()) {
        m_waitTicks = LongestWaitMs / TickMs;
        m_waitBeat = int(std::floor(music->beatPlace() - JustNow));
    }
    m_timer.start();
}

/// Null when there is none.
const zqMusicManager* zqAnimationBpmDelegator::beatToMeet() const
{
    const zqMusicManager* music = findService(&zqCore::musicManager);
    return m_isOnBeat && m_isEnabled && music && zqBeatPace::hasBeat(*music) ? music : nullptr;
}

float zqAnimationBpmDelegator::tempo() const
{
    const zqMusicManager* music = findService(&zqCore::musicManager);
    return m_isEnabled && music ? music->bestBpm() : DefaultBpm;
}

bool zqAnimationBpmDelegator::waitsForBeat()
{
    const zqMusicManager* music = beatToMeet();
    const bool waits = music && m_waitTicks > 0 && int(music->beatPlace()) == m_waitBeat;
    m_waitTicks = waits ? m_waitTicks - 1 : 0;
    return waits;
}

/// What brings the frame that begins a beat of the show nearer to a beat of the music.
float zqAnimationBpmDelegator::bend(bool isBackwards) const
{
    const zqMusicManager* music = beatToMeet();
    if (!music)
        return 1;
    const float framesPerBeat = m_fps * 60 / m_bpm;
    const float way = float(isBackwards ? -m_currentFrame : int(m_currentFrame)) + m_fraction;
    return float(zqBeatPace::correction(*music, double(way / framesPerBeat)));
}

void zqAnimationBpmDelegator::onTimerUpdate()
{
    if (m_frameCount == 0 || waitsForBeat())
        return;
    const int direction = m_directionCtrl ? m_directionCtrl->get_direction() : zqVisDirectionCtrl::Right;
    const bool isBackAndForth = direction == zqVisDirectionCtrl::LeftRight;
    const bool isBackwards = isBackAndForth ? m_isGoingBack : direction == zqVisDirectionCtrl::Left;

    const float speed = TickMs / 1000.0f * m_fps * (tempo() / m_bpm) * bend(isBackwards);
    const float advance = std::min(float(m_frameCount), speed + m_fraction);
    const int steps = int(advance);
    m_fraction = advance - float(steps);

    const int last = m_frameCount - 1;
    const int next = m_currentFrame + (isBackwards ? -steps : steps);
    if (next < 0) {
        m_isGoingBack = false;
        m_currentFrame = isBackAndForth ? 0 : last;
        emit finished();
    } else if (next > last) {
        m_isGoingBack = isBackAndForth;
        m_currentFrame = isBackAndForth ? last : 0;
        if (!isBackAndForth)
            emit finished();
    } else {
        m_currentFrame = next;
    }
}
