#include "zqStructureVisualizer.h"

#include "SceneCamera.h"
#include "zqClamp.h"
#include "zqColorUtil.h"
#include "zqMaths.h"
#include "zqMusic.h"
#include "zqRandomGenerator.h"
#include "zqTurn.h"

#include <algorithm>
#include <cmath>

static constexpr std::array<float, zqMusicReactor::ParameterCount> SpinParameters = {0.68f, 1, 0.2f, 0.76f, 0.66f,
    0.61f, 0, 0.18f, 0.28f, 0.34f, 0.68f, 0.82f, 0.5f, 0.5f, 0.5f, 0.25f, 0.25f, 0.25f, 0.76f, 0.25f};
static constexpr float IdleSpin = 0.4f; ///< radians a second
static constexpr float TurnsPerSweep = 2;
static constexpr float FlipPause = 0.6f; ///< seconds
static constexpr float IdleSteps = 0.8f; ///< of a walker, a second

static constexpr float CubeSize = 1.55f; ///< half an edge
static constexpr float BallRadius = 2.52f;
static constexpr float MarkedCube = CubeSize / 1.15f; ///< half an edge of the one whose corners are marked
static constexpr float Sinking = 0.143f; ///< of what draws back, laser units
static constexpr int PiecesPerStep = 4;
static constexpr float LongTrail = 5; ///< steps
static constexpr float FastTrail = 7;
static constexpr float HueStep = 0.15f; ///< turns, between the trails of two steps or walkers

static float fraction(float x)
{
    return x - std::floor(x);
}

zqStructureVisualizer::Walker::Walker(bool staysOutside)
    : m_staysOutside(staysOutside)
{
    Point start;
    for (int& coordinate : start)
        coordinate = zqRandomGenerator::instance()->generate(0, Size - 1);
    m_points.push(start);
    while (m_points.size() < m_points.capacity())
        move();
}

void zqStructureVisualizer::Walker::update(float progress)
{
    if (progress < m_progress)
        move();
    m_progress = progress;
}

void zqStructureVisualizer::Walker::move()
{
    constexpr int Tries = 5;
    const auto isInside = [](const Point& point) {
        return std::all_of(point.begin(), point.end(), [](int c) { return c > 0 && c < Size - 1; });
    };
    const int lastAxis = m_lastAxis;
    Point next{};
    for (int i = 0; i < Tries; ++i) {
        m_lastAxis = zqRandomGenerator::instance()->generate(0, 2);
        if (m_lastAxis == lastAxis)
            m_lastAxis = (m_lastAxis + 1) % 3;
        next = neighbour();
        if (!m_staysOutside || !isInside(next))
            break;
    }
    m_points.push(next);
    m_isOdd = !m_isOdd;
}

/// One step along the last axis; a wall turns it back.
zqStructureVisualizer::Walker::Point zqStructureVisualizer::Walker::neighbour() const
{
    Point point = m_points[0];
    int& coordinate = point[size_t(m_lastAxis)];
    coordinate += zqRandomGenerator::instance()->generate(0, 1) ? 1 : -1;
    coordinate = coordinate < 0 ? 1 : coordinate >= Size ? Size - 2 : coordinate;
    return point;
}

zqVec3 zqStructureVisualizer::Walker::at(float steps) const
{
    const auto place = [this](int age) {
        const Point& point = m_points[age];
        return zqVec3(float(point[0]), float(point[1]), float(point[2])) * (2.0f / (Size - 1)) - zqVec3(1, 1, 1);
    };
    const float way = m_progress - steps;
    const int age = std::clamp(int(std::ceil(-way)), 0, m_points.size() - 2);
    const float part = clamp01(way + float(age));
    return place(age + 1) * (1 - part) + place(age) * part;
}

zqStructureVisualizer::zqStructureVisualizer()
{
    m_fps = 40;
    m_scan.startWait = 4;
    m_scan.cornerDwell = 1;
    m_scan.isOrdered = false;
    m_spinner.setParams(SpinParameters.data());
}

void zqStructureVisualizer::onUpdate(zqSoundData* sound, float seconds)
{
    m_spinner.process(sound);
    chooseLooks();
    hearBeats(seconds);
}

void zqStructureVisualizer::chooseLooks()
{
    const auto& style = m_music.styles;
    const float rate = 2 * m_music.tempo40.step;
    const float rhythm = m_music.rhythm;
    m_bulge.process(style[1] / 1.4f, 2, rhythm, 0.55f, 0.95f, 0.99f, rate);
    m_distance.process(1.1f * style[1], 2, rhythm, 0.45f, 0.93f, 1.11f, rate);
    m_marks.process(2 * style[3], 2, rhythm, 0.45f, 0.93f, 1.11f, rate);
    m_longHue.process(style[6], 3, rhythm, 0.31f, 0.83f, 1.11f, rate);
    m_fastHue.process(style[4], 3, rhythm, 0.55f, 0.93f, 1.11f, rate);
}

/// The mark that stands longer jumps to the corner behind the other one's.
void zqStructureVisualizer::hearBeats(float seconds)
{
    if (!m_music.isSilent && m_music.slowPulse >= 1)
        m_showsOddWalks = !m_showsOddWalks;

    if (!m_music.isSilent && m_music.steadyBeat > 0)
        m_corners = {m_corners[1], (m_corners[1] + 1) % 8};

    m_sinceFlip += seconds;
    if (m_music.rise >= 1 && m_sinceFlip > FlipPause) {
        m_spinDirection = -m_spinDirection;
        m_sinceFlip = 0;
    }
}

