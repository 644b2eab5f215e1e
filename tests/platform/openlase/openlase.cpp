#include "openlase.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <gtest/gtest.h>
#include <set>
#include <string>

static constexpr uint32_t White = 0xFFFFFF;
static constexpr uint32_t Red = 0xFF0000;
static constexpr uint32_t Dark = 0;

class Openlase : public testing::Test
{
protected:
    Openlase()
    {
        params.on_speed = params.off_speed = 0.1f;
        params.render_flags = OL_RENDER_NOREORDER | OL_RENDER_NOREVERSE;
        restart();
    }
    ~Openlase() override { olShutdown(); }

    /// The beam rests in the middle again.
    void restart()
    {
        EXPECT_TRUE(olInit(4000));
        olSetRenderParams(&params);
    }

    void use(void (*change)(OLRenderParams&))
    {
        change(params);
        olSetRenderParams(&params);
    }

    static void strip(std::initializer_list<OLPoint> points, int primitive = OL_LINESTRIP)
    {
        olBegin(primitive);
        for (const OLPoint& p : points)
            olVertex(p.x, p.y, p.color);
        olEnd();
    }

    /// Renders without filling up.
    static const std::vector<OLPoint>& render()
    {
        olRenderFrame(30000);
        return olGetRenderedFrames();
    }

    /// The frame as run lengths: "3- 10w 2r" is 3 dark points, 10 white ones, 2 red ones.
    static std::string rendered()
    {
        std::string text;
        int count = 0;
        const std::vector<OLPoint>& points = render();
        for (size_t i = 0; i < points.size(); ++i) {
            ++count;
            if (i + 1 < points.size() && points[i + 1].color == points[i].color)
                continue;
            const uint32_t color = points[i].color;
            text += (text.empty() ? "" : " ") + std::to_string(count)
                + (color == Dark         ? "-"
                        : color == White ? "w"
                        : color == Red   ? "r"
                                         : "?");
            count = 0;
        }
        return text;
    }

    OLRenderParams params;
};

TEST_F(Openlase, ScansStrokesWithWaitsAndDwells)
{
    use([](OLRenderParams& p) {
        p.off_speed = 0.05f;
        p.start_wait = 3;
        p.start_dwell = 2;
        p.end_dwell = 4;
        p.end_wait = 5;
    });
    strip({{0.5f, 0, 0, White}, {0.5f, 0.75f, 0, Red}});
    // 0.5 from the centre at 0.05 a point, then 0.75 at 0.1 in the colour of the line's end.
    EXPECT_EQ(rendered(), "13- 2w 12r 5-");
}

TEST_F(Openlase, DwellsLongerAtSharpTurns)
{
    use([](OLRenderParams& p) {
        p.curve_angle = 0.866f;
        p.curve_dwell = 1;
        p.corner_dwell = 5;
    });
    const struct
    {
        float turnDegrees;
        size_t points;
    } cases[] = {{10, 1 + 5 + 1 + 5}, {60, 1 + 5 + 5 + 5}, {180, 1 + 5 + 5 + 5}};
    for (const auto& c : cases) {
        const float turn = c.turnDegrees * float(M_PI) / 180;
        strip({{0, 0, 0, White}, {0.5f, 0, 0, White}, {0.5f + 0.5f * std::cos(turn), 0.5f * std::sin(turn), 0, White}});
        EXPECT_EQ(render().size(), c.points) << c.turnDegrees;
        restart();
    }
}

TEST_F(Openlase, KeepsRepeatedVertices)
{
    strip({{0, 0, 0, White}, {0, 0, 0, White}, {0, 0, 0, White}, {0.2f, 0, 0, White}, {0.2f, 0, 0, White}});
    EXPECT_EQ(rendered(), "6w");
}

TEST_F(Openlase, GivesOnePointPerVertexWithoutASpeed)
{
    for (const float speed : {0.0f, 9999.0f}) {
        params.on_speed = params.off_speed = speed;
        restart();
        strip({{0, 0, 0, White}, {0.9f, 0, 0, White}, {-0.9f, 0.5f, 0, White}});
        EXPECT_EQ(rendered(), "3w") << speed;
    }
}

TEST_F(Openlase, GivesSinglePointsExactlyOnce)
{
    use([](OLRenderParams& p) { p.start_dwell = p.curve_dwell = p.corner_dwell = p.end_dwell = 7; });
    strip({{0, 0, 0, White}, {0.9f, 0, 0, Red}, {-0.9f, 0, 0, Dark}, {0, 0.9f, 0, White}}, OL_POINTS);
    EXPECT_EQ(rendered(), "1w 1r 1- 1w");
}

