#include "framekit.h"

#include <gmock/gmock.h>

#include <cstdlib>
#include <filesystem>
#include <string>

using namespace framekit;
using testing::ElementsAre;

namespace {

using Bytes = std::vector<uint8_t>;

Bytes operator+(Bytes a, const Bytes& b)
{
    a.insert(a.end(), b.begin(), b.end());
    return a;
}

Bytes section(uint8_t format, uint16_t records, const Bytes& data, uint8_t projector = 0)
{
    Bytes header{'I', 'L', 'D', 'A', 0, 0, 0, format};
    header.resize(24);
    header = header + Bytes{uint8_t(records >> 8), uint8_t(records), 0, 0, 0, 1, projector, 0};
    return header + data;
}

/// (0.5, -1), then colour bytes.
Bytes position(bool is3d)
{
    Bytes bytes{0x40, 0x00, 0x80, 0x00};
    return is3d ? bytes + Bytes{0x12, 0x34} : bytes;
}

const Bytes EndMark = section(0, 0, {});
const Bytes GoodFrame = section(5, 1, position(false) + Bytes{0x80, 30, 20, 10});

std::string describe(const Point& p)
{
    return std::to_string(p.red) + "," + std::to_string(p.green) + "," + std::to_string(p.blue)
        + (p.isBlank() ? " dark" : " lit");
}

std::vector<std::string> colours(ILDA& file, int projector = 0)
{
    std::vector<std::string> result;
    Frame frame;
    for (int i = 0; file.readFrame(projector, i, frame); ++i)
        for (const Point& p : frame.points)
            result.push_back(describe(p));
    return result;
}
} // namespace

TEST(ILDA, ReadsEveryFormat)
{
    struct Case
    {
        uint8_t format;
        Bytes data;
        const char* expected;
    };
    const Case cases[] = {
        {0, position(true) + Bytes{0, 24}, "0,255,0 lit"},
        {1, position(false) + Bytes{0, 56}, "255,255,255 lit"},
        {1, position(false) + Bytes{0x40, 56}, "255,255,255 dark"},
        {1, position(false) + Bytes{0, 64}, "0,0,0 dark"},
        {1, position(false) + Bytes{0, 65}, "255,255,255 lit"},
        {4, position(true) + Bytes{0, 30, 20, 10}, "10,20,30 lit"},
        {5, position(false) + Bytes{0xC0, 30, 20, 10}, "10,20,30 dark"},
    };
    for (const Case& c : cases) {
        const Bytes bytes = section(c.format, 1, c.data) + EndMark;
        ILDA file;
        ASSERT_TRUE(file.open(bytes.data(), bytes.size()));
        ASSERT_EQ(file.frameCount(0), 1) << int(c.format);
        Frame frame;
        ASSERT_TRUE(file.readFrame(0, 0, frame));
        EXPECT_EQ(describe(frame.points.at(0)), c.expected) << int(c.format);
        EXPECT_NEAR(frame.points[0].x, 0.5f, 1e-4f);
        EXPECT_FLOAT_EQ(frame.points[0].y, -1);
        EXPECT_EQ(file.errorCode(), ILDA::NoError);
    }
}

TEST(ILDA, PaletteColoursTheFramesBehindIt)
{
    const Bytes indexed = section(1, 1, position(false) + Bytes{0, 1});
    const Bytes palette = section(2, 2, {1, 2, 3, 4, 5, 6});
    const Bytes bytes = indexed + palette + indexed + EndMark;
    ILDA file;
    ASSERT_TRUE(file.open(bytes.data(), bytes.size()));
    EXPECT_THAT(colours(file), ElementsAre("255,16,0 lit", "4,5,6 lit"));
}

TEST(ILDA, KeepsTheGoodFramesOfADamagedFile)
{
    const Bytes cutOff = section(5, 9, position(false));
    const Bytes unknown = section(9, 1, {1, 2, 3});
    struct Case
    {
        Bytes bytes;
        ILDA::Error error;
        int frames;
    };
    const Case cases[] = {
        {GoodFrame + cutOff, ILDA::Truncated, 1},
        {GoodFrame + cutOff + GoodFrame, ILDA::Truncated, 2},
        {GoodFrame + Bytes{1, 2, 3} + GoodFrame, ILDA::Truncated, 2},
        {unknown + GoodFrame + EndMark, ILDA::UnknownFormat, 1},
        {GoodFrame + EndMark + Bytes(100, 0), ILDA::NoError, 1},
        {GoodFrame + EndMark + GoodFrame, ILDA::NoError, 2},
        {EndMark, ILDA::NoError, 0},
    };
    for (const Case& c : cases) {
        ILDA file;
        EXPECT_TRUE(file.open(c.bytes.data(), c.bytes.size()));
        EXPECT_EQ(file.errorCode(), c.error);
        EXPECT_EQ(file.frameCount(0), c.frames);
    }

    ILDA file;
    EXPECT_FALSE(file.open("RIFF, certainly not a laser frame", 33));
    EXPECT_EQ(file.errorCode(), ILDA::NotIlda);
    for (const char* path : {"/no/such/file.ild", "/"}) {
        EXPECT_FALSE(file.open(path));
        EXPECT_EQ(file.errorCode(), ILDA::CantOpen) << path;
    }
}

TEST(ILDA, KeepsProjectorsApart)
{
    const Bytes second = section(5, 1, position(false) + Bytes{0, 3, 2, 1}, 1);
    const Bytes bytes = GoodFrame + second + EndMark;
    ILDA file;
    ASSERT_TRUE(file.open(bytes.data(), bytes.size()));
    EXPECT_EQ(file.projectorCount(), 2);
    EXPECT_THAT(colours(file, 1), ElementsAre("1,2,3 lit"));
}

TEST(ILDA, WritesWhatItReads)
{
    Frame first;
    first.name = "a long name";
    first.points = {{-1, 1, 0, 0, 0, 0}, {0.25f, 3, 10, 20, 30, 255}};
    const std::string path = std::string(std::getenv("HOME")) + "/frames.ild";
    ASSERT_TRUE(ILDA::write(path, {first, {}}));

    ILDA file;
    ASSERT_TRUE(file.open(path));
    EXPECT_THAT(colours(file), ElementsAre("0,0,0 dark", "10,20,30 lit", "0,0,0 dark"));
    const std::vector<Frame> frames = file.readFrames(0);
    ASSERT_EQ(frames.size(), 2u);
    EXPECT_EQ(frames[0].name, "a long n");
    EXPECT_NEAR(frames[0].points[1].x, 0.25f, 1e-4f);
    EXPECT_FLOAT_EQ(frames[0].points[1].y, 1) << "limited to the picture";
    EXPECT_FALSE(ILDA::write("/no/such/folder/a.ild", frames));
}

TEST(ILDA, WritesNoFrameCutOff)
{
    const std::string path = std::string(std::getenv("HOME")) + "/long.ild";
    Frame frame;
    frame.points.resize(65536);
    EXPECT_FALSE(ILDA::write(path, {{}, frame}));
    EXPECT_FALSE(std::filesystem::exists(path));

    frame.points.pop_back();
    ASSERT_TRUE(ILDA::write(path, {{}, frame}));
    ILDA file;
    ASSERT_TRUE(file.open(path));
    EXPECT_EQ(file.readFrames(0)[1].points.size(), 65535u);
}
