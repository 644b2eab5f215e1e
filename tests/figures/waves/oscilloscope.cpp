#include "../support/Stage.h"
#include "zqOscilloscopeVisualizer.h"

#include <cmath>
#include <gtest/gtest.h>

class Oscilloscope : public testing::Test
{
protected:
    Oscilloscope() { stage.show<zqOscilloscopeVisualizer>(); }

    zqVertexFrame litPoints()
    {
        zqVertexFrame lit = stage.play(1);
        lit.erase(std::remove_if(lit.begin(), lit.end(), [](const zqVertex& v) { return v.isBlank(); }), lit.end());
        return lit;
    }

    float farthestFromDiagonal()
    {
        float farthest = 0;
        for (const zqVertex& v : litPoints())
            farthest = std::max(farthest, std::fabs(v.x() - v.y()));
        return farthest;
    }

    static float tone(double hz, double seconds, float turns = 0)
    {
        return 0.15f * std::sin(2 * float(M_PI) * (float(std::fmod(hz * seconds, 1.0)) + turns));
    }

    Stage stage;
};

TEST_F(Oscilloscope, DrawsTwoTonesAQuarterApartAsACircle)
{
    stage.tone = [](double t) {
        return zqVec2(tone(100, t, 0.25f), tone(100, t));
    };
    const zqVertexFrame circle = litPoints();
    ASSERT_GT(circle.size(), 200u);
    const float radius = std::hypot(circle[0].x(), circle[0].y());
    EXPECT_GT(radius, 0.1f);
    for (const zqVertex& v : circle)
        EXPECT_NEAR(std::hypot(v.x(), v.y()), radius, 0.05f * radius);
}

TEST_F(Oscilloscope, KeepsUpWithTheSound)
{
    stage.tone = [](double t) {
        return zqVec2(tone(100, t), tone(150, t));
    };
    const double start = stage.seconds();
    int frames = 0;
    for (; stage.seconds() < start + 1; ++frames)
        stage.nextFrame();
    EXPECT_GE(frames, 49);
}

TEST_F(Oscilloscope, LeavesJumpsDark)
{
    stage.tone = [](double t) {
        const float side = std::fmod(t * 50, 1.0) < 0.5 ? 0.3f : -0.3f;
        return zqVec2(side, -side);
    };
    for (const zqVertex& v : litPoints())
        EXPECT_GT(std::fabs(v.x()), 0.1f);
}

TEST_F(Oscilloscope, DrawsTheWholeWaveHoweverOftenItJumps)
{
    stage.tone = [](double t) {
        const float side = std::fmod(t * 600, 1.0) < 0.5 ? 0.3f : -0.3f;
        return zqVec2(side, 0.6f * float(std::fmod(t * 60, 1.0)) - 0.3f);
    };
    float lowest = 1, highest = -1;
    for (const zqVertex& v : litPoints()) {
        lowest = std::min(lowest, v.y());
        highest = std::max(highest, v.y());
    }
    EXPECT_LT(lowest, -0.5f);
    EXPECT_GT(highest, 0.5f);
}

TEST_F(Oscilloscope, ShowsMusicThatIsAlikeInBothChannelsAsItIs)
{
    stage.tone = [](double t) {
        return zqVec2(tone(100, t), tone(100, t));
    };
    stage.play(2);
    EXPECT_LT(farthestFromDiagonal(), 0.01f);
}

TEST_F(Oscilloscope, ShowsNoStillBeamWithoutSound)
{
    stage.play(2);
    stage.music.volume = 0;
    EXPECT_GT(farthestFromDiagonal(), 0.2f) << "a second after the music";
    stage.play(3);
    EXPECT_GT(farthestFromDiagonal(), 0.2f) << "in silence";
    stage.hasSound = false;
    stage.play(3);
    EXPECT_GT(farthestFromDiagonal(), 0.2f) << "without an input";
}
