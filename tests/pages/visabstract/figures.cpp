#include "../../figures/support/Allocations.h"
#include "zqAutoDrawFigure.h"
#include "zqCircleBasicFigure.h"
#include "zqManualBpm.h"
#include "zqMusicManager.h"
#include "zqOscillatorFigure.h"
#include "zqRandomGenerator.h"
#include "zqSurfRevFigure.h"
#include "zqTunnelFigure.h"
#include "zqVisAbstractKinds.h"

#include <QRegularExpression>
#include <QTemporaryDir>
#include <gtest/gtest.h>

/// Keeps the lines of one frame.
struct Paper : zqVAPen
{
    void drawLine(const std::vector<OLPoint>& line) override { lines.push_back(line); }

    template <class Measure> float largest(Measure measure) const
    {
        float result = 0;
        for (const auto& line : lines)
            for (const OLPoint& p : line)
                result = std::max(result, measure(p));
        return result;
    }
    float width() const
    {
        return largest([](const OLPoint& p) { return std::fabs(p.x); });
    }
    float reach() const
    {
        return largest([](const OLPoint& p) { return std::max(std::fabs(p.x), std::fabs(p.y)); });
    }

    std::vector<std::vector<OLPoint>> lines;
};

template <class Figure, class Data> static Paper drawn(Figure& figure, const Data& data, const zqVAMoment& moment = {})
{
    Paper paper;
    figure.draw(data, moment, paper);
    return paper;
}

TEST(Shapes, AreRosettesThatTheMusicScales)
{
    zqCircleBasicFigure figure;
    zqCircleBasicData data;
    EXPECT_EQ(drawn(figure, data).lines.size(), 3);
    EXPECT_NEAR(drawn(figure, data).width(), 0.999, 0.001);

    data.base.audioLink = 3;
    EXPECT_NEAR(drawn(figure, data, {0, 0, 1}).width(), 0.2, 0.001);
    data.base.audioTreatment = zqVABaseData::Exp;
    EXPECT_NEAR(drawn(figure, data, {1, 0, 1}).width(), 0.999, 0.001);

    data.base.echoNumber = 8;
    EXPECT_EQ(drawn(figure, data).lines.size(), 27);
}

TEST(Synth, SharesItsPointsAmongTheCopies)
{
    zqOscillatorFigure figure;
    zqOscillatorData data;
    data.oscX = {100, 2, 0, 0};
    EXPECT_EQ(drawn(figure, data).lines.at(0).size(), 2400);
    data.base.echoNumber = 8;
    const Paper paper = drawn(figure, data);
    EXPECT_EQ(paper.lines.size(), 9);
    EXPECT_EQ(paper.lines.at(8).size(), 266);
}

TEST(Synth, NeverLeavesThePicture)
{
    zqOscillatorFigure figure;
    zqOscillatorModel model;
    for (int i = 0; i < 1000; ++i) {
        model.randomize();
        ASSERT_LT(drawn(figure, model.getData(), {1, 0.1f, 1}).reach(), 1.02f);
    }
}

TEST(Synth, TurnsWithTheBeatOrByItself)
{
    constexpr int FramesPerTurn = 15;
    const auto placeAfter = [](int bpmLink, int phase, int frames) {
        zqOscillatorFigure figure;
        zqOscillatorData data;
        data.oscX = {100, 1, phase, 0};
        data.base.bpmLink = bpmLink;
        Paper paper;
        for (int i = 0; i < frames; ++i)
            paper = drawn(figure, data, {1, float(2 * M_PI / FramesPerTurn), 1});
        return paper.lines[0][0].x;
    };
    EXPECT_NEAR(placeAfter(1, 0, FramesPerTurn), 0, 1e-4);
    EXPECT_NEAR(placeAfter(1, 40, FramesPerTurn / 3), std::sin(2 * M_PI / 3), 1e-4);
    EXPECT_NEAR(placeAfter(1, 80, FramesPerTurn / 3), std::sin(4 * M_PI / 3), 1e-4);
    EXPECT_NEAR(placeAfter(0, 80, 10), std::sin(1.0), 1e-4);
    EXPECT_NEAR(placeAfter(0, 0, 10), 0, 1e-6);
}

