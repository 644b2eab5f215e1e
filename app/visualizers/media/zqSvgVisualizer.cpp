#include "zqSvgVisualizer.h"

#include "zqPreviewHelper.h"
#include "zqRendererOpenlase.h"
#include "zqSvgReader.h"
#include "zqSvgTracerObject.h"
#include "zqTools.h"

#include <QFileInfo>

#include <algorithm>
#include <cmath>

static const QString EmblemFile = QStringLiteral("/svg/test/quarrix-red.svg");

static constexpr float SlowestBeam = 0.02f; ///< laser units a point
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

zqBezierCurveObject zqSvgVisualizer::load()
{
    zqBezierCurveObject drawing = zqSvgReader::loadSvg(m_filePath, zqSvgReader::FitPage);
    m_isCut = drawing.isCut();
    return drawing;
}

void zqSvgVisualizer::reset()
{
    m_loadedTime = QFileInfo(m_filePath).lastModified();
    const zqBezierCurveObject drawing = load();
    auto lines = zqBezierCurveDrawer().getDrawingData(drawing, true);
    auto tracer = std::make_unique<zqSvgTracerObject>(drawing.data());

    const QMutexLocker lock(&m_mutex);
    m_lines.swap(lines);
    m_tracer.swap(tracer);
    m_isLoaded = true;
}

QString zqSvgVisualizer::visualizerName() const
{
    return QFileInfo(m_filePath).completeBaseName();
}

bool zqSvgVisualizer::isValid() const
{
    const QMutexLocker lock(&m_mutex);
    return !m_lines.empty();
}

void zqSvgVisualizer::prepare()
{
    if (!m_isLoaded || QFileInfo(m_filePath).lastModified() != m_loadedTime)
        reset();
}

static float lengthOf(const zqBezierCurveDrawer::Polylines& lines)
{
    float length = 0;
    for (const auto& line : lines)
        for (size_t i = 1; i < line.size(); ++i)
            length += std::hypot(line[i].x - line[i - 1].x, line[i].y - line[i - 1].y);
    return length;
}

void zqSvgVisualizer::onShouldStart()
{
    if (!m_isLoaded)
        reset();
    if (!m_renderer)
        return;
    m_renderer->setRenderParamsBezier();
    // A drawing of few lines takes its time, and is the brighter for it.
    OLRenderParams params = m_renderer->renderParams();
    const float filling = lengthOf(m_lines) / (LitShare * float(params.max_framelen));
    params.on_speed = std::min(std::max(filling, SlowestBeam), params.on_speed);
    params.render_flags |= OL_RENDER_SMOOTH;
    m_renderer->setRenderParams(&params);
}

void zqSvgVisualizer::draw()
{
    const QMutexLocker lock(&m_mutex);
    if (m_isTrace && m_tracer)
        m_tracer->innerDraw(m_renderer);
    else
        zqBezierCurveDrawer().innerDraw(m_renderer, m_lines, {});
}

QImage zqSvgVisualizer::createPreview()
{
    const zqBezierCurveObject drawing = load();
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
    if (m_isTrace && m_tracer)
        m_tracer->updateTraceDuration(seconds);
}

void zqSvgVisualizer::updateTraceFade(int seconds)
{
    const QMutexLocker lock(&m_mutex);
    if (m_isTrace && m_tracer)
        m_tracer->updateTraceFade(seconds);
}