TEST_F(Openlase, JoinsStrokesWithinTheSnapDistance)
{
    const struct
    {
        float snap;
        const char* frame;
    } cases[] = {{0.05f, "22w 1-"}, {0.01f, "11w 4- 11w 1-"}, {-1, "3- 11w 4- 11w 1-"}};
    for (const auto& c : cases) {
        params.snap = c.snap;
        params.start_wait = 2;
        params.end_wait = 1;
        restart();
        olLine(0, 0, 1, 0, White);
        olLine(1, 0.03f, 0, 0.03f, White);
        EXPECT_EQ(rendered(), c.frame) << c.snap;
    }
}

TEST_F(Openlase, FillsShortFramesAtTheLastPosition)
{
    olLine(0, 0, 0.5f, -0.5f, White);
    EXPECT_FLOAT_EQ(olRenderFrame(30), 1.0f / 30);
    const std::vector<OLPoint>& points = olGetRenderedFrames();
    ASSERT_EQ(points.size(), 1000u);
    EXPECT_EQ(points.back().color, Dark);
    EXPECT_FLOAT_EQ(points.back().x, 0.5f);

    olRenderFrame(30); // nothing drawn: the beam rests where it was
    EXPECT_FLOAT_EQ(olGetRenderedFrames().front().y, -0.5f);
    EXPECT_GT(olRenderFrame(0), 0);
}

TEST_F(Openlase, DrawsLongFramesFasterAndCutsOnlyWhatNeverFits)
{
    use([](OLRenderParams& p) {
        p.on_speed = p.off_speed = 0.01f;
        p.max_framelen = 1000;
    });
    const struct
    {
        int lines; ///< of 200 points each
        size_t least, most;
    } cases[] = {{4, 900, 910}, {20, 900, 1000}, {80, 1500, 1700}, {1000, 4000, 4000}};
    for (const auto& c : cases) {
        restart();
        for (int i = 0; i < c.lines; ++i)
            i % 2 ? olLine(1, 0, -1, 0, White) : olLine(-1, 0, 1, 0, White);
        const size_t size = render().size();
        EXPECT_GE(size, c.least) << c.lines;
        EXPECT_LE(size, c.most) << c.lines;
        EXPECT_TRUE(size < 4000 || olGetRenderedFrames().back().color == Dark);
    }
}

TEST_F(Openlase, TurnsSpareTimeIntoLight)
{
    const auto drawFan = [](int beams) {
        for (int i = 0; i < beams; ++i)
            olDot(0.1f * float(i), 0, 10, White);
    };
    const auto drawCircle = [](int vertices) {
        olBegin(OL_POINTS);
        for (int i = 0; i < vertices; ++i) {
            const float angle = 2 * float(M_PI) * float(i) / float(vertices);
            olVertex(0.5f * std::cos(angle), 0.5f * std::sin(angle), White);
        }
        olEnd();
    };
    const auto drawLines = [](int count) {
        for (int i = 0; i < count; ++i)
            olLine(0, 0.1f * float(i), 0.9f, 0.1f * float(i), White);
    };
    const struct
    {
        const char* what;
        std::function<void()> draw;
        int least, most; ///< lit points of a thousand
    } cases[] = {
        {"a lone beam doesn't outshine the rest", [&] { drawFan(1); }, 40, 40},
        {"beams that stand", [&] { drawFan(9); }, 350, 360},
        {"many beams",
            [&] {
                drawFan(10);
                drawFan(10);
                drawFan(10);
            },
            700, 970},
        {"single points", [&] { drawCircle(300); }, 900, 1000},
        {"lines",
            [&] {
                drawLines(10);
                drawLines(10);
            },
            450, 970},
        {"nothing", [] {}, 0, 0},
    };
    use([](OLRenderParams& p) {
        p.start_wait = 2;
        p.max_framelen = 300; // less than the frame takes anyway
    });
    for (const auto& c : cases) {
        for (int frame = 0; frame < 60; ++frame) { // light comes back slowly
            c.draw();
            olRenderFrame(30);
        }
        const std::vector<OLPoint>& points = olGetRenderedFrames();
        const auto lit = std::count_if(points.begin(), points.end(), [](const OLPoint& p) { return p.color != Dark; });
        EXPECT_EQ(points.size(), 1000u) << c.what;
        EXPECT_GE(lit, c.least) << c.what;
        EXPECT_LE(lit, c.most) << c.what;
    }

    drawCircle(300);
    olRenderFrame(30);
    for (const OLPoint& p : olGetRenderedFrames()) {
        EXPECT_TRUE(p.color == Dark || std::fabs(std::hypot(p.x, p.y) - 0.5f) < 1e-3f);
    }
}

