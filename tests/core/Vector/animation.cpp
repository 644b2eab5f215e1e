#include "zqAnimationFile.h"
#include "zqRendererOpenlase.h"
#include "zqSimpleCrypt.h"

#include <gtest/gtest.h>

#include <QFile>
#include <QTemporaryDir>

namespace {

zqBezierPath line(float x, unsigned color = 0)
{
    zqBezierPath path({zqBezierCurve::line({x, 0}, {x, 1}), zqBezierCurve::line({x, 1}, {x + 1, 1})});
    path.setColor(color);
    return path;
}

zqAnimationSequenceBezier sample()
{
    zqAnimationSequenceBezier animation;
    zqBezierPath shaded = line(2);
    shaded.setGradient({{0, 1}, {2, 3}, {{0, 0xFF0000}, {0.5f, 0x00FF00}}});
    animation.setFrames({{line(0, 0x102030), shaded}, {}, {line(4)}});
    animation.setRenderAlg(zqAnimationSequenceBezier::BezierStrips);
    animation.fps = 24;
    animation.bpm = 120;
    return animation;
}
} // namespace

TEST(Animation, ComesBackFromItsFiles)
{
    QTemporaryDir dir;
    for (const char* name : {"/a.zqva4", "/b.ZQVA4.zqs"}) {
        const QString path = dir.path() + name;
        ASSERT_TRUE(sample().save4(path));
        zqAnimationSequenceBezier read;
        ASSERT_TRUE(read.load(path)) << name;
        EXPECT_EQ(zqAnimationFile::write(read), zqAnimationFile::write(sample()));
        EXPECT_EQ(read.renderAlg(), 3);
        EXPECT_FLOAT_EQ(read.bpm, 120);
        ASSERT_EQ(read.frames().size(), 3u);
        EXPECT_EQ(read.frames()[0][0].color(), 0x102030u);
        EXPECT_EQ(read.frames()[0][1].gradient().stops().at(1).color, 0x00FF00u);
        EXPECT_EQ(read.frames()[2][0].data()[1].end(), zqVec2(5, 1));
        EXPECT_EQ(read.ranges().at(0).last, 2);
    }
    EXPECT_FALSE(sample().save4(dir.path() + "/none/a.zqva4"));
}

TEST(Animation, ReadsTheOlderFormWithoutColours)
{
    // One frame of one path with one curve; the counts are big-endian, the curve's floats little-endian.
    const QByteArray header = QByteArray::fromHex("00000004"
                                                  "42700000"
                                                  "42a00000"
                                                  "00000001"
                                                  "00000000"
                                                  "00000009"
                                                  "00000001"
                                                  "00000001"
                                                  "00000001");
    const QByteArray curve = QByteArray::fromHex("0000803f"
                                                 "00000040"
                                                 "00004040"
                                                 "00008040"
                                                 "00000000"
                                                 "00000000"
                                                 "00000000"
                                                 "00000000");
    zqAnimationSequenceBezier animation;
    ASSERT_TRUE(zqAnimationFile::read("ZQVA2" + header + curve, animation));
    EXPECT_FLOAT_EQ(animation.fps, 60);
    EXPECT_EQ(animation.ranges().at(0).last, 0) << "limited to the frames";
    const zqBezierPath& path = animation.frames().at(0).at(0);
    EXPECT_EQ(path.color(), 0u);
    EXPECT_EQ(path.data().at(0).start(), zqVec2(1, 2));
    EXPECT_EQ(path.data().at(0).end(), zqVec2(3, 4));
}

TEST(Animation, RefusesDamagedFiles)
{
    const QByteArray good = zqAnimationFile::write(sample());
    zqAnimationSequenceBezier animation;
    for (int size = 0; size < good.size(); ++size)
        EXPECT_FALSE(zqAnimationFile::read(good.left(size), animation)) << size;
    QByteArray huge = good;
    huge.replace(17, 4, "\xff\xff\xff\xff");
    EXPECT_FALSE(zqAnimationFile::read(huge, animation)) << "more ranges than bytes";
    EXPECT_FALSE(animation.load("/no/such/file.zqva4"));
    EXPECT_FALSE(animation.load("/etc/hostname"));
    EXPECT_TRUE(animation.frames().empty());
}

