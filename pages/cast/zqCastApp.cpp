#include "zqCastApp.h"

#include "zqPictureProvider.h"

#include <qqml.h>

void zqCastApp::registerMetaTypes()
{
    qmlRegisterUncreatableType<zqCastApp>("Corvane", 1, 0, "ZqCastType", "ZqCastType enum can't be created");
}

zqCastApp::zqCastApp(QObject* parent, zqCaptureCameraImpl* cameras)
    : zqAbstractApp("castApp", tr("Cast"), parent)
    , m_vision(cameras)
{
    qmlRegisterAnonymousType<zqCastApp>("Corvane", 1);
    hasFxSupport = true;
    update_qml("qrc:/qml/ZqCastApp.qml");
    zqPictureProvider::add("vision", [this] { return m_vision.getLastImage(); });

    // Whoever casts a camera wants to see what it sees.
    connect(this, &zqCastApp::isWebcamEnabledChanged, this, [this](bool isEnabled) {
        if (isEnabled)
            set_isWebcamPreviewEnabled(true);
    });
    // A camera that was pulled out is tried again when the user switches it on.
    for (const auto changed : {&zqCastApp::isWebcamEnabledChanged, &zqCastApp::isWebcamPreviewEnabledChanged})
        connect(this, changed, this, [this](bool isEnabled) {
            if (isEnabled)
                m_vision.retryCamera();
        });
    for (const auto changed : {&zqCastApp::isDesktopEnabledChanged, &zqCastApp::isDesktopCastFullScreenChanged,
             &zqCastApp::isWebcamEnabledChanged, &zqCastApp::isWebcamPreviewEnabledChanged})
        connect(this, changed, this, &zqCastApp::update);
    for (const auto changed :
        {&zqCastApp::currentServiceChanged, &zqCastApp::desktopQualityChanged, &zqCastApp::webcamQualityChanged})
        connect(this, changed, this, &zqCastApp::update);

    connect(this, &zqCastApp::isDesktopCastFullScreenChanged, this, &zqCastApp::updateDesktopWindowSize);
    for (const auto changed : {&zqCastApp::desktopWindowX1Changed, &zqCastApp::desktopWindowX2Changed,
             &zqCastApp::desktopWindowY1Changed, &zqCastApp::desktopWindowY2Changed})
        connect(this, changed, this, &zqCastApp::updateDesktopWindowSize);

    connect(&m_vision, &zqVision::imageAvailable, this, &zqCastApp::imageAvailable);
    connect(&m_vision, &zqVision::sendStatusText, this, &zqCastApp::update_errorText);
    connect(&m_vision, &zqVision::sendCameraCount, this, &zqCastApp::update_cameraCount);
    connect(this, &zqCastApp::cameraCountChanged, this, &zqCastApp::onCameraCountChanged);
}

void zqCastApp::startApp()
{
    m_vision.start();
    update();
}

void zqCastApp::stopApp()
{
    update();
}

void zqCastApp::update()
{
    const bool isDesktop = get_currentService() == Desktop;
    const bool isCast = isDesktop ? get_isDesktopEnabled() : get_isWebcamEnabled();
    const bool isPreviewed = isDesktop ? !get_isDesktopCastFullScreen() : get_isWebcamPreviewEnabled();
    const zqVision::Mode source = isDesktop ? zqVision::Desktop : zqVision::Webcam;
    if (m_vision.setMode(get_isActive() && (isCast || isPreviewed) ? source : zqVision::No))
        update_errorText({});
    m_vision.setProcessorQuality1(isDesktop ? get_desktopQuality() : get_webcamQuality());
    m_vision.setPreviewOutputEnabled(isPreviewed);
    m_vision.setLaserOutputEnabled(isCast);
}

void zqCastApp::updateDesktopWindowSize()
{
    if (get_isDesktopCastFullScreen())
        return m_vision.setDesktopDimensionsPosZoom(0, 0, 1, 1);
    const auto place = [](int percent) {
        return float(percent) / 50 - 1;
    };
    m_vision.setDesktopDimensionsPosZoom(place(get_desktopWindowX1()), place(get_desktopWindowY1()),
        float(get_desktopWindowX2()) / 100, float(get_desktopWindowY2()) / 100);
}

void zqCastApp::toggleCamera()
{
    if (get_cameraCount() > 0)
        setCameraIndex((get_cameraIndex() + 1) % get_cameraCount());
}

void zqCastApp::setCameraIndex(int index)
{
    update_errorText({});
    if (index == 0 || (index > 0 && index < get_cameraCount()))
        update_cameraIndex(index);
    m_vision.setCameraIndex(index);
}

/// The same index may mean another camera now.
void zqCastApp::onCameraCountChanged()
{
    if (get_cameraIndex() != 0)
        setCameraIndex(0);
}