TEST_F(Openlase, KeepsTheLightOfALineWhileLongAndShortFramesTakeTurns)
{
    use([](OLRenderParams& p) { p.on_speed = p.off_speed = 0.01f; });
    long least = 1000, most = 0;
    for (int frame = 0; frame < 60; ++frame) {
        for (int i = 0; i < (frame % 2 ? 3 : 8); ++i)
            olLine(-0.5f, 0.1f * float(i), 0.5f, 0.1f * float(i), i == 0 ? Red : White);
        olRenderFrame(30);
        const std::vector<OLPoint>& points = olGetRenderedFrames();
        const auto red = std::count_if(points.begin(), points.end(), [](const OLPoint& p) { return p.color == Red; });
        least = std::min(least, frame < 2 ? least : red);
        most = std::max(most, frame < 2 ? most : red);
    }
    EXPECT_LT(double(most), 1.1 * double(least));
}

TEST_F(Openlase, WaitsLessInACrowdBeforeTheFrameRateFalls)
{
    use([](OLRenderParams& p) {
        p.start_wait = 8;
        p.start_dwell = p.end_dwell = 2;
        p.corner_dwell = 3;
        p.max_framelen = 1000;
    });
    // The short strokes of a detailed drawing, and one that lies far away.
    for (int i = 0; i < 100; ++i)
        olLine(-1 + 0.01f * float(i), 0, -1 + 0.01f * float(i), 0.04f, White);
    olLine(0.9f, 0, 0.9f, 0.04f, Red);
    const std::vector<OLPoint>& points = render();
    EXPECT_LE(points.size(), 1000u);
    EXPECT_GE(points.size(), 900u);
    const auto isAtFarStroke = [](const OLPoint& p) {
        return p.color == Dark && p.x == 0.9f;
    };
    EXPECT_GE(std::count_if(points.begin(), points.end(), isAtFarStroke), 8) << "the mirrors swing after a long jump";
}

TEST_F(Openlase, LeavesOutWhatTellsLeastWhereThatIsAllowed)
{
    constexpr unsigned Green = 0x00FF00, Blue = 0x0000FF;
    const auto square = [](float middle, float halfSide, unsigned color) {
        strip({{middle - halfSide, -halfSide, 0, color}, {middle + halfSide, -halfSide, 0, color},
            {middle + halfSide, halfSide, 0, color}, {middle - halfSide, halfSide, 0, color}});
    };
    const auto seen = [&](unsigned color) {
        std::set<float> places;
        for (const OLPoint& p : olGetRenderedFrames())
            if (p.color == color)
                places.insert(std::round(p.x * 100));
        return places.size();
    };
    const auto draw = [&] {
        for (int i = 0; i < 300; ++i)
            square(-0.9f + 0.006f * float(i), 0.001f, Red); // specks
        for (int i = 0; i < 100; ++i)
            square(0, 0.9f - 0.0001f * float(i), White); // one square again and again
        for (int i = 0; i < 10; ++i)
            square(-0.9f + 0.2f * float(i), 0.05f, Green);
        // The least of all, but meant to stay.
        use([](OLRenderParams& p) { p.render_flags &= ~OL_RENDER_THINNED; });
        square(0.5f, 0.0005f, Blue);
        square(0.5f, 0.0005f, Blue);
    };
    draw();
    EXPECT_GT(render().size(), 3000u);

    use([](OLRenderParams& p) {
        p.max_framelen = 700;
        p.render_flags = OL_RENDER_NOREORDER | OL_RENDER_THINNED;
    });
    draw();
    EXPECT_LE(render().size(), 1250u);
    EXPECT_GE(olGetRenderedFrames().size(), 1100u) << "25 frames a second are enough";
    EXPECT_GT(seen(White), 1u);
    EXPECT_GE(seen(Green), 10u * 2);
    EXPECT_GE(seen(Blue), 1u);

    const OLPoint end = olGetRenderedFrames().back();
    draw();
    const OLPoint next = render().front();
    EXPECT_LT(std::hypot(next.x - end.x, next.y - end.y), 0.3f) << "the beam goes on from where it is";
}

