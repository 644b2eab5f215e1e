#include "content.h"
#include "zqAudioDecoder.h"
#include "zqFilterManager.h"
#include "zqFrameBuffer.h"
#include "zqMusicManager.h"
#include "zqSoundData.h"
#include "zqSoundDeviceManager.h"
#include "zqStartupLogo.h"
#include "zqVisualizationTask.h"

#include <QCoreApplication>
#include <QDir>
#include <QSignalSpy>
#include <QThread>

#include <cmath>
#include <gtest/gtest.h>

/// The task without threads: frames are drawn and blocks arrive when the test says so.
class VisualizationTask : public testing::Test
{
protected:
    VisualizationTask()
    {
        EXPECT_TRUE(task.load());
        task.setIsShowLogo(false);
    }

    zqVertexFrame nextFrame()
    {
        task.fillBuffer(&buffer);
        zqVertexFrame frame(buffer.getAvailable());
        buffer.get(frame.data(), unsigned(frame.size()));
        return frame;
    }

    zqVertexFrame nextLitPoints()
    {
        zqVertexFrame lit;
        for (const zqVertex& v : nextFrame()) {
            if (!v.isBlank())
                lit.push_back(v);
        }
        return lit;
    }

    static AudioBlock tone(float amplitude = 0.8f)
    {
        AudioBlock block;
        for (size_t i = 0; i < block.samples.size(); ++i)
            block.samples[i] = amplitude * std::sin(0.05f * float(i / 2));
        return block;
    }

    zqMusicManager music;
    zqAudioDecoder decoder;
    zqSoundDeviceManager input;
    zqFilterManager filters;
    zqVisualizationTask task{&music, &decoder, &input, &filters};
    zqFrameBuffer buffer;
};

TEST_F(VisualizationTask, DrawsTheHighestLayer)
{
    TestVisualizer base("base");
    TestVisualizer cover("cover");
    QSignalSpy baseChanged(&task, &zqVisualizationTask::baseVisualizerChanged);

    task.setVisualizer(&base, 0);
    nextFrame();
    task.setVisualizer(&cover, 3);
    nextFrame();
    task.setVisualizer(&base, 0); // below, and nothing new
    task.setVisualizer(nullptr, 3);
    nextFrame();
    task.setVisualizer(nullptr, 0);
    EXPECT_TRUE(nextLitPoints().empty());

    EXPECT_EQ(base.log.join(' '), "prepare start stop start stop");
    EXPECT_EQ(cover.log.join(' '), "prepare start stop");
    EXPECT_EQ(base.frames, 2);
    EXPECT_EQ(cover.frames, 1);
    EXPECT_EQ(baseChanged.size(), 2);
}

/// One that reads a file until the test says that it is done.
struct SlowVisualizer : TestVisualizer
{
    using TestVisualizer::TestVisualizer;
    bool isReady() const override { return isRead; }
    bool isRead = false;
};

TEST_F(VisualizationTask, ShowsOnlyTheLastOfAllThatOneStepPutsThere)
{
    TestVisualizer before;
    TestVisualizer former;
    TestVisualizer next;
    task.setVisualizer(&before, 0);
    QSignalSpy baseChanged(&task, &zqVisualizationTask::baseVisualizerChanged);
    {
        const zqVisualizationTask::Step step(&task);
        {
            const zqVisualizationTask::Step pageChange(&task);
            task.setVisualizer(nullptr, 0);
            task.setVisualizer(&former, 0);
        }
        EXPECT_EQ(task.getBaseVisualizer(), &former);
        EXPECT_FALSE(nextLitPoints().empty());
        task.setVisualizer(&next, 0);
    }
    nextFrame();
    EXPECT_EQ(before.log.join(' '), "prepare start stop");
    EXPECT_EQ(before.frames, 1);
    EXPECT_TRUE(former.log.isEmpty());
    EXPECT_EQ(next.frames, 1);
    EXPECT_EQ(baseChanged.size(), 1);

    const zqVisualizationTask::Step shot(&task);
    task.clearBase();
    EXPECT_TRUE(nextLitPoints().empty()) << "what must end at once doesn't wait for the step";
}

