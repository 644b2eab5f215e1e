#include "zqLightPaintingVis.h"

#include "openlase.h"
#include "zqRendererOpenlase.h"
#include "zqVisionImageProcessor.h"

#include <QDebug>
#include <QImageReader>

#include <opencv2/imgproc.hpp>

#include <algorithm>

static constexpr int PointsPerLine = 800;
static constexpr int RowsPerSecond = 30;
static constexpr int MostRows = 3600; ///< thirty a second, for the longest sweep
static constexpr qint64 MostPixelsInMemory = 100'000'000; ///< larger ones are made smaller while they are read
static constexpr unsigned FrameColor = 0xFFFFFF;

zqLightPaintingVis::zqLightPaintingVis()
{
    m_isMusicAware = false;
    setPosition({1, 1});
}

QImage zqLightPaintingVis::loadFromFilePath(const QString& path)
{
    const QString refusal = zqVisionImageProcessor::whyRefused(path);
    if (!refusal.isEmpty()) {
        qWarning().noquote() << refusal;
        return {};
    }
    QImageReader reader(path);
    reader.setDecideFormatFromContent(true);
    reader.setAutoTransform(true);
    const QSize size = reader.size();
    if (qint64(size.width()) * size.height() > MostPixelsInMemory)
        reader.setScaledSize((size / 4).expandedTo({1, 1}));
    // Colours are taken as they are stored, whatever their opacity.
    QImage image = reader.read().convertToFormat(QImage::Format_ARGB32);
    if (image.isNull()) {
        qDebug() << "m_image  empty" << path << reader.errorString();
        return {};
    }
    const qint64 rows = qint64(PointsPerLine) * image.height() / image.width();
    QImage scaled(PointsPerLine, int(std::clamp<qint64>(rows, 1, MostRows)), QImage::Format_ARGB32);
    const cv::Mat from(image.height(), image.width(), CV_8UC4, image.bits(), size_t(image.bytesPerLine()));
    cv::Mat to(scaled.height(), scaled.width(), CV_8UC4, scaled.bits(), size_t(scaled.bytesPerLine()));
    const bool isShrinking = image.width() > scaled.width();
    cv::resize(from, to, to.size(), 0, 0, isShrinking ? cv::INTER_AREA : cv::INTER_CUBIC);
    return scaled;
}

void zqLightPaintingVis::setPicture(const QImage& picture)
{
    const QMutexLocker lock(&m_mutex);
    m_picture = picture;
    m_elapsed = 0;
}

bool zqLightPaintingVis::hasPicture() const
{
    const QMutexLocker lock(&m_mutex);
    return !m_picture.isNull();
}

void zqLightPaintingVis::restart(bool isRunning)
{
    const QMutexLocker lock(&m_mutex);
    m_isProcessRunning = isRunning;
    m_elapsed = 0;
}

void zqLightPaintingVis::setBlankDuration(int seconds)
{
    const QMutexLocker lock(&m_mutex);
    m_blankSeconds = seconds;
}

void zqLightPaintingVis::setProcessDuration(int seconds)
{
    const QMutexLocker lock(&m_mutex);
    m_processSeconds = seconds;
}

void zqLightPaintingVis::draw()
{
    const QMutexLocker lock(&m_mutex);
    if (m_picture.isNull())
        return;
    const float aspect = float(m_picture.width()) / float(m_picture.height());
    const float halfWidth = std::min(aspect, 1.0f);
    const float halfHeight = std::min(1 / aspect, 1.0f);
    if (!m_isProcessRunning) {
        m_renderer->setRenderParamsQuality();
        m_renderer->rect(-halfWidth, -halfHeight, 2 * halfWidth, 2 * halfHeight, FrameColor);
        return;
    }
    const double progress = (m_elapsed - m_blankSeconds) / m_processSeconds;
    if (progress > 0 && progress < 1)
        drawRow(progress, halfWidth, halfHeight);
    // The laser's own time: when a frame comes late, the picture has no gap there.
    m_elapsed = progress > 1 ? 0 : m_elapsed + m_renderer->getLastFrameDeltaSeconds();
}

/// Single points: a line would take two for each, and fewer rows would fit into a second. Each gets the same time,
/// however many are lit, and the dark at both ends fills up the row's.
void zqLightPaintingVis::drawRow(double progress, float halfWidth, float halfHeight)
{
    const auto* row = reinterpret_cast<const QRgb*>(m_picture.constScanLine(int(progress * m_picture.height())));
    const float y = halfHeight * float(1 - 2 * progress);
    const int darkPoints = (m_renderer->rate() / RowsPerSecond - PointsPerLine) / 2;
    m_renderer->setRenderParamsRaw();
    m_renderer->begin(OL_POINTS);
    m_renderer->vertex(-halfWidth, y, 0, darkPoints);
    for (int i = 0; i < PointsPerLine; ++i) {
        const float x = halfWidth * (2 * float(i) / (PointsPerLine - 1) - 1);
        m_renderer->vertex(x, y, row[i] & RGB_MASK);
    }
    m_renderer->vertex(halfWidth, y, 0, darkPoints);
    m_renderer->end();
}
