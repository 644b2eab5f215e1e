#include "../support/Stage.h"
#include "SceneCamera.h"
#include "zqElasticLine.h"
#include "zqFan.h"
#include "zqFlight.h"
#include "zqGliding.h"
#include "zqLineColors.h"
#include "zqLoudness.h"
#include "zqMaths.h"
#include "zqSoundData.h"
#include "zqVantrelGate.h"
#include "zqWanderingTrail.h"

#include <gtest/gtest.h>

#include <cmath>

namespace {

/// Two lines of which each has a size of its own, and both one colour.
class Lines : public zqVantrelVisualizer
{
public:
    enum Family
    {
        Sizes,
        Colors
    };
    struct Line
    {
        float size = 0;
        unsigned color = 0;
        int kind = 0;
    };

    Lines()
        : lines(this, {{&Line::size, Sizes}, {&Line::color, Colors}, {&Line::kind, Colors}})
    {
        setTriggers({{0, Sizes}, {1, Sizes}, {0, Colors}});
        setSteps({{1, 1}, {1, 2}});
    }
    void setupNextStepForAnimAndFamily(int anim, int family, int) override
    {
        if (family == Sizes)
            lines.target(anim).size = float(anim + 1);
        for (int i = 0; i < 2 && family == Colors; ++i) {
            lines.target(i).color = 0x00FF00;
            lines.target(i).kind = 7;
        }
    }

    zqGliding<Line, 2> lines;
};

/// A sphere's three great circles.
class Globe : public zqFigure
{
public:
    Globe() { m_is3d = true; }
    void draw() override
    {
        const SceneCamera camera(m_renderer);
        for (const zqVec3& axis : {zqVec3::X_VECTOR, zqVec3::Y_VECTOR, zqVec3::Z_VECTOR}) {
            const zqVec3 start{axis.y, axis.z, axis.x};
            drawLine(90, [&](float way) { return Vertex{start.rotate3d(axis, way * zqMaths::TwoPi), 0xFFFFFF}; });
        }
    }
};

/// A ring, too large and half way out of the picture.
class Straggler : public zqFigure
{
public:
    Straggler() { m_isFramed = true; }
    void draw() override
    {
        drawLine(90, [](float way) {
            const float angle = way * zqMaths::TwoPi;
            return Vertex{{0.6f + 1.2f * std::cos(angle), 1.2f * std::sin(angle) - 0.5f, 0}, 0xFFFFFF};
        });
    }
};

} // namespace

TEST(FiguresKit, RecordsGlideWithTheirOwnSteps)
{
    Stage stage;
    Lines& figure = stage.show<Lines>();
    zqSoundData sound;
    figure.onUpdate(&sound, 0); // the first update counts as a change of silence: all steps begin
    figure.onUpdate(&sound, 0.4f); // of a beat at 60 bpm

    EXPECT_GT(figure.lines.shown(1).size, 0.5f);
    EXPECT_LT(figure.lines.shown(1).size, 1.9f);
    EXPECT_EQ(figure.lines.now(1).size, 0);
    const unsigned color = figure.lines.shown(1).color;
    EXPECT_GT(color, 0x001000u);
    EXPECT_LT(color, 0x00C000u);
    EXPECT_EQ(figure.lines.shown(1).kind, 0);

    for (int i = 0; i < 4; ++i)
        figure.onUpdate(&sound, 0.4f);
    EXPECT_EQ(figure.lines.shown(0).size, 1);
    EXPECT_EQ(figure.lines.shown(1).size, 2);
    EXPECT_EQ(figure.lines.shown(0).color, 0x00FF00u);
    EXPECT_EQ(figure.lines.shown(1).kind, 7);
}

TEST(FiguresKit, TheUserTurnsTheSceneAndNotItsPicture)
{
    Stage stage;
    stage.show<Globe>();
    for (const float halfTurns : {0.0f, 0.25f, 0.4f}) {
        stage.core->task()->setRotX(halfTurns);
        float left = 0;
        float right = 0;
        stage.nextFrame();
        for (const zqVertex& point : stage.nextFrame()) {
            left = std::min(left, point.x());
            right = std::max(right, point.x());
        }
        EXPECT_NEAR(left, -right, 0.02f) << halfTurns;
        EXPECT_NEAR(right, 0.95f, 0.06f) << halfTurns;
    }
}

TEST(FiguresKit, AFramedFigureComesToTheMiddleAndFits)
{
    Stage stage;
    stage.show<Straggler>();
    stage.play(5);
    for (const zqVertex& point : stage.nextFrame()) {
        const float distance = std::hypot(point.x(), point.y());
        EXPECT_TRUE(point.isBlank() || std::fabs(distance - 0.92f) < 0.02f) << distance;
    }
}

