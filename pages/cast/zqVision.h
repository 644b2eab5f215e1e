#pragma once

#include "zqCalmPicture.h"
#include "zqCaptureCamera.h"
#include "zqPictureProvider.h"
#include "zqVisionVisualizer.h"

#include <QThread>

#include <atomic>

class zqCaptureDesktop;

/// Shows the desktop or a camera on the laser, as outlines, and what it sees as pictures. The sources and the tracing
/// have threads of their own. Whatever ends a source also clears the laser at once.
class zqVision : public QObject
{
    Q_OBJECT
public:
    enum Mode
    {
        No,
        Desktop,
        Webcam
    };
    Q_ENUM(Mode)

    /// See `zqCaptureCamera` for the cameras.
    explicit zqVision(zqCaptureCameraImpl* cameras = nullptr);
    ~zqVision() override;

    /// The latest picture of the source; null while there is none. Any thread.
    QImage getLastImage() const;

public slots:
    /// Puts the outlines on the laser.
    void start();
    /// Changes the source; true when it is another one now.
    bool setMode(Mode mode);
    void setPreviewOutputEnabled(bool isEnabled);
    void setLaserOutputEnabled(bool isEnabled);
    /// Detail of the outlines in percent.
    void setProcessorQuality1(int quality) { m_quality = quality; }
    /// The part of the screen, see `zqCaptureDesktop`.
    void setDesktopDimensionsPosZoom(float posx, float posy, float zoomx, float zoomy);
    void setCameraIndex(int index) { m_camera.setCameraIndex(index); }
    /// Opens it again after it failed.
    void retryCamera();

signals:
    /// `getLastImage` returns another one.
    void imageAvailable();
    void sendCameraCount(int cameraCount);
    /// Why the source has stopped, for the user; empty when it gives pictures again.
    void sendStatusText(const QString& text);

private:
    /// @name On the source's thread
    void showFrame(Mode source, int size, const cv::Mat& frame);
    zqVisionVisualizer::Curves outlines(Mode source, int size, const cv::Mat& frame);
    void onError(Mode source, const QString& text);
    void report(Mode source, const QString& text);
    void announcePicture();
    /// @name A frame that is under way doesn't bring back what is gone, if its source or output is off by then
    void clearPreview();
    void clearLaser();

    std::atomic<Mode> m_mode{No};
    std::atomic<bool> m_isPreviewEnabled{true};
    std::atomic<bool> m_isLaserEnabled{false};
    std::atomic<int> m_quality{100};
    std::atomic<bool> m_hasFailed{false}; ///< and no picture has come since
    mutable QMutex m_mutex; ///< held while a frame is shown or cleared
    QImage m_lastImage;
    zqPictureNews m_news;
    zqVisionVisualizer m_visualizer{{}};
    zqCalmPicture m_calmPicture; ///< the camera's thread only
    QThread m_desktopThread;
    zqCaptureDesktop* m_desktop;
    zqCaptureCamera m_camera; ///< the last member: frames come until it has gone
};
