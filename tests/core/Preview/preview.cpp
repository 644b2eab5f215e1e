#include "zqLightPainter.h"
#include "zqPointRate.h"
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

#include <atomic>
#include <thread>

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

    /// At an age at which no point is fading in or out.
    QImage paint(const zqVertexFrame& points, float age = 0.01f) { return m_painter.paint(points, age, 0.016f).copy(); }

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

TEST_F(LightPainter, LightsAStillPictureAlikeWheneverItIsPainted)
{
    static constexpr int FramePoints = zqPointRate / 30;
    zqVertexFrame beam;
    for (int i = 0; i < 3 * FramePoints; i++)
        beam.emplace_back(float(i % FramePoints) / FramePoints * 1.8f - 0.9f, 0, 0, 0.3f, 0);
    const auto shown = long(zqLightPainter::Seconds * zqPointRate);
    const int usual = lightAt(paint({beam.end() - shown, beam.end()}, 0), 0, 0);
    for (int late = 0; late < FramePoints; late += 100) {
        const QImage image = paint({beam.end() - late - shown, beam.end() - late}, 0);
        for (const float x : {-0.8f, -0.6f, -0.4f, 0.4f, 0.6f, 0.8f})
            EXPECT_NEAR(lightAt(image, x, 0), usual, 6) << x << " after " << late;
    }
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

TEST(SimulatorEngine, TellsOfEachFrameAndOfThePartsOfLongOnes)
{
    const zqVertexFrame lump(300);
    zqSimulatorEngine engine;
    QSignalSpy pictures(&engine, &zqSimulatorEngine::pictureCame);
    const auto push = [&](bool endsFrame) {
        engine.pushVertexData(lump.data(), unsigned(lump.size()), endsFrame);
        QCoreApplication::processEvents();
        return pictures.size();
    };
    EXPECT_EQ(push(false), 0);
    EXPECT_EQ(push(true), 1);
    for (int i = 0; i < 3; i++)
        EXPECT_EQ(push(false), 1);
    EXPECT_EQ(push(false), 2);
}

TEST(SimulatorEngine, LosesNoPointWhileThePreviewReads)
{
    static constexpr int Lumps = 2000;
    zqSimulatorEngine engine;
    std::atomic<bool> isDone{false};
    std::thread reader([&] {
        zqVertexFrame points;
        while (!isDone)
            engine.latest(points, zqSimulatorEngine::Capacity);
    });
    for (int i = 0; i < Lumps; i++) {
        const zqVertex point(float(i), 0);
        engine.pushVertexData(&point, 1);
    }
    isDone = true;
    reader.join();

    const zqVertex last(Lumps, 0);
    engine.pushVertexData(&last, 1);
    zqVertexFrame points;
    engine.latest(points, Lumps);
    for (int i = 0; i < Lumps; i++)
        ASSERT_EQ(points[size_t(i)].x(), i + 1);
}

/// The live preview in a window of its own.
class SimulatorItem : public testing::Test
{
protected:
    SimulatorItem()
    {
        zqSimulatorItem::registerType(&m_engine);
        QQmlComponent component(&m_qml);
        component.setData("import QtQuick 2.15; import QtQuick.Window 2.15; import Corvane 1.0\n"
                          "Window { width: 200; height: 200; visible: true; ZqSimulatorItem { anchors.fill: parent } }",
            QUrl());
        m_window.reset(qobject_cast<QQuickWindow*>(component.create()));
    }

    void SetUp() override
    {
        ASSERT_TRUE(m_window);
        ASSERT_TRUE(QTest::qWaitForWindowExposed(m_window.get()));
    }

    void pushSpot()
    {
        const zqVertexFrame spot(1200, zqVertex(0.5f, 0.5f, 0, 1, 0));
        m_engine.pushVertexData(spot.data(), unsigned(spot.size()));
    }

    QImage shown()
    {
        const auto grab = m_window->contentItem()->childItems().first()->grabToImage();
        QSignalSpy isReady(grab.data(), &QQuickItemGrabResult::ready);
        return isReady.wait() ? grab->image() : QImage(Side, Side, QImage::Format_RGB32);
    }

    bool isSpotShown() { return lightAt(shown(), 0.5f, 0.5f) >= 200; }

    zqSimulatorEngine m_engine;
    QQmlEngine m_qml;
    std::unique_ptr<QQuickWindow> m_window;
};

TEST_F(SimulatorItem, ShowsTheBeamAndTheGrid)
{
    const auto lightOfGrid = [this] {
        pushSpot();
        return lightAt(shown(), -0.2f, -0.2f);
    };
    EXPECT_TRUE(QTest::qWaitFor([this] {
        pushSpot();
        return isSpotShown();
    }));
    EXPECT_LT(lightOfGrid(), 20);
    m_engine.grid()->setEnabled(true);
    EXPECT_TRUE(QTest::qWaitFor([&] { return lightOfGrid() >= 20; }));
}

TEST_F(SimulatorItem, KeepsThePictureUntilLateOutputComesAndFadesWhenNoneDoes)
{
    static constexpr int Late = 120; ///< milliseconds
    EXPECT_TRUE(QTest::qWaitFor([this] {
        pushSpot();
        QTest::qWait(Late);
        return isSpotShown();
    }));
    EXPECT_TRUE(QTest::qWaitFor([this] { return lightAt(shown(), 0.5f, 0.5f) < 20; }));
}