TEST_F(VisualizationTask, LetsNewEffectsComeWithTheirPicture)
{
    struct Effect : zqFilter
    {
        void process(zqVertex&) override { }
        void beginFrame() override { ++frames; }
        void hold(bool hold) override { isHeld = hold; }
        bool isHeld = false;
        int frames = 0;
    };
    Effect effect;
    Effect newEffect;
    filters.setGlobalFilter(&effect);
    TestVisualizer before;
    SlowVisualizer next;
    task.setVisualizer(&before, 0);
    {
        const zqVisualizationTask::Step step(&task);
        filters.setGlobalFilter(&newEffect);
        task.setVisualizer(&next, 0);
    }
    nextFrame();
    EXPECT_EQ(effect.frames, 1) << "the picture before is still on the laser";
    EXPECT_TRUE(effect.isHeld);
    next.isRead = true;
    nextFrame();
    EXPECT_EQ(next.frames, 1);
    EXPECT_EQ(effect.frames, 1);
    EXPECT_EQ(newEffect.frames, 1);
    EXPECT_FALSE(effect.isHeld || newEffect.isHeld);
    {
        const zqVisualizationTask::Step empty(&task);
    }
    EXPECT_FALSE(newEffect.isHeld);
    filters.forget(&newEffect);
    nextFrame();
    EXPECT_EQ(newEffect.frames, 1);

    filters.setGlobalFilter(&effect);
    SlowVisualizer clicked;
    task.setVisualizer(&clicked, 0);
    filters.setGlobalFilter(&newEffect);
    nextFrame();
    EXPECT_EQ(newEffect.frames, 1) << "a click on another picture brings no step";
    clicked.isRead = true;
    nextFrame();
    EXPECT_EQ(newEffect.frames, 2);
}

TEST_F(VisualizationTask, LetsAPictureRunOnUntilTheNextOneIsReady)
{
    TestVisualizer before;
    SlowVisualizer next;
    next.onDraw = [](zqRendererOpenlase* renderer) {
        renderer->line(-0.5f, -0.5f, 0.5f, -0.5f, 0x00FF00);
    };
    task.setVisualizer(&before, 0);
    const OLRenderParams shown = task.renderer()->renderParams();
    task.setVisualizer(&next, 0);
    EXPECT_EQ(task.getBaseVisualizer(), &next);
    EXPECT_EQ(nextLitPoints().at(0).r(), 1);
    EXPECT_EQ(task.renderer()->renderParams().on_speed, shown.on_speed);
    next.isRead = true;
    EXPECT_EQ(nextLitPoints().at(0).g(), 1) << "at once, however busy the window is";
    QCoreApplication::processEvents();
    EXPECT_EQ(before.log.last(), "stop");

    SlowVisualizer broken;
    task.setVisualizer(&broken, 0);
    QThread::msleep(500);
    EXPECT_FALSE(nextLitPoints().empty());
    QThread::msleep(510);
    EXPECT_TRUE(nextLitPoints().empty()) << "its file may never be read";
    task.setVisualizer(&before, 0);
    EXPECT_EQ(next.log.last(), "stop");
    EXPECT_FALSE(nextLitPoints().empty());
}

TEST_F(VisualizationTask, LetsGoOfWhatIsDeletedWhileAnotherPictureIsAwaited)
{
    auto before = std::make_shared<TestVisualizer>();
    const std::weak_ptr<TestVisualizer> watched = before;
    task.setVisualizer(before, 0);
    auto next = std::make_unique<SlowVisualizer>();
    task.setVisualizer(next.get(), 0);
    before.reset();
    EXPECT_FALSE(nextLitPoints().empty()) << "its owner is gone, and it runs on";
    task.setVisualizer(nullptr, 0);
    next.reset();
    EXPECT_TRUE(watched.expired());
    EXPECT_TRUE(nextLitPoints().empty());
}

TEST_F(VisualizationTask, LetsGoOfThePictureThatRunsOnWhenTheProgramEnds)
{
    auto before = std::make_unique<TestVisualizer>();
    SlowVisualizer next;
    task.setVisualizer(before.get(), 0);
    task.setVisualizer(&next, 0);
    task.stop();
    EXPECT_EQ(before->log.last(), "stop");
    before.reset();
    task.setVisualizer(nullptr, 0);
}