TEST(Synth, IsDarkWhereItWouldBurnASpot)
{
    const auto brightness = [](const zqOscillatorData& data) {
        zqOscillatorFigure figure;
        return drawn(figure, data).largest([](const OLPoint& p) { return float(p.color); });
    };
    const zqOscillatorElementData still{100, 0, 0, 0}, wave{100, 1, 0, 0};
    EXPECT_EQ(brightness({}), 0);
    EXPECT_EQ(brightness({{}, still, still, still}), 0);
    EXPECT_EQ(brightness({{}, still, still, wave}), 0) << "seen from its end";
    EXPECT_GT(brightness({{}, wave, still, still}), 0);
}

TEST(Synth, TakesItsHueFromAllAnglesThatTurnWithTheBeat)
{
    constexpr int AllPhases = 4;
    zqOscillatorFigure figure;
    zqOscillatorData data;
    data.base.hue = 0;
    data.base.bpmLink = AllPhases;
    data.base.colorLink = zqVABaseData::ColorSameAsBpmLink;
    data.oscX = {100, 1, 0, 0};
    data.oscY.phase = 80; // twice as fast: the angles come to 90, 180 and 90 degrees
    EXPECT_EQ(drawn(figure, data, {1, float(M_PI / 2) + 0.001f, 1}).lines[0][0].color, 0x00FF00);
}

/// The last of so many frames.
template <class Figure, class Data>
static Paper drawnAfter(int frames, Figure& figure, const Data& data, const zqVAMoment& moment = {})
{
    for (; frames > 1; --frames)
        drawn(figure, data, moment);
    return drawn(figure, data, moment);
}

static float length(const std::vector<OLPoint>& line)
{
    float length = 0;
    for (size_t i = 1; i < line.size(); ++i)
        length += zqVec3(line[i].x, line[i].y, line[i].z).distance({line[i - 1].x, line[i - 1].y, line[i - 1].z});
    return length;
}

static float distance(const OLPoint& p)
{
    return zqVec3(p.x, p.y, p.z).magnitude();
}

TEST(Sphere, DrawsRaysOfTheSameLengthInSlowFrames)
{
    zqAutoDrawComData data;
    for (auto& drawer : data.drawers)
        drawer.draw = {60, 0};
    for (const int copies : {1, 9}) {
        data.base.echoNumber = copies - 1;
        zqAutoDrawFigure usual, slow;
        const float expected = length(drawnAfter(100, usual, data).lines.at(0));
        EXPECT_GT(expected, 1);
        EXPECT_NEAR(length(drawnAfter(40, slow, data, {1, 0, 2.5f}).lines.at(0)), expected, 0.02f);
    }
}

TEST(Sphere, DrawsCurvesWithTheBeatWhateverChanceGives)
{
    constexpr float StepAt120Bpm = 0.21f;
    zqAutoDrawModel model;
    model.object("bpmLink")->set_value(zqAutoDrawComData::BpmRotationDrawABC);
    model.object("bpmLink")->set_locked(true);
    for (int i = 0; i < 100; ++i) {
        model.randomize();
        zqAutoDrawComData data = model.getData();
        data.base.echoNumber = 0;
        for (auto& drawer : data.drawers)
            drawer.rayVariation = 0;
        zqAutoDrawFigure figure;
        for (const auto& ray : drawnAfter(61, figure, data, {1, StepAt120Bpm, 1}).lines)
            ASSERT_LT(length(ray) / float(ray.size() - 1), 0.15f) << "a fast pen draws corners";
    }
}

TEST(Sphere, LeavesOutPensThatRestUnlessAllDo)
{
    zqAutoDrawComData data;
    zqAutoDrawFigure figure;
    const Paper allAtRest = drawnAfter(60, figure, data);
    EXPECT_EQ(allAtRest.lines.size(), 3u);
    for (const auto& ray : allAtRest.lines)
        EXPECT_GT(length(ray), 1);

    data.drawers[1].draw = {0, 15};
    zqAutoDrawFigure slow;
    const Paper one = drawnAfter(61, slow, data);
    ASSERT_EQ(one.lines.size(), 1u);
    EXPECT_NEAR(length(one.lines[0]), 0.7f, 0.01f) << "a shorter one would be a spot";
    EXPECT_NEAR(one.lines[0].size(), 58, 2) << "a point a frame, as slow as its slider says";
}

