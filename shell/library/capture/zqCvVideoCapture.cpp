#include "zqCvVideoCapture.h"

#include <QDebug>

static constexpr int MostNumbers = 16;
static constexpr int SmallestSide = 64; ///< pixels

zqCvVideoCapture::zqCvVideoCapture()
{
    m_timer.setTimerType(Qt::PreciseTimer);
    connect(&m_timer, &QTimer::timeout, this, &zqCvVideoCapture::doCapture);
}

int zqCvVideoCapture::countCameras()
{
    m_numbers.clear();
    for (int number = 0; number < MostNumbers; ++number)
        if (VideoCamera::open(number, {}))
            m_numbers.push_back(number);
    qDebug() << "Cameras:" << m_numbers;
    return int(m_numbers.size());
}

void zqCvVideoCapture::loadCamera()
{
    m_camera.reset(); // it may be the same one, which opens once at a time
    m_camera = VideoCamera::open(m_numbers.at(size_t(m_index)), m_settings);
    if (!m_camera)
        emit error(QString("Can't open the camera %1/%2").arg(m_index + 1).arg(m_numbers.size()));
}

void zqCvVideoCapture::stop()
{
    m_timer.stop();
    m_camera.reset();
}

bool zqCvVideoCapture::setCameraIndex(int index)
{
    if (index < 0 || index >= int(m_numbers.size()))
        return false;
    m_index = index;
    return true;
}

void zqCvVideoCapture::setCameraSettings(int width, int height, int fps, int bright)
{
    m_settings = {width, height, fps, bright};
}

void zqCvVideoCapture::doCapture()
{
    cv::Mat picture;
    if (!m_camera->read(picture))
        emit error("Can't read from camera");
    else if (picture.rows < SmallestSide || picture.cols < SmallestSide)
        emit error("Camera image size is not ok");
    else
        emit captured(picture);
}
