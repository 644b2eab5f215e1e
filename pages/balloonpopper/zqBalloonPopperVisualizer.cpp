#include "zqBalloonPopperVisualizer.h"

#include "zqCore.h"
#include "zqFilterManager.h"
#include "zqFrameBuffer.h"
#include "zqLaserDirectDrawUtil.h"
#include "zqMaths.h"
#include "zqMusic.h"
#include "zqPointRate.h"
#include "zqRendererOpenlase.h"
#include "zqTools.h"
#include "zqVisualizationTask.h"

#include <algorithm>
#include <array>

using namespace zqLaserDirectDrawUtil;

static constexpr float FullTurn = 2 * float(M_PI);
static constexpr float SamplesPerStep = 300; ///< speeds are given for a hundredth of a second
static constexpr float SteeringPerStep = 0.02f; ///< laser units
static constexpr double WarningSeconds = 2; ///< as long as its sound
/// With more in a frame the aim would flicker. Marks that find no room have their turn in the next one.
static constexpr unsigned LongestFrame = 1000;

static QString soundPath(const char* name)
{
    return zqTools::resourceDir() + "/sound/" + name + ".wav";
}

zqBalloonPopperVisualizer::zqBalloonPopperVisualizer()
    : m_shootSound(soundPath("bpshoot"))
    , m_lockedSound(soundPath("bplocked"))
    , m_warningSound(soundPath("bpwarning"))
{
    setPosition({1, 1});
}

// The aim

void zqBalloonPopperVisualizer::setAim(float x, float y)
{
    m_aim = {std::clamp(x, -1.0f, 1.0f), std::clamp(y, -1.0f, 1.0f)};
}

void zqBalloonPopperVisualizer::moveAim(float x, float y)
{
    const QMutexLocker lock(&m_mutex);
    if (!m_isMouseControl)
        setAim(m_aim.x + x, m_aim.y + y);
}

void zqBalloonPopperVisualizer::setMouseControl(bool isMouseControl)
{
    const QMutexLocker lock(&m_mutex);
    m_isMouseControl = isMouseControl;
    m_isSteered = false;
    if (isMouseControl)
        setAim(m_pointer.x, m_pointer.y);
}

void zqBalloonPopperVisualizer::handleTargetingMotion(double x, double y)
{
    const QMutexLocker lock(&m_mutex);
    m_pointer = {float(x), float(y)};
    m_isSteered = !m_isMouseControl;
    if (m_isMouseControl)
        setAim(m_pointer.x, m_pointer.y);
}

void zqBalloonPopperVisualizer::stopTargetingMotion()
{
    const QMutexLocker lock(&m_mutex);
    m_isSteered = false;
}

// Marks

void zqBalloonPopperVisualizer::mark()
{
    int size = 0;
    {
        const QMutexLocker lock(&m_mutex);
        if (m_mode != Target)
            return;
        m_marks.push_back(m_aim);
        size = int(m_marks.size());
    }
    m_lockedSound.play();
    emit targetMarksSizeChanged(size);
}

void zqBalloonPopperVisualizer::removeLastMark()
{
    int size = 0;
    {
        const QMutexLocker lock(&m_mutex);
        if (m_marks.empty())
            return;
        m_marks.pop_back();
        size = int(m_marks.size());
    }
    emit targetMarksSizeChanged(size);
}

/// Also the one that is being fired at.
void zqBalloonPopperVisualizer::removeAllMarks()
{
    {
        const QMutexLocker lock(&m_mutex);
        m_marks.clear();
        if (m_mode == Target)
            stopShot();
    }
    emit targetMarksSizeChanged(0);
}

// Shots

void zqBalloonPopperVisualizer::fire()
{
    const QMutexLocker lock(&m_mutex);
    if (!isRunning())
        return;
    if (m_mode == Shoot) {
        m_isLongFire = false;
        m_state = Firing;
        m_shootSound.play();
    } else if (!m_marks.empty()) {
        stopShot();
        m_state = Warning;
        m_warningLeft = WarningSeconds;
        m_warningSound.play();
    }
}

