#include "zqMusicPlayer.h"

#include "zqAudioDecoder.h"
#include "zqCore.h"
#include "zqDialogs.h"
#include "zqRandomGenerator.h"
#include "zqTrackPlayer.h"
#include "zqVisualizationTask.h"

#include <QFileInfo>
#include <QTimer>
#include <qqml.h>

/// After a start the player's position runs ahead of the sound for a moment.
static constexpr int SettleMs = 1000;
static constexpr int AfterStartMs = 1500; ///< the window and its pages come first

void zqMusicPlayer::registerMetaTypes()
{
    qmlRegisterUncreatableType<zqMusicPlayer>(
        "Corvane", 1, 0, "ZqMusicPlayerState", "ZqMusicPlayerState enum can't be created");
}

static zqAudioDecoder* decoder()
{
    return zqCore::instance()->audioDecoder();
}

zqMusicPlayer::zqMusicPlayer(QObject* parent)
    : QObject(parent)
    , m_autoPlayListener(new zqAutoPlayListener(this, this))
    , m_player(new zqTrackPlayer(this))
    , m_playlist(new QMediaPlaylist(this))
{
    qmlRegisterAnonymousType<zqMusicPlayer>("Corvane", 1);
    m_playlist->setPlaybackMode(QMediaPlaylist::Loop);
    // Unlike the change of the index, this also tells when a lone track begins anew.
    connect(m_playlist, &QMediaPlaylist::currentMediaChanged, this, &zqMusicPlayer::onTrackChanged);
    connect(m_playlist, &QMediaPlaylist::currentIndexChanged, this, [this](int index) {
        if (index >= 0)
            update_currentIndex(index);
    });
    followPlayer();
    followAutoPlay();
    QTimer::singleShot(AfterStartMs, this, &zqTrackPlayer::preload);
}

void zqMusicPlayer::followAutoPlay()
{
    connect(this, &zqMusicPlayer::isActiveChanged, m_autoPlayListener, &zqAutoPlayListener::set_isActive);
    connect(m_autoPlayListener, &zqAutoPlayListener::isPlayingChanged, this, [this](bool isPlaying) {
        const bool isSounding = get_state() == Playing;
        if (isPlaying && !isSounding)
            play();
        else if (!isPlaying && isSounding)
            stop();
    });
}

void zqMusicPlayer::followPlayer()
{
    connect(m_player, &zqTrackPlayer::started, this,
        [this] { QTimer::singleShot(SettleMs, this, &zqMusicPlayer::updateCurrentPos); });
    connect(m_player, &zqTrackPlayer::finished, m_playlist, &QMediaPlaylist::next);
    connect(decoder(), &zqAudioDecoder::fileChanged, this, [this](const QString& path) {
        if (path != filePath(m_playlist->currentIndex()))
            pause(); // a game plays a song of its own
    });
    connect(m_player, &zqTrackPlayer::failed, this, &zqMusicPlayer::onError);
    connect(m_player, &zqTrackPlayer::positionChanged, this, [this](qint64 position) { update_position(position); });
    connect(
        m_player, &zqTrackPlayer::durationChanged, this, [this](qint64 duration) { update_songDuration(duration); });
}

namespace {
/// What a file's name says: "07 Title" has a number and a title, any other name is the title.
struct Track
{
    explicit Track(const QString& path)
        : path(path)
        , title(QFileInfo(path).completeBaseName())
    {
        const int blank = title.indexOf(' ');
        number = title.leftRef(std::max(blank, 0)).toInt(&isNumbered);
        if (isNumbered)
            title.remove(0, blank + 1);
    }

    bool operator<(const Track& other) const
    {
        if (isNumbered != other.isNumbered)
            return isNumbered;
        return isNumbered ? number < other.number : path.compare(other.path, Qt::CaseInsensitive) < 0;
    }

    QString path;
    QString title;
    int number = 0;
    bool isNumbered = false;
};
} // namespace

void zqMusicPlayer::addTracks(const QStringList& filePaths)
{
    std::vector<Track> tracks(filePaths.begin(), filePaths.end());
    std::stable_sort(tracks.begin(), tracks.end());
    QStringList titles = get_trackList();
    for (const Track& track : tracks) {
        titles.append(track.title);
        m_playlist->addMedia(QUrl::fromLocalFile(track.path));
    }
    if (m_playlist->currentIndex() < 0 && !m_playlist->isEmpty())
        m_playlist->setCurrentIndex(0);
    update_trackList(titles);
}

