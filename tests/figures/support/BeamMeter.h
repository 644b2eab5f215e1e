#pragma once

#include "Stage.h"
#include "zqFilterManager.h"
#include "zqHardwareFilter.h"
#include "zqSafeOutput.h"

#include <algorithm>
#include <cmath>
#include <utility>

/// Tells what the people under the beam get of a stage's frames: whether they flicker, glare or leave the picture.
class BeamMeter
{
public:
    explicit BeamMeter(Stage& stage)
        : m_stage(stage)
    {
        m_stage.core->filterManager()->hardwareFilter()->setOffset(0); // or light wouldn't be where the mirrors are
        m_stage.onFrame = [this](const zqVertexFrame& frame) {
            add(frame);
        };
    }
    ~BeamMeter() { m_stage.onFrame = nullptr; }

    /// Of all frames since the last time. Spots are 0.03 wide, their light is a share of the beam's time. "Unguarded"
    /// is the figure's own, "cut" the light on the border: on average, and in the worst frame.
    QString take()
    {
        const Sums sums = std::exchange(m_sums, {});
        const auto text = [](const Spot& spot) {
            return QString::asprintf("%4.1f %%, above 10 %% for %4.1f s", 100 * double(spot.most), spot.longest);
        };
        return QString::asprintf(
                   "%5.1f frames a second, %5.1f at least | spot ", sums.frames / sums.seconds, 1 / sums.longestFrame)
            + text(sums.spot) + " | unguarded " + text(sums.unguarded)
            + QString::asprintf(
                " | cut %4.1f %%, %3.0f %%", 100 * sums.edge / std::max(sums.light, 1e-9), 100 * sums.mostAtEdge);
    }

private:
    struct Spot
    {
        void add(float share, double seconds)
        {
            most = std::max(most, share);
            glaring = share > 0.1f ? glaring + seconds : 0;
            longest = std::max(longest, glaring);
        }
        float most = 0;
        double glaring = 0;
        double longest = 0;
    };
    struct Sums
    {
        int frames = 0;
        double seconds = 0;
        double longestFrame = 0;
        Spot spot;
        Spot unguarded;
        double light = 0;
        double edge = 0;
        double mostAtEdge = 0;
    };

    static float lightOf(const zqVertex& point) { return std::max({point.r(), point.g(), point.b()}); }

    /// Wherever it lies, to a quarter of its width.
    static float brightestSpot(const zqVertexFrame& frame)
    {
        constexpr int CellsOfSpot = 4;
        constexpr float Cell = 0.03f / CellsOfSpot;
        constexpr int Cells = int(2 / Cell) + 1 + CellsOfSpot;
        std::vector<float> sums(Cells * Cells); // of all cells to the lower left
        const auto at = [&sums](int row, int column) -> float& {
            return sums[size_t(row * Cells + column)];
        };
        const auto cell = [](float place) { // effects may throw a point out of the picture
            return int((std::clamp(place, -1.0f, 1.0f) + 1) / Cell) + 1;
        };
        for (const zqVertex& point : frame)
            at(cell(point.y()), cell(point.x())) += lightOf(point);
        float most = 0;
        for (int row = 1; row < Cells; ++row) {
            for (int column = 1; column < Cells; ++column) {
                at(row, column) += at(row - 1, column) + at(row, column - 1) - at(row - 1, column - 1);
                if (row >= CellsOfSpot && column >= CellsOfSpot)
                    most = std::max(most,
                        at(row, column) - at(row - CellsOfSpot, column) - at(row, column - CellsOfSpot)
                            + at(row - CellsOfSpot, column - CellsOfSpot));
            }
        }
        return most / float(frame.size());
    }

    void add(const zqVertexFrame& frame)
    {
        if (frame.empty())
            return;
        const double seconds = double(frame.size()) / m_stage.core->task()->renderer()->rate();
        ++m_sums.frames;
        m_sums.seconds += seconds;
        m_sums.longestFrame = std::max(m_sums.longestFrame, seconds);
        m_sums.unguarded.add(brightestSpot(frame), seconds);
        m_guarded = frame;
        zqFilterManager* filters = m_stage.core->filterManager();
        filters->hardwareFilter()->processFrame(m_guarded, filters->frameModes(), m_device);
        m_sums.spot.add(brightestSpot(m_guarded), seconds);

        double light = 0, edge = 0;
        for (const zqVertex& point : frame) {
            light += double(lightOf(point));
            if (std::max(std::abs(point.x()), std::abs(point.y())) > 0.995f)
                edge += double(lightOf(point));
        }
        m_sums.light += light;
        m_sums.edge += edge;
        m_sums.mostAtEdge = std::max(m_sums.mostAtEdge, edge / std::max(light, 1.0));
    }

    Stage& m_stage;
    Sums m_sums;
    zqVertexFrame m_guarded;
    zqSafeOutput m_device;
};
