#include "LaserPoint.h"
#include "zqFilter.h"
#include "zqFilterMath.h"
#include "zqFilterProcessor.h"
#include "zqNoiseField.h"
#include "zqPlasmaNebula.h"

#include <cmath>
#include <gtest/gtest.h>

using namespace zqFilterMath;

TEST(FilterMath, FoldsTemposByOctaves)
{
    const struct
    {
        float ref, bpm, result;
    } cases[] = {{120, 0, 120}, {120, 240, 120}, {60, 100, 50}, {60, 80, 80}, {30, 128, 32}, {175, 90, 180}};
    for (const auto& c : cases)
        EXPECT_FLOAT_EQ(normalizeToBPM(c.ref, c.bpm), c.result) << c.bpm;
}

TEST(FilterMath, WrapsEveryNumber)
{
    EXPECT_FLOAT_EQ(cycle01(-0.25f), 0.75f);
    EXPECT_EQ(cycle01(-1e-9f), 0);
    EXPECT_EQ(cycle01(NAN), 0);
}

TEST(FilterMath, PulseReportsEachTurn)
{
    FramePulse pulse(1, 0);
    int pulses = 0;
    for (int i = 0; i < 31; ++i) {
        pulse.update(0.1f);
        pulses += pulse.pulsed;
    }
    EXPECT_EQ(pulses, 4); // the first update counts

    pulse.wrapAtOne = false; // runs on to its limit, then drops to 0
    pulse.wrapLimit = 2;
    pulse.phase = 1.95f;
    pulse.update(0.1f);
    EXPECT_TRUE(pulse.pulsed);
    EXPECT_EQ(pulse.phase, 0);
}

TEST(FilterMath, TriggersRespectTheirWaits)
{
    CycleWithJump cycle;
    cycle.rate = 1;
    cycle.cooldown = 0.5f;
    cycle.jump = 0.25f;
    for (int i = 0; i < 4; ++i)
        cycle.update(0.1f, true);
    EXPECT_NEAR(cycle.value, 0.65f, 1e-5f); // one jump only

    TickDynamic tick;
    tick.minWait = 1;
    tick.maxWait = 3;
    tick.thresholdEarly = 1;
    tick.thresholdLate = 0.2f;
    EXPECT_FALSE(tick.update(0.9f, 1));
    EXPECT_FALSE(tick.update(1.1f, 0.5f)); // half way down, 0.6 is asked for
    EXPECT_TRUE(tick.update(0, 0.65f));
    EXPECT_FALSE(tick.update(0, 1));

    PulseDecay decay;
    decay.rate = 2;
    decay.factor = 2;
    EXPECT_EQ(decay.update(0.1f, 0.8f), 0.8f);
    EXPECT_FLOAT_EQ(decay.update(0.1f, 1), 0.6f);
    EXPECT_EQ(decay.update(1, 0), 0);
}

TEST(FilterMath, ShapesColours)
{
    float r = 1, g = 0.5f, b = 0;
    ColorPurify(r, g, b, 2);
    EXPECT_FLOAT_EQ(g, 0);

    r = g = b = 1;
    ColorBolden(r, g, b, 1.0f / 3, true); // a third of the way round is green
    EXPECT_NEAR(r, 0.125f, 0.01f);
    EXPECT_FLOAT_EQ(g, 1);
}

TEST(Perspective, DarkensWhatIsOutside)
{
    const Perspective view;
    zqVertex v(0, 0, 1, 1, 1);
    view.apply(v, 1, -1, 2);
    EXPECT_FLOAT_EQ(v.x(), 0.5f);
    EXPECT_FLOAT_EQ(v.y(), -0.5f);
    EXPECT_FLOAT_EQ(v.r(), 0.5f);

    for (const float z : {0.9f, 0.1f, -5.0f, NAN}) {
        zqVertex outside(0, 0, 1, 1, 1);
        view.apply(outside, 1, 0, z);
        EXPECT_TRUE(outside.isBlank()) << z;
        EXPECT_LE(std::fabs(outside.x()), 1);
    }
}

