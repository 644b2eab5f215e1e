#include "burning.h"
#include "zqBurnVisualizer.h"
#include "zqFilterManager.h"

#include <QTemporaryDir>

#include <map>
#include <set>

using Lines = zqBurnPath::Lines;

static OLPoint at(float x, float y, unsigned color = 0xFFFFFF)
{
    return {x, y, 0, color};
}

struct VectorBurn : testing::Test
{
    BurnRecord burnAll()
    {
        return ::burnAll(stage, burner, [](const zqVertex&) {});
    }

    Stage stage;
    zqBurnVisualizer& burner = stage.show<zqBurnVisualizer>();
};

TEST_F(VectorBurn, PassesEachLineOnceAndEvenly)
{
    burner.setLines({{at(-0.5f, 0), at(0.5f, 0)}, {at(0.5f, 0.5f), at(0.4f, 0.5f), at(-0.5f, 0.5f)}});
    std::map<int, int> light; // points by tenths of the field
    ::burnAll(stage, burner, [&](const zqVertex& point) {
        EXPECT_TRUE(point.y() == 0 || point.y() == 0.5f) << "light on the way between";
        ++light[int(std::floor(point.x() * 10)) + (point.y() > 0 ? 100 : 0)];
    });
    EXPECT_EQ(light.size(), 20u + 1) << "the first corner of the second line counts to the next tenth";
    light.erase(105);
    for (const auto& [tenth, points] : light)
        EXPECT_NEAR(points, 800, 3) << tenth;
}

TEST_F(VectorBurn, HasTheWholePowerWhateverTheColoursAre)
{
    zqFilterManager* filters = stage.core->filterManager();
    filters->hueFilter()->enabled = true; // red
    filters->colorFaderFilter()->green = 0.2f;
    burner.setLines({{at(0, 0), at(0.1f, 0)}});
    int points = 0;
    ::burnAll(stage, burner, [&](const zqVertex&) { ++points; });
    EXPECT_NEAR(points, 800, 3);
}

TEST_F(VectorBurn, BurnsBrightPartsSlowly)
{
    burner.setLines(zqBurnPath::ofTestPattern(), true);
    burner.setSpeeds(1, 0.8f);
    std::map<int, int> light; // points by bar
    ::burnAll(stage, burner, [&](const zqVertex& point) { ++light[int((point.x() + 0.98f) / 0.39f)]; });
    ASSERT_EQ(light.size(), 5u);
    const double fast = 4 * 0.34 / 1.25e-4;
    for (int bar = 0; bar < 5; ++bar)
        EXPECT_NEAR(light[bar], fast * std::pow(10, 0.6 * (1 - 0.25 * bar)), light[bar] * 0.01) << bar;
}

TEST_F(VectorBurn, TakesAsLongAsItSaysBeforehand)
{
    const Lines fading{{at(-1, -1, 0x010101), at(1, 1), at(-1, 1, 0x808080)}};
    const Lines line{{at(0, 0), at(0.4f, 0)}}; // at the slowest speed three million tiny steps
    const struct
    {
        Lines lines;
        float speed;
    } cases[] = {{fading, 0.8f}, {line, 0.01f}};
    for (const auto& [lines, speed] : cases) {
        burner.setLines(lines);
        burner.setSpeeds(speed, 1);
        const BurnRecord burn = burnAll();
        EXPECT_NEAR(burn.points, burn.expected, burn.expected * 0.01 + 400) << speed;
        EXPECT_LT(burn.worstProgress, 0.02f + 400 / float(burn.expected)) << speed;
    }
}

