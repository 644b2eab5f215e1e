#include "zqHeardTrack.h"

#include "zqAudioDecoder.h"
#include "zqCore.h"
#include "zqTrackPlayer.h"
#include "zqVisualizationTask.h"

#include <chrono>
#include <utility>

/// Encoders put so much silence before the music of an MP3, and the system's player plays it, too.
static constexpr double Mp3Lead = 0.025; ///< seconds

double zqHeardTrack::now()
{
    if (s_clock)
        return s_clock();
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

zqHeardTrack::zqHeardTrack(QObject* parent)
    : QObject(parent)
{
}

void zqHeardTrack::createPlayer()
{
    m_player = new zqTrackPlayer(this);
    connect(m_player, &zqTrackPlayer::started, this, &zqHeardTrack::begin);
    connect(m_player, &zqTrackPlayer::failed, this, &zqHeardTrack::begin);
    connect(m_player, &zqTrackPlayer::finished, this, [this] {
        m_isHeardOut = true;
        emit finished();
    });
    connect(m_player, &zqTrackPlayer::positionChanged, this, &zqHeardTrack::follow);
    m_player->setVolume(m_volume);
}

void zqHeardTrack::play(const QString& path, double from)
{
    m_isHeardOut = m_isHeardOut && path == m_path && from > 0;
    m_path = path;
    m_isOn = true;
    {
        const std::lock_guard lock(m_mutex);
        m_time = {};
        m_time.start(from, now());
        if (s_clock || m_isHeardOut) // a player would begin the music again
            return;
        m_time.pause(now());
    }
    if (!m_player)
        createPlayer();
    m_player->open(path);
    if (from > 0)
        m_player->setPosition(qint64(from * 1000));
    m_player->play();
}

void zqHeardTrack::setVolume(int percent)
{
    m_volume = percent;
    if (m_player)
        m_player->setVolume(percent);
}

double zqHeardTrack::placeInMusic() const
{
    const bool isMp3 = m_path.endsWith(".mp3", Qt::CaseInsensitive);
    return double(m_player->position()) / 1000 - (isMp3 ? Mp3Lead : 0);
}

void zqHeardTrack::begin()
{
    {
        const std::lock_guard lock(m_mutex);
        if (m_time.isRunning())
            return;
        m_time.start(m_time.at(now()), now());
        m_time.hear(placeInMusic(), now());
    }
    leadAnalysis();
}

/// Null without the program around it.
static zqAudioDecoder* decoder()
{
    return zqCore::instance() ? zqCore::instance()->audioDecoder() : nullptr;
}

/// Until another player takes it.
bool zqHeardTrack::leadsAnalysis() const
{
    return m_isAnalysed && decoder() && decoder()->filePath() == m_path;
}

void zqHeardTrack::leadAnalysis()
{
    if (!m_isAnalysed || !decoder())
        return;
    decoder()->start(m_path, qlonglong(seconds() * 1000));
    zqCore::instance()->task()->setSoundSource(zqVisualizationTask::MusicFile);
}

void zqHeardTrack::leaveAnalysis()
{
    if (!leadsAnalysis())
        return;
    decoder()->stop();
    // Queued, for whoever orders music may hold the lock of its content, under which nobody may call the task.
    QMetaObject::invokeMethod(
        this,
        [] {
            if (!decoder()->isActive()) // or another page plays by now
                zqCore::instance()->task()->setSoundSource(zqVisualizationTask::LiveInput);
        },
        Qt::QueuedConnection);
}

void zqHeardTrack::follow(qint64 ms)
{
    // A player without an output, or at its end, says the same again and again.
    if (std::exchange(m_lastReport, ms) == ms || ms == 0)
        return;
    {
        const std::lock_guard lock(m_mutex);
        m_time.hear(placeInMusic(), now());
    }
    if (leadsAnalysis())
        decoder()->setElapsedTime(qlonglong(seconds() * 1000));
}

void zqHeardTrack::pause()
{
    {
        const std::lock_guard lock(m_mutex);
        m_time.pause(now());
    }
    if (!m_player)
        return;
    m_player->pause();
    leaveAnalysis();
}

void zqHeardTrack::resume()
{
    if (m_player)
        m_player->play();
    else if (m_isOn) {
        const std::lock_guard lock(m_mutex);
        m_time.start(m_time.at(now()), now());
    }
}

void zqHeardTrack::stop()
{
    pause();
    m_isOn = false;
    delete std::exchange(m_player, nullptr);
}

double zqHeardTrack::seconds() const
{
    const std::lock_guard lock(m_mutex);
    return m_time.at(now());
}
