#pragma once

#include "zqAbstractApp.h"
#include "zqBalloonPopperVisualizer.h"

class zqHeldKeys;

/// The page that aims at balloons and bursts them.
class zqBalloonPopper : public zqAbstractApp
{
    Q_OBJECT
    /// The pointer is the aim, in place of a joystick; kept in the settings.
    ZQ_PROPERTY(bool, isMouseControl, false)
    /// A `zqBalloonPopperVisualizer::Mode`.
    ZQ_PROPERTY(int, shootMode, zqBalloonPopperVisualizer::Shoot)
    /// Of a shot, in frames of 20 ms.
    ZQ_RANGE_PROPERTY(int, shootingDuration, 30, 10, 300)
    /// The beam stays on until it is ended, in Shoot mode.
    ZQ_PROPERTY(bool, isLongFire, false)
    /// While a projector is connected, only with the laser on: a shot never begins with the laser's switch.
    ZQ_READONLY_PROPERTY(bool, isArmed, false)
    ZQ_READONLY_PROPERTY(int, targetMarksSize, 0)
    ZQ_PROPERTY(int, reticleType, zqBalloonPopperVisualizer::Rotating)
    ZQ_PROPERTY(int, markType, zqBalloonPopperVisualizer::MarkTriangle)
    Q_PROPERTY(QStringList reticleTypes READ reticleTypes CONSTANT)
    Q_PROPERTY(QStringList markTypes READ markTypes CONSTANT)
public:
    static void registerMetaTypes();

    explicit zqBalloonPopper(QObject* parent);

    /// In the order of the visualizer's types.
    QStringList reticleTypes() const;
    QStringList markTypes() const;

    void startApp() override;
    bool handleKeyPress(QKeyEvent* event) override;
    bool handleKeyRelease(QKeyEvent* event) override;

public slots:
    /// Ends a long fire.
    void fire();
    void endShot() { m_visualizer.endShot(); }
    void removeLastMark() { m_visualizer.removeLastMark(); }
    void removeAllMarks() { m_visualizer.removeAllMarks(); }
    void resetSettings() override;

signals:
    /// For QML to emit. Both values are -1 to 1, y up.
    void handleTargetingMotion(double x, double y);
    void stopTargetingMotion();
    void mark();

private:
    void connectVisualizer();
    void onLaserChanged();
    void onLongFireChanged(bool isLongFire);

    zqHeldKeys* m_keys;
    zqBalloonPopperVisualizer m_visualizer;
};
