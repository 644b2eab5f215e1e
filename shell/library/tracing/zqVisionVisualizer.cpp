#include "zqVisionVisualizer.h"

#include "FilterColorize.h"
#include "zqPreviewHelper.h"
#include "zqRendererOpenlase.h"
#include "zqSettingsWrapper.h"

#include <QFileInfo>

static constexpr int TracedSize = 480; ///< pixels
static constexpr int UsualQuality = 100; ///< percent
static constexpr int MostQuality = 300;
static constexpr unsigned TracedColor = 0xFFFFFF;
static constexpr int SlowestFps = 42; ///< the beam hurries rather than show fewer frames a second

/// One for all: it keeps nothing from point to point.
static FilterColorize* colourWheel()
{
    static FilterColorize wheel;
    return &wheel;
}

static QString qualityKey(const QString& path)
{
    return "visualizers/" + path + "/quality";
}

static int savedQuality(const QString& path)
{
    const int quality = appSettings()->value(qualityKey(path), UsualQuality).toInt();
    return quality < 1 || quality > MostQuality ? UsualQuality : quality;
}

zqVisionVisualizer::zqVisionVisualizer(const QString& filePath)
    : m_filePath(filePath)
    , m_quality(savedQuality(filePath))
{
    m_isMusicAware = false;
    setPosition({1, 1});
    setPixelShader(colourWheel());
    m_worker.setMaxThreadCount(1);
}

zqVisionVisualizer::~zqVisionVisualizer()
{
    m_worker.clear();
}

QString zqVisionVisualizer::visualizerName() const
{
    return m_filePath.isEmpty() ? "Vision" : QFileInfo(m_filePath).completeBaseName();
}

bool zqVisionVisualizer::isValid() const
{
    const QMutexLocker lock(&m_mutex);
    return !m_curves.empty();
}

void zqVisionVisualizer::setDataPoints(Curves curves)
{
    const QMutexLocker lock(&m_mutex);
    m_curves.swap(curves);
}

/// Unless it is done: neither the file nor the detail has changed. What waits in the queue is out of date by now.
void zqVisionVisualizer::traceAside()
{
    if (m_filePath.isEmpty())
        return;
    m_worker.clear();
    m_worker.start([this] {
        const QDateTime time = QFileInfo(m_filePath).lastModified();
        if (!time.isValid() && m_tracedTime.isValid())
            return; // the file has gone, its lines are still here
        const int quality = m_quality;
        if (time == m_tracedTime && quality == m_tracedQuality)
            return;
        if (time != m_tracedTime || m_picture.empty())
            m_picture = zqVisionImageProcessor::readImageFile(TracedSize, m_filePath);
        m_tracedTime = m_picture.empty() ? QDateTime() : time; // a disk may have stalled: it is read again
        m_tracedQuality = quality;
        setDataPoints(zqVisionImageProcessor::processImage(TracedSize, m_picture, quality));
        m_isTraced = true;
    });
}

/// The lines are enough to show it again; a folder of photos would take hundreds of megabytes.
void zqVisionVisualizer::onShouldStop()
{
    m_worker.start([this] { m_picture.release(); });
}

void zqVisionVisualizer::setImageProcessorQuality(int quality)
{
    appSettings()->setValue(qualityKey(m_filePath), quality);
    m_quality = quality;
    traceAside();
}

void zqVisionVisualizer::onShouldStart()
{
    OLRenderParams params;
    params.rate = m_renderer->rate();
    params.on_speed = 1.0f / 30;
    params.off_speed = 0.04f;
    params.start_wait = 3;
    params.start_dwell = params.end_dwell = params.end_wait = 1; // none in curves, it would dot them
    params.corner_dwell = 2;
    params.curve_angle = 0.866158f;
    params.max_framelen = params.rate / SlowestFps;
    m_renderer->setRenderParams(&params);
}

void zqVisionVisualizer::draw()
{
    const QMutexLocker lock(&m_mutex);
    for (const auto& curve : m_curves) {
        m_renderer->begin(OL_LINESTRIP);
        for (const cv::Point2f& point : curve)
            m_renderer->vertex(point.x, point.y, TracedColor);
        m_renderer->end();
    }
}

QImage zqVisionVisualizer::createPreview()
{
    zqVertexFrame points;
    for (const auto& curve : zqVisionImageProcessor::processImageFile(TracedSize, m_filePath, m_quality)) {
        points.emplace_back(curve.front().x, curve.front().y);
        for (const cv::Point2f& point : curve) {
            points.emplace_back(point.x, point.y, 1, 1, 1);
            colourWheel()->process(points.back());
        }
    }
    return points.empty() ? QImage() : zqPreviewHelper::drawLaserImageFromVerts(points);
}
