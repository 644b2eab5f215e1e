#include "zqAnimTimerUtil.h"
#include "zqColorUtil.h"
#include "zqGameCamera.h"
#include "zqGameEffects.h"
#include "zqMaths.h"
#include "zqRainbow.h"
#include "zqRendererOpenlase.h"
#include "zqVectorImages.h"

#include <gtest/gtest.h>

static unsigned colorOf(const zqVertex& p)
{
    return zqColorUtil::colorRGB(
        unsigned(p.r() * 255 + 0.5f), unsigned(p.g() * 255 + 0.5f), unsigned(p.b() * 255 + 0.5f));
}

TEST(AnimTimers, RunOnceAndRestAgain)
{
    zqAnimTimerUtil timers;
    EXPECT_FALSE(timers.isAnimAvailable(0, 0));
    timers.initWithAnimsAndStepFamilies(2, 3);
    timers.startTimer(1, 2, 1);
    timers.startTimer(2, 0, 1);
    EXPECT_FALSE(timers.isAnimAvailable(1, 2));
    EXPECT_TRUE(timers.isAnimAvailable(1, 1));
    timers.update(0.25f);
    timers.update(0.25f);
    EXPECT_EQ(timers.gradientForAnimAndFamily(1, 2), 0.5f);
    EXPECT_EQ(timers.gradientForAnimAndFamily(2, 0), 1);
    timers.update(0.25f);
    EXPECT_FALSE(timers.isAnimAvailable(1, 2));
    timers.update(0.25f);
    EXPECT_TRUE(timers.isAnimAvailable(1, 2));
    EXPECT_EQ(timers.gradientForAnimAndFamily(1, 2), 0);
}

