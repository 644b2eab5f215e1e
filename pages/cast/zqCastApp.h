#pragma once

#include "zqAbstractApp.h"
#include "zqVision.h"

/// The page that shows a part of the desktop, or a camera, on the laser.
class zqCastApp : public zqAbstractApp
{
    Q_OBJECT
    /// Of type `ServiceType`.
    ZQ_PROPERTY(int, currentService, Desktop)
    /// Empty while all is well.
    ZQ_READONLY_PROPERTY(QString, errorText, {})

    /// @name Desktop. The window is in percent of the screen: X1 and Y1 are its place, X2 and Y2 its width and height
    ZQ_PROPERTY(bool, isDesktopEnabled, false)
    ZQ_PROPERTY(bool, isDesktopCastFullScreen, false)
    ZQ_RANGE_PROPERTY(int, desktopWindowX1, 0, 0, 100)
    ZQ_RANGE_PROPERTY(int, desktopWindowX2, 100, 0, 100)
    ZQ_RANGE_PROPERTY(int, desktopWindowY1, 0, 0, 100)
    ZQ_RANGE_PROPERTY(int, desktopWindowY2, 100, 0, 100)
    ZQ_RANGE_PROPERTY(int, desktopQuality, 100, 100, 300)

    /// @name Camera
    ZQ_PROPERTY(bool, isWebcamEnabled, false)
    ZQ_PROPERTY(bool, isWebcamPreviewEnabled, true)
    ZQ_RANGE_PROPERTY(int, webcamQuality, 100, 100, 300)
    /// -1 until they were counted.
    ZQ_READONLY_PROPERTY(int, cameraCount, -1)
    ZQ_READONLY_PROPERTY(int, cameraIndex, 0)
public:
    enum ServiceType
    {
        Desktop,
        Webcam
    };
    Q_ENUM(ServiceType)

    static void registerMetaTypes();

    /// See `zqCaptureCamera` for the cameras.
    explicit zqCastApp(QObject* parent, zqCaptureCameraImpl* cameras = nullptr);

    void startApp() override;
    void stopApp() override;

public slots:
    void toggleCamera();
    void setCameraIndex(int index);

signals:
    /// The preview has another picture.
    void imageAvailable();

private:
    /// Makes the source and the outputs what the properties say.
    void update();
    void updateDesktopWindowSize();
    void onCameraCountChanged();

    zqVision m_vision;
};
