#include "zqAnimationBpmDrawer.h"

#include "zqAnimationBpmDelegator.h"
#include "zqBezierCurveDrawer.h"
#include "zqColorEffect.h"
#include "zqMaths.h"
#include "zqPreviewHelper.h"
#include "zqTools.h"

#include <QDebug>
#include <QThreadPool>

#include <algorithm>
#include <memory>
#include <utility>

static constexpr unsigned FigureColor = 0xFF0000; ///< of animations without colours

zqAnimationBpmDrawer::zqAnimationBpmDrawer(const QString& filePath, QObject* parent)
    : QObject(parent)
    , m_filePath(filePath)
    , m_pacer(new zqAnimationBpmDelegator(this))
{
    m_pacer->stayOnBeat(); // who dances beside it looks wrong
}

void zqAnimationBpmDrawer::loadAnimation()
{
    if (!needsLoading())
        return;
    m_animation.load(m_filePath);
    m_isLoaded = true;
    setPace();
}

void zqAnimationBpmDrawer::loadAside()
{
    if (!needsLoading())
        return;
    m_loading.start(
        [path = m_filePath] {
            zqAnimationSequenceBezier animation;
            animation.load(path);
            return animation;
        },
        [this](zqAnimationSequenceBezier animation) {
            m_animation = std::move(animation);
            m_isLoaded = true;
            QMetaObject::invokeMethod(this, &zqAnimationBpmDrawer::setPace, Qt::QueuedConnection);
        });
}

void zqAnimationBpmDrawer::setPace()
{
    if (!m_isLoaded)
        return;
    m_pacer->setFrameCount(m_animation.frames().size());
    m_pacer->setBpm(m_animation.bpm);
    m_pacer->setFps(m_animation.fps);
}

void zqAnimationBpmDrawer::unloadAnimation()
{
    m_loading.cancel();
    m_isLoaded = false;
    // Tens of thousands of paths: to free them here would hold the window and the beam.
    const auto discarded = std::make_shared<zqAnimationSequenceBezier>(std::exchange(m_animation, {}));
    QThreadPool::globalInstance()->start([discarded] { *discarded = {}; });
}

void zqAnimationBpmDrawer::setDirectionCtrl(zqVisDirectionCtrl* directionCtrl)
{
    m_pacer->setDirectionCtrl(directionCtrl);
}

void zqAnimationBpmDrawer::start()
{
    loadAnimation();
    m_pacer->start();
}

void zqAnimationBpmDrawer::stop()
{
    m_pacer->stop();
    unloadAnimation();
}

void zqAnimationBpmDrawer::draw(zqRendererOpenlase* renderer)
{
    if (!m_isLoaded)
        return;
    m_animation.firstColor = m_animation.insideColor = m_animation.outsideColor = FigureColor;
    m_animation.drawFrame(renderer, m_pacer->currentFrame());
}

static bool hasGradient(const zqAnimationSequenceBezier::Frame& figure)
{
    return std::any_of(
        figure.begin(), figure.end(), [](const zqBezierPath& path) { return path.gradient().isValid(); });
}

static bool isOfOneColor(const zqAnimationSequenceBezier::Frame& figure)
{
    return std::all_of(
        figure.begin(), figure.end(), [&](const zqBezierPath& path) { return path.color() == figure[0].color(); });
}

/// A dancer of one colour is shown in all of them, as effects colour it on stage.
static void paintRainbow(zqBezierCurveDrawer::Polylines& lines, const zqRect& laserBox)
{
    const zqColorEffectThree rainbow;
    const zqRect box = zqMaths::laserToUnitedCoords(laserBox);
    for (auto& line : lines)
        for (OLPoint& point : line)
            point.color = rainbow.getColor({point.x, point.y}, box);
}

QImage zqAnimationBpmDrawer::createPreview() const
{
    zqAnimationSequenceBezier animation;
    animation.load(m_filePath);
    if (animation.frames().empty()) {
        qWarning() << "Can't create preview for " << m_filePath;
        return {};
    }

    zqAnimationSequenceBezier::Frame figure = animation.frames()[animation.frames().size() / 2];
    const bool isPlain = !hasGradient(figure) && isOfOneColor(figure);
    if (isPlain && !figure.empty() && figure[0].color() == 0)
        for (zqBezierPath& path : figure)
            path.setColor(FigureColor);

    const zqBezierCurveObject object(std::move(figure));
    const zqBezierCurveDrawer drawer;
    zqBezierCurveDrawer::Polylines lines = animation.renderAlg() == zqAnimationSequenceBezier::BezierStrips
        ? drawer.getBezierData(object, false)
        : drawer.getDrawingData(object, false);
    if (isPlain && m_filePath.startsWith(zqTools::resourceDir() + "/dancers/", Qt::CaseInsensitive))
        paintRainbow(lines, object.dim());
    return zqPreviewHelper::drawLaserImageFromPolylines(lines);
}
