#include "zqCaptureCamera.h"

#include "zqCvVideoCapture.h"
#include "zqImageHelper.h"

#include <QDebug>
#include <QMutex>

#include <algorithm>
#include <atomic>

static constexpr int FastestRate = 2000; ///< pictures a second
static constexpr int ReopenMs = 50; ///< while another object's camera closes
static constexpr int SearchMs = 2000; ///< from one look for a camera that has gone to the next
static constexpr int EndPatienceMs = 300; ///< with a camera that hangs when the program ends

/// What happens on the camera's thread.
class zqCaptureCamera::Worker : public QObject
{
public:
    Worker(zqCaptureCamera* front, zqCaptureCameraImpl* cameras)
        : m_cameras(cameras)
        , m_front(front)
    {
        cameras->setParent(this);
        m_search.setInterval(SearchMs);
        m_search.setSingleShot(true);
        connect(&m_search, &QTimer::timeout, this, &Worker::search);
        connect(cameras, &zqCaptureCameraImpl::captured, this, &Worker::send);
        connect(cameras, &zqCaptureCameraImpl::error, this, &Worker::fail);
    }
    ~Worker() override { close(); }

    void start();
    void stop();
    void count();
    void next();
    void choose(int index);
    void setSettings(int width, int height, int fps, int bright);
    void setFormat(int size, bool isMiddleOnly);
    void setIntervalMs(int interval) { m_cameras->setIntervalMs(interval); }

    /// Waits for a signal's slots to return; there will be no other signal.
    void leaveFront()
    {
        const QMutexLocker lock(&m_frontMutex);
        m_front = nullptr;
    }

    std::atomic<bool> isWanted{false}; ///< from `startCapture` up to `stopCapture`
    std::atomic<bool> hasFailed{false}; ///< since the last start

private:
    /// Whether no one else uses the cameras; then they are ours until `close`.
    bool take();
    /// With so many cameras.
    void begin(int count);
    void search();
    void open();
    void close();
    void setCount(int count);
    void retry(void (Worker::*job)()) { QTimer::singleShot(ReopenMs, this, job); }
    void send(const cv::Mat& picture);
    void fail(const QString& text);
    template <class Emit> void tell(Emit emitSignal)
    {
        const QMutexLocker lock(&m_frontMutex);
        if (m_front)
            emitSignal(m_front);
    }

    /// A camera in use can't be counted, nor opened again.
    static std::atomic<const Worker*> s_user;

    zqCaptureCameraImpl* m_cameras;
    int m_count = 0;
    int m_index = 0;
    bool m_isRunning = false;
    bool m_hasSent = false; ///< a picture, since somebody wants them
    QTimer m_search{this};
    int m_size = 640;
    bool m_isMiddleOnly = true;

    QMutex m_frontMutex; ///< held while a signal runs
    zqCaptureCamera* m_front; ///< null once it has gone
};

std::atomic<const zqCaptureCamera::Worker*> zqCaptureCamera::Worker::s_user{nullptr};

bool zqCaptureCamera::Worker::take()
{
    const Worker* user = nullptr;
    return s_user.compare_exchange_strong(user, this) || user == this;
}

void zqCaptureCamera::Worker::start()
{
    if (!isWanted || m_isRunning)
        return;
    if (!take())
        return retry(&Worker::start);
    begin(m_cameras->countCameras());
}

void zqCaptureCamera::Worker::begin(int count)
{
    hasFailed = false;
    setCount(count);
    if (m_count == 0)
        fail("No cameras found");
    else if (isWanted)
        open();
}

/// A cable has slipped, or comes late. While there are fewer cameras than before, another one would take the place of
/// the one that has gone, and show somebody who doesn't know.
void zqCaptureCamera::Worker::search()
{
    if (!isWanted || m_isRunning)
        return;
    const int count = take() ? m_cameras->countCameras() : 0;
    if (count > 0 && count >= m_count)
        return begin(count);
    close();
    m_search.start();
}

void zqCaptureCamera::Worker::stop()
{
    // It may be wanted again by now.
    if (isWanted)
        return;
    close();
    m_hasSent = false;
}

void zqCaptureCamera::Worker::open()
{
    m_isRunning = true;
    m_cameras->loadCamera();
    if (m_isRunning)
        m_cameras->start();
}