TEST_F(Openlase, TravelsDarkOutsideThePicture)
{
    // In at the left border, out at the top, and back in at the right.
    strip({{-3, 0, 0, White}, {0, 0, 0, White}, {0, 3, 0, White}, {3, 0, 0, White}, {0.5f, 0, 0, White}});
    float lit = 0;
    const std::vector<OLPoint>& points = render();
    for (size_t i = 1; i < points.size(); ++i) {
        EXPECT_LE(std::fabs(points[i].x), 1);
        EXPECT_LE(std::fabs(points[i].y), 1);
        if (points[i].color != Dark && points[i - 1].color != Dark)
            lit += std::hypot(points[i].x - points[i - 1].x, points[i].y - points[i - 1].y);
    }
    EXPECT_NEAR(lit, 2.5f, 1e-4f);

    strip({{0.5f, 0.5f, 0, White}, {4, 0.5f, 0, White}}, OL_POINTS);
    ASSERT_FALSE(render().empty());
    EXPECT_EQ(olGetRenderedFrames().back().color, Dark);
    EXPECT_EQ(olGetRenderedFrames().back().x, 1);

    restart();
    strip({{1.5f, 0.5f, 0, White}, {1.6f, 0.5f, 0, White}}, OL_POINTS);
    strip({{0.5f, 0, 0, White}}, OL_POINTS);
    EXPECT_EQ(rendered(), "5- 1w") << "nothing is lost on a figure that can't be seen";
}

TEST_F(Openlase, KeepsTheBeamDarkWhereThereIsNoPosition)
{
    for (const float bad : {NAN, INFINITY, -INFINITY}) {
        strip({{0, 0, 0, White}, {0.2f, 0, 0, White}, {bad, 0, 0, White}, {0.5f, 0, 0, White}, {0.7f, 0, 0, White}});
        for (const OLPoint& p : render()) {
            EXPECT_TRUE(std::isfinite(p.x));
            EXPECT_FALSE(p.color != Dark && p.x > 0.21f && p.x < 0.49f);
        }
        strip({{0, 0, 0, White}, {0, bad, 0, White}, {0, 0, 0, White}}, OL_POINTS);
        EXPECT_EQ(rendered(), "7- 1w 1- 1w"); // the way back from the last picture first
        restart();
    }
}

TEST_F(Openlase, OrdersStrokesByTheNearestEnd)
{
    const struct
    {
        int flags;
        float ends[3]; ///< x where each stroke ends
    } cases[] = {
        {0, {0.2f, 0.6f, 0.9f}},
        {OL_RENDER_GRAYSCALE | OL_RENDER_NOREVERSE, {0.2f, 0.4f, 0.9f}},
        {OL_RENDER_NOREORDER | OL_RENDER_NOREVERSE, {0.2f, 0.9f, 0.4f}},
    };
    for (const auto& c : cases) {
        params.render_flags = c.flags;
        params.end_dwell = 3; // marks the ends
        restart();
        olLine(0, 0, 0.2f, 0, White);
        olLine(0.8f, 0, 0.9f, 0, White);
        olLine(0.6f, 0, 0.4f, 0, Red);
        const std::vector<OLPoint>& points = render();
        std::vector<float> ends;
        for (size_t i = 3; i < points.size(); ++i) {
            if (points[i].x == points[i - 1].x && points[i].x == points[i - 3].x)
                ends.push_back(points[i].x);
        }
        EXPECT_EQ(ends, std::vector<float>(c.ends, c.ends + 3)) << c.flags;
    }
}

TEST_F(Openlase, ReversedStrokesKeepTheColoursOfTheirLines)
{
    use([](OLRenderParams& p) { p.render_flags = 0; });
    olLine(0, 0, 0.1f, 0, White);
    strip({{0.8f, 0, 0, White}, {0.5f, 0, 0, Dark}, {0.2f, 0, 0, Red}});
    for (const OLPoint& p : render()) {
        EXPECT_FALSE(p.color == Red && p.x > 0.501f);
        EXPECT_FALSE(p.color != Dark && p.x > 0.501f && p.x < 0.799f);
    }
}

