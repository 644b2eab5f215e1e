#pragma once

#include "VideoCamera.h"
#include "zqCaptureCameraImpl.h"

#include <QTimer>

/// The cameras of this computer.
class zqCvVideoCapture : public zqCaptureCameraImpl
{
    Q_OBJECT
public:
    zqCvVideoCapture();

    int countCameras() override;
    void loadCamera() override;
    void start() override { m_timer.start(); }
    void stop() override;
    bool setCameraIndex(int index) override;
    void setCameraSettings(int width, int height, int fps, int bright) override;
    void setIntervalMs(int intervalMs) override { m_timer.setInterval(intervalMs); }

private:
    void doCapture();

    std::vector<int> m_numbers; ///< of the cameras as the system counts; one camera may take several numbers
    int m_index = 0;
    VideoCamera::Settings m_settings;
    std::unique_ptr<VideoCamera> m_camera;
    QTimer m_timer{this};
};
