#include "zqCaptureDesktop.h"

#include "zqImageHelper.h"

#include <QDebug>
#include <QGuiApplication>
#include <QPixmap>
#include <QScreen>

#include <algorithm>

static constexpr int FramesPerSecond = 30;
static constexpr int OutputSize = 640; ///< pixels
static constexpr double SmallestPart = 64; ///< pixels

zqCaptureDesktop::zqCaptureDesktop()
{
    m_timer.setTimerType(Qt::PreciseTimer);
    m_timer.setInterval(1000 / FramesPerSecond);
    connect(&m_timer, &QTimer::timeout, this, &zqCaptureDesktop::doCapture);

    // A screen goes as soon as everyone has heard of it, so these slots run at once.
    setScreen(QGuiApplication::primaryScreen());
    connect(qGuiApp, &QGuiApplication::primaryScreenChanged, this, &zqCaptureDesktop::setScreen, Qt::DirectConnection);
    connect(qGuiApp, &QGuiApplication::screenRemoved, this, &zqCaptureDesktop::forgetScreen, Qt::DirectConnection);
}

void zqCaptureDesktop::setScreen(QScreen* screen)
{
    const QMutexLocker lock(&m_screenMutex);
    m_screen = screen;
}

void zqCaptureDesktop::forgetScreen(const QScreen* screen)
{
    const QMutexLocker lock(&m_screenMutex);
    if (m_screen == screen)
        m_screen = nullptr;
}

void zqCaptureDesktop::startCapture()
{
    qDebug() << "Start desktop capture";
    if (QGuiApplication::platformName() == "xcb")
        m_sharedScreen = SharedScreen::open();
    m_timer.start();
}

void zqCaptureDesktop::stopCapture()
{
    m_timer.stop();
    m_sharedScreen.reset();
}

void zqCaptureDesktop::setCaptureDimensionsPosZoom(float posx, float posy, float zoomx, float zoomy)
{
    m_position = {posx, posy};
    m_size = {zoomx, zoomy};
}

/// Where a part begins and how long it is.
static std::pair<int, int> partOfSide(int side, double position, double size)
{
    const double middle = (position * (1 - size) + 1) * side / 2;
    const double half = std::max(SmallestPart, side * size) / 2;
    const int begin = std::clamp(int(middle - half), 0, side);
    return {begin, std::clamp(int(middle + half), 0, side) - begin};
}

QRect zqCaptureDesktop::partOfScreen(const QSize& screen, const QPointF& position, const QSizeF& size)
{
    const auto [x, width] = partOfSide(screen.width(), position.x(), size.width());
    const auto [y, height] = partOfSide(screen.height(), position.y(), size.height());
    return {x, y, width, height};
}

/// Programs may not see the screen in such a session: it is black, if they get a picture at all.
static bool isWaylandSession()
{
    return QGuiApplication::platformName().startsWith("wayland") || qEnvironmentVariableIsSet("WAYLAND_DISPLAY");
}

/// The picture may share the screen's memory.
QImage zqCaptureDesktop::pictureOf(const QRect& part)
{
    const double scale = m_screen->devicePixelRatio();
    const QRect pixels(m_screen->geometry().topLeft() + part.topLeft() * scale, part.size() * scale);
    const uint32_t* shared
        = m_sharedScreen ? m_sharedScreen->read(pixels.x(), pixels.y(), pixels.width(), pixels.height()) : nullptr;
    if (shared)
        return {reinterpret_cast<const uchar*>(shared), pixels.width(), pixels.height(), QImage::Format_RGB32};
    return m_screen->grabWindow(0, part.x(), part.y(), part.width(), part.height()).toImage();
}

void zqCaptureDesktop::doCapture()
{
    QImage picture;
    QString error = "no screen";
    if (const QMutexLocker lock(&m_screenMutex); m_screen) {
        picture = pictureOf(partOfScreen(m_screen->size(), m_position, m_size));
        error = "qt screen capture returned null qimage";
    }
    if (!picture.isNull())
        picture = picture.scaled(OutputSize, OutputSize, Qt::KeepAspectRatio, Qt::SmoothTransformation);
    const cv::Mat frame = zqImageHelper::matFromQImage(picture);
    if (isWaylandSession() && (frame.empty() || cv::norm(frame, cv::NORM_INF) == 0))
        error = "Desktop casting needs an X11 session";
    else if (!frame.empty())
        return emit sendCaptureFrame(OutputSize, frame);

    qDebug() << error;
    m_timer.stop();
    emit sendStatusText(error);
}
