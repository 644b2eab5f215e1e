#include "zqSoundOutput.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

static std::shared_ptr<zqSoundMixer::Sound> sound(std::vector<float> samples)
{
    auto sound = std::make_shared<zqSoundMixer::Sound>();
    sound->samples = std::move(samples);
    return sound;
}

TEST(SoundMixer, SumsUpSoundsUntilTheyEnd)
{
    zqSoundMixer mixer;
    const auto shot = sound({0.2f, 0.4f, 0.6f, 0.8f});
    const auto engine = sound({1, 0});
    engine->volume = 1;
    mixer.play(shot, 1);
    mixer.play(engine, zqSoundMixer::EndlessLoops);
    mixer.play(sound({}), 1);

    std::vector<float> out(6);
    EXPECT_TRUE(mixer.mix(out.data(), 3));
    EXPECT_THAT(out, testing::Pointwise(testing::FloatEq(), std::vector<float>{1.1f, 0.2f, 1.3f, 0.4f, 1, 0}));
    EXPECT_FALSE(mixer.isPlaying(shot.get()));
    EXPECT_TRUE(mixer.isPlaying(engine.get()));

    mixer.play(shot, 2);
    mixer.stop(engine.get());
    EXPECT_TRUE(mixer.mix(out.data(), 3));
    EXPECT_FLOAT_EQ(out[4], 0.1f) << "the second round";
    EXPECT_FALSE(mixer.mix(out.data(), 3));
    EXPECT_THAT(out, ElementsAre(testing::FloatEq(0.3f), testing::FloatEq(0.4f), 0, 0, 0, 0));
}

TEST(SoundMixer, ForgetsShotsButNoLoopsWhenTheOutputEnds)
{
    zqSoundMixer mixer;
    const auto shot = sound({1, 1});
    const auto engine = sound({1, 1});
    mixer.play(shot, 3);
    mixer.play(engine, zqSoundMixer::EndlessLoops);
    mixer.stopOnce();
    EXPECT_FALSE(mixer.isPlaying(shot.get()));
    EXPECT_TRUE(mixer.isPlaying(engine.get()));
}
