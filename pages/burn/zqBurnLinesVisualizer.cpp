#include "zqBurnLinesVisualizer.h"

#include "zqRendererOpenlase.h"

#include <algorithm>
#include <cmath>

static constexpr int SettlePoints = 101; ///< dark, after the way back from the end of the row above
static constexpr double Unburned = 0.99; ///< a cell so light is crossed in one point
static constexpr double LinesFastestStep = 250e-6; ///< part of the picture's width a point, at speed 1
static constexpr double LinesSpeedDecades = 3; ///< from speed 0 to 1

/// @name What a frame can show
static constexpr int SketchColumns = 64;
static constexpr int SketchRows = 32;
static constexpr size_t SketchRuns = 140;
/// The less there is to show, the more often the beam passes it.
static constexpr int BrightCells = 120; ///< from so many on the runs are as bright as the marker
static constexpr int LeastGreen = 12;

static double stepAt(float speed)
{
    return LinesFastestStep * std::pow(10, LinesSpeedDecades * (double(speed) - 1));
}

void zqBurnLinesVisualizer::Work::operator+=(const Work& other)
{
    points += other.points;
    slowCells += other.slowCells;
    fastCells += other.fastCells;
}

void zqBurnLinesVisualizer::setGrid(const zqBurnGrid& grid)
{
    m_grid = grid;
    m_sketch = grid.reduced(SketchColumns, SketchRows);
    m_runs = runsOf(m_sketch);
    while (m_runs.size() > SketchRuns) { // what is dithered melts into greys
        m_sketch = grid.reduced(m_sketch.columns() * 3 / 4, SketchRows);
        m_runs = runsOf(m_sketch);
    }
    int cells = 0;
    for (const Run& run : m_runs)
        cells += run.end - run.first;
    m_green = std::clamp(MarkerGreen * cells / BrightCells, LeastGreen, MarkerGreen);
    m_work = {};
    for (int row = 0; row < grid.rows(); ++row) {
        m_work.points += SettlePoints;
        for (int column = 0; column < grid.columns() - 1; ++column)
            m_work += workOf(column, row);
    }
    rewind();
}

void zqBurnLinesVisualizer::rewind()
{
    m_done = {};
    m_row = m_settled = m_column = 0;
    m_fraction = 0;
}

double zqBurnLinesVisualizer::lightness(int column, int row) const
{
    return 1 - double(m_grid.at(column, row)) / zqBurnGrid::Full;
}

/// On the way to the next cell the lightness changes evenly; the rest is skipped once it counts as unburned.
zqBurnLinesVisualizer::Work zqBurnLinesVisualizer::workOf(int column, int row) const
{
    const double from = lightness(column, row);
    const double to = lightness(column + 1, row);
    if (from >= Unburned)
        return {1, 0, 0};
    const bool isSkipping = to >= Unburned;
    const double part = isSkipping ? (Unburned - from) / (to - from) : 1;
    const double fast = part * (from + (to - from) * part / 2);
    return {isSkipping ? 1.0 : 0.0, part - fast, fast};
}

double zqBurnLinesVisualizer::pointsFor(const Work& work) const
{
    const double cells = work.slowCells / stepAt(slowSpeed()) + work.fastCells / stepAt(fastSpeed());
    return work.points + cells / std::max(m_grid.columns(), 1);
}

float zqBurnLinesVisualizer::secondsToBurn() const
{
    return float(pointsFor(m_work) / PointsPerSecond);
}

float zqBurnLinesVisualizer::burntPart() const
{
    const double inCell = m_fraction * pointsFor(workOf(m_column, m_row));
    return float((pointsFor(m_done) + m_settled + inCell) / pointsFor(m_work));
}

bool zqBurnLinesVisualizer::burn(std::vector<OLPoint>& points)
{
    const double slowStep = stepAt(slowSpeed()) * m_grid.columns();
    const double fastStep = stepAt(fastSpeed()) * m_grid.columns();
    while (points.size() < FramePoints && m_row < m_grid.rows()) {
        const float y = m_grid.yOf(m_row);
        if (m_settled < SettlePoints) {
            points.push_back({-1, y, 0, 0});
            ++m_settled;
            continue;
        }
        points.push_back({m_grid.xOf(m_column + m_fraction), y, 0, 0xFFFFFF});
        const double from = lightness(m_column, m_row);
        const double here = from + (lightness(m_column + 1, m_row) - from) * m_fraction;
        if (here >= Unburned)
            m_fraction = 1;
        else
            m_fraction += 1 / ((1 - here) / slowStep + here / fastStep);
        if (m_fraction >= 1)
            finishCell();
    }
    return m_row < m_grid.rows();
}

void zqBurnLinesVisualizer::finishCell()
{
    m_done += workOf(m_column, m_row);
    m_fraction -= 1;
    if (++m_column < m_grid.columns() - 1)
        return;
    m_done.points += m_settled;
    m_fraction = 0;
    m_column = m_settled = 0;
    ++m_row;
}

std::vector<zqBurnLinesVisualizer::Run> zqBurnLinesVisualizer::runsOf(const zqBurnGrid& sketch)
{
    std::vector<Run> runs;
    for (int row = 0; row < sketch.rows(); ++row) {
        for (int column = 0; column < sketch.columns() - 1; ++column) {
            if (glow(sketch.at(column, row)) == 0)
                continue;
            if (runs.empty() || runs.back().row != row || runs.back().end != column)
                runs.push_back({row, column, column});
            ++runs.back().end;
        }
    }
    return runs;
}

/// A stroke for each run, the brighter the darker it will be.
void zqBurnLinesVisualizer::preview()
{
    m_renderer->setRenderParamsGame();
    for (const Run& run : m_runs) {
        const float y = m_sketch.yOf(run.row);
        m_renderer->begin(OL_LINESTRIP);
        m_renderer->vertex(m_sketch.xOf(run.first), y, glow(m_sketch.at(run.first, run.row), m_green));
        for (int column = run.first; column < run.end; ++column)
            m_renderer->vertex(m_sketch.xOf(column + 1), y, glow(m_sketch.at(column, run.row), m_green));
        m_renderer->end();
    }
}