void zqCaptureCamera::Worker::close()
{
    m_isRunning = false;
    m_cameras->stop();
    const Worker* user = this;
    s_user.compare_exchange_strong(user, nullptr);
}

void zqCaptureCamera::Worker::fail(const QString& text)
{
    qDebug() << text;
    close();
    hasFailed = true;
    // What has never worked may never do.
    if (m_hasSent || m_count == 0)
        m_search.start();
    tell([&](zqCaptureCamera* front) { emit front->error(text); });
}

void zqCaptureCamera::Worker::count()
{
    if (m_isRunning)
        return tell([this](zqCaptureCamera* front) { emit front->cameraCounted(m_count); });
    if (!take())
        return retry(&Worker::count);
    setCount(m_cameras->countCameras());
    close();
}

void zqCaptureCamera::Worker::setCount(int count)
{
    m_count = count;
    if (m_index >= m_count)
        m_index = 0;
    m_cameras->setCameraIndex(m_index);
    tell([this](zqCaptureCamera* front) { emit front->cameraCounted(m_count); });
}

void zqCaptureCamera::Worker::next()
{
    if (m_count > 0)
        choose((m_index + 1) % m_count);
}

void zqCaptureCamera::Worker::choose(int index)
{
    if ((m_isRunning && index == m_index) || !m_cameras->setCameraIndex(index))
        return;
    m_index = index;
    m_isRunning ? open() : start();
}

void zqCaptureCamera::Worker::setSettings(int width, int height, int fps, int bright)
{
    m_cameras->setCameraSettings(width, height, fps, bright);
    if (m_isRunning)
        open();
}

void zqCaptureCamera::Worker::setFormat(int size, bool isMiddleOnly)
{
    m_size = size;
    m_isMiddleOnly = isMiddleOnly;
}

static cv::Mat middleSquare(const cv::Mat& picture)
{
    const int side = std::min(picture.rows, picture.cols);
    return picture({(picture.cols - side) / 2, (picture.rows - side) / 2, side, side});
}

void zqCaptureCamera::Worker::send(const cv::Mat& picture)
{
    m_hasSent = true;
    const cv::Mat part = m_isMiddleOnly ? middleSquare(picture) : picture;
    const cv::Mat result = m_size < 1 ? part.clone() : zqImageHelper::resizeFitInSquare(part, m_size);
    tell([&](zqCaptureCamera* front) { emit front->sendCaptureFrame(m_size, result); });
}

zqCaptureCamera::zqCaptureCamera(zqCaptureCameraImpl* cameras, QObject* parent)
    : QObject(parent)
    , m_worker(new Worker(this, cameras ? cameras : new zqCvVideoCapture), "A camera", EndPatienceMs)
{
    setFrameRate(60);
}

zqCaptureCamera::~zqCaptureCamera()
{
    m_worker->isWanted = false;
    m_worker->leaveFront();
}

bool zqCaptureCamera::isCaptureStarted() const
{
    return m_worker->isWanted && !m_worker->hasFailed;
}

void zqCaptureCamera::cameraCountCalculate()
{
    m_worker.post([](Worker* worker) { worker->count(); });
}

void zqCaptureCamera::startCapture()
{
    m_worker->hasFailed = false;
    m_worker->isWanted = true;
    m_worker.post([](Worker* worker) { worker->start(); });
}

void zqCaptureCamera::stopCapture()
{
    m_worker->isWanted = false;
    m_worker.post([](Worker* worker) { worker->stop(); });
}

void zqCaptureCamera::toggleCamera()
{
    m_worker.post([](Worker* worker) { worker->next(); });
}

void zqCaptureCamera::setCameraIndex(int index)
{
    m_worker.post([=](Worker* worker) { worker->choose(index); });
}

void zqCaptureCamera::setFrameRate(int frameRate)
{
    const int interval = 1000 / std::clamp(frameRate, 1, FastestRate);
    m_worker.post([=](Worker* worker) { worker->setIntervalMs(interval); });
}

void zqCaptureCamera::setCameraSettings(int width, int height, int fps, int bright)
{
    m_worker.post([=](Worker* worker) { worker->setSettings(width, height, fps, bright); });
}

void zqCaptureCamera::setOutputFormat(int size, bool isMiddleOnly)
{
    m_worker.post([=](Worker* worker) { worker->setFormat(size, isMiddleOnly); });
}
