#include "SoundScore.h"

#include <gtest/gtest.h>

#include <cmath>
#include <sstream>

static std::vector<GameSound> play(const std::string& text)
{
    std::istringstream score(text);
    return playScore(score);
}

/// Upward crossings of zero a second.
static double pitchOf(const GameSound& sound, double seconds)
{
    const auto count = size_t(seconds * GameSound::SampleRate);
    int crossings = 0;
    for (size_t i = 1; i < count; ++i)
        crossings += sound.samples[i - 1] < 0 && sound.samples[i] >= 0;
    return crossings / seconds;
}

TEST(GameSounds, AreInTune)
{
    for (const auto& [note, hertz] :
        std::map<std::string, double>{{"A4", 440}, {"C5", 523.25}, {"Eb3", 155.56}, {"F#4", 369.99}, {"x", 440}}) {
        const auto sounds = play("tempo 60\nsound test/beep\nbeep 1 " + note + " - - -");
        ASSERT_EQ(sounds.size(), 1u);
        EXPECT_EQ(sounds[0].name, "test/beep");
        EXPECT_NEAR(pitchOf(sounds[0], 1), hertz, 2) << note;
    }
}

/// Root mean square of the first twentieth of a second.
static double levelOf(const GameSound& sound)
{
    double sum = 0;
    for (int i = 0; i < GameSound::SampleRate / 20; ++i)
        sum += double(sound.samples[i]) * sound.samples[i];
    return std::sqrt(sum);
}

TEST(GameSounds, AreAsLoudAsTheySayAndEndInSilence)
{
    const auto sounds
        = play("sound step 0.2\npluck 0.1 A4\nsound shot 0.2\nzap 1 A4 - -\nsound blast 1\ncrash 1 x - -\n"
               "kick 1 x");
    ASSERT_EQ(sounds.size(), 3u);
    EXPECT_NEAR(levelOf(sounds[1]) / levelOf(sounds[0]), 1, 0.4) << "whatever volume its voices have";
    EXPECT_GT(levelOf(sounds[2]) / levelOf(sounds[0]), 3);
    for (const GameSound& sound : sounds)
        EXPECT_LT(std::abs(sound.samples.back()), 100) << sound.name;
}

TEST(GameSounds, LoopWithoutAGap)
{
    const GameSound loop = play("tempo 120\nloop a\npad 1 A3 - - - - - - -\nkick 1 x . . .").at(0);
    EXPECT_EQ(loop.samples.size(), size_t(GameSound::SampleRate)) << "two beats";
    EXPECT_EQ(toWav(loop).size(), 44 + 2 * loop.samples.size());
}

TEST(GameSounds, KeepTheirTempo)
{
    const auto sounds = play("tempo 60\nloop a\nkick 1 x . . .\ntempo 120\nloop b\nkick 1 x . . .");
    ASSERT_EQ(sounds.size(), 2u);
    EXPECT_EQ(sounds[0].samples.size(), 2 * sounds[1].samples.size());
}

TEST(GameSounds, NameTheLineThatIsWrong)
{
    for (const char* line : {"tempo 0", "violin 1 A4", "beep A4", "beep 1 H4", "beep 1 A", "beep 1 A4>", "beep 1 -",
             "sound b loud", "sound b 0"}) {
        try {
            play("sound a\n\n" + std::string(line));
            ADD_FAILURE() << line;
        } catch (const ScoreError& error) {
            EXPECT_EQ(error.what(), "line 3: " + std::string(line));
        }
    }
}
