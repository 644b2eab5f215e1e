#include "SyntheticMusic.h"
#include "TestShell.h"
#include "zqAnimationBpmDelegator.h"
#include "zqManualBpm.h"
#include "zqMusicManager.h"
#include "zqSoundData.h"
#include "zqVisDirectionCtrl.h"

#include <gtest/gtest.h>

#include <limits>

static constexpr float OneFrameATick = 62.5f; ///< a second

/// The frames that a pacer shows on its next ticks.
static std::vector<int> frames(zqAnimationBpmDelegator& pacer, int ticks)
{
    std::vector<int> frames;
    for (int i = 0; i < ticks; ++i) {
        pacer.onTimerUpdate();
        frames.push_back(pacer.currentFrame());
    }
    return frames;
}

TEST(Pacing, FollowsTheDirection)
{
    const struct
    {
        int direction;
        std::vector<int> frames;
        int passes;
    } cases[] = {
        {zqVisDirectionCtrl::Right, {1, 2, 0, 1, 2, 0, 1}, 2},
        {zqVisDirectionCtrl::Left, {2, 1, 0, 2, 1, 0, 2}, 3},
        {zqVisDirectionCtrl::LeftRight, {1, 2, 2, 1, 0, 0, 1}, 1},
    };
    for (const auto& [direction, expected, passes] : cases) {
        zqVisDirectionCtrl control;
        while (control.get_direction() != direction)
            control.next();
        zqAnimationBpmDelegator pacer(nullptr);
        pacer.setDirectionCtrl(&control);
        pacer.setFrameCount(3);
        pacer.setFps(OneFrameATick);
        int finished = 0;
        QObject::connect(&pacer, &zqAnimationBpmDelegator::finished, &pacer, [&] { ++finished; });
        EXPECT_EQ(frames(pacer, 7), expected) << direction;
        EXPECT_EQ(finished, passes) << direction;
    }
}

TEST(Pacing, KeepsTheShowsSpeedAtItsOwnTempo)
{
    // Without music the tempo is 80.
    const struct
    {
        float fps, bpm;
        int framesInASecond;
    } cases[] = {
        {30, 80, 30},
        {30, 160, 15},
        {0, 80, 60},
        {-1, std::numeric_limits<float>::quiet_NaN(), 60},
        {30, std::numeric_limits<float>::infinity(), 30},
    };
    for (const auto& [fps, bpm, framesInASecond] : cases) {
        zqAnimationBpmDelegator pacer(nullptr);
        pacer.setFrameCount(1000);
        pacer.setFps(fps);
        pacer.setBpm(bpm);
        EXPECT_NEAR(frames(pacer, 125).back(), 2 * framesInASecond, 1) << fps << " " << bpm;
    }
}

TEST(Pacing, FollowsTheTempoOfTheMusic)
{
    TestShell shell;
    zqManualBpm* manual = shell.core()->musicManager()->manualBpm();
    manual->setEnabled(true);
    for (const auto& [tempo, framesInASecond] : {std::pair{60.0f, 15}, {120.0f, 30}}) {
        manual->setBpm(tempo);
        zqAnimationBpmDelegator pacer(nullptr);
        pacer.setFrameCount(1000);
        pacer.setFps(30);
        pacer.setBpm(120);
        EXPECT_NEAR(frames(pacer, 125).back(), 2 * framesInASecond, 1) << tempo;
    }
}

TEST(Pacing, MeetsTheBeatsOfTheMusic)
{
    constexpr int FramesPerBeat = 30;
    TestShell shell;
    zqMusicManager& manager = *shell.core()->musicManager();
    SyntheticMusic music;
    music.bpm = 128;
    const auto sound = std::make_shared<zqSoundData>();
    zqAnimationBpmDelegator pacer(nullptr);
    pacer.stayOnBeat();
    pacer.setFrameCount(16 * FramesPerBeat);
    pacer.setFps(60);
    pacer.setBpm(120);
    int kicks = 0;
    int met = 0;
    for (int block = 0; block < 40 * 60; ++block) {
        sound->Update(music.next());
        manager.updateWith(sound, 1.0f / 60);
        pacer.onTimerUpdate();
        if (block < 20 * 60 || !music.beatStarted())
            continue;
        const int sinceBeat = pacer.currentFrame() % FramesPerBeat;
        ++kicks;
        met += std::min(sinceBeat, FramesPerBeat - sinceBeat) <= FramesPerBeat / 10;
    }
    EXPECT_GE(kicks, 42);
    EXPECT_GE(met, kicks - 2);
}

TEST(Pacing, BeginsAtOnceOrOnTheBeat)
{
    TestShell shell;
    zqMusicManager& manager = *shell.core()->musicManager();
    SyntheticMusic music;
    const auto sound = std::make_shared<zqSoundData>();
    const auto play = [&] {
        sound->Update(music.next());
        manager.updateWith(sound, 1.0f / 60);
    };
    for (int block = 0; block < 10 * 60 || !manager.isBeat(); ++block)
        play();
    zqAnimationBpmDelegator pacer(nullptr);
    pacer.setFrameCount(100);
    pacer.setFps(OneFrameATick);
    pacer.stayOnBeat();
    pacer.start();
    EXPECT_GT(frames(pacer, 4).back(), 0);

    for (int block = 0; block < 15; ++block) // half a beat
        play();
    zqAnimationBpmDelegator show(nullptr);
    show.setFrameCount(100);
    show.setFps(OneFrameATick);
    show.start();
    EXPECT_GT(frames(show, 4).back(), 0) << "only who stays on the beat waits for it";
    pacer.start();
    EXPECT_EQ(frames(pacer, 4).back(), 0);
    for (int block = 0; block < 20; ++block)
        play();
    EXPECT_GT(frames(pacer, 4).back(), 0);
}

TEST(Pacing, BeginsAnewOrGoesOnAsTheSettingsSay)
{
    TestShell shell;
    zqAnimationBpmDelegator pacer(nullptr);
    pacer.setFrameCount(10);
    pacer.setFps(OneFrameATick);
    const int last = frames(pacer, 4).back();
    ASSERT_GT(last, 0);
    shell.setup()->set_isAnimationRestart(false);
    pacer.start();
    EXPECT_EQ(pacer.currentFrame(), last);
    shell.setup()->set_isAnimationRestart(true);
    pacer.start();
    EXPECT_EQ(pacer.currentFrame(), 0);
}

TEST(Pacing, BeginsAnewOnTheWayForth)
{
    zqVisDirectionCtrl control;
    while (control.get_direction() != zqVisDirectionCtrl::LeftRight)
        control.next();
    zqAnimationBpmDelegator pacer(nullptr);
    pacer.setDirectionCtrl(&control);
    pacer.setFrameCount(3);
    pacer.setFps(OneFrameATick);
    frames(pacer, 4); // on its way back by now
    pacer.start();
    EXPECT_EQ(frames(pacer, 2), (std::vector<int>{1, 2}));
}
