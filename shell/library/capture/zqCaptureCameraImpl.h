#pragma once

#include <QObject>

#include <opencv2/core.hpp>

/// What `zqCaptureCamera` asks of the cameras. It happens on one thread, where everything may take its time.
class zqCaptureCameraImpl : public QObject
{
    Q_OBJECT
public slots:
    /// Looks for cameras anew. None may be open.
    virtual int countCameras() = 0;
    /// Opens the chosen camera in place of the open one, or emits an error.
    virtual void loadCamera() = 0;
    /// Pictures of the open camera follow, up to the first error.
    virtual void start() = 0;
    /// Closes the camera.
    virtual void stop() = 0;
    /// Chooses the camera that is opened next; false when there is none of that index.
    virtual bool setCameraIndex(int index) = 0;
    /// For the camera that is opened next; -1 leaves a value as the camera has it.
    virtual void setCameraSettings(int width, int height, int fps, int bright) = 0;
    /// Time from one picture to the next.
    virtual void setIntervalMs(int intervalMs) = 0;

signals:
    /// Blue, green and red, 8 bits each.
    void captured(const cv::Mat& picture);
    /// A text for the user. Whoever hears it calls `stop`.
    void error(const QString& text);
};
