#include "HummingServer.h"
#include "Riff.h"
#include "ScriptedDialogs.h"
#include "TestShell.h"
#include "zqAudioDecoder.h"
#include "zqHeardTrack.h"
#include "zqIldaObject.h"
#include "zqMusicPlayer.h"
#include "zqProjectionScene.h"
#include "zqSoundAnalyzer.h"
#include "zqTrackPlayer.h"
#include "zqVisualizationTask.h"

#include <QSignalSpy>
#include <QTemporaryDir>
#include <QTest>
#include <QThread>
#include <gtest/gtest.h>

#include <cmath>

struct MusicPlayer : testing::Test
{
    /// A tenth of a second or more of a level that never changes.
    QString write(const QString& name, int16_t level, double seconds)
    {
        const std::vector<int16_t> samples(size_t(std::ceil(44100 * seconds)), level);
        const QString path = folder.filePath(name);
        wavFile(1, 44100, samples).write(path.toStdString());
        return path;
    }
    bool isFileHeard() const { return shell.core()->task()->soundSource() == zqVisualizationTask::MusicFile; }

    ScriptedDialogs dialogs;
    TestShell shell;
    QTemporaryDir folder;
    zqMusicPlayer player{nullptr};
};

TEST_F(MusicPlayer, SortsNumberedTracksByTheirNumber)
{
    player.addTracks({"/a/zebra.mp3"});
    player.addTracks({"/a/Live 2019.mp3", "/b/intro.mp3", "/a/10 b.side.mp3", "/a/2 a.mp3"});
    EXPECT_EQ(player.get_trackList(), QStringList({"zebra", "a", "b.side", "Live 2019", "intro"}));
    EXPECT_EQ(player.get_currentIndex(), 0);
    EXPECT_EQ(player.get_state(), zqMusicPlayer::Stopped);
}

TEST_F(MusicPlayer, LetsTheAnalysisHearItsMusic)
{
    player.addTracks({write("tone.wav", 9000, 5)});
    player.play(0);
    EXPECT_EQ(player.get_state(), zqMusicPlayer::Playing);
    EXPECT_TRUE(shell.core()->audioDecoder()->isActive() && isFileHeard());
    player.pause();
    EXPECT_EQ(player.get_state(), zqMusicPlayer::Paused);
    EXPECT_FALSE(shell.core()->audioDecoder()->isActive() || isFileHeard());

    player.setAutoAppMode(true);
    player.play();
    EXPECT_TRUE(shell.core()->audioDecoder()->isActive());
    EXPECT_FALSE(isFileHeard()) << "the page steers that";
    player.stop();
    EXPECT_FALSE(shell.core()->audioDecoder()->isActive());
}

TEST_F(MusicPlayer, MakesWayForTheSongOfAGame)
{
    player.addTracks({write("track.wav", 9000, 60)});
    player.play(0);
    zqHeardTrack song;
    song.setAnalysed(true);
    song.play(write("song.wav", 9000, 60));
    ASSERT_TRUE(QTest::qWaitFor([&] { return song.seconds() > 0.1; }, 30000));
    EXPECT_EQ(player.get_state(), zqMusicPlayer::Paused);
    EXPECT_TRUE(shell.core()->audioDecoder()->isActive() && isFileHeard());
    song.stop();
    EXPECT_TRUE(QTest::qWaitFor([&] { return !isFileHeard(); }));
    EXPECT_FALSE(shell.core()->audioDecoder()->isActive());
}

TEST_F(MusicPlayer, LetsTheAnalysisHearTheMusicOfAShow)
{
    zqProjectionScene scene;
    scene.layers.resize(1);
    scene.layers[0].polylines = {{{0, 0, 0, 0xFFFFFF}, {1, 0, 0, 0xFFFFFF}}};
    ASSERT_TRUE(scene.saveFile(folder.filePath("show.zqdr1")));
    write("show.mp3", 9000, 60);

    zqIldaObject show(folder.filePath("show.zqdr1"), nullptr);
    show.start();
    EXPECT_TRUE(QTest::qWaitFor([&] { return shell.core()->audioDecoder()->isActive() && isFileHeard(); }, 30000));
    show.stop();
    EXPECT_TRUE(QTest::qWaitFor([&] { return !isFileHeard(); }));
}

