#include "drawTools.h"

#include <QColor>
#include <gmock/gmock.h>

using testing::ElementsAre;

static constexpr uint32_t Red = 0xFFFF0000;
static constexpr uint32_t Blue = 0xFF0000FF;

static PathAnchor anchor(float x, float y, uint32_t color = Red, bool isOnWheel = false)
{
    return {{x, y, 0, color}, isOnWheel};
}

static PathAnchor dragged(float x, float y, float handleX, float handleY)
{
    PathAnchor anchor = ::anchor(x, y);
    anchor.handle = {handleX, handleY, 0, Red};
    return anchor;
}

static std::vector<int> hues(const PointVector& line)
{
    std::vector<int> hues;
    for (const OLPoint& point : line)
        hues.push_back(qRound(QColor(point.color).hsvHueF() * 360));
    return hues;
}

TEST(RunningHue, GoesRoundAndLeavesWhiteAlone)
{
    RunningHue hue;
    PointVector points(5);
    for (OLPoint& point : points)
        point.color = hue.paint(QColor::fromHsv(350, 255, 255).rgb(), 4);
    EXPECT_THAT(hues(points), ElementsAre(350, 354, 358, 0, 4));
    RunningHue white;
    for (int i = 0; i < 3; ++i)
        EXPECT_EQ(white.paint(0xFFFFFFFF, 4), 0xFFFFFFFF);
}

TEST(DrawPath, GivesEachWayTheColourOfItsEnd)
{
    const PointVector line = drawPath({anchor(0, 0, Red), anchor(1, 0, Blue)});
    ASSERT_EQ(line.size(), 3u);
    EXPECT_EQ(line[0].color, Red);
    EXPECT_EQ(line[1].color, Blue);
    EXPECT_EQ(line[1].x, 0);
    EXPECT_EQ(line[2].x, 1);

    const PointVector rainbow = drawPath({anchor(0, 0, Red, true), anchor(1, 0, Red, true)});
    EXPECT_EQ(rainbow.size(), 11u);
    EXPECT_THAT(std::vector<int>({hues(rainbow)[1], hues(rainbow)[10]}), ElementsAre(9, 90));
    EXPECT_EQ(drawPath({anchor(0, 0)}).size(), 1u);

    const PointVector mixed = drawPath({anchor(0, 0, Blue), anchor(0.5f, 0, Red), anchor(1, 0, Red, true)});
    EXPECT_EQ(hues(mixed).back(), 240 + 9 * 9) << "from the path's first colour on";
}

/// The lowest and the highest place of the path.
static std::pair<float, float> reach(const std::vector<PathAnchor>& anchors)
{
    const PointVector path = drawPath(anchors);
    const auto isLower = [](const OLPoint& a, const OLPoint& b) {
        return a.y < b.y;
    };
    const auto [lowest, highest] = std::minmax_element(path.begin(), path.end(), isLower);
    return {lowest->y, highest->y};
}

TEST(DrawPath, BendsWhereAnAnchorWasDragged)
{
    EXPECT_EQ(reach({anchor(-0.5f, 0), anchor(0.5f, 0)}), std::make_pair(0.0f, 0.0f)) << "a click alone doesn't bend";
    // The way arrives against the handle and leaves along it.
    EXPECT_LT(reach({anchor(-0.5f, 0), dragged(0.5f, 0, 0.5f, 0.4f)}).first, -0.1f);
    EXPECT_GT(reach({anchor(-0.9f, 0), dragged(-0.5f, 0, -0.5f, 0.4f), anchor(0.5f, 0)}).second, 0.1f);

    PathAnchor end = anchor(-0.9f, 0);
    end.isReachedStraight = true;
    const std::vector<PathAnchor> closed = {anchor(-0.9f, 0), dragged(0.5f, 0, 0.5f, 0.4f), end};
    EXPECT_EQ(reach(closed).second, 0);
    EXPECT_EQ(drawPath(closed).back().x, -0.9f);
}

TEST(DrawShapes, ReachTheEdges)
{
    const OLPoint start{0, 0, 0, Red};
    for (const bool isOnWheel : {false, true})
        for (const OLPoint end : {OLPoint{-1, 0.5f}, OLPoint{0.5f, -1}, OLPoint{-1, -1}}) {
            EXPECT_GE(drawRectangle(start, end, isOnWheel).size(), 5u);
            EXPECT_GE(drawEllipse(start, end, isOnWheel).size(), 5u);
        }
    EXPECT_TRUE(drawRectangle(start, start, false).empty());
    EXPECT_TRUE(drawEllipse(start, start, true).empty());
}
