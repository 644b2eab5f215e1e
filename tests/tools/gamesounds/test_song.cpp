#include "Groove.h"
#include "Instrument.h"
#include "Loudness.h"
#include "Measure.h"
#include "Mixer.h"
#include "PlayerNotes.h"
#include "SoundScore.h"

#include <gtest/gtest.h>

#include <cmath>
#include <cstring>
#include <regex>
#include <sstream>

static Song read(const std::string& text)
{
    std::istringstream score(text);
    return readSong(score);
}

/// "beat:key" of every note, chords with plus signs.
static std::string notesOf(const Song& song, const std::string& voice)
{
    std::ostringstream notes;
    for (const Song::Part& part : song.parts) {
        for (const SongNote& note : part.notes) {
            if (part.name != voice)
                continue;
            notes << (notes.tellp() > 0 ? " " : "") << note.beat;
            char sign = ':';
            for (const SongNote::Pitch& pitch : note.pitches) {
                notes << sign << std::lround(69 + 12 * std::log2(pitch.from / 440));
                sign = '+';
            }
        }
    }
    return notes.str();
}

TEST(Songs, PlayTheirSectionsInOrder)
{
    const Song song = read("tempo 120\norder a b a\nsection a 1\nlead 1 A4 ... A5 ...\nsection b 2 like a\n"
                           "lead 1 (C5 .)2 ....\nkick 1 x... .... .... ....");
    EXPECT_EQ(song.beats(), 16);
    EXPECT_EQ(song.seconds(), 8);
    EXPECT_EQ(notesOf(song, "lead"),
        "0:69 1:81 2:69 3:81 4:72 4.5:72 6:72 6.5:72 8:72 8.5:72 10:72 10.5:72 "
        "12:69 13:81 14:69 15:81");
    EXPECT_EQ(notesOf(song, "kick"), "4:30 8:30") << "a pattern starts over until its section ends";
}

TEST(Songs, FollowTheirChords)
{
    const Song song
        = read("order a\nsection a 2\nchords Am | F C/E\nbass 1 1... 2... 4... 1'...\npad 1 *--- ---- ---- ----");
    EXPECT_EQ(notesOf(song, "bass"), "0:33 1:36 2:45 3:45 4:29 5:33 6:40 7:40");
    EXPECT_EQ(notesOf(song, "pad"), "0:52+57+60 4:53+57+60") << "in one octave, so that the hand moves little";
}

TEST(Songs, AreAsLongAsTheirBeatsAndEndInSilence)
{
    const Stereo music = mixSong(read("tempo 90.5\norder a\nsection a 2\nchords Dm\nkick 1 x...\nsaws 1 *--- ----\n"
                                      "harp 1 1.2.\nbell 1 1\nsnare 1 ....x...\nriser 1 x--- ---- ---- ----"));
    EXPECT_EQ(music.size(), size_t(std::lround(8 * 60 / 90.5 * GameSound::SampleRate)));
    float peak = 0;
    for (size_t i = 0; i < music.size(); ++i)
        peak = std::max({peak, std::fabs(music.left[i]), std::fabs(music.right[i])});
    EXPECT_GT(peak, 0.5f);
    EXPECT_LE(peak, 0.9f);
    EXPECT_LT(std::fabs(music.left.back()) + std::fabs(music.right.back()), 0.001f);
}

TEST(Songs, AreInTune)
{
    for (const char* voice : {"lead", "harp", "keys", "flute", "bass"}) {
        const Instrument* instrument = Instrument::find(voice);
        ASSERT_TRUE(instrument);
        const Stereo sound = instrument->play({220, 220}, 1, SongNote(), 1);
        // The sound is most like itself after one period.
        const auto likeness = [&sound](int shift) {
            double sum = 0;
            for (size_t i = 4000; i < 14000; ++i)
                sum += double(sound.left[i]) * double(sound.left[i + size_t(shift)]);
            return sum;
        };
        int best = 150;
        for (int shift = 150; shift < 250; ++shift)
            if (likeness(shift) > likeness(best))
                best = shift;
        EXPECT_NEAR(GameSound::SampleRate / 220.0, best, 1.1) << voice;
    }
}

TEST(Songs, NameTheLineThatIsWrong)
{
    for (const char* line :
        {"tempo 0", "violin 1 A4", "lead A4", "lead 1 H4", "lead 1 (A4", "lead 1 A4)2 )", "chords Xm", "section b",
            "section b 2 like c", "lead 1 loud:2 A4", "lead 1 A4---A4--", "lead 1 x... x... | x... x..."}) {
        try {
            read("order a\nsection a 1\n" + std::string(line));
            ADD_FAILURE() << line;
        } catch (const ScoreError& error) {
            EXPECT_EQ(error.what(), "line 3: " + std::string(line));
        }
    }
    EXPECT_THROW(read("order a b\nsection a 1\nkick 1 x"), ScoreError) << "no section b";
    EXPECT_THROW(read("order a\nsection a 1\npad 1 *"), ScoreError) << "no chord";
}