void zqMusicPlayer::remove(int index)
{
    if (!isInList(index))
        return;
    const int current = m_playlist->currentIndex();
    if (index < current) {
        // Qt would go astray, and tell half of it.
        const QSignalBlocker silence(m_playlist);
        m_playlist->removeMedia(index);
        m_playlist->setCurrentIndex(current - 1);
    } else
        m_playlist->removeMedia(index);
    QStringList titles = get_trackList();
    titles.removeAt(index);
    update_trackList(titles);
    if (m_playlist->currentIndex() >= 0)
        update_currentIndex(m_playlist->currentIndex());
}

QUrl zqMusicPlayer::picture(int index) const
{
    const QFileInfo track(filePath(index));
    const QString path = track.path() + "/" + track.completeBaseName() + ".svg";
    return QFile::exists(path) ? QUrl::fromLocalFile(path) : QUrl();
}

bool zqMusicPlayer::set_currentIndex(int currentIndex)
{
    if (!isInList(currentIndex) || currentIndex == get_currentIndex())
        return false;
    m_playlist->setCurrentIndex(currentIndex);
    return true;
}

void zqMusicPlayer::play(int index)
{
    qDebug() << "play" << index;
    if (!isInList(index))
        return;
    const QString path = filePath(index);
    if (!QFileInfo::exists(path)) {
        const bool isUnwanted = zqDialogs::instance()->confirm(
            tr("Do you want to remove track?"), tr("File doesn't exist. Do you want to remove track from list?"));
        if (filePath(index) != path) // the list may have changed while the user was asked
            return;
        if (isUnwanted) {
            remove(index);
            return;
        }
    }
    if (index != m_playlist->currentIndex())
        m_playlist->setCurrentIndex(index);
    if (get_state() == Playing)
        return;
    if (get_state() == Stopped)
        m_player->open(path);
    m_player->play();
    updateCurrentMedia();
    enter(Playing);
}

void zqMusicPlayer::stop()
{
    if (get_state() == Stopped)
        return;
    m_player->stop();
    decoder()->stop();
    enter(Stopped);
}

void zqMusicPlayer::pause()
{
    if (get_state() != Playing)
        return;
    m_player->pause();
    decoder()->pause();
    enter(Paused);
}

void zqMusicPlayer::next()
{
    const int count = m_playlist->mediaCount();
    const zqPlayMode* mode = m_autoPlayListener->playMode();
    if (count < 2 || (!m_isAutoAppMode && !(mode && mode->get_isRandom()))) {
        nextInSequence();
        return;
    }
    const int others = zqRandomGenerator::instance()->generate(1, count - 1);
    m_playlist->setCurrentIndex((std::max(get_currentIndex(), 0) + others) % count);
}

void zqMusicPlayer::nextInSequence()
{
    if (m_playlist->mediaCount() > 1)
        m_playlist->next();
}

void zqMusicPlayer::previous()
{
    if (m_playlist->mediaCount() > 1)
        m_playlist->previous();
}

void zqMusicPlayer::setMuted(bool muted)
{
    m_player->setMuted(muted);
}

void zqMusicPlayer::setAutoAppMode(bool autoAppMode)
{
    m_isAutoAppMode = autoAppMode;
}

void zqMusicPlayer::enter(State state)
{
    update_state(state);
    // Under autoplay the steps keep to the music of the evening.
    const bool isFollowed = state == Playing && !m_isAutoAppMode;
    zqCore::instance()->task()->setSoundSource(
        isFollowed ? zqVisualizationTask::MusicFile : zqVisualizationTask::LiveInput);
}

void zqMusicPlayer::updateCurrentPos()
{
    // By now the decoder may be another player's.
    if (get_state() != Stopped)
        decoder()->setElapsedTime(m_player->position());
}

void zqMusicPlayer::updateCurrentMedia()
{
    const QString path = filePath(m_playlist->currentIndex());
    qDebug() << "updateCurrentMedia" << path << m_player->position();
    decoder()->start(path, m_player->position());
}

void zqMusicPlayer::onTrackChanged()
{
    if (m_playlist->currentIndex() < 0)
        stop();
    if (get_state() == Stopped)
        return;
    m_player->open(filePath(m_playlist->currentIndex()));
    if (get_state() == Paused)
        return;
    m_player->play();
    updateCurrentMedia();
}

void zqMusicPlayer::onError(const QString& reason)
{
    if (get_state() == Playing || get_isActive())
        zqDialogs::instance()->warn(tr("Error playing file"),
            tr("Can't play file %1. %2").arg(get_trackList().value(m_playlist->currentIndex()), reason));
    stop();
}
