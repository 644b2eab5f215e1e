#include "zqIldaObject.h"

#include "zqAnimationBpmDelegator.h"
#include "zqFramekitHelper.h"
#include "zqHeardTrack.h"
#include "zqIldaFrameDrawer.h"
#include "zqPreviewHelper.h"
#include "zqProjectionScene.h"

#include <QDebug>
#include <QDir>
#include <QFileInfo>
#include <QMutex>

#include <algorithm>
#include <cmath>
#include <malloc.h>
#include <utility>

static constexpr double DefaultFrameMs = 50;
static constexpr int MusicWatchMs = 16;
static constexpr size_t LongShowPoints = 500000;
static constexpr size_t PiecePoints = 300000; ///< 5 MB

zqIldaObject::zqIldaObject(const QString& filePath, QObject* parent)
    : QObject(parent)
    , m_filePath(filePath)
    , m_pacer(new zqAnimationBpmDelegator(this))
    , m_music(new zqHeardTrack(this))
    , m_musicWatch(this)
{
    m_music->setAnalysed(true);
    m_musicWatch.setInterval(MusicWatchMs);
    connect(&m_musicWatch, &QTimer::timeout, this, &zqIldaObject::watchMusic);
    connect(m_music, &zqHeardTrack::finished, this, [this] {
        if (lastsAsLongAsMusic())
            playMusic(0);
    });
    connect(m_pacer, &zqAnimationBpmDelegator::finished, this, &zqIldaObject::onFinished);
    setBaseFrameDuration(DefaultFrameMs);
}

zqIldaObject::~zqIldaObject() = default;

zqIldaObject::Frames zqIldaObject::loadFrameList(const QString& path)
{
    const auto endsWith = [&path](const char* ending) {
        return path.endsWith(QLatin1String(ending), Qt::CaseInsensitive);
    };
    if (endsWith(".ild") || endsWith(".ild.zqs"))
        return zqFramekitHelper::convertFramekitToOpenlase(zqFramekitHelper::readIldaFile(path));

    Frames strokes;
    zqProjectionScene drawing;
    if (endsWith(".zqdr1") && drawing.loadFile(path))
        for (zqProjectionLayer& layer : drawing.layers)
            std::move(layer.polylines.begin(), layer.polylines.end(), std::back_inserter(strokes));
    return strokes;
}

/// Many programs end a file with dark frames, with which a still picture would flash.
zqIldaObject::Frames zqIldaObject::read(const QString& path)
{
    const auto isLit = [](const std::vector<OLPoint>& frame) {
        return std::any_of(frame.begin(), frame.end(), [](const OLPoint& point) { return point.color != 0; });
    };
    Frames frames = loadFrameList(path);
    const auto first = std::find_if(frames.begin(), frames.end(), isLit);
    if (first != frames.end() && std::none_of(first + 1, frames.end(), isLit))
        frames = {*first};
    return frames;
}

void zqIldaObject::take(Frames frames)
{
    m_frames = std::move(frames);
    m_isLoaded = true;
}

/// The allocator lets no thread in while it returns memory to the system, the window's neither: piece by piece, nobody
/// waits for long.
void zqIldaObject::giveBack(Frames& frames)
{
    while (!frames.empty()) {
        for (size_t points = 0; points < PiecePoints && !frames.empty(); frames.pop_back())
            points += frames.back().size();
        malloc_trim(0);
    }
}

/// A long show is hundreds of megabytes. To free them takes its time, and the allocator would keep that much for every
/// thread that once read one.
void zqIldaObject::discard(Frames frames)
{
    size_t points = 0;
    for (const std::vector<OLPoint>& frame : frames)
        points += frame.size();
    if (points >= LongShowPoints)
        QThreadPool::globalInstance()->start(
            [discarded = std::make_shared<Frames>(std::move(frames))] { giveBack(*discarded); });
}

void zqIldaObject::load()
{
    if (!needsLoading())
        return;
    take(read(m_filePath));
}

void zqIldaObject::loadAside()
{
    if (!needsLoading())
        return;
    m_loading.start([path = m_filePath] { return read(path); },
        [this](Frames frames) {
            take(std::move(frames));
            QMetaObject::invokeMethod(this, &zqIldaObject::beginIfLoaded, Qt::QueuedConnection);
        });
}