TEST_F(Openlase, SpreadsPointsEvenlyOverCurves)
{
    // A quarter of a circle, radius 0.9.
    const float k = 0.9f * 0.5523f;
    const auto quarter = [k] {
        strip({{0.9f, 0, 0, White}, {0.9f, k, 0, White}, {k, 0.9f, 0, White}, {0, 0.9f, 0, White}}, OL_BEZIERSTRIP);
    };
    quarter();
    std::vector<OLPoint> points = render();
    points.erase(points.begin(), points.begin() + 9); // the way there
    EXPECT_EQ(points.size(), 16u); // 1.41 at 0.1 a point, and the start
    for (size_t i = 1; i < points.size(); ++i) {
        EXPECT_NEAR(std::hypot(points[i].x, points[i].y), 0.9f, 0.003f);
        EXPECT_NEAR(std::hypot(points[i].x - points[i - 1].x, points[i].y - points[i - 1].y), 0.094f, 0.002f);
    }

    // A finer curve gets more points than the speed asks for.
    use([](OLRenderParams& p) { p.flatness = 1e-7f; });
    quarter();
    EXPECT_GT(render().size(), 25u);
}

TEST_F(Openlase, PassesTheManyVerticesOfASmoothLine)
{
    // A square with round corners, drawn with far more vertices than the beam needs.
    constexpr float Side = 0.5f, Radius = 0.2f;
    constexpr int Steps = 40;
    const auto draw = [] {
        olBegin(OL_LINESTRIP);
        for (int corner = 0; corner <= 4; ++corner) {
            for (int i = 0; i <= Steps && corner < 4; ++i) {
                const float angle = float(M_PI) / 2 * (float(corner) + float(i) / Steps);
                const float x = corner == 0 || corner == 3 ? Side : -Side;
                const float y = corner < 2 ? Side : -Side;
                olVertex(x + Radius * std::cos(angle), y + Radius * std::sin(angle), White);
            }
        }
        olVertex(Side + Radius, Side, White);
        olVertex(0, 0, White); // a sharp turn
        olEnd();
    };
    use([](OLRenderParams& p) {
        p.curve_angle = 0.86f;
        p.flatness = 1e-5f;
    });
    draw();
    EXPECT_GT(render().size(), 4 * Steps) << "a flatness alone leaves every vertex its point";
    use([](OLRenderParams& p) { p.render_flags |= OL_RENDER_SMOOTH; });
    draw();
    const std::vector<OLPoint>& points = render();
    EXPECT_LT(points.size(), 80u);
    bool isAtCorner = false;
    for (const OLPoint& p : points) {
        isAtCorner = isAtCorner || (p.color && std::hypot(p.x - Side - Radius, p.y - Side) < 1e-5f);
        const float dx = std::fabs(p.x) - Side, dy = std::fabs(p.y) - Side;
        if (p.color && dx > 0 && dy > 0) {
            EXPECT_NEAR(std::hypot(dx, dy), Radius, 0.004f);
        }
    }
    EXPECT_TRUE(isAtCorner);
}

TEST_F(Openlase, LightsDashesOfASmoothLineFromEndToEnd)
{
    use([](OLRenderParams& p) {
        p.on_speed = 0.1f;
        p.flatness = 1e-5f;
        p.render_flags |= OL_RENDER_SMOOTH;
    });
    strip({{-0.9f, 0, 0, White}, {-0.33f, 0, 0, White}, {0.21f, 0, 0, 0}, {0.21f, 0, 0, White}, {0.47f, 0, 0, White},
              {0.9f, 0, 0, 0}},
        OL_LINESTRIP);
    float start = 1;
    float end = 0;
    for (const OLPoint& p : render()) {
        if (p.color && p.x > 0) {
            start = std::min(start, p.x);
            end = std::max(end, p.x);
        }
    }
    EXPECT_NEAR(start, 0.21f, 1e-5f);
    EXPECT_NEAR(end, 0.47f, 1e-5f);
}

TEST_F(Openlase, AppliesTheLastTransformationFirst)
{
    const auto landsAt = [](float x, float y) {
        strip({{1, 0, 0, White}}, OL_POINTS);
        const OLPoint& p = render().back();
        EXPECT_NEAR(p.x, x, 1e-5f);
        EXPECT_NEAR(p.y, y, 1e-5f);
    };
    olRotate(float(M_PI) / 2);
    landsAt(0, -1);
    olTranslate(0.5f, 0.25f);
    olScale(0.1f, 0.1f);
    landsAt(0.6f, 0.25f);
    const float shear[] = {0.5f, 0, 0, 0.5f, 1, -0.25f, 0, 0, 1};
    olMultMatrix(shear);
    landsAt(0.5f, 0.25f);

    olPopMatrix(); // unpaired
    olPushMatrix();
    olScale(0, 0);
    olPopMatrix();
    olRotate3Z(float(M_PI) / 2); // 3D alone, and counter-clockwise
    olScale(0.5f, 0.5f);
    olBegin(OL_POINTS);
    olVertex3(1, 0, 5, White);
    olEnd();
    const OLPoint& p = render().back();
    EXPECT_NEAR(p.x, 0, 1e-5f);
    EXPECT_NEAR(p.y, 0.5f, 1e-5f);
}

