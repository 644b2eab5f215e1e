#pragma once

#include "zqAnimatedAngle.h"
#include "zqQSound.h"
#include "zqVisualizer.h"

#include <atomic>
#include <vector>

class zqFrameBuffer;

/// Aims at balloons and bursts them with the full beam: the one in the aim, or one after the other all that were
/// marked, after a warning. Only a touch fires, and whatever takes the visualizer off the laser ends the shot.
/// It places every point of the output by itself. The slots and signals are for the main thread.
class zqBalloonPopperVisualizer : public zqVisualizer
{
    Q_OBJECT
public:
    enum Mode
    {
        Shoot = 0,
        Target = 1
    };
    Q_ENUM(Mode)
    enum ReticleTypes
    {
        Rotating = 0,
        Standard = 1,
        Dot = 2,
        AudioReacting = 3,
        Marker = 4
    };
    Q_ENUM(ReticleTypes)
    enum MarkTypes
    {
        MarkTriangle = 0,
        MarkDot = 1,
        MarkRotating = 2
    };
    Q_ENUM(MarkTypes)

    zqBalloonPopperVisualizer();

    QString visualizerName() const override { return QStringLiteral("Balloon Poppper"); }
    void onShouldStop() override;
    void draw() override;

    /// Moves the aim, in laser units.
    void moveAim(float x, float y);

public slots:
    /// The pointer is the aim; otherwise it steers the aim as a joystick does.
    void setMouseControl(bool isMouseControl);
    void handleTargetingMotion(double x, double y);
    void stopTargetingMotion();

    void changeMode(int mode);
    void changeReticle(int type) { m_reticleType = type; }
    void changeMark(int type) { m_markType = type; }
    /// Of a shot, in frames of 20 ms.
    void setShootingDuration(int frames) { m_shootingDuration = frames; }

    /// Marks the place in the aim, in Target mode.
    void mark();
    void removeLastMark();
    void removeAllMarks();

    void fire();
    /// A shot that lasts until it is ended, in Shoot mode.
    void longFire(bool isEnabled);
    void endShot();

signals:
    /// Also from the task thread.
    void targetMarksSizeChanged(int size);
    /// A long fire ended without a touch, or never began. Connect it queued: the task may be locked.
    void longFireEnded();

private:
    enum State
    {
        Aiming,
        Warning,
        Firing
    };

    /// @name Under the mutex
    void stopShot();
    void setAim(float x, float y);
    void takeMark();
    bool hasWarned() const;

    /// @name A frame's parts, under the mutex
    void drawState();
    void drawShot();
    void drawSight();
    void drawRings(float radius, float innerRadius, float speed);
    void drawCross();
    void drawFans();
    void drawMarks();
    void drawMark(const CCPoint& place);
    float turned(zqAnimatedAngle& angle, float speed) const;
    static unsigned simpleValueForHue(int index);
    unsigned hueColor(float offset = 0) const;

    std::atomic<int> m_reticleType{Rotating};
    std::atomic<int> m_markType{MarkTriangle};
    std::atomic<int> m_shootingDuration{30};
    zqQSound m_shootSound;
    zqQSound m_lockedSound;
    zqQSound m_warningSound;

    /// Guarded by the mutex.
    Mode m_mode = Shoot;
    State m_state = Aiming;
    bool m_isLongFire = false;
    int m_shotFrames = 0; ///< that the shot has lasted
    double m_warningLeft = 0; ///< seconds
    bool m_isMouseControl = false;
    bool m_isSteered = false;
    CCPoint m_pointer; ///< where it was last on the pad, -1 to 1 each
    CCPoint m_aim;
    CCPoint m_shotPlace;
    std::vector<CCPoint> m_marks; ///< the oldest first
    size_t m_nextMark = 0; ///< to draw
    CCPoint m_last; ///< where the beam is
    float m_pace = 1; ///< of what moves: the length of the last frame in hundredths of a second
    zqAnimatedAngle m_outerRing;
    zqAnimatedAngle m_innerRing;
    zqAnimatedAngle m_markRing;
    zqAnimatedAngle m_hue; ///< 0 to 1
    zqFrameBuffer* m_buffer = nullptr; ///< while a frame is drawn
};
