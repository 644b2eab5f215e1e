#include "zqColorFilters.h"
#include "zqCompressedSample.h"
#include "zqFilterManager.h"
#include "zqGeometryFilters.h"

#include <gmock/gmock.h>

static constexpr float Tolerance = 0.01f;

static void expectPoint(const zqVertex& actual, const zqVertex& expected)
{
    EXPECT_NEAR(actual.x(), expected.x(), Tolerance);
    EXPECT_NEAR(actual.y(), expected.y(), Tolerance);
    EXPECT_NEAR(actual.r(), expected.r(), Tolerance);
    EXPECT_NEAR(actual.g(), expected.g(), Tolerance);
    EXPECT_NEAR(actual.b(), expected.b(), Tolerance);
}

template <typename Filter> static zqVertex filtered(Filter& filter, zqVertex point)
{
    filter.process(point);
    return point;
}

TEST(DeviceSample, PacksColoursAndMirroredX)
{
    const zqCompressedSample corner(zqVertex(-1, 1, 1, 0.5f, 0));
    EXPECT_EQ(corner.greenRed, 0x7fff);
    EXPECT_EQ(corner.blue, 0);
    EXPECT_EQ(corner.x, 4095);
    EXPECT_EQ(corner.y, 4095);

    const zqCompressedSample centre(zqVertex(0, 0));
    EXPECT_EQ(centre.x, 2048);
    EXPECT_EQ(centre.y, 2047);

    const zqCompressedSample beyond(zqVertex(7, -7, 7, -7, NAN));
    EXPECT_EQ(beyond.greenRed, 0x00ff);
    EXPECT_EQ(beyond.blue, 0);
    EXPECT_EQ(beyond.x, 0);
    EXPECT_EQ(beyond.y, 0);
}

TEST(TtlFilter, SwitchesEachLaserByItsShareOfTheStrongest)
{
    const struct
    {
        zqVertex in, out;
    } cases[] = {
        {{0, 0, 0.24f, 0.2f, 0.2f}, {0, 0, 0, 0, 0}},
        {{0, 0, 0.5f, 0.26f, 0.1f}, {0, 0, 1, 1, 0}},
        {{0, 0, 0.5f, 0.24f, 0.1f}, {0, 0, 1, 0, 0}},
        {{0, 0, 0.6f, 0.4f, 0.4f}, {0, 0, 1, 1, 1}},
        {{0, 0, 0.1f, 0.3f, 0.9f}, {0, 0, 0, 0, 1}},
        {{0, 0, 0.55f, 0.9f, 1}, {0, 0, 0, 1, 1}},
    };
    zqTtlFilter filter;
    filter.enabled = true;
    for (const auto& c : cases)
        expectPoint(filtered(filter, c.in), c.out);
}

TEST(ColorCurveFilter, KeepsToItsMaximumHoweverBrightAPointIs)
{
    zqColorCurveFilter filter;
    filter.enabled = true;
    filter.red.maximum = filter.green.maximum = filter.blue.maximum = 0.2f;
    expectPoint(filtered(filter, {0, 0, 1, 4, 0}), {0, 0, 0.2f, 0.2f, 0});
}

TEST(HueFilter, PaintsEverythingInOneHue)
{
    zqHueFilter filter;
    filter.hue = 2 / 3.0f;
    expectPoint(filtered(filter, {0, 0, 1, 0, 0}), {0, 0, 0, 0, 1});
    // A dim white takes half the colour; a full one takes all of it.
    expectPoint(filtered(filter, {0, 0, 0.5f, 0.5f, 0.5f}), {0, 0, 0.25f, 0.25f, 0.5f});
    expectPoint(filtered(filter, {0, 0, 1, 1, 1}), {0, 0, 0, 0, 1});
    EXPECT_TRUE(filtered(filter, {0.5f, 0.5f}).isBlank());
}

TEST(GeometryFilters, TurnClockwise)
{
    zqRotateFilter filter;
    filter.angle = 90;
    expectPoint(filtered(filter, {0.5f, 0}), {0, -0.5f});
    filter.angle = 0;
    expectPoint(filtered(filter, {0.5f, 0}), {0.5f, 0});
}