void zqIldaObject::unload()
{
    m_loading.cancel();
    m_isLoaded = false;
    discard(std::exchange(m_frames, {}));
}

int zqIldaObject::frameSize() const
{
    return int(m_isLoaded ? m_frames.size() : read(m_filePath).size());
}

void zqIldaObject::start()
{
    load();
    m_loopsPlayed = 0;
    m_pacer->cue(); // frames are drawn as soon as they are there, a moment before the show begins
    m_isWaiting = true;
    beginIfLoaded();
}

void zqIldaObject::beginIfLoaded()
{
    if (!m_isWaiting || !m_isLoaded)
        return;
    m_isWaiting = false;
    m_pacer->setFrameCount(m_frames.size());
    // A pipe would hold the player for ever, and a device never ends.
    m_hasMusic = !m_frames.empty() && QFileInfo(musicPath(m_filePath)).isFile();
    if (!m_hasMusic) {
        m_pacer->start();
        return;
    }
    playMusic(zqAnimationBpmDelegator::s_isRewinding || isOver() ? 0 : m_music->seconds());
}

QString zqIldaObject::musicPath(const QString& showPath)
{
    const QFileInfo show(showPath);
    const QDir folder = show.absoluteDir();
    const QString name = show.baseName() + ".mp3";
    if (folder.exists(name))
        return folder.filePath(name);
    // Many shows come from systems to which "SHOW.MP3" is the same.
    for (const QString& other : folder.entryList(QDir::Files))
        if (other.compare(name, Qt::CaseInsensitive) == 0)
            return folder.filePath(other);
    return folder.filePath(name);
}

void zqIldaObject::playMusic(double from)
{
    qDebug() << "Play ILD music" << musicPath(m_filePath);
    m_music->play(musicPath(m_filePath), from);
    m_musicWatch.start();
    m_hold.take();
}

void zqIldaObject::stopMusic()
{
    m_hold.giveBack();
    m_musicWatch.stop();
    m_music->stop();
}

bool zqIldaObject::lastsAsLongAsMusic() const
{
    return isPicture() && m_loopCount == ForEver;
}

bool zqIldaObject::isOver() const
{
    return !lastsAsLongAsMusic() && m_music->seconds() * m_fps >= double(m_frames.size());
}

/// Picture and music begin again together.
void zqIldaObject::watchMusic()
{
    if (!isOver())
        return;
    onFinished();
    if (m_isFinished)
        stopMusic();
    else
        playMusic(0);
}

int zqIldaObject::currentFrame() const
{
    if (isPicture())
        return 0;
    return m_hasMusic ? int(m_music->seconds() * m_fps) : m_pacer->currentFrame();
}

void zqIldaObject::stop()
{
    m_isWaiting = false;
    m_pacer->stop();
    stopMusic();
    unload();
    m_isFinished = false;
}

void zqIldaObject::setBaseFrameDuration(double frameDurationMs)
{
    if (!std::isfinite(frameDurationMs) || frameDurationMs <= 0)
        return;
    m_fps = 1000 / frameDurationMs;
    m_pacer->setFps(float(m_fps));
}

void zqIldaObject::setDirectionCtrl(zqVisDirectionCtrl* directionCtrl)
{
    m_pacer->setDirectionCtrl(directionCtrl);
}

void zqIldaObject::onFinished()
{
    if (m_loopCount == ForEver || ++m_loopsPlayed < m_loopCount)
        return;
    m_loopsPlayed = 0;
    m_isFinished = true;
    emit finished();
}

void zqIldaObject::draw(zqRendererOpenlase* renderer) const
{
    if (!m_isLoaded || m_isFinished)
        return;
    const auto current = size_t(currentFrame());
    if (current < m_frames.size() && !m_frames[current].empty())
        zqIldaFrameDrawer::draw(renderer, m_frames[current]);
}

QImage zqIldaObject::getScreenshot() const
{
    // Previews are drawn on several threads, and a long show takes 30 MB while it is read: one after the other.
    static QMutex reading;
    QMutexLocker lock(&reading);
    const framekit::Frame frame = zqFramekitHelper::readIldaPicture(m_filePath);
    lock.unlock();
    if (frame.points.empty())
        return {};
    return zqPreviewHelper::drawLaserImageFromPolylines(zqFramekitHelper::convertFramekitToOpenlase({frame}));
}