TEST(Songs, TellWhatTheirPlayerHits)
{
    const Song song = read("tempo 120\norder [0.5] a [1] b\n"
                           "section a 2\nlead! 1 A4... A4... C5... B4... | B4--- ---- --.. C3...\nbass 1 C3\n"
                           "section b 1 like a +12\nlead! 1 (A4 A4 A4 A4) ....");
    EXPECT_EQ(toBeats(song),
        "beats 1,0;1,1;2,2;3,3;3,7;2,8;1,8.5;1,10;1,10.5\nholds 4,6.5\noffsets 0,0;7,0.5;8,-0.5\nmoments 0,0.5;8,1\n");
}

TEST(Songs, KeepBarsOfAnyLengthAndSwing)
{
    const Song song = read("bar 3\nswing 0.6\norder a\nsection a 2\nchords F# | C\nbass 1 1.1. .... 1...");
    EXPECT_EQ(notesOf(song, "bass"), "0:30 0.6:30 2:30 3:36 3.6:36 5:36");
}

TEST(Songs, ArePlayedByHandButForWhatThePlayerHits)
{
    const Song written = read("tempo 120\norder a\nsection a 4\nchords Am\nlead! 1 A4--- C5--- E5-E5- A4---\n"
                              "bass 1 1.1.\nkick 1 x...\nsaws 1 *--- *---");
    const Song played = withGroove(written), again = withGroove(written);
    ASSERT_EQ(played.parts.size(), 4u);
    for (size_t part = 0; part < played.parts.size(); ++part) {
        const std::string& voice = played.parts[part].name;
        const bool isLoose = voice == "kick" || voice == "saws";
        for (size_t i = 0; i < written.parts[part].notes.size(); ++i) {
            const SongNote &before = written.parts[part].notes[i], &after = played.parts[part].notes[i];
            const double shift = std::fabs(after.beat - before.beat) * 0.5;
            EXPECT_GE(shift, isLoose ? 0.00299 : 0) << voice << i;
            EXPECT_LE(shift, isLoose ? 0.00801 : 0) << voice << i;
            EXPECT_GE(after.beat, 0);
            EXPECT_NEAR(20 * std::log10(after.volume.from / before.volume.from), 0, isLoose ? 1.01 : 0) << voice << i;
            EXPECT_EQ(after.beat, again.parts[part].notes[i].beat);
        }
    }
}

/// What the standard says of a tone of 997 Hz in one loudspeaker: 3 below its peak.
TEST(Songs, AreMeasuredAsLoudAsTheySeem)
{
    Stereo tone(10 * GameSound::SampleRate);
    for (size_t i = 0; i < tone.size(); ++i)
        tone.left[i]
            = (i < tone.size() / 2 ? 0.1f : 0.05f) * std::sin(float(std::fmod(double(i) * 997 / 44100, 1) * 6.2831853));
    const Loudness loudness(tone);
    EXPECT_NEAR(loudness.between(0, 5), -23, 0.05);
    EXPECT_NEAR(loudness.between(5, 10), -29, 0.1);
    EXPECT_NEAR(loudness.range(), 6, 0.1);
}

TEST(Songs, TellWhetherTheirTuneCanBeHummed)
{
    const Song song = read("tempo 120\norder a b a\nsection a 2\nchords C | G7\nkeys 0.2 *--- ---- ---- ----\n"
                           "lead 1 E5-F5- G5-G5- --C5- ---- | C5--- ---- B4--- G4---\n"
                           "section b 1 like a\nbell! 1 F5--- ---- G5--- C5---");
    std::istringstream table(measure(song));
    std::string line;
    std::getline(table, line);
    for (const char* expected : {"a 2.0 2.0 75 % 67 % 0 43 % 14 % 38 % 2", "b 1.0 1.5 67 % 50 % 1 50 % 50 % 67 % 0"}) {
        std::getline(table, line);
        const std::string figures = std::regex_replace(line, std::regex(" +"), " ");
        EXPECT_EQ(figures.substr(0, std::strlen(expected) + 1), std::string(expected) + " ");
    }
    std::getline(table, line);
    EXPECT_EQ(line.substr(0, 5), "all: ") << "each section once";
}