TEST(Sphere, KeepsTheDistanceOfAPenUntilTheNextBeat)
{
    constexpr int RayTiming = 1;
    zqAutoDrawComData data;
    data.rayTimingVariationLink = 1;
    zqAutoDrawFigure figure;
    const auto distanceAfter = [&](int frames) {
        return distance(drawnAfter(frames, figure, data, {0.2f, 0, 1}).lines.at(0).at(0));
    };
    EXPECT_NEAR(distanceAfter(30), 1, 0.001f);
    figure.onBeats(RayTiming);
    EXPECT_NEAR(distanceAfter(1), 0.5f, 0.001f) << "a thorn marks the beat";
    for (int i = 0; i < 5; ++i)
        EXPECT_NEAR(distanceAfter(15), 0.6f, 0.001f);
}

TEST(Sphere, FindsItsPensANewDistanceInEveryFrameUnlessTheMusicDoes)
{
    constexpr int AllDrawers = 4;
    const auto distances = [](int audioLink) {
        zqAutoDrawComData data;
        data.base.audioLink = audioLink;
        data.drawers[0] = {100, {30, 0}, {}};
        zqAutoDrawFigure figure;
        std::set<float> distances;
        for (int frame = 0; frame < 40; ++frame)
            distances.insert(std::round(distance(drawn(figure, data).lines.at(0).at(0)) * 1000) / 1000);
        return distances;
    };
    const std::set<float> ragged = distances(0);
    EXPECT_GT(ragged.size(), 10);
    EXPECT_GE(*ragged.begin(), 0.5f);
    EXPECT_EQ(*ragged.rbegin(), 1);
    EXPECT_EQ(distances(AllDrawers), std::set<float>{1});
}

TEST(Sphere, GrowsSteadilyWithTheMusic)
{
    zqAutoDrawComData data;
    data.base.audioLink = 4;
    zqAutoDrawFigure figure;
    float last = distance(drawn(figure, data, {0, 0, 1}).lines.at(0).at(0));
    EXPECT_LT(last, 0.6f);
    for (int percent = 1; percent <= 100; ++percent) {
        const float size = distance(drawn(figure, data, {float(percent) / 100, 0, 1}).lines.at(0).at(0));
        ASSERT_GT(size, last);
        ASSERT_LT(size, last + 0.01f);
        last = size;
    }
}

/// Corners of a closed line.
static int corners(const std::vector<OLPoint>& line)
{
    int corners = 0;
    const size_t steps = line.size() - 1; // the last point is the first one
    for (size_t i = 0; i < steps; ++i) {
        const OLPoint &a = line[(i + steps - 1) % steps], &b = line[i], &c = line[i + 1];
        const float ax = b.x - a.x, ay = b.y - a.y, bx = c.x - b.x, by = c.y - b.y;
        corners += std::fabs(ax * by - ay * bx) > 0.05f * std::hypot(ax, ay) * std::hypot(bx, by);
    }
    return corners;
}

TEST(Tunnel, IsMadeOfClosedRings)
{
    zqTunnelData data;
    data.base.echoNumber = 8;
    for (int geometry = 0; geometry < zqTunnelElementData::Circle; ++geometry) {
        data.element.geometry = geometry;
        zqTunnelFigure figure;
        const Paper paper = drawnAfter(10, figure, data);
        ASSERT_EQ(paper.lines.size(), 10);
        for (const auto& ring : paper.lines)
            EXPECT_EQ(corners(ring), geometry + 3);
    }
}

TEST(Tunnel, FillsThePictureWhileItStandsHoweverLongItIs)
{
    for (const int length : {0, 100}) {
        zqTunnelData data;
        data.base.echoOffset = length;
        zqTunnelFigure figure;
        const Paper paper = drawn(figure, data);
        EXPECT_NEAR(paper.reach(), 1, 0.01f) << length;
        EXPECT_EQ(paper.largest([](const OLPoint& p) { return std::fabs(p.z); }), 0) << "turned, it would slide away";
    }
}

TEST(Tunnel, ShapesARingWithTheMelodyAsItEnters)
{
    constexpr int Square = 0, Triangle = 3;
    zqTunnelData data;
    data.frequencyLink = 1;
    data.base.echoNumber = 4;
    zqTunnelFigure figure;
    const auto shapesAfter = [&](int frames, int pitch) {
        std::multiset<int> shapes;
        for (const auto& ring : drawnAfter(frames, figure, data, {1, 0, 1, pitch}).lines)
            shapes.insert(corners(ring));
        return shapes;
    };
    EXPECT_EQ(shapesAfter(1, Square).count(4), 6);
    EXPECT_EQ(shapesAfter(10, Triangle).count(4), 6) << "the tunnel stands: none enters";
    data.element.speed = 100;
    EXPECT_EQ(shapesAfter(10, Triangle), std::multiset<int>({3, 3, 4, 4, 4, 4})) << "two enter in 10 frames";
    EXPECT_EQ(shapesAfter(20, Triangle).count(3), 6);
}