TEST(Animation, DropsBlankFramesAndShiftsItsRanges)
{
    zqAnimationSequenceBezier animation;
    animation.setFrames({{}, {line(0)}, {}, {line(1)}, {line(2)}});
    animation.setRanges({{0, 2}, {2, 4}, {2, 2}});
    animation.removeblank();
    ASSERT_EQ(animation.frames().size(), 3u);
    ASSERT_EQ(animation.ranges().size(), 2u) << "a range of blank frames goes";
    EXPECT_EQ(animation.ranges()[0].last, 0);
    EXPECT_EQ(animation.ranges()[1].first, 1);
    EXPECT_EQ(animation.ranges()[1].last, 2);
}

TEST(Animation, ScalesAllFramesTogether)
{
    zqAnimationSequenceBezier animation;
    animation.setFrames({{line(0)}, {line(9)}});
    animation.autoscale();
    EXPECT_EQ(animation.frames()[0][0].data()[0].start(), zqVec2(-1, -0.1f));
    EXPECT_EQ(animation.frames()[1][0].data()[1].end(), zqVec2(1, 0.1f));
}

TEST(Animation, TakesADrawingPerFrameFromAFolder)
{
    QTemporaryDir dir;
    for (const int number : {3, 5}) {
        const QByteArray x = QByteArray::number(number * 10);
        const QByteArray svg
            = "<svg width=\"100\" height=\"100\"><path fill=\"none\" stroke=\"#0000ff\" d=\"M" + x + " 0V50\"/></svg>";
        ASSERT_TRUE(
            zqSimpleCrypt::instance()->writeFile(dir.path() + QString("/f%1.svg").arg(number, 4, 10, QChar('0')), svg));
    }
    zqAnimationSequenceBezier animation;
    animation.loadDir(dir.path(), "f", 4, true);
    ASSERT_EQ(animation.frames().size(), 2u);
    const zqBezierPath& second = animation.frames()[1].at(0);
    EXPECT_EQ(second.data()[0].start(), zqVec2(0, 1)) << "drawings keep their place on the page";
    EXPECT_EQ(second.colorAt({0, 0}), 0x0000FFu);
    EXPECT_TRUE(second.gradient().isValid()) << "drawing goes by gradients";
}

TEST(Animation, DrawsByItsAlgorithmInItsColours)
{
    zqRendererOpenlase renderer;
    ASSERT_TRUE(renderer.init());
    renderer.setRenderParamsRaw();
    zqBezierPath shaded = line(-1);
    shaded.setGradient({{}, {}, {{0, 0x0000FF}}});
    zqAnimationSequenceBezier animation;
    animation.setFrames({{line(-1), shaded}});
    animation.insideColor = 0xFF0000;
    animation.outsideColor = 0x00FF00;
    animation.rangeEnd = 0.5f;

    const auto colours = [&](int algorithm, int frame) {
        animation.setRenderAlg(algorithm);
        animation.drawFrame(&renderer, frame);
        std::string found;
        for (const zqVertex& v : renderer.renderFrame(30)) {
            const char c = v.r() > 0 ? 'r' : v.g() > 0 ? 'g' : v.b() > 0 ? 'b' : ' ';
            if (c != ' ' && found.find(c) == std::string::npos)
                found += c;
        }
        return found;
    };
    EXPECT_EQ(colours(zqAnimationSequenceBezier::LineStrips, 0), "rgb") << "a gradient rules over the range";
    EXPECT_EQ(colours(zqAnimationSequenceBezier::BezierStrips, 0), "rg");
    EXPECT_EQ(colours(zqAnimationSequenceBezier::ChasingLights, 0), "rg");
    EXPECT_EQ(colours(1, 0), "") << "an unknown algorithm draws nothing";
    EXPECT_EQ(colours(zqAnimationSequenceBezier::LineStrips, 1), "") << "there is no such frame";
}