TEST(FiguresKit, RingsFlyInEvenlyAndTellWhenTheyBeginAnew)
{
    zqFlight flight;
    int begun = 0;
    for (int frame = 0; frame < 1000; ++frame) {
        flight.move(0.007f, {{0.4f, 0, 1}, {0.8f, 0, 1}, 1});
        for (const zqFlight::Ring& ring : flight.rings) {
            begun += ring.isNew;
            EXPECT_TRUE(!ring.isNew || ring.depth > 0.99f) << ring.depth;
            EXPECT_NEAR(ring(1, 0).distance(ring.centre), 1, 1e-4f);
        }
    }
    EXPECT_EQ(begun, int(7 * zqFlight::Rings));
}

TEST(FiguresKit, AWhipStaysInReachWhateverPushesIt)
{
    zqElasticLine::Springs springs;
    springs.reach = 0.7f;
    springs.maxSpeed = 0.5f;
    zqElasticLine whip(springs);
    for (int frame = 0; frame < 20000; ++frame) {
        whip.push(zqElasticLine::Points - 1, {0.01f * std::cos(float(frame)), 0.01f});
        whip.move(frame % 3 == 0 ? 0.5f : 1.4f);
        for (int i = 0; i < zqElasticLine::Points; ++i)
            ASSERT_LT(whip[i].magnitude(), 1.5f) << frame;
    }
}

TEST(FiguresKit, ATrailGlidesAlongItsWayAndStaysInItsRoom)
{
    constexpr float Speed = 0.2f;
    constexpr float FastestStep = 0.12f; // a usual frame
    zqWanderingTrail trail;
    for (int frame = 0; frame < 20000; ++frame) {
        const zqWanderingTrail before = trail;
        const float pace = frame % 3 == 0 ? 0.5f : 1.4f;
        trail.move(pace, Speed);
        for (float way = 0; way <= 1; way += 0.125f) {
            const zqVec2 place = trail.at(way);
            ASSERT_TRUE(std::fabs(place.x) < 1.2f && std::fabs(place.y) < 0.8f) << frame;
            ASSERT_LT(place.distance(before.at(way)), 2 * FastestStep * pace) << frame << " at " << way;
        }
    }
}

TEST(FiguresKit, AFanGrowsWithTheAgeOfItsPoses)
{
    zqFan<4> fan;
    for (int i = 0; i < 9; ++i)
        fan.turn(0.125f, zqTurn().turnedZ(float(i)));
    EXPECT_EQ(fan.size(), 4);
    EXPECT_FLOAT_EQ(fan.age(0), 0.125f);
    EXPECT_FLOAT_EQ(fan.tip(3, {1, 0, 0}, 0).magnitude(), 0.875f);
    EXPECT_FLOAT_EQ(fan.tip(0, {1, 0, 0}, 0.5f).magnitude(), 0.5f);
}

TEST(FiguresKit, DashesBeginAtTheOddPieces)
{
    const std::tuple<float, int, float, bool> cases[]
        = {{0.1f, 5, 0.8f, false}, {0.21f, 5, 0.8f, true}, {0.35f, 5, 0.8f, true}, {0.37f, 5, 0.8f, false},
            {0.99f, 5, 0.8f, false}, {0.95f, 4, 0.9f, true}, {0.45f, 5, 1.8f, true}, {0.5f, 1, 0.1f, true}};
    for (const auto& [place, pieces, length, isLit] : cases)
        EXPECT_EQ(isOnDash(place, pieces, length), isLit) << place << " of " << pieces;
}

TEST(FiguresKit, LevelsSinkFasterAndFaster)
{
    zqSinkingLevel level(0.5f);
    level.update(1, 1.0f / 60);
    float last = 1;
    float lastFall = 0;
    for (int i = 0; i < 25; ++i) {
        const float value = level.update(0, 1.0f / 60);
        EXPECT_GT(last - value, lastFall);
        lastFall = last - value;
        last = value;
    }
    for (int i = 0; i < 6; ++i)
        last = level.update(0, 1.0f / 60);
    EXPECT_EQ(last, 0);
}

TEST(FiguresKit, QuietNotesAreLiftedAndNoneIsLowered)
{
    float last = 0;
    for (float level = 0; level <= 1; level += 0.01f) {
        const float lifted = liftedLevel(level, 0.7f, 6);
        EXPECT_GE(lifted, last);
        EXPECT_GE(lifted, level);
        last = lifted;
    }
    EXPECT_NEAR(last, 1, 0.01f);
}
