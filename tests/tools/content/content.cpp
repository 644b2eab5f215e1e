#include "zqAnimationSequenceBezier.h"
#include "zqFramekitHelper.h"
#include "zqSimpleCrypt.h"
#include "zqSvgReader.h"

#include <gtest/gtest.h>

#include <QDir>
#include <QProcess>
#include <QTemporaryDir>

#include <map>

namespace {

struct MakeContent : testing::Test
{
    void write(const QString& name, const QByteArray& bytes) const
    {
        const QString path = m_dir.filePath("source/" + name);
        QDir().mkpath(QFileInfo(path).path());
        ASSERT_TRUE(zqSimpleCrypt::instance()->writeFile(path, bytes));
    }
    QString target(const QString& name) const { return m_dir.filePath("target/" + name); }

    QTemporaryDir m_dir;
};

QByteArray square(int x)
{
    return "<svg width='100' height='100'><rect fill='#ff0000' width='50' height='50' x='" + QByteArray::number(x)
        + "'/></svg>";
}

/// For each frame of a show the length of its lit lines by their colour.
std::vector<std::map<unsigned, float>> litLengths(const QString& path)
{
    std::vector<std::map<unsigned, float>> lengths;
    for (const auto& frame : zqFramekitHelper::convertFramekitToOpenlase(zqFramekitHelper::readIldaFile(path))) {
        lengths.emplace_back();
        for (size_t i = 1; i < frame.size(); ++i)
            if (frame[i].color != 0)
                lengths.back()[frame[i].color & 0xFFFFFF]
                    += std::hypot(frame[i].x - frame[i - 1].x, frame[i].y - frame[i - 1].y);
    }
    return lengths;
}
} // namespace

TEST_F(MakeContent, TurnsATreeOfDrawingsIntoEncipheredContent)
{
    write("icons/box.svg", square(0));
    write("dance.zqva4/f00.svg", square(0));
    write("dance.zqva4/f01.svg", square(50));
    write("dance.zqva4/animation.ini", "bpm=120\n");
    write("show.ild/f00.svg", square(25));
    ASSERT_EQ(QProcess::execute(MAKECONTENT, {"--encipher", m_dir.filePath("source"), m_dir.filePath("target")}), 0);

    EXPECT_EQ(zqSvgReader::loadSvg(target("icons/box.svg"), zqSvgReader::FitPage).totalPoints(), 4);
    zqAnimationSequenceBezier dance;
    ASSERT_TRUE(dance.load(target("dance.zqva4.zqs")));
    EXPECT_EQ(dance.frames().size(), 2u);
    EXPECT_FLOAT_EQ(dance.bpm, 120);

    const auto lengths = litLengths(target("show.ild"));
    ASSERT_EQ(lengths.size(), 1u);
    EXPECT_EQ(lengths[0].size(), 1u) << "one colour";
    EXPECT_NEAR(lengths[0].at(0xFF0000), 4, 0.01f) << "the way round the square";
}

TEST_F(MakeContent, RemovesWhatHasNoSourceAnyMoreWhenAsked)
{
    write("icons/old.svg", square(0));
    write("icons/kept.svg", square(0));
    const QStringList paths{m_dir.filePath("source"), m_dir.filePath("target")};
    ASSERT_EQ(QProcess::execute(MAKECONTENT, paths), 0);
    QFile::remove(m_dir.filePath("source/icons/old.svg"));
    ASSERT_EQ(QProcess::execute(MAKECONTENT, paths), 0);
    EXPECT_TRUE(QFile::exists(target("icons/old.svg")));
    ASSERT_EQ(QProcess::execute(MAKECONTENT, QStringList{"--tidy"} + paths), 0);
    EXPECT_FALSE(QFile::exists(target("icons/old.svg")));
    EXPECT_TRUE(QFile::exists(target("icons/kept.svg")));
}