TEST(VectorImages, ReadStrokesPartsAndLevels)
{
    zqVectorImages images;
    ASSERT_TRUE(images.parse(R"(
        # a leaf
        image leaf
        line #00ff00 0,0 0.1,0.1*2
        image tree 0-1
        box -1 2 1 0
        line #owner 0,0 @leaf 1,0
        image tree 2
        part leaf 0.5,-0.5
        part leaf
        image sunset
        line~1 #ff0000 0,0 #ffff00 1,0 1,2
        image *
        line
    )"));
    const zqVectorImage& coarse = images.image("tree", 1);
    ASSERT_EQ(coarse.polylines.size(), 1u);
    ASSERT_EQ(coarse.polylines[0].size(), 5u);
    EXPECT_EQ(coarse.polylines[0][0].color, zqVectorImage::OwnerColor);
    EXPECT_EQ(coarse.polylines[0][3].color, 0x00FF00u);
    EXPECT_EQ(coarse.polylines[0][4].x, 1);
    EXPECT_EQ(coarse.box.top(), 2);

    EXPECT_EQ(images.levels("tree").size(), 3u);
    EXPECT_EQ(images.image("tree", 9).polylines.size(), 2u) << "the finest level there is";
    EXPECT_EQ(images.image("tree", 2).polylines[0][2].y, -0.4f);
    EXPECT_TRUE(images.image("bush").polylines[0].empty()) << "the picture for unknown names";

    const zqVectorImage::Polyline& blended = images.image("sunset").polylines[0];
    ASSERT_EQ(blended.size(), 5u);
    EXPECT_EQ(blended[1].x, 0.5f);
    EXPECT_EQ(blended[1].color, 0xFF7F00u);
    EXPECT_EQ(blended[3].y, 1);
}

TEST(VectorImages, RefuseWrongLinesAndKeepTheRest)
{
    for (const char* wrong : {"line 0,0", "image", "image a 3-1", "image a -1", "image a 1000000", "image a\nline 0;0",
             "image a\nline 0,nan", "image a\nline 0,0*-1", "image a\nline~ 0,0", "image a\nline~999999999 0,0 1,1",
             "image a\nline #12 0,0", "image a\nline @b", "image a\npart b", "image a\nbox 1 2 3",
             "image a\ncircle 1"}) {
        zqVectorImages images;
        EXPECT_FALSE(images.parse(QString(wrong) + "\nimage good\nline 0,0 1,1")) << wrong;
        EXPECT_EQ(images.image("good").polylines.size(), 1u) << wrong;
    }
}

TEST(VectorImages, StandInAnyPose)
{
    zqVectorImage image;
    image.begin();
    image.add(0.2f, 0, zqVectorImage::OwnerColor);
    image.add(0.2f, 0.1f, 0x000002);
    zqRendererOpenlase renderer;
    ASSERT_TRUE(renderer.init());
    renderer.setRenderParamsRaw();
    const auto points = [&] {
        std::string text;
        for (const zqVertex& p : renderer.renderFrame(30000))
            if (!p.isBlank())
                text += QString("%1,%2:%3 ")
                            .arg(std::lround(p.x() * 100))
                            .arg(std::lround(p.y() * 100))
                            .arg(colorOf(p), 0, 16)
                            .toStdString();
        return text;
    };
    image.draw(&renderer, {{0.5f, 0.5f}, zqMaths::Pi / 2, {-1, 2}}, 0xFF00);
    EXPECT_EQ(points(), "50,30:ff00 30,30:2 ");
    image.draw(&renderer, {}, [](unsigned color, const zqVec2& place) { return color == 2 && place.y > 0 ? 0xFF : 1; });
    EXPECT_EQ(points(), "20,0:1 20,10:ff ");

    const zqGameCamera camera(&renderer, {10, 10}, 2, zqMaths::Pi / 2);
    image.draw(&renderer, {{10, 10}});
    EXPECT_EQ(points(), "0,40:ffffff -20,40:2 ");
}

TEST(Rainbow, RunsEvenlyAlongALine)
{
    zqRendererOpenlase renderer;
    ASSERT_TRUE(renderer.init());
    renderer.setRenderParamsGame();
    zqRainbow::drawLine(&renderer, {{-0.5f, 0}, {0.1f, 0}, {0.5f, 0}, {0.5f, 0}}, 0.5f, 0.5f);
    int lit = 0;
    for (const zqVertex& p : renderer.renderFrame(30000)) {
        if (p.isBlank())
            continue;
        ++lit;
        const unsigned expected = zqColorUtil::colorForStep(0, 0.5f + 0.5f * (p.x() + 0.5f));
        for (const int shift : {0, 8, 16})
            EXPECT_NEAR(int(colorOf(p) >> shift & 0xFF), int(expected >> shift & 0xFF), 50) << p.x();
    }
    EXPECT_GT(lit, 30);
    EXPECT_LT(lit, 50) << "the many colours cost no points";
}

TEST(GameEffects, SparksFlyOffAndDie)
{
    zqRendererOpenlase renderer;
    ASSERT_TRUE(renderer.init());
    renderer.setRenderParamsGame();
    zqSparksEffect sparks({0.2f, 0}, 20, 1, 0.5f, {0xFF0000, 0x00FF00});
    float reach = 0;
    while (!sparks.isDead()) {
        sparks.update(1.0f / 30);
        sparks.draw(&renderer);
        const zqVertexFrame& frame = renderer.renderFrame(30000);
        EXPECT_LT(frame.size(), 170u);
        for (const zqVertex& p : frame)
            if (!p.isBlank())
                reach = std::max(reach, std::hypot(p.x() - 0.2f, p.y()));
    }
    EXPECT_GT(reach, 0.2f);
    EXPECT_LT(reach, 0.5f);
    EXPECT_LT(renderer.renderFrame(30000).size(), 5u);
}

TEST(GameEffects, ArrivalClosesInOnItsPlace)
{
    zqRendererOpenlase renderer;
    ASSERT_TRUE(renderer.init());
    renderer.setRenderParamsGame();
    zqArrivalEffect arrival({0.2f, -0.3f}, 1, {0xFF0000, 0x00FF00, 0xFFFF00});
    std::vector<float> nearest;
    for (; !arrival.isDead(); arrival.update(0.099f)) {
        arrival.draw(&renderer);
        nearest.push_back(2);
        for (const zqVertex& p : renderer.renderFrame(30000))
            if (!p.isBlank())
                nearest.back() = std::min(nearest.back(), std::hypot(p.x() - 0.2f, p.y() + 0.3f));
    }
    EXPECT_NEAR(nearest.front(), 0.14f, 0.01f);
    EXPECT_NEAR(nearest.back(), 0.05f, 0.01f);
}