TEST(Surface, MovesWithoutAJump)
{
    zqSurfRevData data;
    data.element = {90, 50, 10, -20};
    for (const int bpmLink : {0, 4}) {
        data.base.bpmLink = bpmLink;
        zqSurfRevFigure figure;
        const auto start = [&] {
            const OLPoint p = drawn(figure, data, {1, 0.1f, 1}).lines.at(0).at(0);
            return zqVec3(p.x, p.y, p.z);
        };
        zqVec3 last = start();
        for (int frame = 0; frame < 2000; ++frame) {
            const zqVec3 next = start();
            ASSERT_LT(next.distance(last), 0.35f);
            last = next;
        }
    }
}

TEST(Surface, HasThreadsForEachOfItsEchoes)
{
    zqSurfRevData data;
    const std::pair<int, size_t> cases[] = {{0, 6}, {2, 18}, {8, 54}};
    for (const auto& [echoes, threads] : cases) {
        data.base.echoNumber = echoes;
        zqSurfRevFigure figure;
        EXPECT_EQ(drawn(figure, data).lines.size(), threads) << echoes;
    }
}

TEST(FigureColors, ShiftInBandsAndWithTheMusic)
{
    constexpr unsigned White = 0xFFFFFF, Red = 0xFF0000, Green = 0x00FF00, Blue = 0x0000FF;
    zqVABaseData data;
    data.hueMod = 50;
    EXPECT_EQ(zqVAColors(data, 0).at(0.3f, 0.9f), White);
    data.colorLink = zqVABaseData::ColorAudioSignal;
    EXPECT_EQ(zqVAColors(data, 120).at(0, 0), Green);

    data = {};
    data.hue = 510;
    EXPECT_EQ(zqVAColors(data, 0).at(0, 0), Green);
    data.hueMod = 100;
    EXPECT_EQ(zqVAColors(data, 0).at(0, 1 / 3.0f + 0.001f), Blue);
    EXPECT_EQ(zqVAColors(data, 0).at(0, 2 / 3.0f + 0.001f), Red);
    data.hueMod = 0;
    data.numberBand = 2;
    data.hueBand = 67;
    EXPECT_EQ(zqVAColors(data, 0).at(0.7f, 0), Green);
    EXPECT_NE(zqVAColors(data, 0).at(0.2f, 0), Green);
}

class GeneratorOnStage : public testing::Test
{
protected:
    zqVisAbstractGener show(const char* label)
    {
        const auto& kinds = visAbstractKinds();
        return show(*std::find_if(kinds.begin(), kinds.end(),
            [label](const zqVisAbstractKind& kind) { return std::string(kind.label) == label; }));
    }
    zqVisAbstractGener show(const zqVisAbstractKind& kind)
    {
        zqVisAbstractGener generator = kind.createGenerator();
        stage.core->task()->setVisualizer(generator.visualizer.get(), 0);
        return generator;
    }
    void clear() { stage.core->task()->setVisualizer(nullptr, 0); }
    float width()
    {
        float width = 0;
        for (const zqVertex& v : stage.nextFrame())
            width = std::max(width, v.isBlank() ? 0 : std::fabs(v.x()));
        return width;
    }

    Stage stage;
};

TEST_F(GeneratorOnStage, AllocatesNothingWhileItPlays)
{
    for (const zqVisAbstractKind& kind : visAbstractKinds()) {
        const auto generator = show(kind);
        generator.model->randomize();
        EXPECT_EQ(allocationsInAFrame(stage, *generator.visualizer), 0) << kind.label;
        clear();
    }
}

TEST_F(GeneratorOnStage, HasNoMoreEchoesThanTheBeamDrawsWithoutFlicker)
{
    constexpr size_t LongestFrame = 30000 / 25;
    for (const char* label : {"Shapes", "Synth"}) {
        const auto generator = show(label);
        for (zqVisAbstractObject* object : generator.model->objects())
            if (object->id().contains(QRegularExpression("Geometry|Frequency|Amplitude|Rotate")))
                object->set_value(object->max_value());
        for (const int echoes : {2, 4, 6, 8}) {
            generator.model->object("dialEchoNumber")->set_value(echoes);
            size_t longest = 0;
            for (int frame = 0; frame < 60; ++frame)
                longest = std::max(longest, stage.nextFrame().size());
            EXPECT_LE(longest, LongestFrame) << label << " " << echoes;
        }
        clear();
    }
}