TEST(GeometryFilters, ShiftWithinTheRoomThatBothScalesLeave)
{
    zqScaleFilter own;
    zqScaleFilter global;
    own.setXScale(0.5f);
    global.setXScale(0.5f);
    global.setYScale(0);
    EXPECT_FLOAT_EQ(global.yScale(), 0.1f);

    zqShiftFilter shift({&own, &global});
    shift.x = 1;
    shift.y = -1;
    expectPoint(filtered(shift, {0.25f, 0}), {1, -0.9f});
    global.setEnabled(false);
    expectPoint(filtered(shift, {0.5f, 0}), {1, 0});
}

TEST(GeometryFilters, TiltTheFlatPictureInSpace)
{
    zq3dRotateFilter filter;
    filter.setX(0.5f);
    expectPoint(filtered(filter, {1, 0.5f}), {0, 0.5f});
    filter.setY(0.5f);
    expectPoint(filtered(filter, {0.7f, 0.5f}), {0, 0.7f});
    filter.setX(0);
    filter.setY(1);
    expectPoint(filtered(filter, {1, 0.5f}), {1, -0.5f});
}

TEST(GeometryFilters, KeystoneNarrowsOneSideAndFillsThePicture)
{
    zqKeystoneFilter filter;
    filter.setPitch(0.004f);
    EXPECT_TRUE(filter.isNull());

    filter.setPitch(1);
    const zqVertex top = filtered(filter, {1, 1});
    const zqVertex bottom = filtered(filter, {1, -1});
    EXPECT_LT(top.x(), 0.8f);
    EXPECT_FLOAT_EQ(bottom.x(), 1);
    expectPoint(filtered(filter, {0, 0}), {0, 0});

    filter.setYaw(-0.7f);
    float farthest = 0;
    for (const zqVertex corner : {zqVertex(1, 1), zqVertex(-1, 1), zqVertex(1, -1), zqVertex(-1, -1)}) {
        const zqVertex point = filtered(filter, corner);
        farthest = std::max({farthest, std::abs(point.x()), std::abs(point.y())});
    }
    EXPECT_FLOAT_EQ(farthest, 1);
}

/// Adds its digit to the red channel, to see who ran in which order.
class DigitFilter : public zqFilter
{
public:
    explicit DigitFilter(float digit)
        : m_digit(digit)
    {
    }
    void process(zqVertex& point) override { point.r() = point.r() * 10 + m_digit; }

private:
    float m_digit;
};

static void process(zqFilterManager& filters, zqVertexFrame& frame)
{
    filters.processEffects(frame);
    filters.processColours(frame);
}

TEST(FilterManager, RunsStyleThenEffectsThenTheBasicChain)
{
    zqFilterManager filters;
    DigitFilter style(1);
    DigitFilter effect(2);
    filters.setPreGlobalFilter(&style);
    filters.setGlobalFilter(&effect);
    filters.colorFaderFilter()->red = 0.5f;
    zqVertexFrame frame(3);
    process(filters, frame);
    EXPECT_FLOAT_EQ(frame[2].r(), 6);

    filters.setPreGlobalFilter(nullptr);
    filters.setGlobalFilter(nullptr);
    frame = {{0, 0, 1, 0, 0}};
    filters.hueShiftFilter()->enabled = true;
    filters.setHueFiltersActive(false);
    process(filters, frame);
    expectPoint(frame[0], {0, 0, 0.5f, 0, 0});
    filters.setHueFiltersActive(true);
    process(filters, frame);
    expectPoint(frame[0], {0, 0, 0, 0.5f, 0.5f});
}

TEST(FilterManager, TracesEverySecondDarkPoint)
{
    zqFilterManager filters;
    filters.tracerFilter()->enabled = true;
    zqVertexFrame frame(4);
    process(filters, frame);
    EXPECT_TRUE(frame[0].isBlank());
    EXPECT_FALSE(frame[1].isBlank());
    EXPECT_TRUE(frame[2].isBlank());
    EXPECT_FALSE(frame[3].isBlank());
}