TEST(GridNoise, IsPeriodicAndMeetsItsCells)
{
    GridNoise grid;
    grid.init(4);
    grid.cell(1, 2) = 1;
    EXPECT_FLOAT_EQ(grid.get(1.5f / 4, 2.5f / 4), 1);
    EXPECT_FLOAT_EQ(grid.get(2.0f / 4, 2.5f / 4), 0.5f);
    EXPECT_NEAR(grid.get(1.5f / 4 - 3, 2.5f / 4 + 2), 1, 1e-4f);
    EXPECT_NEAR(grid.get(2.5f / 4, 2.5f / 4, 1, 0.25f), 1, 1e-4f); // a quarter turn brings the cell here
}

TEST(NoiseFields, StayInRangeAndMove)
{
    for (const bool smooth : {false, true}) {
        zqNoiseField field(7, 4, 1, smooth, 3);
        const float before = field.get(0.4f, 0.4f);
        bool moved = false;
        for (int i = 0; i < 100; ++i) {
            field.update(0.01f);
            for (const float place : {-1.0f, 0.0f, 0.37f, 1.0f, 7.0f, NAN})
                ASSERT_LE(std::fabs(field.get(place, 1 - place)), 1);
            moved |= std::fabs(field.get(0.4f, 0.4f) - before) > 0.1f;
        }
        EXPECT_TRUE(moved);
    }
}

TEST(PlasmaNebula, HasCloudsAndGaps)
{
    zqPlasmaNebula nebula;
    nebula.set(24, 24, 0.4f, 1500, 4, 1, 1);
    float least = 1, most = 0;
    for (int i = 0; i < 2500; ++i) {
        const float density = nebula.get(float(i % 50) / 50, float(i / 50) / 50);
        least = std::min(least, density);
        most = std::max(most, density);
    }
    EXPECT_GE(least, 0);
    EXPECT_LE(most, 1);
    EXPECT_GT(most - least, 0.3f);
}

TEST(LaserPoint, FiltersMoveAndColourPoints)
{
    const LaserPoint corner(zqVertex(1, 1, 1, 1, 1));
    const LaserPoint round = filter_circlefy(corner, 1);
    EXPECT_FLOAT_EQ(std::hypot(round.x, round.y), 1);

    const LaserPoint turned = filter_rotate(zqVertex(1, 0.5f), 0);
    EXPECT_FLOAT_EQ(turned.x, 0.5f);
    EXPECT_FLOAT_EQ(turned.y, 1);

    EXPECT_FLOAT_EQ(filter_ripple(zqVertex(0, 0, 1, 1, 1), 1, 0, 1).r, 0.5f);
    EXPECT_FLOAT_EQ(filter_rippleColor(zqVertex(0.5f, 0, 1, 1, 1), 1, 0.25f, 1).g, 0);
    EXPECT_EQ(LaserPoint(zqVertex(0, 0, 2, 0.5f, -1)).c32(), 0xFF7F00u);
}

namespace {
class Mirror : public zqFilter
{
public:
    void process(zqVertex& point) override { point.x() = -point.x(); }
};

class Twice : public zqFilterProcessor
{
public:
    void processFilter(zqFilter* filter, zqVertex& point) override
    {
        filter->process(point);
        filter->process(point);
    }
};
} // namespace

TEST(Filter, WorksAsShaderAndThroughItsProcessor)
{
    Mirror mirror;
    float x = 0.5f, y = 0.25f;
    unsigned color = 0x12FF80;
    mirror.ShaderFunc(&x, &y, &color);
    EXPECT_EQ(x, -0.5f);
    EXPECT_EQ(y, 0.25f);
    EXPECT_EQ(color, 0x12FF80u);

    Twice twice;
    zqVertex point(0.5f, 0);
    mirror.setProcessorFilter(&twice);
    mirror.processFilter(point);
    EXPECT_EQ(point.x(), 0.5f);
    mirror.setProcessorFilter(nullptr);
    mirror.processFilter(point);
    EXPECT_EQ(point.x(), -0.5f);
}