TEST_F(VectorBurn, ForetellsDarkWaysAsIfTheyWereBurned)
{
    burner.setLines({{at(-0.5f, 0), at(-0.4f, 0)}, {at(0.4f, 0), at(0.5f, 0)}});
    EXPECT_NEAR(burner.estimate(), 1 / 1.25e-4 / 30000, 1e-3);
    const BurnRecord burn = burnAll();
    EXPECT_LT(burn.points, burn.expected / 3);

    // Two speeds: the mean of five shades.
    burner.setLines({{at(0, 0), at(1, 0)}}, true);
    burner.setSpeeds(0, 1);
    const double shades = (1 + std::pow(10, 0.75) + std::pow(10, 1.5) + std::pow(10, 2.25) + 1000) / 5;
    EXPECT_NEAR(burner.estimate(), shades / 1.25e-4 / 30000, 0.1);
}

TEST_F(VectorBurn, ShowsAllOfItBeforehandInDimGreen)
{
    Lines rings;
    for (int ring = 1; ring <= 20; ++ring) {
        std::vector<OLPoint>& points = rings.emplace_back();
        for (int i = 0; i <= 500; ++i)
            points.push_back(at(float(ring) * 0.04f * std::cos(float(i) * 0.01257f),
                float(ring) * 0.04f * std::sin(float(i) * 0.01257f)));
    }
    burner.setLines(rings);
    const zqVertexFrame& frame = stage.nextFrame();
    EXPECT_LT(frame.size(), 1000u);
    std::map<int, int> seen;
    for (const zqVertex& point : frame) {
        if (point.isBlank())
            continue;
        EXPECT_EQ(point.r() + point.b(), 0);
        EXPECT_LT(point.g(), 0.7f);
        ++seen[int(std::lround(std::hypot(point.x(), point.y()) / 0.04f))];
    }
    EXPECT_GE(seen.size(), 20u);
}

TEST_F(VectorBurn, ShowsEverySideOfAClosedShapeBeforehand)
{
    burner.setLines({{at(-0.5f, -0.5f), at(0.5f, -0.5f), at(0.5f, 0.5f), at(-0.5f, 0.5f), at(-0.5f, -0.5f)}});
    std::set<std::pair<int, int>> sides; // by their middles
    for (const zqVertex& point : stage.nextFrame())
        if (!point.isBlank() && std::min(std::abs(point.x()), std::abs(point.y())) < 0.2f)
            sides.insert({int(std::lround(point.x() * 2)), int(std::lround(point.y() * 2))});
    EXPECT_EQ(sides.size(), 4u);
}

TEST(BurnPath, TakesLinesFromTheLaserWithoutItsWaitsAndDots)
{
    const zqVertex dark(0.9f, 0.9f);
    const auto lit = [](float x) {
        return zqVertex(x, 0, 0.2f, 0, 0);
    };
    const Lines lines = zqBurnPath::ofFrame(
        {dark, lit(0), lit(0), lit(0.1f), lit(0.2f), lit(0.2f), dark, lit(0.5f), lit(0.5f), dark});
    ASSERT_EQ(lines.size(), 1u);
    ASSERT_EQ(lines[0].size(), 3u);
    EXPECT_EQ(lines[0][0].color, 0xFFFFFFu) << "a dim line burns as well as a bright one";
    EXPECT_TRUE(zqBurnPath::ofFrame({dark, dark}).empty());
}

TEST(BurnPath, PutsADrawingInTheMiddle)
{
    const QTemporaryDir folder;
    const QString path = folder.filePath("corner.svg");
    QFile file(path);
    ASSERT_TRUE(file.open(QIODevice::WriteOnly));
    file.write("<svg xmlns='http://www.w3.org/2000/svg' width='100' height='100'>"
               "<path fill='none' stroke='black' d='M5 5 L25 5 L25 15'/></svg>");
    file.close();
    const Lines lines = zqBurnPath::ofSvgFile(path);
    ASSERT_FALSE(lines.empty());
    EXPECT_NEAR(lines.front().front().x, -0.75f, 0.01f);
    EXPECT_NEAR(lines.back().back().x, 0.75f, 0.01f);
    EXPECT_NEAR(lines.back().back().y, -0.375f, 0.01f);
    EXPECT_TRUE(zqBurnPath::ofSvgFile(folder.filePath("none.svg")).empty());
}
