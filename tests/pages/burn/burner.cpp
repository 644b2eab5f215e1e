#include "burning.h"
#include "zqRendererOpenlase.h"

namespace {

/// Burns a row of points, each brighter than the one before.
class Row : public zqBurner
{
public:
    explicit Row(int length)
    {
        changeContent([&] { m_length = length; });
    }

    static unsigned colorOf(int i) { return unsigned(i % 255 + 1); }

private:
    void rewind() override { m_next = 0; }
    bool burn(std::vector<OLPoint>& points) override
    {
        for (; m_next < m_length && points.size() < FramePoints; ++m_next)
            points.push_back({0.5f, m_next * 1e-4f, 0, colorOf(m_next)});
        return m_next < m_length;
    }
    float burntPart() const override { return float(m_next) / float(m_length); }
    float secondsToBurn() const override { return float(m_length) / 30000 / firstSpeed(); }
    void preview() override { m_renderer->line(-1, 0, 1, 0, 0x00FF00); }

    int m_length = 0;
    int m_next = 0;
};

struct Burner : testing::Test
{
    Row& show(int length) { return stage.show<Row>(length); }
    std::vector<int> nextColors(zqFrameBuffer& output)
    {
        stage.core->task()->fillBuffer(&output);
        zqVertexFrame frame(output.getAvailable());
        output.get(frame.data(), unsigned(frame.size()));
        std::vector<int> colors;
        for (const zqVertex& point : frame)
            colors.push_back(int(std::lround(point.b() * 255)));
        return colors;
    }
    int litPoints(zqFrameBuffer& output)
    {
        const std::vector<int> colors = nextColors(output);
        return int(colors.size()) - int(std::count(colors.begin(), colors.end(), 0));
    }

    Stage stage;
    zqFrameBuffer usb;
    zqFrameBuffer network;
};

} // namespace

TEST_F(Burner, SendsEveryPointOnceAndThenEnds)
{
    constexpr int Length = 1010;
    Row& row = show(Length);
    nextColors(usb);
    EXPECT_EQ(row.progress(), 0);

    row.beginBurn();
    std::vector<int> burnt;
    for (int frame = 1; row.state() == zqBurner::Running; ++frame) {
        std::vector<int> colors = nextColors(usb);
        EXPECT_EQ(colors.back(), 0);
        colors.pop_back();
        burnt.insert(burnt.end(), colors.begin(), colors.end());
        EXPECT_NEAR(row.progress(), std::min(frame * 400.0f / Length, 1.0f), 1e-5f) << "full until something happens";
    }
    ASSERT_EQ(burnt.size(), 1200u);
    for (int i = 0; i < int(burnt.size()); ++i)
        EXPECT_EQ(burnt[size_t(i)], i < Length ? int(Row::colorOf(i)) : 0) << i;
}

TEST_F(Burner, GoesOnWhereItPaused)
{
    Row& row = show(2000);
    row.beginBurn();
    nextColors(usb);
    row.pauseBurn();
    EXPECT_EQ(litPoints(usb), 0) << "only the green marker";
    const float progress = row.progress();
    nextColors(usb);
    EXPECT_EQ(row.progress(), progress);
    row.resumeBurn();
    EXPECT_EQ(nextColors(usb).front(), int(Row::colorOf(400)));
}

TEST_F(Burner, BurnsAgainWhatWaitedInAnOutputThatWentDark)
{
    constexpr int Length = 4000;
    Row& row = show(Length);
    row.beginBurn();
    for (int frame = 0; frame < 5; ++frame)
        nextColors(usb);
    row.loseOutput();
    EXPECT_EQ(litPoints(usb), 0);
    row.resumeBurn();
    std::vector<int> rest;
    while (row.state() == zqBurner::Running) {
        const std::vector<int> colors = nextColors(usb);
        std::copy_if(colors.begin(), colors.end(), std::back_inserter(rest), [](int color) { return color > 0; });
    }
    const int first = Length - int(rest.size());
    EXPECT_NEAR(first, 1000, 300);
    for (int i = 0; i < int(rest.size()); ++i)
        EXPECT_EQ(rest[size_t(i)], int(Row::colorOf(first + i))) << i;
}

TEST_F(Burner, PausesWhileNobodyCouldSwitchTheLaserOff)
{
    Row& row = show(4000);
    row.beginBurn();
    nextColors(usb);
    usb.setUnwatched(true);
    EXPECT_EQ(litPoints(usb), 0) << "in the dark it would leave a gap";
    usb.setUnwatched(false);
    EXPECT_EQ(litPoints(usb), 0) << "only a hand sends it on";
    row.resumeBurn();
    EXPECT_EQ(nextColors(usb).front(), int(Row::colorOf(0))) << "what waited in the output went dark with it";
}

TEST_F(Burner, BurnsOnOneOutput)
{
    Row& row = show(100000);
    row.beginBurn();
    EXPECT_EQ(litPoints(usb), 400);
    EXPECT_EQ(litPoints(network), 0);
    EXPECT_EQ(nextColors(usb).front(), int(Row::colorOf(400)));

    // It goes on elsewhere when the first one has left.
    int waited = 0;
    while (litPoints(network) == 0 && waited < 1000)
        ++waited;
    EXPECT_LT(waited, 200);
}

TEST_F(Burner, EndsOffTheLaser)
{
    Row& row = show(2000);
    row.beginBurn();
    stage.core->task()->setVisualizer(nullptr, 0);
    EXPECT_EQ(row.state(), zqBurner::Idle);
    stage.core->task()->setVisualizer(&row, 0);
    EXPECT_EQ(row.state(), zqBurner::Idle) << "a burn never begins by itself";
}

TEST_F(Burner, RefusesToBurnNothing)
{
    Row& nothing = show(0);
    nothing.beginBurn();
    EXPECT_EQ(nothing.state(), zqBurner::Idle);
}
