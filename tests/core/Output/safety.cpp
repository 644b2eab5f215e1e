#include "zqCompressedSample.h"
#include "zqFilterManager.h"
#include "zqRendererOpenlase.h"
#include "zqSafeOutput.h"

#include <gmock/gmock.h>

#include <cmath>

static const zqVertex White(0.5f, 0.5f, 1, 1, 1);

static float brightness(const zqVertex& point)
{
    return std::max({point.r(), point.g(), point.b()});
}

TEST(SafeOutput, LetsTheMirrorsArriveBeforeTheLight)
{
    zqSafeOutput safe;
    zqVertexFrame frame(10, zqVertex(1, 0, 1, 1, 1));
    safe.process(frame, 0, 0);
    for (size_t i = 0; i < frame.size(); i++) {
        const float before = i ? frame[i - 1].x() : 0;
        EXPECT_LE(frame[i].x() - before, zqSafeOutput::MaxStep + 1e-6f);
        EXPECT_EQ(frame[i].isBlank(), i < 6) << i;
    }

    zqVertexFrame free(2, zqVertex(-1, 0, 1, 1, 1));
    safe.process(free, zqRendererOpenlase::SkipSpeedLimit, 0);
    EXPECT_FLOAT_EQ(free[0].x(), -1);
    EXPECT_FALSE(free[0].isBlank());
}

TEST(SafeOutput, FadesABeamThatStandsStillUntilItMoves)
{
    zqSafeOutput safe;
    const auto shine = [&](const zqVertex& point, int frameModes) {
        zqVertexFrame frame(1000, point);
        safe.process(frame, frameModes, 0);
        return frame;
    };
    const zqVertexFrame frame = shine(White, 0);
    EXPECT_FLOAT_EQ(brightness(frame[100]), 1);
    EXPECT_NEAR(brightness(frame.back()), zqSafeOutput::StillBrightness, 1e-4f);

    // Darkness is no way out: the next flash falls on the same spot.
    shine(zqVertex(White.x(), White.y()), 0);
    EXPECT_NEAR(brightness(shine(White, 0).front()), zqSafeOutput::StillBrightness, 1e-4f);

    EXPECT_FLOAT_EQ(brightness(shine(White, zqRendererOpenlase::SkipStillDimming).back()), 1);
    EXPECT_FLOAT_EQ(brightness(shine({0.52f, 0.5f, 1, 1, 1}, 0).front()), 1);
}

TEST(SafeOutput, AddsUpTheLightOfATinyFigure)
{
    const auto lightLeft = [](float diameter, int pointsATurn) {
        zqSafeOutput safe;
        zqVertexFrame frame;
        for (int i = 0; i < 3000; i++) {
            const float angle = 2 * float(M_PI) * float(i) / float(pointsATurn);
            frame.emplace_back(diameter / 2 * std::cos(angle), diameter / 2 * std::sin(angle), 1, 1, 1);
        }
        safe.process(frame, 0, 0);
        return brightness(frame.back());
    };
    for (const int pointsATurn : {3, 10, 100}) {
        EXPECT_NEAR(lightLeft(0.0024f, pointsATurn), zqSafeOutput::StillBrightness, 1e-4f) << pointsATurn;
        EXPECT_NEAR(lightLeft(0.009f, pointsATurn), zqSafeOutput::StillBrightness, 1e-4f) << pointsATurn;
        EXPECT_FLOAT_EQ(lightLeft(0.05f, pointsATurn), 1) << pointsATurn;
    }
    EXPECT_LT(lightLeft(0.5f, 100000), 0.2f) << "a beam that creeps";
}

TEST(SafeOutput, ShiftsColoursAgainstPositionsAcrossFrames)
{
    for (const int offset : {0, 4, 9, -3}) {
        zqSafeOutput safe;
        zqVertexFrame all;
        for (int frame = 0; frame < 4; frame++) {
            zqVertexFrame part;
            for (int i = 0; i < 5; i++) {
                const float n = float(frame * 5 + i) / 100;
                part.emplace_back(n, 0, n, n, n);
            }
            safe.process(part, 0, offset);
            all.insert(all.end(), part.begin(), part.end());
        }
        for (size_t i = 9; i < all.size(); i++)
            EXPECT_NEAR(all[i].x() - all[i].r(), offset / 100.0f, 1e-5f) << offset << " at " << i;
    }
}

