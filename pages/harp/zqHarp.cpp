#include "zqHarp.h"

#include "harpStrings.h"
#include "zqCore.h"
#include "zqDialogs.h"
#include "zqLaserController.h"
#include "zqVisualizationTask.h"

static constexpr int FrameSize = 640; ///< pixels
static constexpr int FramesPerSecond = 90; ///< as fresh as they can be
static constexpr int CameraFps = 60;

zqHarp::zqHarp(QObject* parent, zqMidiOutput* output, zqCaptureCameraImpl* cameras)
    : QObject(parent)
    , m_player(output, nullptr)
    , m_cameras(cameras)
{
    connect(&m_processor, &zqHarpImageProcessor::sendNotes, this, &zqHarp::recvNotes, Qt::DirectConnection);
    connect(
        &m_processor, &zqHarpImageProcessor::sendPreviewImage, this, &zqHarp::recvPreviewImage, Qt::DirectConnection);
    connect(&m_processor, &zqHarpImageProcessor::sendError, this, &zqHarp::onError);
    // Without the laser every string would count as broken.
    connect(zqCore::instance()->laserController(), &zqLaserController::isActiveChanged, this, [this](bool isLaserOn) {
        if (!isLaserOn)
            endPlaying();
    });
    connect(this, &zqHarp::cameraCounted, this, [this](int count) {
        if (count == 0 || !m_isInterrupted)
            return;
        setPlaying(true);
        m_hasPlayedOn = true;
    });
}

zqHarp::~zqHarp()
{
    m_camera.reset();
    delete m_cameras;
}

/// Only who plays the harp needs its thread.
void zqHarp::createCamera()
{
    m_camera = std::make_unique<zqCaptureCamera>(std::exchange(m_cameras, nullptr));
    m_camera->setOutputFormat(FrameSize, false);
    m_camera->setFrameRate(FramesPerSecond);
    m_camera->setCameraSettings(-1, -1, CameraFps, 0);
    connect(m_camera.get(), &zqCaptureCamera::cameraCounted, this, &zqHarp::cameraCounted);
    connect(m_camera.get(), &zqCaptureCamera::error, this, &zqHarp::onError);
    connect(
        m_camera.get(), &zqCaptureCamera::sendCaptureFrame, &m_processor,
        [this](int, const cv::Mat& frame) { m_processor.processFrame(frame); }, Qt::DirectConnection);
}

bool zqHarp::isCameraWanted() const
{
    return m_isStarted && (m_isPlaying || m_isInterrupted || m_processor.isPreviewEnabled());
}

void zqHarp::openCamera()
{
    if (isCameraWanted() && !m_camera->isCaptureStarted())
        m_camera->startCapture();
}

void zqHarp::closeCamera()
{
    if (!isCameraWanted() && m_camera)
        m_camera->stopCapture();
}

void zqHarp::start()
{
    if (!m_camera)
        createCamera();
    {
        const QMutexLocker lock(&m_mutex);
        m_isStarted = true;
    }
    zqCore::instance()->task()->setVisualizer(&m_visualizer, 0);
    openCamera();
    if (!m_camera->isCaptureStarted())
        m_camera->cameraCountCalculate();
}

void zqHarp::endPlaying()
{
    m_isInterrupted = false;
    setPlaying(false);
}

void zqHarp::stop()
{
    endPlaying();
    {
        const QMutexLocker lock(&m_mutex);
        m_isStarted = false;
        m_lastImage.set({});
    }
    closeCamera();
    emit imageAvailable();
}

void zqHarp::setPlaying(bool isPlaying)
{
    if (m_isPlaying == isPlaying || (isPlaying && !m_isStarted))
        return;
    {
        const QMutexLocker lock(&m_mutex);
        m_isPlaying = isPlaying;
        m_soundingNotes.clear();
        m_player.stop();
        m_visualizer.recvNotes({});
    }
    if (isPlaying) {
        m_isInterrupted = m_hasPlayedOn = false;
        m_processor.start();
        openCamera();
    } else {
        m_processor.stop();
        closeCamera();
    }
    emit playingChanged(isPlaying);
}

void zqHarp::setPreviewEnabled(bool isEnabled)
{
    m_processor.setPreviewEnabled(isEnabled);
    if (isEnabled)
        return openCamera();
    closeCamera();
    m_lastImage.set({});
    emit imageAvailable();
}

void zqHarp::setHorizontal(bool isHorizontal)
{
    if (m_isPlaying)
        return;
    m_visualizer.setHorizontal(isHorizontal);
    m_processor.setHorizontal(isHorizontal);
}

void zqHarp::setMajorScale(bool isMajorScale)
{
    if (m_isPlaying)
        return;
    m_visualizer.setMajorScale(isMajorScale);
    m_processor.setMajorScale(isMajorScale);
}

void zqHarp::setCameraIndex(int index)
{
    if (m_camera)
        m_camera->setCameraIndex(index);
}

/// A cable may have slipped: who played plays on when the camera is back.
void zqHarp::onError(const QString& text)
{
    if (!m_isStarted)
        return;
    const bool wasPlaying = m_isPlaying;
    const bool isCameraLost = !m_camera->isCaptureStarted();
    m_isInterrupted = isCameraLost && (wasPlaying || m_isInterrupted);
    setPlaying(false);
    if (isCameraLost) {
        m_lastImage.set({});
        emit imageAvailable();
        emit previewFailed(text);
    }
    const bool isKnown = isCameraLost && m_hasPlayedOn; // a loose contact would fill the window with pop-ups
    if (wasPlaying && !text.isEmpty() && !isKnown)
        zqDialogs::instance()->warn(tr("Can't start harp"), text);
}

void zqHarp::recvPreviewImage(const QImage& picture)
{
    {
        const QMutexLocker lock(&m_mutex);
        if (!m_isStarted || (picture.isNull() && m_lastImage.get().isNull()))
            return;
        m_lastImage.set(picture);
    }
    m_news.spread(this, [this] { emit imageAvailable(); });
}

void zqHarp::recvNotes(const std::vector<bool>& broken)
{
    const QMutexLocker lock(&m_mutex);
    if (!m_isPlaying)
        return;
    const bool isMajorScale = int(broken.size()) == harp::stringCount(true);
    for (int string = 0; string < int(broken.size()); ++string) {
        const uint8_t note = harp::noteOf(string, isMajorScale);
        const bool isBroken = broken[size_t(string)];
        if (isBroken == m_soundingNotes.contains(note))
            continue;
        if (isBroken)
            m_soundingNotes.insert(note);
        else
            m_soundingNotes.remove(note);
        m_player.play(note, isBroken);
    }
    m_visualizer.recvNotes(broken);
}