void zqBalloonPopperVisualizer::longFire(bool isEnabled)
{
    {
        const QMutexLocker lock(&m_mutex);
        if (m_mode == Shoot && isRunning()) {
            stopShot();
            if (isEnabled) {
                m_isLongFire = true;
                m_state = Firing;
                m_shootSound.play();
            }
            return;
        }
    }
    if (isEnabled)
        emit longFireEnded();
}

void zqBalloonPopperVisualizer::stopShot()
{
    if (m_state == Warning)
        m_warningSound.stop();
    m_state = Aiming;
    m_isLongFire = false;
    m_shotFrames = 0;
}

void zqBalloonPopperVisualizer::endShot()
{
    {
        const QMutexLocker lock(&m_mutex);
        stopShot();
    }
    emit longFireEnded();
}

void zqBalloonPopperVisualizer::changeMode(int mode)
{
    {
        const QMutexLocker lock(&m_mutex);
        stopShot();
        m_mode = mode == Shoot ? Shoot : Target;
    }
    emit longFireEnded();
}

void zqBalloonPopperVisualizer::onShouldStop()
{
    endShot();
    stopTargetingMotion();
}

/// The sound may begin late, and without an output never.
bool zqBalloonPopperVisualizer::hasWarned() const
{
    return m_marks.empty() || (m_warningLeft <= 0 && !m_warningSound.isPlaying());
}

/// Fires at the oldest mark that is left.
void zqBalloonPopperVisualizer::takeMark()
{
    m_shotFrames = 0;
    m_state = m_marks.empty() ? Aiming : Firing;
    if (m_marks.empty())
        return;
    m_shotPlace = m_marks.front();
    m_marks.erase(m_marks.begin());
    m_shootSound.play();
}

// Drawing

void zqBalloonPopperVisualizer::draw()
{
    size_t marksBefore = 0;
    size_t marksAfter = 0;
    bool isShotOver = false;
    {
        const QMutexLocker lock(&m_mutex);
        marksBefore = m_marks.size();
        const zqCore* core = zqCore::instance();
        core->filterManager()->setFrameModes(zqRendererOpenlase::SkipStillDimming | zqRendererOpenlase::SkipSpeedLimit
            | zqRendererOpenlase::Skip3dRotation);
        zqVisualizationTask::RenderState* state = core->task()->renderState();
        state->isRendering = false;
        m_buffer = state->buffer;
        // The laser is dark while the window hangs: no full beam may come back by itself.
        isShotOver = m_state != Aiming && m_buffer->isUnwatched();
        if (isShotOver)
            stopShot();

        if (m_isSteered)
            setAim(m_aim.x + m_pointer.x * SteeringPerStep * m_pace, m_aim.y + m_pointer.y * SteeringPerStep * m_pace);
        m_hue.speed = 0.002f * m_pace;
        m_hue.update(0, 1, true);
        drawState();
        m_pace = float(m_buffer->size()) / SamplesPerStep;
        m_warningLeft -= m_buffer->size() / double(zqPointRate);
        marksAfter = m_marks.size();
    }
    if (marksAfter != marksBefore)
        emit targetMarksSizeChanged(int(marksAfter));
    if (isShotOver)
        emit longFireEnded();
}

void zqBalloonPopperVisualizer::drawState()
{
    if (m_state == Warning && hasWarned())
        takeMark();
    if (m_state == Firing)
        return drawShot();
    if (m_state == Aiming)
        drawSight();
    if (m_mode == Target)
        drawMarks();
}

void zqBalloonPopperVisualizer::drawShot()
{
    const CCPoint place = m_mode == Shoot ? m_aim : m_shotPlace;
    // The full beam never sweeps through the room.
    if (!place.equals(m_last))
        drawRetraceLine(m_last, place, m_buffer, RetraceDwell);
    m_last = drawBeamFire(place, m_buffer);
    if (m_isLongFire || ++m_shotFrames < m_shootingDuration)
        return;
    if (m_mode == Target)
        takeMark();
    else
        stopShot();
}

