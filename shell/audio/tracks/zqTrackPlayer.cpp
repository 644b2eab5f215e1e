#include "zqTrackPlayer.h"

#include "SoundServer.h"

#include <QCoreApplication>
#include <QMediaPlayer>
#include <QThread>
#include <QTimer>

#include <algorithm>
#include <chrono>
#include <utility>

static constexpr int ReportMs = 200;
static constexpr int StartWatchMs = 10;
static constexpr int LongestStartMs = 1000; ///< without an output nothing ever moves
static constexpr int ProvenMs = 1000; ///< a file that has played so long can be played
static constexpr int ServerWatchMs = 1000;

/// Milliseconds of a clock that never jumps.
static qint64 now()
{
    return std::chrono::duration_cast<std::chrono::milliseconds>(std::chrono::steady_clock::now().time_since_epoch())
        .count();
}

/// One for the whole run: the first media player binds what all of them share to its thread.
static QThread* playersThread()
{
    static QThread* thread = [] {
        auto* started = new QThread;
        started->setObjectName("music");
        started->start();
        qAddPostRoutine([] {
            playersThread()->quit();
            playersThread()->wait();
        });
        return started;
    }();
    return thread;
}

/// With an output: the sound of each is an input, too.
static bool isServerThere()
{
    const SoundServer::Inputs inputs = SoundServer({}).inputs();
    return std::any_of(inputs.begin(), inputs.end(),
        [](const auto& input) { return QByteArray::fromStdString(input.first).endsWith(".monitor"); });
}

/// The media player, and its reports with the take that they belong to.
class zqTrackPlayer::Backstage : public QObject
{
    Q_OBJECT
public:
    Backstage() { moveToThread(playersThread()); }

    QMediaPlayer& player()
    {
        if (!m_player)
            createPlayer();
        return *m_player;
    }

    void open(const QString& filePath)
    {
        player();
        if (m_serverWatch->isActive() && isServerThere())
            m_serverWatch->stop(); // this one will be heard
        m_player->setMedia(filePath.isEmpty() ? QMediaContent() : QUrl::fromLocalFile(filePath));
    }

    void play()
    {
        player().play();
        m_startPosition = m_player->position();
        m_startWatches = LongestStartMs / StartWatchMs;
        m_startWatch->start();
    }

    int take = 0; ///< of the order under way, or the last one

signals:
    void started(int take, qint64 at);
    void moved(int take, qint64 ms, qint64 at);
    void measured(int take, qint64 ms);
    void finished(int take);
    void failed(int take, const QString& reason);
    void serverFound(int take);

private:
    void createPlayer()
    {
        m_startWatch = new QTimer(this);
        m_startWatch->setInterval(StartWatchMs);
        connect(m_startWatch, &QTimer::timeout, this, &Backstage::watchStart);
        m_serverWatch = new QTimer(this);
        m_serverWatch->setInterval(ServerWatchMs);
        connect(m_serverWatch, &QTimer::timeout, this, &Backstage::watchServer);
        m_player = new QMediaPlayer(this);
        m_player->setNotifyInterval(ReportMs);
        connect(m_player, &QMediaPlayer::positionChanged, this, [this](qint64 ms) { emit moved(take, ms, now()); });
        connect(m_player, &QMediaPlayer::durationChanged, this, [this](qint64 ms) { emit measured(take, ms); });
        connect(m_player, &QMediaPlayer::mediaStatusChanged, this, [this](QMediaPlayer::MediaStatus status) {
            if (status == QMediaPlayer::EndOfMedia)
                emit finished(take);
        });
        connect(m_player, qOverload<QMediaPlayer::Error>(&QMediaPlayer::error), this, [this](auto error) {
            qWarning() << "Player error" << error;
            if (!isServerThere())
                m_serverWatch->start();
            emit failed(take, m_player->errorString());
        });
    }

    /// An output opens long after it was told to play.
    void watchStart()
    {
        const qint64 heard = std::max<qint64>(0, m_player->position() - m_startPosition);
        if (heard == 0 && --m_startWatches > 0)
            return;
        m_startWatch->stop();
        emit started(take, now() - std::min<qint64>(heard, LongestStartMs));
    }

    /// What is opened without the sound server plays on in silence, without a word.
    void watchServer()
    {
        if (m_player->state() != QMediaPlayer::PlayingState || !isServerThere())
            return;
        m_serverWatch->stop();
        emit serverFound(take);
    }

