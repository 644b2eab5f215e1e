#pragma once

#include "SharedScreen.h"

#include <QImage>
#include <QMutex>
#include <QPointF>
#include <QRect>
#include <QTimer>

#include <opencv2/core.hpp>

class QScreen;

/// Pictures of a part of the main screen, taken on the thread that this lives on.
class zqCaptureDesktop : public QObject
{
    Q_OBJECT
public:
    /// On the main thread.
    zqCaptureDesktop();

    /// Part of a screen: the position goes from -1 at the left and top to 1, the size from 0 to 1 for all of it.
    static QRect partOfScreen(const QSize& screen, const QPointF& position, const QSizeF& size);

public slots:
    void startCapture();
    void stopCapture();
    /// The part that is taken; see `partOfScreen`.
    void setCaptureDimensionsPosZoom(float posx, float posy, float zoomx, float zoomy);

signals:
    /// Blue, green and red; the picture fits a square of `outputSize` pixels.
    void sendCaptureFrame(int outputSize, const cv::Mat& picture);
    /// Capture has stopped; the text is for the user.
    void sendStatusText(const QString& error);

private:
    void doCapture();
    QImage pictureOf(const QRect& part);
    /// @name On the main thread
    void setScreen(QScreen* screen);
    void forgetScreen(const QScreen* screen);

    QTimer m_timer{this};
    QPointF m_position;
    QSizeF m_size{1, 1};
    QMutex m_screenMutex; ///< held while the screen is read: it may be unplugged
    QScreen* m_screen = nullptr;
    std::unique_ptr<SharedScreen> m_sharedScreen; ///< while it captures, where there is one
};
