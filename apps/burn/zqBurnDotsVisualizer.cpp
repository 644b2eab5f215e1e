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

static constexpr int SketchDots = 480; ///< that a frame can show
static constexpr double LeastShrink = 0.95;

void zqBurnDotsVisualizer::setGrid(const zqBurnGrid& grid)
{
    m_dots.clear();
    m_all = {};
    for (int column = 0; column < grid.columns(); ++column) {
        for (int row = 0; row < grid.rows(); ++row) {
            const int value = grid.at(column, row);
            if (value < FaintestDot)
                continue;
            m_dots.push_back({grid.xOf(column), grid.yOf(row), value});
            ++m_all[size_t(value)];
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
    m_done = {};
    m_dot = 0;
    m_spent = 0;
}

int zqBurnDotsVisualizer::litPoints(int value) const
{
    const float darkness = float(value) / zqBurnGrid::Full;
    const float fastPart = std::pow(10.0f, DotsSpeedDecades * (slowSpeed() - fastSpeed()));
    const int flashes = int(std::lround(FewestFlashes * std::pow(10.0f, DotsSpeedDecades * (1 - slowSpeed()))));
    return flashes * (1 + int(std::lround((FlashPoints - 1) * (darkness + (1 - darkness) * fastPart))));
}

double zqBurnDotsVisualizer::pointsFor(const Counts& dots) const
{
    double points = 0;
    for (int value = FaintestDot; value <= zqBurnGrid::Full; ++value) {
        if (const int count = dots[size_t(value)])
            points += double(count) * (DarkPoints + litPoints(value));
    }
    return points;
}

float zqBurnDotsVisualizer::secondsToBurn() const
{
    return float(pointsFor(m_all) / PointsPerSecond);
}

float zqBurnDotsVisualizer::burntPart() const
{
    return float((pointsFor(m_done) + m_spent) / pointsFor(m_all));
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
            ++m_done[size_t(dot.value)];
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
