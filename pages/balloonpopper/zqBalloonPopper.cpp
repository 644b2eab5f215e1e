#include "zqBalloonPopper.h"

#include "zqCore.h"
#include "zqHeldKeys.h"
#include "zqLaserController.h"
#include "zqVisualizationTask.h"

#include <QKeyEvent>
#include <qqml.h>

/// Laser units.
static constexpr float FirstStep = 0.01f;
static constexpr float RepeatedStep = 0.04f;

void zqBalloonPopper::registerMetaTypes()
{
    qmlRegisterUncreatableType<zqBalloonPopperVisualizer>(
        "Corvane", 1, 0, "ZqBalloonPopperType", "ZqBalloonPopperType enum can't be created");
}

zqBalloonPopper::zqBalloonPopper(QObject* parent)
    : zqAbstractApp("balloonPopperApp", tr("Pop"), parent)
    , m_keys(new zqHeldKeys(this))
{
    qmlRegisterAnonymousType<zqBalloonPopper>("Corvane", 1);
    update_qml("qrc:/qml/ZqBalloonPopperApp.qml");
    update_hasArrowKeys(true);
    update_hasPower(false);
    connectVisualizer();

    const zqLaserController* laser = zqCore::instance()->laserController();
    connect(laser, &zqLaserController::isActiveChanged, this, &zqBalloonPopper::onLaserChanged);
    connect(laser, &zqLaserController::connectedDevicesChanged, this, &zqBalloonPopper::onLaserChanged);
    onLaserChanged();

    store("isMouseControl", appId() + "_isMouseControl");
    restoreStored();
}

void zqBalloonPopper::connectVisualizer()
{
    using Visualizer = zqBalloonPopperVisualizer;
    connect(this, &zqBalloonPopper::isMouseControlChanged, &m_visualizer, &Visualizer::setMouseControl);
    connect(this, &zqBalloonPopper::handleTargetingMotion, &m_visualizer, &Visualizer::handleTargetingMotion);
    connect(this, &zqBalloonPopper::stopTargetingMotion, &m_visualizer, &Visualizer::stopTargetingMotion);
    connect(this, &zqBalloonPopper::mark, &m_visualizer, &Visualizer::mark);
    connect(this, &zqBalloonPopper::shootModeChanged, &m_visualizer, &Visualizer::changeMode);
    connect(this, &zqBalloonPopper::shootingDurationChanged, &m_visualizer, &Visualizer::setShootingDuration);
    connect(this, &zqBalloonPopper::reticleTypeChanged, &m_visualizer, &Visualizer::changeReticle);
    connect(this, &zqBalloonPopper::markTypeChanged, &m_visualizer, &Visualizer::changeMark);
    connect(this, &zqBalloonPopper::isLongFireChanged, this, &zqBalloonPopper::onLongFireChanged);
    connect(&m_visualizer, &Visualizer::targetMarksSizeChanged, this, &zqBalloonPopper::update_targetMarksSize);
    connect(
        &m_visualizer, &Visualizer::longFireEnded, this, [this] { update_isLongFire(false); }, Qt::QueuedConnection);
}

QStringList zqBalloonPopper::reticleTypes() const
{
    return {tr("Rotating"), tr("Target"), tr("Dot"), tr("Audio Reacting"), tr("Marker")};
}

QStringList zqBalloonPopper::markTypes() const
{
    return {tr("Triangle"), tr("Dot"), tr("Rotating")};
}

void zqBalloonPopper::onLaserChanged()
{
    m_visualizer.endShot();
    const zqLaserController* laser = zqCore::instance()->laserController();
    update_isArmed(laser->get_isActive() || laser->get_connectedDevices() == 0);
}

void zqBalloonPopper::onLongFireChanged(bool isLongFire)
{
    if (isLongFire && !get_isArmed())
        update_isLongFire(false);
    else
        m_visualizer.longFire(isLongFire);
}

void zqBalloonPopper::fire()
{
    if (get_isLongFire())
        set_isLongFire(false);
    else if (get_isArmed())
        m_visualizer.fire();
}

void zqBalloonPopper::startApp()
{
    zqCore::instance()->task()->setVisualizer(&m_visualizer, 0);
}

void zqBalloonPopper::resetSettings()
{
    m_visualizer.endShot();
    set_shootMode(zqBalloonPopperVisualizer::Shoot);
    set_isLongFire(false);
    set_reticleType(zqBalloonPopperVisualizer::Rotating);
    set_markType(zqBalloonPopperVisualizer::MarkTriangle);
    set_shootingDuration(30);
    removeAllMarks();
}

bool zqBalloonPopper::handleKeyPress(QKeyEvent* event)
{
    switch (event->key()) {
    case Qt::Key_Backspace:
    case Qt::Key_Delete:
        removeLastMark();
        return true;
    case Qt::Key_Left:
    case Qt::Key_Right:
    case Qt::Key_Up:
    case Qt::Key_Down:
        if (m_keys->press(event)) {
            const float step = event->isAutoRepeat() ? RepeatedStep : FirstStep;
            const QPoint direction = m_keys->direction();
            m_visualizer.moveAim(float(direction.x()) * step, float(direction.y()) * step);
        }
        return true;
    default:
        return false;
    }
}

bool zqBalloonPopper::handleKeyRelease(QKeyEvent* event)
{
    return m_keys->release(event);
}
