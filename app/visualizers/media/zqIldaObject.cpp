#include "zqIldaObject.h"

#include "zqAnimationBpmDelegator.h"
#include "zqFramekitHelper.h"
#include "zqPreviewHelper.h"
#include "zqProjectionScene.h"
#include "zqRendererOpenlase.h"

#include <QDebug>
#include <QFileInfo>
#include <QMediaPlayer>

#include <algorithm>
#include <cmath>

static constexpr double DefaultFrameMs = 50;

zqIldaObject::zqIldaObject(const QString& filePath, QObject* parent)
    : QObject(parent)
    , m_filePath(filePath)
    , m_pacer(new zqAnimationBpmDelegator(this))
{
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

void zqIldaObject::load()
{
    if (m_isLoaded || m_filePath.isEmpty())
        return;
    m_frames = loadFrameList(m_filePath);
    m_pacer->setFrameCount(m_frames.size());
    m_isLoaded = true;
}

void zqIldaObject::unload()
{
    m_frames = {};
    m_isLoaded = false;
}

int zqIldaObject::frameSize() const
{
    return int(m_isLoaded ? m_frames.size() : loadFrameList(m_filePath).size());
}

void zqIldaObject::start()
{
    load();
    m_loopsPlayed = 0;
    m_isPlaying = true;
    m_pacer->start();

    const QFileInfo show(m_filePath);
    const QString music = show.absolutePath() + "/" + show.baseName() + ".mp3";
    if (m_filePath.isEmpty() || !QFile::exists(music))
        return;
    qDebug() << "ILD music found" << music;
    m_pacer->setEnabled(false);
    // A player takes its time to come up, and the output waits for whoever starts: so it comes a turn later.
    QMetaObject::invokeMethod(
        this, [this, music] { startMusic(music); }, Qt::QueuedConnection);
}

void zqIldaObject::startMusic(const QString& path)
{
    if (!m_isPlaying)
        return;
    if (!m_musicPlayer)
        m_musicPlayer = std::make_unique<QMediaPlayer>();
    m_musicPlayer->setMedia(QUrl::fromLocalFile(path));
    qDebug() << "Play ILD music" << m_musicPlayer->media().request().url();
    m_musicPlayer->play();
}

void zqIldaObject::stop()
{
    m_isPlaying = false;
    m_pacer->stop();
    unload();
    m_isFinished = false;
    if (!m_musicPlayer || m_musicPlayer->state() != QMediaPlayer::PlayingState)
        return;
    qDebug() << "Stop ILD music" << m_musicPlayer->media().request().url();
    m_musicPlayer->stop();
    m_musicPlayer.release()->deleteLater();
}

void zqIldaObject::restart()
{
    m_loopsPlayed = 0;
    m_pacer->start();
}

void zqIldaObject::setBaseFrameDuration(double frameDurationMs)
{
    if (std::isfinite(frameDurationMs) && frameDurationMs > 0)
        m_pacer->setFps(float(1000 / frameDurationMs));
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
    const auto current = size_t(m_pacer->currentFrame());
    if (m_isFinished || current >= m_frames.size() || m_frames[current].empty())
        return;
    // Shows are made for the beam: they slow down and rest where it needs it.
    renderer->setFrameModes(zqRendererOpenlase::SkipStillDimming | zqRendererOpenlase::SkipSpeedLimit);

    const std::vector<OLPoint>& frame = m_frames[current];
    renderer->begin(OL_LINESTRIP);
    for (const OLPoint& point : frame)
        renderer->vertex(point.x, point.y, point.color);
    renderer->end();
}

static bool isLit(const std::vector<OLPoint>& frame)
{
    return std::any_of(frame.begin(), frame.end(), [](const OLPoint& point) { return point.color != 0; });
}

QImage zqIldaObject::getScreenshot() const
{
    const Frames frames = loadFrameList(m_filePath);
    if (frames.empty())
        return {};
    // The middle one, or the next that is not dark.
    const auto middle = frames.begin() + int(frames.size() / 2);
    const auto lit = std::find_if(middle, frames.end(), isLit);
    return zqPreviewHelper::drawLaserImageFromPoints(lit != frames.end() ? *lit : *middle);
}