TEST_F(MusicPlayer, LetsAShowGoOnBehindTheEndOfItsMusic)
{
    const QString path = write("song.wav", 9000, 0.3);
    zqHeardTrack song;
    QSignalSpy finished(&song, &zqHeardTrack::finished);
    song.play(path);
    ASSERT_TRUE(finished.wait(30000));
    song.stop();
    song.play(path, 60);
    EXPECT_TRUE(QTest::qWaitFor([&song] { return song.seconds() > 60.1; }, 5000));
    EXPECT_EQ(finished.count(), 1) << "it began again";

    song.play(path);
    EXPECT_TRUE(finished.wait(30000)) << "from the beginning it is heard again";
}

TEST_F(MusicPlayer, TakesTheAnalysisToTheNextTrack)
{
    player.addTracks({write("1 silence.wav", 0, 0.2), write("2 sound.wav", 9000, 5)});
    bool isSoundHeard = false;
    QObject::connect(shell.core()->audioDecoder()->analyzer(), &zqSoundAnalyzer::audioBlockUpdated,
        [&](const AudioBlock& block) { isSoundHeard |= block.samples.back() > 0.1f; });
    player.play(0);
    // The first player of a process loads the decoders, which takes a busy machine some seconds.
    EXPECT_TRUE(QTest::qWaitFor([&] { return isSoundHeard; }, 30000));
    EXPECT_EQ(player.get_currentIndex(), 1);
    EXPECT_EQ(player.get_state(), zqMusicPlayer::Playing);
}

TEST_F(MusicPlayer, TakesTheAnalysisRoundWithALoneTrack)
{
    constexpr double Seconds = 0.3;
    player.addTracks({write("loop.wav", 9000, Seconds)});
    int blocks = 0;
    QObject::connect(
        shell.core()->audioDecoder()->analyzer(), &zqSoundAnalyzer::audioBlockUpdated, &player, [&] { ++blocks; });
    player.play(0);
    EXPECT_TRUE(QTest::qWaitFor([&] { return blocks > 4 * Seconds * AudioBlock::BlocksPerSecond; }, 20000));
}

TEST_F(MusicPlayer, KeepsItsPlaceThroughAPause)
{
    player.addTracks({write("1 long.wav", 9000, 60), write("2 short.wav", 9000, 5)});
    player.play(0);
    ASSERT_TRUE(QTest::qWaitFor([&] { return player.get_position() > 500; }, 30000));
    player.pause();
    const qint64 place = player.get_position();
    player.play();
    EXPECT_GE(player.get_position(), place);

    player.pause();
    player.next();
    EXPECT_TRUE(QTest::qWaitFor([&] { return player.get_songDuration() == 5000; }));
    EXPECT_EQ(player.get_state(), zqMusicPlayer::Paused);
    EXPECT_EQ(player.get_position(), 0);
    EXPECT_FALSE(shell.core()->audioDecoder()->isActive());
}

TEST_F(MusicPlayer, PlaysOnWhenItsTrackIsRemovedUntilNoneIsLeft)
{
    player.addTracks({write("1 a.wav", 9000, 5), write("2 b.wav", 9000, 7)});
    player.play(0);
    player.remove(0);
    EXPECT_TRUE(QTest::qWaitFor([&] { return player.get_songDuration() == 7000; }));
    EXPECT_EQ(player.get_state(), zqMusicPlayer::Playing);
    player.remove(0);
    EXPECT_EQ(player.get_state(), zqMusicPlayer::Stopped);
    EXPECT_FALSE(isFileHeard());
}

TEST_F(MusicPlayer, PlaysOnWhenAnotherTrackIsRemoved)
{
    const QString first = write("1 a.wav", 9000, 5);
    player.addTracks({first, write("2 b.wav", 9000, 6), write("3 c.wav", 9000, 7), write("4 d.wav", 9000, 8)});
    player.play(3);
    QFile::remove(first);
    player.play(0);
    EXPECT_EQ(dialogs.titles, QStringList("Do you want to remove track?"));
    EXPECT_EQ(player.get_state(), zqMusicPlayer::Playing);
    EXPECT_EQ(player.get_trackList().value(player.get_currentIndex()), "d");
    EXPECT_TRUE(QTest::qWaitFor([&] { return player.get_songDuration() == 8000; }));
}

