#include "zqSvgVisualizer.h"

#include "zqPreviewHelper.h"
#include "zqRendererOpenlase.h"
#include "zqSvgReader.h"
#include "zqSvgTracerObject.h"
#include "zqTools.h"

#include <QFileInfo>
#include <QPointer>

#include <algorithm>
#include <cmath>

static const QString EmblemFile = QStringLiteral("/svg/test/quarrix-red.svg");

/// Those that still hold their drawing but are not on show, the latest last. Main thread.
static QList<QPointer<zqSvgVisualizer>> s_rested;

static constexpr float SmallestDrawing = 0.5f; ///< laser units
static constexpr float SlowestBeam = 0.02f; ///< laser units a point
static constexpr int LeastFps = 25;
static constexpr float LitShare = 0.7f; ///< of a frame; the ways between the lines and the corners take the rest

zqSvgVisualizer::zqSvgVisualizer(const QString& filePath, bool loadNow)
    : m_filePath(filePath.isEmpty() ? zqTools::resourceDir() + EmblemFile : filePath)
{
    m_isMusicAware = false;
    setPosition({1, 1});
    if (loadNow)
        reset();
}

zqSvgVisualizer::~zqSvgVisualizer() = default;

/// As it lies on its page; a speck there would be but a bright spot, and fills the picture instead.
static zqBezierCurveObject load(const QString& path)
{
    const zqBezierCurveObject drawing = zqSvgReader::loadSvg(path, zqSvgReader::FitPage);
    const bool isSpeck = std::max(drawing.dim().width(), drawing.dim().height()) < SmallestDrawing;
    return isSpeck && !drawing.isEmpty() ? zqSvgReader::loadSvg(path, zqSvgReader::FitDrawing) : drawing;
}

zqSvgVisualizer::Drawing zqSvgVisualizer::read(const QString& path)
{
    const zqBezierCurveObject curves = load(path);
    return {zqBezierCurveDrawer().getDrawingData(curves, false), std::make_unique<zqSvgTracerObject>(curves.data()),
        curves.isCut()};
}

void zqSvgVisualizer::show(Drawing drawing)
{
    const QMutexLocker lock(&m_mutex);
    std::swap(m_drawing, drawing);
    m_drawing.tracer->updateTraceDuration(m_traceSeconds);
    m_drawing.tracer->updateTraceFade(m_traceFade);
    m_isCut = m_drawing.isCut;
    m_isBeamSet = false;
    m_isLoaded = true;
}

void zqSvgVisualizer::reset()
{
    m_loading.cancel();
    m_loadedTime = QFileInfo(m_filePath).lastModified();
    show(read(m_filePath));
}

QString zqSvgVisualizer::visualizerName() const
{
    return QFileInfo(m_filePath).completeBaseName();
}

bool zqSvgVisualizer::isValid() const
{
    const QMutexLocker lock(&m_mutex);
    return !m_drawing.lines.empty();
}

void zqSvgVisualizer::prepare()
{
    if (m_isLoaded && !isValid())
        forget(); // a disk may have stalled: it is read again
    const QDateTime time = QFileInfo(m_filePath).lastModified();
    const bool isGone = !time.isValid();
    if ((m_isLoaded || m_loading.isStarted()) && (isGone || time == m_loadedTime))
        return;
    m_loadedTime = time;
    m_loading.cancel();
    m_isLoaded = false;
    m_loading.start([path = m_filePath] { return read(path); }, [this](Drawing drawing) { show(std::move(drawing)); });
}

static float lengthOf(const zqBezierCurveDrawer::Polylines& lines)
{
    float length = 0;
    for (const auto& line : lines)
        for (size_t i = 1; i < line.size(); ++i)
            length += std::hypot(line[i].x - line[i - 1].x, line[i].y - line[i - 1].y);
    return length;
}

void zqSvgVisualizer::forget()
{
    m_loading.cancel();
    m_isLoaded = false;
    const QMutexLocker lock(&m_mutex);
    m_drawing = {};
}

void zqSvgVisualizer::onShouldStop()
{
    s_rested.removeAll(this);
    s_rested.append(this);
    if (s_rested.size() <= KeptDrawings)
        return;
    if (zqSvgVisualizer* oldest = s_rested.takeFirst())
        oldest->forget();
}

void zqSvgVisualizer::onShouldStart()
{
    s_rested.removeAll(this);
    if (!m_isLoaded && !m_loading.isStarted())
        reset();
    m_isBeamSet = false;
}

/// A drawing of few lines takes its time, and is the brighter for it.
void zqSvgVisualizer::setBeamSpeed()
{
    m_renderer->setRenderParamsBezier();
    OLRenderParams params = m_renderer->renderParams();
    const float filling = lengthOf(m_drawing.lines) / (LitShare * float(params.max_framelen));
    params.on_speed = std::min(std::max(filling, SlowestBeam), params.on_speed);
    params.render_flags |= OL_RENDER_SMOOTH | OL_RENDER_THINNED;
    params.max_framelen = m_renderer->rate() / LeastFps;
    m_renderer->setRenderParams(&params);
}

void zqSvgVisualizer::draw()
{
    const QMutexLocker lock(&m_mutex);
    if (!m_isBeamSet.exchange(true))
        setBeamSpeed();
    if (m_isTrace && m_drawing.tracer)
        m_drawing.tracer->innerDraw(m_renderer);
    else
        zqBezierCurveDrawer().innerDraw(m_renderer, m_drawing.lines, {});
}

QImage zqSvgVisualizer::createPreview()
{
    const zqBezierCurveObject drawing = load(m_filePath);
    m_isCut = drawing.isCut();
    return drawing.isEmpty() ? QImage() : zqPreviewHelper::drawLaserImageFromBezier(drawing);
}

bool zqSvgVisualizer::set_isTrace(const bool& isTrace)
{
    if (m_isTrace.exchange(isTrace) == isTrace)
        return false;
    emit isTraceChanged(isTrace);
    return true;
}

void zqSvgVisualizer::updateTraceDuration(int seconds)
{
    const QMutexLocker lock(&m_mutex);
    if (!m_isTrace)
        return;
    m_traceSeconds = seconds;
    if (m_drawing.tracer)
        m_drawing.tracer->updateTraceDuration(seconds);
}

void zqSvgVisualizer::updateTraceFade(int seconds)
{
    const QMutexLocker lock(&m_mutex);
    if (!m_isTrace)
        return;
    m_traceFade = seconds;
    if (m_drawing.tracer)
        m_drawing.tracer->updateTraceFade(seconds);
}