    QMediaPlayer* m_player = nullptr;
    QTimer* m_serverWatch = nullptr; ///< runs from a failure without the server until that is back
    QTimer* m_startWatch = nullptr;
    int m_startWatches = 0; ///< left
    qint64 m_startPosition = 0;
};

template <typename... Reported, typename Answer>
void zqTrackPlayer::follow(void (Backstage::*report)(int, Reported...), Answer answer)
{
    connect(m_backstage, report, this, [this, answer](int take, Reported... values) {
        if (take == m_take)
            (this->*answer)(values...);
    });
}

zqTrackPlayer::zqTrackPlayer(QObject* parent)
    : QObject(parent)
    , m_backstage(new Backstage)
{
    follow(&Backstage::started, &zqTrackPlayer::noteStart);
    follow(&Backstage::moved, &zqTrackPlayer::noteReport);
    follow(&Backstage::measured, &zqTrackPlayer::durationChanged);
    follow(&Backstage::finished, &zqTrackPlayer::finished);
    follow(&Backstage::failed, &zqTrackPlayer::onFailed);
    follow(&Backstage::serverFound, &zqTrackPlayer::playAnew);
}

zqTrackPlayer::~zqTrackPlayer()
{
    m_backstage->deleteLater();
}

void zqTrackPlayer::preload()
{
    static bool isAsked = false;
    if (!std::exchange(isAsked, true))
        zqTrackPlayer().order([](QMediaPlayer&) {});
}

void zqTrackPlayer::order(const std::function<void(QMediaPlayer&)>& task)
{
    QMetaObject::invokeMethod(m_backstage, [backstage = m_backstage, take = m_take, task] {
        backstage->take = take;
        task(backstage->player());
    });
}

void zqTrackPlayer::open(const QString& filePath)
{
    ++m_take;
    m_filePath = filePath;
    m_lostAt = 0;
    m_isPlaying = false;
    notePosition(0, now());
    order([backstage = m_backstage, filePath](QMediaPlayer&) { backstage->open(filePath); });
}

void zqTrackPlayer::play()
{
    notePosition(position(), now());
    m_isPlaying = true;
    m_hasStarted = false;
    order([backstage = m_backstage](QMediaPlayer&) { backstage->play(); });
}

void zqTrackPlayer::pause()
{
    notePosition(position(), now());
    m_isPlaying = false;
    order(&QMediaPlayer::pause);
}

void zqTrackPlayer::stop()
{
    open({});
}

void zqTrackPlayer::setPosition(qint64 ms)
{
    notePosition(ms, now());
    order([ms](QMediaPlayer& player) { player.setPosition(ms); });
}

void zqTrackPlayer::setMuted(bool muted)
{
    order([muted](QMediaPlayer& player) { player.setMuted(muted); });
}

void zqTrackPlayer::setVolume(int percent)
{
    order([percent](QMediaPlayer& player) { player.setVolume(percent); });
}

qint64 zqTrackPlayer::position() const
{
    return m_position + (m_isPlaying && m_hasStarted ? now() - m_positionAt : 0);
}

/// With the output that there is.
void zqTrackPlayer::playAnew()
{
    const qint64 place = position();
    open(m_filePath);
    setPosition(place);
    play();
}

/// The output may have gone, with a cable or the sound server. The track goes on, if need be in silence: the laser
/// shows it.
void zqTrackPlayer::onFailed(const QString& reason)
{
    const qint64 place = position();
    if (!m_isPlaying || place < m_lostAt + ProvenMs) {
        emit failed(reason);
        return;
    }
    playAnew();
    m_lostAt = place;
}

void zqTrackPlayer::noteStart(qint64 at)
{
    if (!m_isPlaying || std::exchange(m_hasStarted, true))
        return;
    m_positionAt = at;
    emit started();
}

/// Before it is heard, a file is said to be at its beginning, wherever it was told to begin.
void zqTrackPlayer::noteReport(qint64 ms, qint64 at)
{
    if (!m_isPlaying || m_hasStarted)
        notePosition(ms, at);
}

void zqTrackPlayer::notePosition(qint64 ms, qint64 at)
{
    m_position = std::max<qint64>(0, ms);
    m_positionAt = at;
    emit positionChanged(m_position);
}

#include "zqTrackPlayer.moc"