TEST_F(MakeContent, PlaysDrawingScripts)
{
    const QByteArray script = "return {beats = 2, framesPerBeat = 3, bpm = 120, draw = function(beat)\n"
                              "    color(green) line {-0.8, 0, 0.8, 0}\n"
                              "    move(beat / 10, 0)\n"
                              "    color(red) shape {-0.2, -0.1, 0.2, -0.1, 0.2, 0.1, -0.2, 0.1}\n"
                              "end}";
    write("box.ild.lua", script);
    write("box.zqva4.lua", script);
    ASSERT_EQ(QProcess::execute(MAKECONTENT, {m_dir.filePath("source"), m_dir.filePath("target")}), 0);

    const auto lengths = litLengths(target("box.ild"));
    ASSERT_EQ(lengths.size(), 6u);
    for (auto colors : lengths) {
        EXPECT_NEAR(colors[0x00FF00], 1.2f, 0.01f) << "the box hides the middle of the line";
        EXPECT_NEAR(colors[0xFF0000], 1.2f, 0.01f);
    }
    zqAnimationSequenceBezier box;
    ASSERT_TRUE(box.load(target("box.zqva4")));
    EXPECT_EQ(box.frames().size(), 6u);
    EXPECT_EQ(box.frames()[0].size(), 3u) << "two ends of the line, and the box";
    EXPECT_FLOAT_EQ(box.fps, 6);

    write("box.ild.lua", "return {draw = function() line {1, 'two'} end}");
    EXPECT_NE(QProcess::execute(MAKECONTENT, {m_dir.filePath("source"), m_dir.filePath("target")}), 0);
}

TEST_F(MakeContent, DrawsShowsToTheirSong)
{
    write("song.lua",
        "return {tempo = 120, beats = 4, sections = {{name = 'dark', beat = 0, beats = 2}, "
        "{name = 'bright', beat = 2, beats = 2}}, notes = {kick = {{0, 1, 30}, {2.5, 1, 30}}}}");
    write("show.ild.lua",
        "local song = require 'song'\nreturn song.show {dark = function() end, "
        "bright = function(beat, part)\n"
        "if song.count('kick') < 2 then color(red) else color(blue) end\n"
        "line {0, 0, part, 0} end}");
    write(
        "short.ild.lua", "return {beats = 3, framesPerBeat = 30, bpm = 120, draw = function() line {0, 0, 1, 0} end}");
    const auto make = [this](const QString& script) {
        return QProcess::execute(MAKECONTENT,
            {"--song", m_dir.filePath("source/song.lua"), m_dir.filePath("source/" + script), target("show.ild")});
    };
    ASSERT_EQ(make("show.ild.lua"), 0) << "it may open in darkness";
    const auto frames = litLengths(target("show.ild"));
    ASSERT_EQ(frames.size(), 120u) << "60 a second";
    EXPECT_TRUE(frames[59].empty());
    EXPECT_NEAR(frames[74].at(0xFF0000), 14 / 60.0, 0.01);
    EXPECT_EQ(frames[75].count(0xFF0000), 0u) << "the drum has struck";
    EXPECT_NEAR(frames[119].at(0x0030FF), 59 / 60.0, 0.01);
    EXPECT_NE(make("short.ild.lua"), 0) << "shorter than its song";
}

TEST_F(MakeContent, DrawsStillPictures)
{
    write("drop.svg.lua",
        "local still = require 'still'\n"
        "return still.picture(function()\n"
        "    color(red, 0, 0.5, green, 0, -0.5)\n"
        "    loop {0, 0.5, 0, 0.5, 0.3, -0.3, 0, -0.5, -0.3, -0.3}\n"
        "end)");
    ASSERT_EQ(QProcess::execute(MAKECONTENT, {"--encipher", m_dir.filePath("source"), m_dir.filePath("target")}), 0);
    const zqBezierCurveObject drop = zqSvgReader::loadSvg(target("drop.svg"), zqSvgReader::FitPage);
    ASSERT_EQ(drop.data().size(), 1u);
    EXPECT_NEAR(drop.dim().height(), 1, 0.01f);
    EXPECT_GT(drop.dim().width(), 0.5f);
    EXPECT_EQ(drop.data()[0].colorAt({0, 0.6f}), 0xFF0000u);
    EXPECT_EQ(drop.data()[0].colorAt({0, -0.6f}), 0x00FF00u);
}

TEST_F(MakeContent, FailsWithoutDrawings)
{
    write("empty.ild/readme.txt", "no drawing here");
    EXPECT_NE(QProcess::execute(MAKECONTENT, {m_dir.filePath("source"), m_dir.filePath("target")}), 0);
    EXPECT_NE(QProcess::execute(MAKECONTENT, {m_dir.filePath("nothing"), m_dir.filePath("target")}), 0);
}
