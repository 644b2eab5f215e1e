#include "zqVision.h"

#include "zqCaptureDesktop.h"
#include "zqCore.h"
#include "zqImageHelper.h"
#include "zqVisualizationTask.h"

#include <QDebug>

static constexpr int CameraSize = 480; ///< pixels
static constexpr int FramesPerSecond = 30;
static constexpr int CameraFps = 60; ///< as fresh as it can be
static constexpr int PreviewSize = 300; ///< pixels

zqVision::zqVision(zqCaptureCameraImpl* cameras)
    : m_desktop(new zqCaptureDesktop)
    , m_camera(cameras)
{
    m_camera.setFrameRate(FramesPerSecond);
    m_camera.setCameraSettings(-1, -1, CameraFps, -1);
    m_camera.setOutputFormat(CameraSize, true);
    const auto show = [this](Mode source) {
        return [=](int size, const cv::Mat& frame) {
            showFrame(source, size, frame);
        };
    };
    const auto fail = [this](Mode source) {
        return [=](const QString& text) {
            onError(source, text);
        };
    };
    connect(&m_camera, &zqCaptureCamera::sendCaptureFrame, this, show(Webcam), Qt::DirectConnection);
    connect(&m_camera, &zqCaptureCamera::cameraCounted, this, &zqVision::sendCameraCount);
    connect(&m_camera, &zqCaptureCamera::error, this, fail(Webcam), Qt::DirectConnection);

    connect(m_desktop, &zqCaptureDesktop::sendCaptureFrame, this, show(Desktop), Qt::DirectConnection);
    connect(m_desktop, &zqCaptureDesktop::sendStatusText, this, fail(Desktop), Qt::DirectConnection);
    m_desktop->moveToThread(&m_desktopThread);
    connect(&m_desktopThread, &QThread::finished, m_desktop, &QObject::deleteLater);
    m_desktopThread.start();
}

zqVision::~zqVision()
{
    m_desktopThread.quit();
    m_desktopThread.wait();
}

QImage zqVision::getLastImage() const
{
    const QMutexLocker lock(&m_mutex);
    return m_lastImage;
}

void zqVision::start()
{
    zqCore::instance()->task()->setVisualizer(&m_visualizer, 0);
}

bool zqVision::setMode(Mode mode)
{
    if (m_mode == mode)
        return false;
    qDebug() << "Apply vision mode" << mode;
    m_mode = mode;
    clearLaser();
    clearPreview();
    QMetaObject::invokeMethod(
        m_desktop, mode == Desktop ? &zqCaptureDesktop::startCapture : &zqCaptureDesktop::stopCapture);
    mode == Webcam ? m_camera.startCapture() : m_camera.stopCapture();
    return true;
}

void zqVision::retryCamera()
{
    if (m_mode == Webcam && !m_camera.isCaptureStarted())
        m_camera.startCapture();
}

void zqVision::setPreviewOutputEnabled(bool isEnabled)
{
    if (m_isPreviewEnabled.exchange(isEnabled) && !isEnabled)
        clearPreview();
}

void zqVision::setLaserOutputEnabled(bool isEnabled)
{
    if (m_isLaserEnabled.exchange(isEnabled) && !isEnabled)
        clearLaser();
}

void zqVision::setDesktopDimensionsPosZoom(float posx, float posy, float zoomx, float zoomy)
{
    QMetaObject::invokeMethod(
        m_desktop, [=, desktop = m_desktop] { desktop->setCaptureDimensionsPosZoom(posx, posy, zoomx, zoomy); });
}

void zqVision::clearPreview()
{
    {
        const QMutexLocker lock(&m_mutex);
        m_lastImage = {};
    }
    announcePicture();
}

void zqVision::announcePicture()
{
    m_news.spread(this, [this] { emit imageAvailable(); });
}

void zqVision::clearLaser()
{
    const QMutexLocker lock(&m_mutex);
    m_visualizer.setDataPoints({});
}

static QImage previewOf(const cv::Mat& frame)
{
    return zqImageHelper::QImageFromMat(frame).scaled(
        PreviewSize, PreviewSize, Qt::KeepAspectRatio, Qt::SmoothTransformation);
}

/// The desktop has no noise.
zqVisionVisualizer::Curves zqVision::outlines(Mode source, int size, const cv::Mat& frame)
{
    return zqVisionImageProcessor::processImage(size, source == Webcam ? m_calmPicture.next(frame) : frame, m_quality);
}

void zqVision::showFrame(Mode source, int size, const cv::Mat& frame)
{
    // Both take their time, and nobody may wait for them.
    const QImage picture = m_isPreviewEnabled ? previewOf(frame) : QImage();
    const auto curves = m_isLaserEnabled ? outlines(source, size, frame) : zqVisionVisualizer::Curves();
    {
        const QMutexLocker lock(&m_mutex);
        if (m_mode != source)
            return;
        m_lastImage = m_isPreviewEnabled ? picture : QImage();
        m_visualizer.setDataPoints(m_isLaserEnabled ? curves : zqVisionVisualizer::Curves());
    }
    if (!picture.isNull())
        announcePicture();
    if (m_hasFailed.exchange(false))
        report(source, {});
}

void zqVision::onError(Mode source, const QString& text)
{
    if (m_mode != source)
        return;
    clearLaser();
    clearPreview();
    m_hasFailed = true;
    report(source, text);
}

/// The source may be another one by the time the main thread hears of it.
void zqVision::report(Mode source, const QString& text)
{
    QMetaObject::invokeMethod(this, [=] {
        if (m_mode == source)
            emit sendStatusText(text);
    });
}