TEST_F(MusicPlayer, IgnoresTheFailureOfATrackThatItHasLeft)
{
    player.addTracks({"/nowhere/1 a.mp3", write("2 b.wav", 9000, 5)});
    dialogs.yes = false;
    player.play(0);
    QThread::msleep(500); // its failure is on the way
    player.next();
    EXPECT_TRUE(QTest::qWaitFor([&] { return player.get_songDuration() == 5000; }));
    EXPECT_EQ(player.get_state(), zqMusicPlayer::Playing);
}

TEST_F(MusicPlayer, StepsRoundTheList)
{
    player.next(); // nothing to go to
    player.addTracks({"/a/1 a.mp3", "/a/2 b.mp3"});
    player.previous();
    EXPECT_EQ(player.get_currentIndex(), 1);
    player.next();
    EXPECT_EQ(player.get_currentIndex(), 0);
    player.setAutoAppMode(true);
    for (int expected : {1, 0, 1, 0}) {
        player.next();
        EXPECT_EQ(player.get_currentIndex(), expected) << "at random, but never the same again";
    }
    EXPECT_FALSE(player.set_currentIndex(2));
    EXPECT_EQ(player.get_currentIndex(), 0);
}

TEST_F(MusicPlayer, GoesToTheNextInTheListWhateverAutoplayDoes)
{
    player.addTracks({"/a/1 a.mp3", "/a/2 b.mp3", "/a/3 c.mp3", "/a/4 d.mp3"});
    player.setAutoAppMode(true);
    for (int expected : {1, 2, 3, 0, 1, 2}) {
        player.nextInSequence();
        EXPECT_EQ(player.get_currentIndex(), expected);
    }
    player.previousInSequence();
    EXPECT_EQ(player.get_currentIndex(), 1);
}

TEST_F(MusicPlayer, OffersToRemoveATrackWithoutAFile)
{
    player.addTracks({"/nowhere/a.mp3", "/nowhere/b.mp3"});
    player.play(1);
    EXPECT_EQ(dialogs.titles, QStringList("Do you want to remove track?"));
    EXPECT_EQ(player.get_trackList(), QStringList("a"));
}

TEST_F(MusicPlayer, PlaysOnWithoutTheSoundServerAndIsHeardOnceThatIsBack)
{
    if (!HummingServer::isInstalled())
        GTEST_SKIP() << "no sound server here";
    constexpr int LongestMs = 30000; // of a busy machine
    HummingServer server(true);
    const auto isHeard = [] {
        QProcess list;
        list.start("pactl", {"list", "short", "sink-inputs"});
        list.waitForFinished();
        return !list.readAll().isEmpty();
    };
    const QString path = write("1 a.wav", 9000, 60);
    player.addTracks({path});
    player.play(0);
    ASSERT_TRUE(QTest::qWaitFor([&] { return player.get_position() > 1500 && isHeard(); }, LongestMs));
    for (const bool isPausedMeanwhile : {false, true}) {
        server.kill();
        const qint64 place = player.get_position();
        EXPECT_TRUE(QTest::qWaitFor([&] { return player.get_position() > place + 500; }, LongestMs));
        if (isPausedMeanwhile)
            player.pause();
        ASSERT_TRUE(server.start());
        if (isPausedMeanwhile)
            player.play();
        EXPECT_TRUE(QTest::qWaitFor(isHeard, LongestMs)) << isPausedMeanwhile;
        EXPECT_EQ(player.get_state(), zqMusicPlayer::Playing);
        EXPECT_GT(player.get_position(), place);
    }

    QFile::remove(path);
    server.kill();
    EXPECT_TRUE(QTest::qWaitFor([&] { return dialogs.titles == QStringList("Error playing file"); }, LongestMs));
    EXPECT_EQ(player.get_state(), zqMusicPlayer::Stopped);
}

TEST_F(MusicPlayer, TellsWhatItCantPlay)
{
    QFile file(folder.filePath("broken.mp3"));
    ASSERT_TRUE(file.open(QIODevice::WriteOnly) && file.write("no music") > 0);
    file.close();
    player.addTracks({file.fileName()});
    player.play(0);
    EXPECT_TRUE(QTest::qWaitFor([&] { return dialogs.titles == QStringList("Error playing file"); }));
    EXPECT_EQ(player.get_state(), zqMusicPlayer::Stopped);
}