void zqBalloonPopperVisualizer::drawSight()
{
    switch (m_reticleType) {
    case Rotating:
        return drawRings(0.1f, 0.03f, -0.02f);
    case AudioReacting: {
        const float radius = m_music.level / 5 + 0.03f;
        return drawRings(radius, radius / 2, -0.01f);
    }
    case Dot:
        drawRetraceLine(m_last, m_aim, m_buffer, RetraceDwell);
        m_last = drawDotCrosshair(m_aim, m_buffer);
        return;
    case Marker:
        return drawFans();
    default:
        return drawCross();
    }
}

void zqBalloonPopperVisualizer::drawRings(float radius, float innerRadius, float speed)
{
    m_last = drawCircleRotatingAtPoint(m_last, m_aim, radius, hueColor(), m_buffer, turned(m_outerRing, speed), 60);
    m_last = drawCircleRotatingAtPoint(
        m_last, m_aim, innerRadius, hueColor(0.5f), m_buffer, turned(m_innerRing, 0.007f), 30);
}

void zqBalloonPopperVisualizer::drawCross()
{
    static constexpr float Arm = 0.12f;
    const unsigned color = hueColor();
    for (const CCPoint& arm : {CCPoint(-Arm, 0), CCPoint(0, Arm)}) {
        const CCPoint from = ccpAdd(m_aim, arm);
        drawRetraceLine(m_last, from, m_buffer, RetraceDwell);
        m_last = ccpSub(m_aim, arm);
        drawP1toP2withDwells(from, m_last, 10, color, m_buffer, 20);
    }
    m_last = drawCircleAtPoint(m_last, m_aim, 0.1f, color, m_buffer, 60);
}

void zqBalloonPopperVisualizer::drawFans()
{
    for (int i = 0; i < 3; ++i)
        m_last = drawMarkFanWithRespectToPointAndRotation(m_last, m_aim, m_buffer, i * FullTurn / 3);
}

void zqBalloonPopperVisualizer::drawMarks()
{
    turned(m_markRing, -0.04f);
    for (size_t i = 0; i < m_marks.size() && m_buffer->size() < LongestFrame; ++i) {
        m_nextMark %= m_marks.size();
        drawMark(m_marks[m_nextMark++]);
    }
}

void zqBalloonPopperVisualizer::drawMark(const CCPoint& place)
{
    switch (m_markType) {
    case MarkDot:
        drawRetraceLine(m_last, place, m_buffer, RetraceDwell);
        m_last = drawDotCrosshair(place, m_buffer);
        return;
    case MarkRotating:
        m_last = drawCircleRotatingAtPoint(m_last, place, 0.03f, hueColor(), m_buffer, m_markRing.value, 24);
        return;
    default:
        m_last = drawLockMark(m_last, place, m_buffer);
    }
}

float zqBalloonPopperVisualizer::turned(zqAnimatedAngle& angle, float speed) const
{
    angle.speed = speed * m_pace;
    angle.update(0, FullTurn, true);
    return angle.value;
}

unsigned zqBalloonPopperVisualizer::simpleValueForHue(int index)
{
    static constexpr std::array<unsigned, 36> Colors = {0xFF0000, 0xFF0000, 0xFF3300, 0xFF6600, 0xFF8800, 0xFF9900,
        0xFFCC00, 0xFFFF00, 0xCCFF00, 0x99FF00, 0x66FF00, 0x33FF00, 0x00FF00, 0x00FF00, 0x00FF00, 0x00FF33, 0x00FF66,
        0x00FF99, 0x00FFCC, 0x00FFFF, 0x00CCFF, 0x0099FF, 0x0066FF, 0x0033FF, 0x0000FF, 0x3300FF, 0xCC00FF, 0x6600FF,
        0x9900FF, 0xCC00FF, 0xFF00FF, 0xFF00CC, 0xFF0099, 0xFF0066, 0xFF0033, 0xFF0000};
    return Colors[size_t(index) % Colors.size()];
}

unsigned zqBalloonPopperVisualizer::hueColor(float offset) const
{
    return simpleValueForHue(int(35 * zqMaths::periodIntervalKeeper(m_hue.value + offset, 0, 1)));
}