void zqStructureVisualizer::walk()
{
    const bool isIdle = !m_music.hasHeardMusic;
    if (m_music.isSilent && !isIdle)
        return;
    // Without a beat to follow, all go on at one pace.
    m_idleWalk = fraction(m_idleWalk + IdleSteps * seconds());
    const auto twiceABeat = [&](const zqMusic::Tempo& tempo) {
        return isIdle ? m_idleWalk : fraction(2 * (1 - tempo.pulse));
    };
    // The phase is corrected back and forth a little; only its wrap begins another step.
    const float phase = isIdle ? m_idleWalk : m_music.reactor1.walkPhase;
    m_longWalk = phase < m_longWalk - 0.5f ? phase : std::max(m_longWalk, phase);

    for (Walker& walker : m_longWalks)
        walker.update(m_longWalk);
    for (Walker& walker : m_fastWalks)
        walker.update(twiceABeat(m_music.tempo117));
    for (Walker& walker : m_flashes)
        walker.update(twiceABeat(m_music.tempo40));
}

void zqStructureVisualizer::spin()
{
    // A sweep that begins or ends jumps by 1: whole turns, which nobody sees.
    const float sweep = m_spinner.spinPosition;
    const float way = std::fabs(sweep - m_lastSweep) * TurnsPerSweep * zqMaths::TwoPi * m_spinDirection;
    m_spin = std::fmod(m_spin + way + idle() * IdleSpin * seconds(), zqMaths::TwoPi);
    m_lastSweep = sweep;
}

void zqStructureVisualizer::draw()
{
    const float silence = clamp01(1 - 8 * m_music.reactor5.output) * (1 - idle()); // the music over, it draws back
    const SceneCamera camera(m_renderer, 0.99f * (1 - silence / 3), 3.33f + 0.25f * m_distance.value);
    walk();
    spin();
    m_view = zqTurn().turnedY(m_spin);
    for (size_t i = m_showsOddWalks ? 1 : 0; i < m_longWalks.size(); i += 2)
        drawTrail(m_longWalks[i], LongTrail, m_longHue.value / 3 + 0.2f + HueStep * m_longWalks[i].isOdd());
    for (size_t i = 0; i < m_fastWalks.size(); ++i)
        drawTrail(m_fastWalks[i], FastTrail, m_fastHue.value / 3 + 0.1f + HueStep * float(i));
    const float marks = m_marks.value;
    for (const int corner : m_corners)
        if (marks > 0.5f)
            drawCorner(corner, 2 * marks - 1);
    for (const Walker& walker : m_flashes)
        if (marks < 0.5f)
            drawStep(walker, 1 - 2 * marks);
}

/// The cube with its walls blown up to a ball, as far as the music wants it.
zqVec3 zqStructureVisualizer::placed(const zqVec3& point) const
{
    const float length = point.magnitude();
    const float shell = std::max({std::fabs(point.x), std::fabs(point.y), std::fabs(point.z)});
    const float ball = length > 0 ? BallRadius * shell / length : 0;
    return m_view(point * zqColorUtil::lerpF(CubeSize, ball, m_bulge.value));
}

zqFigure::Vertex zqStructureVisualizer::lit(const zqVec3& place, float hue, float saturation, float light) const
{
    const float fog = 0.8f + 0.08f * place.z;
    const zqVec3 shown = place - zqVec3(0, Sinking * m_distance.value, 0);
    return {shown, zqColorUtil::colorHSV(360 * fraction(hue), saturation, clamp01(light * fog))};
}

/// The last steps. As each begins, its head is white.
void zqStructureVisualizer::drawTrail(const Walker& walker, float length, float hue)
{
    drawLine(int(length + 1) * PiecesPerStep, [&](float way) {
        // Vertices lie on the lattice points, and the first ones at the head.
        const float fromNext = way * (length + 1);
        const float steps = std::max(0.0f, fromNext - 1 + walker.progress());
        const float saturation = steps * PiecesPerStep <= 1 ? walker.progress() : 1;
        return lit(placed(walker.at(steps)), hue, saturation, 1 - steps / (length + 1));
    });
}

/// The edge flashes when the step begins.
void zqStructureVisualizer::drawStep(const Walker& walker, float light)
{
    drawLine(PiecesPerStep, [&](float way) {
        return lit(placed(walker.at(walker.progress() - way)), 0, 0, light * (1 - walker.progress()));
    });
}

/// From the corner two steps along each of its edges; the second one fades.
void zqStructureVisualizer::drawCorner(int corner, float light)
{
    constexpr float Length = 4.0f / (Size - 1);
    const auto sign = [corner](int bit) {
        return corner & bit ? 1.0f : -1.0f;
    };
    const zqVec3 start{sign(1), sign(2), sign(4)};
    for (const zqVec3& edge : {zqVec3(start.x, 0, 0), zqVec3(0, start.y, 0), zqVec3(0, 0, start.z)})
        drawLine(PiecesPerStep, [&](float way) {
            const zqVec3 place = m_view((start - edge * (way * Length)) * MarkedCube);
            return lit(place, 0, 0, light * std::min(1.0f, 2 - 2 * way));
        });
}
