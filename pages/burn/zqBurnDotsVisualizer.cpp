#include "zqBurnDotsVisualizer.h"

#include "zqRendererOpenlase.h"

#include <algorithm>
#include <cmath>

static constexpr int FaintestDot = 3;
/// @name Dark points of a dot: in the middle before it, for the mirrors to come to rest on it, and after the light
static constexpr int MiddlePoints = 33;
static constexpr int ArrivalPoints = 31;
static constexpr int LeavingPoints = 22;
static constexpr int DarkPoints = MiddlePoints + ArrivalPoints + LeavingPoints;
/// The light comes in flashes of this length; greys shorten each of them.
static constexpr int FlashPoints = 33;
static constexpr float FewestFlashes = 15; ///< on a dot, at speed 1
static constexpr float DotsSpeedDecades = 2; ///< from speed 0 to 1

/// @name What the time foretold counts
static constexpr int CountedPerDot = 110;
static constexpr int CountedPerFlash = 32;
static constexpr float Reserve = 1.025f; ///< a factor ...
static constexpr float ReserveSeconds = 1; ///< ... and this much more

static constexpr int SketchDots = 480; ///< that a frame can show
static constexpr double LeastShrink = 0.95;

void zqBurnDotsVisualizer::setGrid(const zqBurnGrid& grid)
{
    m_dots.clear();
    for (int column = 0; column < grid.columns(); ++column) {
        for (int row = 0; row < grid.rows(); ++row) {
            const int value = grid.at(column, row);
            if (value >= FaintestDot)
                m_dots.push_back({grid.xOf(column), grid.yOf(row), value});
        }
    }
    m_sketch = grid;
    for (int dots = dotsOf(grid); dots > SketchDots; dots = dotsOf(m_sketch)) {
        const double shrink = std::min(std::sqrt(double(SketchDots) / dots), LeastShrink);
        m_sketch = grid.reduced(int(m_sketch.columns() * shrink), int(m_sketch.rows() * shrink));
    }
    rewind();
}

void zqBurnDotsVisualizer::rewind()
{
    m_dot = 0;
    m_spent = 0;
}

int zqBurnDotsVisualizer::flashes() const
{
    return int(std::lround(FewestFlashes * std::pow(10.0f, DotsSpeedDecades * (1 - slowSpeed()))));
}

int zqBurnDotsVisualizer::litPoints(int value) const
{
    const float darkness = float(value) / zqBurnGrid::Full;
    const float fastPart = std::pow(10.0f, DotsSpeedDecades * (slowSpeed() - fastSpeed()));
    return flashes() * (1 + int(std::lround((FlashPoints - 1) * (darkness + (1 - darkness) * fastPart))));
}

/// As if all dots were black.
float zqBurnDotsVisualizer::secondsToBurn() const
{
    if (m_dots.empty())
        return 0;
    const float points = float(CountedPerDot + flashes() * CountedPerFlash) * float(m_dots.size());
    return points / float(PointsPerSecond) * Reserve + ReserveSeconds;
}

float zqBurnDotsVisualizer::burntPart() const
{
    const float onDot = float(m_spent) / float(DarkPoints + litPoints(m_dots[m_dot].value));
    return (float(m_dot) + onDot) / float(m_dots.size());
}

bool zqBurnDotsVisualizer::burn(std::vector<OLPoint>& points)
{
    while (points.size() < FramePoints && m_dot < m_dots.size()) {
        const Dot& dot = m_dots[m_dot];
        const int lightsUp = MiddlePoints + ArrivalPoints;
        const int goesOut = lightsUp + litPoints(dot.value);
        if (m_spent < MiddlePoints)
            points.push_back({});
        else
            points.push_back({dot.x, dot.y, 0, m_spent >= lightsUp && m_spent < goesOut ? 0xFFFFFFu : 0});
        if (++m_spent >= goesOut + LeavingPoints) {
            ++m_dot;
            m_spent = 0;
        }
    }
    return m_dot < m_dots.size();
}

int zqBurnDotsVisualizer::dotsOf(const zqBurnGrid& sketch)
{
    int dots = 0;
    for (int row = 0; row < sketch.rows(); ++row)
        for (int column = 0; column < sketch.columns(); ++column)
            dots += glow(sketch.at(column, row)) != 0;
    return dots;
}

/// One held point for each dot.
void zqBurnDotsVisualizer::preview()
{
    m_renderer->setRenderParamsSpeed();
    OLRenderParams params = m_renderer->renderParams();
    params.start_wait = params.end_wait = 0; // they lie close to each other
    m_renderer->setRenderParams(&params);
    for (int row = 0; row < m_sketch.rows(); ++row) {
        for (int i = 0; i < m_sketch.columns(); ++i) {
            const int column = row % 2 == 0 ? i : m_sketch.columns() - 1 - i;
            if (const unsigned color = glow(m_sketch.at(column, row)))
                m_renderer->dot(m_sketch.xOf(column), m_sketch.yOf(row), 1, color);
        }
    }
}