TEST_F(VisualizationTask, RendersAFrameForTheVisualizersRate)
{
    TestVisualizer visualizer;
    task.setVisualizer(&visualizer, 0);
    const zqVertexFrame frame = nextFrame();
    EXPECT_EQ(frame.size(), 600u);
    int lit = 0;
    for (const zqVertex& v : frame) {
        if (v.isBlank())
            continue;
        ++lit;
        EXPECT_FLOAT_EQ(v.y(), 0.25f);
        EXPECT_EQ(v.r(), 1);
    }
    EXPECT_GE(lit, 40);
}

TEST_F(VisualizationTask, RemembersWhatWasOnTheLaserBeforeItWentDark)
{
    struct Calm : TestVisualizer
    {
        int targetFPS() const override { return 30; } // time to show a line twice
    };
    struct Bend : zqFilter
    {
        void process(zqVertex& point) override { point.y() = -point.y(); }
    };
    Calm visualizer;
    Bend effect;
    filters.setGlobalFilter(&effect);
    filters.colorFaderFilter()->red = 0.5f;
    EXPECT_TRUE(task.lastLitFrame().empty());
    task.setVisualizer(&visualizer, 0);
    const zqVertexFrame shown = nextFrame();
    task.setVisualizer(nullptr, 0);
    nextFrame();

    const zqVertexFrame once = task.lastLitFrame();
    ASSERT_EQ(once.size(), shown.size() / 2);
    for (size_t i = 0; i < once.size(); ++i) {
        EXPECT_EQ(once[i].x(), shown[i].x());
        EXPECT_EQ(once[i].y(), shown[i].y()) << "with the user's effects";
        EXPECT_EQ(once[i].r(), 2 * shown[i].r()) << "without the output's colours";
    }
}

TEST_F(VisualizationTask, TurnsFlatFramesAndSpaceAlike)
{
    const auto landsAt = [&](bool is3d, int modes) {
        TestVisualizer visualizer;
        if (is3d)
            visualizer.set3d();
        visualizer.onDraw = [=](zqRendererOpenlase* renderer) {
            renderer->setFrameModes(modes);
            if (!is3d)
                renderer->turnScene(); // as a camera does
            renderer->begin(OL_POINTS);
            renderer->vertex3(0.8f, 0.4f, 0, 0xFFFFFF);
            renderer->end();
        };
        task.setVisualizer(&visualizer, 0);
        const zqVertexFrame lit = nextLitPoints();
        task.setVisualizer(nullptr, 0);
        return lit.empty() ? zqVertex() : lit[0];
    };
    filters.rotate3dFilter()->setX(0.25f);
    filters.rotate3dFilter()->setY(0.125f);
    task.setRotX(0.25f);
    task.setRotY(0.125f);
    const zqVertex flat = landsAt(false, 0);
    EXPECT_NEAR(flat.x(), 0.8f * std::cos(float(M_PI) / 4), 1e-4f);
    const zqVertex solid = landsAt(true, 0);
    EXPECT_NEAR(solid.x(), flat.x(), 1e-4f);
    EXPECT_NEAR(solid.y(), flat.y(), 1e-4f);
    EXPECT_NEAR(landsAt(false, zqRendererOpenlase::Skip3dRotation).x(), 0.8f, 1e-4f);
}

TEST_F(VisualizationTask, EndsTheFrameModesWithTheContentThatSetThem)
{
    TestVisualizer visualizer;
    visualizer.onDraw = [](zqRendererOpenlase* renderer) {
        renderer->setFrameModes(zqRendererOpenlase::SkipStillDimming);
    };
    task.setVisualizer(&visualizer, 0);
    nextFrame();
    EXPECT_EQ(filters.frameModes(), zqRendererOpenlase::SkipStillDimming);
    task.setVisualizer(nullptr, 0);
    nextFrame();
    EXPECT_EQ(filters.frameModes(), 0);
}

TEST_F(VisualizationTask, LetsContentPlaceItsOwnPoints)
{
    TestVisualizer visualizer;
    int points = 0;
    visualizer.onDraw = [&](zqRendererOpenlase* renderer) {
        renderer->line(-1, 0, 1, 0, 0xFF0000); // never shown
        task.renderState()->isRendering = false;
        for (int i = 0; i < points; ++i)
            task.renderState()->buffer->push({0.1f, 0.2f, 0, 1, 0});
    };
    task.setVisualizer(&visualizer, 0);
    EXPECT_EQ(nextFrame().size(), 600u); // nothing placed: dark for a frame's time
    points = 5;
    const zqVertexFrame lit = nextLitPoints();
    ASSERT_EQ(lit.size(), 5u);
    EXPECT_EQ(lit[0].g(), 1);

    TestVisualizer next;
    task.setVisualizer(&next, 0);
    EXPECT_GT(nextLitPoints().size(), 40u);
}

