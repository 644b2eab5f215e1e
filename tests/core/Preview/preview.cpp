#include "zqLightPainter.h"
#include "zqSimulatorEngine.h"
#include "zqSimulatorGrid.h"
#include "zqSimulatorItem.h"

#include <QQmlComponent>
#include <QQmlEngine>
#include <QQuickItemGrabResult>
#include <QQuickWindow>
#include <QSignalSpy>
#include <QTest>

#include <gmock/gmock.h>

static constexpr int Side = 200;
static constexpr QRgb Wall = qRgb(5, 5, 8);

/// Brightness of the picture at a place of the beam.
static int lightAt(const QImage& image, float x, float y)
{
    const auto pixel = [](float v) {
        return std::clamp(int((v + 1) / 2 * Side), 0, Side - 1);
    };
    return qGreen(image.pixel(pixel(x), pixel(-y)));
}

class LightPainter : public testing::Test
{
protected:
    LightPainter()
    {
        QImage wall(Side, Side, QImage::Format_RGB32);
        wall.fill(Wall);
        m_painter.setBackground(wall);
    }

    QImage paint(const zqVertexFrame& points, float age = 0) { return m_painter.paint(points, age, 0.016f).copy(); }

    zqLightPainter m_painter;
};

TEST_F(LightPainter, JoinsLitNeighboursOnly)
{
    const QImage image = paint({{-0.8f, 0.5f, 0, 1, 0}, {-0.7f, 0.5f, 0, 1, 0}, {0, 0.5f}, {0, -0.5f, 0, 1, 0}});
    EXPECT_GT(lightAt(image, -0.75f, 0.5f), 80);
    EXPECT_LT(lightAt(image, -0.3f, 0.5f), 20);
    EXPECT_LT(lightAt(image, 0, 0.2f), 20);
    EXPECT_GT(lightAt(image, 0, -0.5f), 40);
}

TEST_F(LightPainter, AddsLightWhereBeamsCrossAndWhereTheyDwell)
{
    const zqVertex dim(0, 0, 0, 0.3f, 0);
    const auto line = [&](float x1, float y1, float x2, float y2) {
        return zqVertexFrame{{x1, y1}, {x1, y1, 0, 0.3f, 0}, {x2, y2, 0, 0.3f, 0}};
    };
    zqVertexFrame cross = line(-0.1f, 0, 0.1f, 0);
    const int one = lightAt(paint(cross), 0, 0);
    const zqVertexFrame other = line(0, -0.1f, 0, 0.1f);
    cross.insert(cross.end(), other.begin(), other.end());
    EXPECT_GT(lightAt(paint(cross), 0, 0), one * 3 / 2);

    EXPECT_GT(lightAt(paint(zqVertexFrame(20, dim)), 0, 0), 2 * lightAt(paint(zqVertexFrame(3, dim)), 0, 0));
}

TEST_F(LightPainter, FadesWithAgeDownToTheBareWall)
{
    const zqVertexFrame spot(50, zqVertex(0, 0, 0, 0.05f, 0));
    const int fresh = lightAt(paint(spot), 0, 0);
    const int old = lightAt(paint(spot, 0.035f), 0, 0);
    EXPECT_LT(old, fresh);
    EXPECT_GT(old, qGreen(Wall));

    for (int i = 0; i < 100 && m_painter.isGlowing(); i++)
        paint(spot, zqLightPainter::Seconds);
    EXPECT_FALSE(m_painter.isGlowing());
    EXPECT_EQ(m_painter.paint({}, 0, 0).pixel(Side / 2, Side / 2), Wall);
}

TEST_F(LightPainter, SurvivesPointsThatAreNowhere)
{
    paint({{NAN, 0, 1, 1, 1}, {0, 0, 1, 1, 1}, {1e30f, 0, 1, 1, 1}, {INFINITY, NAN, 1, 1, 1}, {1, -1, 1, 1, 1},
        {-1, 1, NAN, 1e30f, 1}});
}

TEST(SimulatorEngine, GivesTheNewestPointsOldestFirst)
{
    zqSimulatorEngine engine;
    for (int i = 0; i < 5000; i++) {
        const zqVertex point(float(i), 0);
        engine.pushVertexData(&point, 1);
    }
    zqVertexFrame points;
    EXPECT_LT(engine.latest(points, 1200), 1);
    ASSERT_EQ(points.size(), 1200u);
    EXPECT_EQ(points.front().x(), 3800);
    EXPECT_EQ(points.back().x(), 4999);
}

TEST(SimulatorItem, ShowsTheBeamAndTheGridInAWindow)
{
    zqSimulatorEngine engine;
    zqSimulatorItem::registerType(&engine);
    QQmlEngine qml;
    QQmlComponent component(&qml);
    component.setData("import QtQuick 2.15; import QtQuick.Window 2.15; import Corvane 1.0\n"
                      "Window { width: 200; height: 200; visible: true; ZqSimulatorItem { anchors.fill: parent } }",
        QUrl());
    std::unique_ptr<QObject> object(component.create());
    auto* window = qobject_cast<QQuickWindow*>(object.get());
    ASSERT_TRUE(window) << component.errorString().toStdString();
    ASSERT_TRUE(QTest::qWaitForWindowExposed(window));

    const zqVertexFrame spot(1200, zqVertex(0.5f, 0.5f, 0, 1, 0));
    const auto shown = [&] {
        engine.pushVertexData(spot.data(), unsigned(spot.size()));
        const auto grab = window->contentItem()->childItems().first()->grabToImage();
        QSignalSpy isReady(grab.data(), &QQuickItemGrabResult::ready);
        return isReady.wait() ? grab->image() : QImage(Side, Side, QImage::Format_RGB32);
    };
    EXPECT_TRUE(QTest::qWaitFor([&] { return lightAt(shown(), 0.5f, 0.5f) >= 200; }));
    EXPECT_LT(lightAt(shown(), -0.2f, -0.2f), 20);
    engine.grid()->setEnabled(true);
    EXPECT_TRUE(QTest::qWaitFor([&] { return lightAt(shown(), -0.2f, -0.2f) >= 20; }));
}
