#include "../support/Stage.h"
#include "zq3dAutoDrawVisualizer.h"
#include "zqBeamCrossedLinesVisualizer.h"
#include "zqSpectrumBandVisualizer.h"

#include <gtest/gtest.h>

class Rest : public testing::Test
{
protected:
    zqVertexFrame lightNow()
    {
        zqVertexFrame lit;
        for (const zqVertex& point : stage.nextFrame())
            if (!point.isBlank())
                lit.push_back(point);
        return lit;
    }
    bool isMoving()
    {
        const auto places = [this] {
            std::vector<std::pair<float, float>> places;
            for (const zqVertex& point : lightNow())
                places.emplace_back(point.x(), point.y());
            return places;
        };
        const auto before = places();
        stage.play(0.5);
        return places() != before;
    }
    void playUntilTheMusicIsOver()
    {
        stage.hasSound = true;
        stage.play(6);
        stage.music.volume = 0;
        stage.play(4);
    }

    Stage stage;
};

TEST_F(Rest, ComesOnlyAfterTheFirstMusic)
{
    stage.hasSound = false;
    stage.show<zqBeamCrossedLinesVisualizer>();
    EXPECT_TRUE(isMoving());
    playUntilTheMusicIsOver();
    EXPECT_FALSE(isMoving());
}

TEST_F(Rest, LeavesTheLowestRowOfASpectrumInGreen)
{
    stage.show<zqSpectrumBandVisualizer>(zqSpectrumBandVisualizer::Settings());
    playUntilTheMusicIsOver();
    const zqVertexFrame light = lightNow();
    EXPECT_FALSE(light.empty());
    for (const zqVertex& point : light) {
        ASSERT_LT(point.y(), -0.9f);
        ASSERT_EQ(point.r(), 0);
    }
}

TEST_F(Rest, EndsWithAnEmptySheetWherePensDraw)
{
    stage.show<zq3dAutoDrawVisualizer>(zq3dAutoDrawVisualizer::OneAngle);
    playUntilTheMusicIsOver();
    EXPECT_FALSE(lightNow().empty());
    stage.music.volume = 0.7f;
    bool wasEmpty = false;
    for (const double end = stage.seconds() + 1; stage.seconds() < end;)
        wasEmpty |= lightNow().empty();
    EXPECT_TRUE(wasEmpty);
    EXPECT_FALSE(lightNow().empty());
}