TEST_F(VisualizationTask, FeedsTheMusicFromTheChosenSource)
{
    TestVisualizer visualizer;
    int heard = 0;
    visualizer.onSound = [&](zqSoundData* data) {
        heard = data->GetSoundLevel();
    };
    task.start();
    task.setVisualizer(&visualizer, 0);
    EXPECT_EQ(visualizer.soundBlocks, 1);

    for (int i = 0; i < 120; ++i)
        task.onUpdateAudio(tone());
    EXPECT_EQ(visualizer.soundBlocks, 121);
    EXPECT_GT(heard, 0);
    EXPECT_GT(music.realSoundLevel(), 0);

    // The music manager listens to the file alone, and to what comes while none can be read.
    task.setSoundSource(zqVisualizationTask::MusicFile);
    decoder.start(QDir::cleanPath(TEST_DATA_DIR "/../../../platform/audiofile/data/tone.mp3"));
    music.setRealSoundLevel(-1);
    task.onUpdateAudio(tone());
    EXPECT_EQ(music.realSoundLevel(), -1);
    task.onUpdateDecoderAudio(tone());
    EXPECT_GE(music.realSoundLevel(), 0);
    decoder.start("/no/such/file.mp3");
    music.setRealSoundLevel(-1);
    task.onUpdateAudio(tone());
    EXPECT_GE(music.realSoundLevel(), 0);

    task.stop();
    const int before = visualizer.soundBlocks;
    task.onUpdateAudio(tone());
    task.onUpdateDecoderAudio(tone());
    EXPECT_EQ(visualizer.soundBlocks, before);
}

TEST_F(VisualizationTask, HearsMusicButNoNoiseThroughTheGate)
{
    constexpr float Noise = 0.011f; // -42 dBFS
    TestVisualizer visualizer;
    bool isHeard = false;
    visualizer.onSound = [&](zqSoundData* data) {
        isHeard = data->GetSoundLevel() > 0;
    };
    task.start();
    task.setVisualizer(&visualizer, 0);
    task.setSoundLevelGate(10);
    const auto blocksHeard = [&](float seconds, float amplitude, float between) {
        int count = 0;
        for (int i = 0; i < int(seconds * 60); ++i) {
            task.onUpdateAudio(tone(i % 30 < 5 ? amplitude : between));
            count += isHeard;
        }
        return count;
    };
    EXPECT_EQ(blocksHeard(40, Noise, Noise), 0) << "however long the automatic gain lifts it";
    EXPECT_EQ(music.realSoundLevel(), 8) << "shows what the gate compares";
    EXPECT_EQ(blocksHeard(10, 0.03f, Noise), 600) << "quiet notes with pauses between them";
    EXPECT_NEAR(blocksHeard(10, Noise, Noise), 35, 2) << "a second after the last note";
    EXPECT_TRUE(music.isSilent());
}

TEST_F(VisualizationTask, BeginsWithTheLogoForThreeSeconds)
{
    TestVisualizer visualizer;
    visualizer.onDraw = [](zqRendererOpenlase*) {
    };
    task.setVisualizer(&visualizer, 0);
    const OLRenderParams params = task.renderer()->renderParams();
    task.setIsShowLogo(true);

    float seconds = 0;
    size_t mostLit = 0;
    while (seconds < 10) {
        const zqVertexFrame frame = nextFrame();
        if (visualizer.frames > 0)
            break;
        EXPECT_EQ(frame.size(), 1000u);
        seconds += float(frame.size()) / 30000;
        mostLit = std::max<size_t>(
            mostLit, std::count_if(frame.begin(), frame.end(), [](const zqVertex& v) { return !v.isBlank(); }));
    }
    EXPECT_NEAR(seconds, zqStartupLogo::Seconds, 0.1f);
    EXPECT_GT(mostLit, 800u);
    EXPECT_EQ(task.renderer()->renderParams().on_speed, params.on_speed);
}