TEST_F(GeneratorOnStage, IsLargeUntilTheFirstMusicAndSmallInSilence)
{
    stage.music.volume = 0;
    const auto generator = show("Shapes");
    generator.model->object("audioLink")->set_value(3);
    stage.play(0.1);
    EXPECT_GT(width(), 0.9f);
    stage.music.volume = 0.7f;
    stage.play(5);
    float smallest = 1;
    for (int frame = 0; frame < 30; ++frame)
        smallest = std::min(smallest, width());
    EXPECT_LT(smallest, 0.9f) << "it follows the music";
    stage.music.volume = 0;
    stage.play(5);
    EXPECT_LT(width(), 0.25f);
    clear();
}

TEST_F(GeneratorOnStage, GlidesToNewParameters)
{
    const auto generator = show("Synth");
    for (const char* id : {"dialAmplitudeX", "dialFrequencyX"})
        generator.model->object(id)->set_value(1);
    zqVisAbstractObject* amplitude = generator.model->object("dialAmplitudeX");
    generator.visualizer->setSmoothTransformation(true);
    amplitude->set_value(101);
    stage.play(1);
    EXPECT_NEAR(width(), 0.53f, 0.05f);
    // A change on the way begins a new glide from there.
    amplitude->set_value(1);
    EXPECT_NEAR(width(), 0.53f, 0.05f);
    stage.play(2.1);
    EXPECT_NEAR(width(), 0.01f, 0.01f);

    amplitude->set_value(101);
    generator.visualizer->setSmoothTransformation(false);
    EXPECT_NEAR(width(), 1, 0.02f);
    clear();
}

/// Counts its reversals instead of drawing.
struct Weathercock
{
    using Model = zqAutoDrawModel;
    static constexpr const char* Name = "Weathercock";
    static inline std::array<int, 3> turns;

    void draw(const zqAutoDrawComData&, const zqVAMoment&, zqVAPen&) { }
    void onBeats(int list) { ++turns.at(list); }
};

TEST_F(GeneratorOnStage, TurnsTheOtherWayEveryFewBeats)
{
    constexpr int Beats = 32;
    zqAutoDrawModel model;
    model.object("signDrawChange")->set_value(1);
    auto& visual = stage.show<zqVisAbstractVisualOf<Weathercock>>();
    visual.follow(&model);
    stage.play(10); // by then the tempo is known
    const std::pair<int, int> cases[] = {{0, 0}, {1, 1}, {2, 2}, {3, 4}, {4, 8}};
    for (const auto& [signChange, beatsPerTurn] : cases) {
        model.object("signChange")->set_value(signChange);
        stage.play(4);
        Weathercock::turns = {};
        stage.play(Beats / 2.0);
        EXPECT_NEAR(Weathercock::turns[0], beatsPerTurn > 0 ? Beats / beatsPerTurn : 0, 1) << signChange;
        EXPECT_EQ(Weathercock::turns[1], 0);
        EXPECT_NEAR(Weathercock::turns[2], Beats, 1) << "each list has its own time";
    }
}

TEST_F(GeneratorOnStage, PlaysAPresetFileAsItIsAtEachStart)
{
    zqRandomGenerator::instance()->seed(1); // some figures are thin for a moment
    const QTemporaryDir folder;
    const QString path = folder.filePath("1.ini");
    for (const zqVisAbstractKind& kind : visAbstractKinds()) {
        const std::unique_ptr<zqVisualizer> preset = kind.createPreset(path);
        stage.core->task()->setVisualizer(preset.get(), 0);
        stage.play(0.1);
        EXPECT_EQ(width(), 0) << "there is no such file: the beam stays dark";
        clear();

        const zqVisAbstractGener generator = kind.createGenerator();
        generator.model->randomize();
        ASSERT_TRUE(zqVisAbstractModel::savePreset(path, generator.model->preset()));
        stage.core->task()->setVisualizer(preset.get(), 0);
        stage.play(0.1);
        EXPECT_GT(width(), 0.1f);
        clear();
        EXPECT_FALSE(dynamic_cast<zqPreviewSupport&>(*preset).createPreview().isNull());
        QFile::remove(path);
    }
}
