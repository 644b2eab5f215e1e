#include "zqHeardTrack.h"

#include "zqTrackPlayer.h"

#include <chrono>
#include <utility>

static double now()
{
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

zqHeardTrack::zqHeardTrack(QObject* parent)
    : QObject(parent)
{
}

void zqHeardTrack::play(const QString& path, double from)
{
    if (!m_player) {
        m_player = new zqTrackPlayer(this);
        connect(m_player, &zqTrackPlayer::started, this, &zqHeardTrack::begin);
        connect(m_player, &zqTrackPlayer::failed, this, &zqHeardTrack::begin);
        connect(m_player, &zqTrackPlayer::positionChanged, this, &zqHeardTrack::follow);
    }
    {
        const std::lock_guard lock(m_mutex);
        m_time = {};
        m_time.start(from, now());
        m_time.pause(now());
    }
    m_player->open(path);
    if (from > 0)
        m_player->setPosition(qint64(from * 1000));
    m_player->play();
}

void zqHeardTrack::begin()
{
    const std::lock_guard lock(m_mutex);
    if (m_time.isRunning())
        return;
    m_time.start(m_time.at(now()), now());
    m_time.hear(double(m_player->position()) / 1000, now());
}

void zqHeardTrack::follow(qint64 ms)
{
    // A player without an output, or at its end, says the same again and again.
    if (std::exchange(m_lastReport, ms) == ms || ms == 0)
        return;
    const std::lock_guard lock(m_mutex);
    m_time.hear(double(m_player->position()) / 1000, now());
}

void zqHeardTrack::pause()
{
    {
        const std::lock_guard lock(m_mutex);
        m_time.pause(now());
    }
    if (m_player)
        m_player->pause();
}

void zqHeardTrack::resume()
{
    if (m_player)
        m_player->play();
}

void zqHeardTrack::stop()
{
    pause();
    delete std::exchange(m_player, nullptr);
}

double zqHeardTrack::seconds() const
{
    const std::lock_guard lock(m_mutex);
    return m_time.at(now());
}