TEST(DeadzoneFilter, DimsByTheStrongestZoneOnly)
{
    zqDeadzoneFilter filter;
    filter.setDeadzones({{QRectF(-1, -1, 0.5, 0.5), 0.5f}, {QRectF(-1, -1, 0.25, 0.25), 0.8f}});
    const auto light = [&](float x, float y) {
        zqVertexFrame frame{{x, y, 1, 1, 1}};
        filter.process(frame);
        return frame[0].r();
    };
    EXPECT_FLOAT_EQ(light(-0.9f, -0.9f), 1);

    filter.setEnabled(true);
    EXPECT_FLOAT_EQ(light(-0.9f, -0.9f), 0.2f);
    EXPECT_FLOAT_EQ(light(-0.1f, -0.1f), 0.5f);
    EXPECT_FLOAT_EQ(light(0.1f, -0.1f), 1);

    // The placement moves the zone within the room that its size leaves.
    filter.updateFirst([](auto& zone) { zone.moveLeft(1); });
    EXPECT_FLOAT_EQ(light(0.9f, -0.9f), 0.5f);

    filter.setBlocked(true);
    EXPECT_FLOAT_EQ(light(0.9f, -0.9f), 1);
}

TEST(HardwareFilter, CorrectsInOrderAndByFrameMode)
{
    zqFilterManager filters;
    zqHardwareFilter* chain = filters.hardwareFilter();
    chain->setOffset(0);
    chain->flipFilter()->x = true;
    chain->scaleFilter()->setXScale(0.5f);
    chain->shiftFilter()->x = 1;
    chain->powerFilter()->factor = 0.5f;

    const auto corrected = [&](int frameModes) {
        zqSafeOutput device;
        zqVertexFrame frame(2, zqVertex(0.2f, 0, 1, 1, 1));
        chain->processFrame(frame, frameModes | zqRendererOpenlase::SkipSpeedLimit, device);
        return frame.back();
    };
    EXPECT_FLOAT_EQ(corrected(0).x(), 0.4f);
    EXPECT_NEAR(corrected(0).r(), 232 / 255.0f / 2, 1e-4f);
    EXPECT_NEAR(corrected(0).b(), 122 / 255.0f / 2, 1e-4f);
    EXPECT_FLOAT_EQ(corrected(zqRendererOpenlase::SkipGeometry).x(), 0.2f);
    EXPECT_FLOAT_EQ(corrected(zqRendererOpenlase::SkipColour).b(), 1);
}

TEST(HardwareFilter, KeepsBorderAndDeadzonesInEveryMode)
{
    zqFilterManager filters;
    zqHardwareFilter* chain = filters.hardwareFilter();
    chain->setOffset(0);
    chain->deadzone()->setEnabled(true);
    for (int frameModes = 0; frameModes < 32; frameModes++) {
        zqVertexFrame frame{
            {1.01f, 0.9f, 1, 1, 1}, {0, -7, 1, 1, 1}, {NAN, 0.9f, 1, 1, 1}, {INFINITY, 0, 1, 1, 1}, {0, 0, 1, 1, 1}};
        zqSafeOutput device;
        frameModes % 2 ? chain->processFrame(frame, frameModes, device)
                       : chain->processSafety(frame, frameModes, device);
        for (const zqVertex& point : frame) {
            EXPECT_TRUE(point.isBlank());
            EXPECT_TRUE(std::abs(point.x()) <= 1 && std::abs(point.y()) <= 1);
        }
    }
}

TEST(HardwareFilter, LetsNoLightIntoADeadzoneWhateverTheOffsetAndTheStep)
{
    for (const int offset : {0, 4, 9, -9}) {
        for (const float halfWidth : {0.3f, 0.01f}) {
            zqFilterManager filters;
            zqHardwareFilter* chain = filters.hardwareFilter();
            chain->setOffset(offset);
            chain->deadzone()->setDeadzones({{QRectF(0, 0, halfWidth, 1), 1}});
            chain->deadzone()->setEnabled(true);

            // To and fro across the zone, each point a frame of its own; none lands in the narrow zone.
            zqSafeOutput device;
            float before = 0;
            int lit = 0;
            for (int i = 0; i < 200; i++) {
                zqVertexFrame frame{{float(std::abs(i % 62 - 31)) * 0.06f - 0.93f, 0, 1, 1, 1}};
                chain->processFrame(frame, 0, device);
                const auto [left, right] = std::minmax({std::exchange(before, frame[0].x()), frame[0].x()});
                lit += !frame[0].isBlank();
                ASSERT_TRUE(frame[0].isBlank() || right < -halfWidth || left > halfWidth) << offset << " at " << i;
            }
            EXPECT_GT(lit, 40) << offset;
        }
    }
}