TEST_F(Openlase, ShowsWhatLiesBeforeTheCamera)
{
    // The scene may be placed on either side of the camera.
    for (const float side : {-1.0f, 1.0f}) {
        olFrustum(-1, 1, -1, 1, 1, 10);
        olTranslate3(0, 0, 2 * side);
        olBegin(OL_POINTS);
        olVertex3(0.5f, 0, 0, White);
        olVertex3(0.5f, 0, 2 * side, White);
        olVertex3(0.5f, 0, -2 * side, White); // in the camera
        olVertex3(0.5f, 0, -3 * side, White); // behind it
        olEnd();
        const std::vector<OLPoint> points = render();
        const size_t first = points.size() - 4;
        EXPECT_NEAR(std::fabs(points[first].x), 0.25f, 1e-5f);
        EXPECT_NEAR(std::fabs(points[first + 1].x), 0.125f, 1e-5f);
        EXPECT_EQ(points[first + 1].color, White);
        EXPECT_EQ(points[first + 2].color, Dark);
        EXPECT_EQ(points[first + 3].color, Dark);
    }
}

TEST_F(Openlase, KeepsStrokesApartThatAreDrawnWithinEachOther)
{
    olBegin(OL_LINESTRIP);
    olVertex(0, 0, White);
    olDot(0.5f, 0.5f, 3, Red);
    olVertex(0.5f, 0, White);
    olEnd();
    olEnd(); // surplus
    olVertex(0, 0, White); // outside any stroke
    const std::vector<OLPoint>& points = render();
    EXPECT_EQ(std::count_if(points.begin(), points.end(), [](const OLPoint& p) { return p.color == Red; }), 3);
    EXPECT_EQ(std::count_if(points.begin(), points.end(), [](const OLPoint& p) { return p.color == White; }), 6);

    olBegin(OL_LINESTRIP);
    olVertex(0.5f, 0, White);
    EXPECT_EQ(rendered(), "1w"); // never ended
}

TEST_F(Openlase, RunsTheShaderOnLitPoints)
{
    const auto redden = [](void* context, float*, float*, uint32_t* color) {
        ++*static_cast<int*>(context);
        *color = 0xAA000000 | Red;
    };
    int calls = 0;
    olSetPixelShader({redden, &calls});
    strip({{0.5f, 0, 0, White}, {0.5f, 0, 0, Dark}}, OL_POINTS);
    olSetPixelShader({});
    strip({{0.5f, 0, 0, White}}, OL_POINTS);
    EXPECT_EQ(rendered(), "5- 1r 1- 1w");
    EXPECT_EQ(calls, 1);
}

TEST_F(Openlase, MultipliesColours)
{
    olPushColor();
    olMultColor(0x80FF00);
    strip({{0, 0, 0, White}, {0, 0, 0, 0xFF000000}}, OL_POINTS);
    olPopColor();
    strip({{0, 0, 0, 0xFF123456}}, OL_POINTS);
    const std::vector<OLPoint>& points = render();
    ASSERT_EQ(points.size(), 3u);
    EXPECT_EQ(points[0].color, 0x80FF00u);
    EXPECT_EQ(points[1].color, Dark);
    EXPECT_EQ(points[2].color, 0x123456u);
}

TEST_F(Openlase, SurvivesContentThatNeverStops)
{
    olBegin(OL_LINESTRIP);
    for (int i = 0; i < 200000; ++i)
        olVertex(std::sin(float(i)), std::cos(float(i)), White);
    olEnd();
    for (int i = 0; i < 20000; ++i)
        olDot(0, 0, 1, Red);
    EXPECT_EQ(render().size(), 4000u);
    EXPECT_FALSE(olInit(0));
}

TEST_F(Openlase, EndsCurvesThatItCutsOff)
{
    olBegin(OL_BEZIERSTRIP);
    olVertex(-0.9f, 0, White);
    for (int i = 0; i < 3000; ++i)
        olVertex(i % 6 < 3 ? 0.9f : -0.9f, i % 2 ? 0.9f : -0.9f, White);
    olEnd();
    for (const OLPoint& p : render())
        ASSERT_TRUE(std::abs(p.x) <= 0.9f && std::abs(p.y) <= 0.9f) << p.x << ' ' << p.y;
}
