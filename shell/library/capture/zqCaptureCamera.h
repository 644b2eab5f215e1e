#pragma once

#include "zqCaptureCameraImpl.h"
#include "zqWorkerThread.h"

/// Pictures of a camera. Cameras may take seconds to answer, so they have a thread of their own and nobody waits for
/// it: every slot returns at once, on any thread.
class zqCaptureCamera : public QObject
{
    Q_OBJECT
public:
    /// Takes over the back end, which is one for this computer's cameras when none is given.
    explicit zqCaptureCamera(zqCaptureCameraImpl* cameras = nullptr, QObject* parent = nullptr);
    /// No signal comes any more, and what runs for one has ended. A thread that hangs in a dead camera is left behind.
    ~zqCaptureCamera() override;

    /// From `startCapture` up to `stopCapture` or an error.
    bool isCaptureStarted() const;

public slots:
    /// Emits `cameraCounted`.
    void cameraCountCalculate();
    /// Counts the cameras and opens the chosen one, as soon as no other object uses a camera.
    void startCapture();
    /// Closes the camera. Needed after an error too: until then another choice of camera tries again.
    void stopCapture();
    /// Chooses the next camera.
    void toggleCamera();
    /// An index that no camera has is ignored.
    void setCameraIndex(int index);
    /// Pictures a second, 1 to 2000.
    void setFrameRate(int frameRate);
    /// What the camera is asked for; -1 leaves a value as the camera has it.
    void setCameraSettings(int width, int height, int fps, int bright);
    /// Pictures fit a square of `size` pixels, and fill it when only their middle is wanted. -1 leaves their size.
    void setOutputFormat(int size, bool isMiddleOnly);

signals: // on the camera's thread
    void sendCaptureFrame(int outputSize, const cv::Mat& picture);
    void cameraCounted(int cameraCount);
    /// Capture has stopped; the text is for the user. It goes on when a camera that has gone is back.
    void error(const QString& text);

private:
    class Worker;
    zqWorkerThread<Worker> m_worker;
};