TEST(HardwareFilter, DimsOnceInAWeakZoneAndNotAtAllBesideIt)
{
    zqFilterManager filters;
    zqHardwareFilter* chain = filters.hardwareFilter();
    chain->setOffset(0);
    chain->deadzone()->setDeadzones({{QRectF(0, 0, 0.5, 0.5), 0.5f}});
    chain->deadzone()->setEnabled(true);
    zqSafeOutput device;
    zqVertexFrame frame{{0, 0, 1, 1, 1}, {0, 0, 0.4f, 0, 0}, {0.3f, 0.8f}, {0.8f, 0.3f, 1, 1, 1}};
    chain->processSafety(frame, zqRendererOpenlase::SkipSpeedLimit, device);
    EXPECT_FLOAT_EQ(frame[0].r(), 0.5f);
    EXPECT_FLOAT_EQ(frame[1].r(), 0.2f);
    EXPECT_FLOAT_EQ(frame[3].r(), 1) << "its way passes the corner";
}

TEST(HardwareFilter, GivesALaserThatKnowsOnlyOnAndOffNothingElse)
{
    zqFilterManager filters;
    zqHardwareFilter* chain = filters.hardwareFilter();
    chain->ttlFilter()->enabled = true;
    chain->powerFilter()->factor = 0.6f;
    chain->deadzone()->setDeadzones({{QRectF(-1, 0, 0.5, 1), 0.4f}});
    chain->deadzone()->setEnabled(true);

    // The share of its points that a picture has left, in a circle around the middle or in one spot beside the zone.
    const auto litShare = [&](int frameModes, float radius, float centre = 0) {
        zqSafeOutput device;
        zqVertexFrame frame;
        for (int i = 0; i < 20000; i++) {
            const float angle = 2 * float(M_PI) * float(i) / 500;
            frame.emplace_back(centre + radius * std::cos(angle), radius * std::sin(angle), 0.9f, 0.8f, 0.7f);
        }
        chain->processFrame(frame, frameModes, device);
        int lit = 0;
        for (const zqVertex& point : frame) {
            lit += !point.isBlank();
            EXPECT_TRUE(point.isBlank() || (point.r() == 1 && point.g() == 1 && point.b() == 1 && point.x() > 0));
        }
        return float(lit) / float(frame.size());
    };
    EXPECT_NEAR(litShare(0, 0.5f), 0.6f / 2, 0.01f);
    EXPECT_NEAR(litShare(zqRendererOpenlase::SkipColour, 0.5f), 0.5f, 0.02f) << "shows have full power";
    EXPECT_NEAR(litShare(0, 0, 0.5f), 0.6f * 0.07f, 0.01f) << "a still beam";
}

TEST(HardwareFilter, DimsTheSpotWhereManyLinesMeet)
{
    constexpr int Points = 1000;
    constexpr int PointsALine = 5; // a fifth of the light is in the middle
    zqVertexFrame star;
    for (int i = 0; i < Points; i++) {
        const float angle = 2 * float(M_PI) * float(i / PointsALine) * PointsALine / Points;
        const float way = 0.2f * float(i % PointsALine);
        star.emplace_back(way * std::cos(angle), way * std::sin(angle), 1, 1, 1);
    }
    zqFilterManager filters;
    filters.hardwareFilter()->setOffset(0);
    const auto corrected = [&](zqVertexFrame frame, int frameModes = 0) {
        zqSafeOutput device;
        filters.hardwareFilter()->processFrame(
            frame, frameModes | zqRendererOpenlase::SkipSpeedLimit | zqRendererOpenlase::SkipColour, device);
        return frame;
    };
    EXPECT_NEAR(brightness(corrected(star)[0]), 0.07f / 0.2f, 0.01f);
    EXPECT_FLOAT_EQ(brightness(corrected(star)[1]), 1);
    EXPECT_FLOAT_EQ(brightness(corrected(star, zqRendererOpenlase::SkipStillDimming)[0]), 1);

    const zqVertexFrame still = corrected(zqVertexFrame(Points, White));
    EXPECT_NEAR(brightness(still.front()), 0.07f, 0.001f);
    EXPECT_NEAR(brightness(still.back()), 0.07f, 0.001f) << "dimmed twice";
}

TEST(HardwareFilter, FadesAStillBeamOfAnyBrightness)
{
    zqFilterManager filters;
    zqSafeOutput device;
    zqVertexFrame frame(1000, zqVertex(0, 0, 20, INFINITY, NAN));
    filters.hardwareFilter()->processSafety(frame, 0, device);
    EXPECT_NEAR(frame.back().r(), zqSafeOutput::StillBrightness, 1e-4f);
    EXPECT_NEAR(frame.back().g(), zqSafeOutput::StillBrightness, 1e-4f);
    EXPECT_EQ(frame.back().b(), 0);
}

TEST(CompressedSample, IsDarkWithoutAPlace)
{
    EXPECT_TRUE(zqCompressedSample(zqVertex(NAN, 0, 1, 1, 1)).isDark());
    EXPECT_TRUE(zqCompressedSample(zqVertex(0, INFINITY, 1, 1, 1)).isDark());
}
