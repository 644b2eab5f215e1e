#include "ScriptedDialogs.h"
#include "SettingsTest.h"
#include "zqFrameBuffer.h"
#include "zqHardwareManager.h"
#include "zqSafeOutput.h"
#include "zqVec2.h"
#include "zqVisualizationTask.h"
#include "zqVisualizer.h"

#include <QCoreApplication>

TEST_F(SettingsTest, MoveBothZoomsTogetherWhileLocked)
{
    zqImageSetup* image = projector()->image();
    setup->set_isZoomValue(false);
    EXPECT_FALSE(image->get_isPositionXAvailable());
    image->set_maxZoomYValue(60);
    EXPECT_EQ(image->get_maxZoomXValue(), 60);
    EXPECT_FLOAT_EQ(filters()->hardwareFilter()->scaleFilter()->xScale(), 0.6f);
    EXPECT_TRUE(image->get_isPositionXAvailable());

    image->set_isLockZoom(false);
    image->set_maxZoomYValue(100);
    EXPECT_EQ(image->get_maxZoomXValue(), 60);
    EXPECT_FALSE(image->get_isPositionYAvailable());
    setup->set_isZoomValue(true);
    EXPECT_TRUE(image->get_isPositionYAvailable()) << "the whole picture is smaller than the projection";
    image->set_isLockZoom(true);
    EXPECT_EQ(image->get_maxZoomYValue(), 60);

    image->set_isLockZoom(false);
    image->set_maxZoomYValue(20);
    image->set_isLockZoom(true);
    EXPECT_EQ(image->get_maxZoomXValue(), 20);
    EXPECT_EQ(image->get_maxZoomYValue(), 20) << "a strip above people's heads grew";
}

TEST_F(SettingsTest, MoveThePictureAsTheirNamesSay)
{
    zqImageSetup* image = projector()->image();
    const auto send = [this](float x, float y) {
        zqVertexFrame frame(40, zqVertex(x, y, 1, 1, 1)); // the mirrors take their time
        zqSafeOutput device;
        filters()->processData(frame);
        filters()->hardwareFilter()->processFrame(frame, 0, device);
        return zqVec2(frame.back().x(), frame.back().y());
    };
    const struct
    {
        QObject* target;
        const char* property;
        int value;
        zqVec2 place; ///< of what was at (0.4, 0.2)
    } cases[]{{image, "maxZoomXValue", 50, {0.2f, 0.2f}}, {image, "maxZoomYValue", 50, {0.4f, 0.1f}},
        {image, "isFlipX", 1, {-0.4f, 0.2f}}, {image, "isFlipY", 1, {0.4f, -0.2f}},
        {setup.get(), "zoomValue", 50, {0.2f, 0.1f}}, {setup.get(), "rotZValue", 90, {0.2f, -0.4f}}};
    image->set_isLockZoom(false);
    setup->set_zoomValue(100);
    for (const auto& c : cases) {
        const QVariant before = c.target->property(c.property);
        c.target->setProperty(c.property, c.value);
        const zqVec2 place = send(0.4f, 0.2f);
        EXPECT_LT(place.distance(c.place), 0.001f) << c.property << " leads to " << place.x << ", " << place.y;
        c.target->setProperty(c.property, before);
    }

    setup->set_zoomValue(50);
    image->set_positionXValue(50);
    EXPECT_LT(send(0, 0).distance({0.25f, 0}), 0.001f);
    image->set_positionXValue(0);
    image->set_positionYValue(50);
    EXPECT_LT(send(0, 0).distance({0, 0.25f}), 0.001f);
    image->set_positionYValue(0);

    // A trapezoid: on one side the picture is higher, or above it is wider.
    const auto height = [&](float x) {
        return send(x, 0.5f).y - send(x, -0.5f).y;
    };
    const auto width = [&](float y) {
        return send(0.5f, y).x - send(-0.5f, y).x;
    };
    image->set_keystoneYValue(50);
    EXPECT_GT(std::abs(height(0.5f) - height(-0.5f)), 0.01f) << "the swivel";
    EXPECT_NEAR(width(0.5f), width(-0.5f), 0.001f);
    image->set_keystoneYValue(0);
    image->set_keystoneXValue(50);
    EXPECT_GT(std::abs(width(0.5f) - width(-0.5f)), 0.01f) << "the tilt";
    EXPECT_NEAR(height(0.5f), height(-0.5f), 0.001f);
}

TEST_F(SettingsTest, ContinueTheTiltFromTheOtherEdge)
{
    zqProjectionSetup* projection = setup->projection();
    const std::pair<float, float> moves[] = {{0.4f, 0.4f}, {1.02f, -1}, {-1.3f, 1}};
    for (const auto& [to, expected] : moves) {
        projection->setX(to);
        EXPECT_EQ(projection->get_x(), expected);
    }
    EXPECT_FLOAT_EQ(filters()->rotate3dFilter()->x(), 3.1415927f);
}

TEST_F(SettingsTest, KeepDeadZonesOverAnyNumberOfStarts)
{
    zqDeadzoneSetup* zones = projector()->deadzone();
    for (int value = 1; value <= 100; ++value) {
        zones->set_attenuation(value);
        zones->set_positionX(-value);
        zones->set_positionY(value);
        zones->set_width(value);
        zones->set_height(101 - value);
        zones->restore();
        EXPECT_EQ(zones->get_attenuation(), value);
        EXPECT_EQ(zones->get_positionX(), -value);
        EXPECT_EQ(zones->get_positionY(), value);
        EXPECT_EQ(zones->get_width(), value);
        EXPECT_EQ(zones->get_height(), 101 - value);
    }
}

TEST_F(SettingsTest, KeepDeadZonesDarkWhoseNumbersCanNotBeRead)
{
    settings().setValue("setup/deadzone/zones/size", 1);
    settings().setValue("setup/deadzone/zones/1/attenuation", "0,5");
    projector()->deadzone()->restore();
    EXPECT_EQ(filters()->hardwareFilter()->deadzone()->deadzones().front().attenuation(), 1);
}

TEST_F(SettingsTest, DrawTheOutlinesOfDeadZonesOnlyWhileOtherProjectorsRest)
{
    struct Family : zqAbstractHardwareManager
    {
        int deviceCount() const override { return 0; }
        zqHardwareList devices() const override { return {}; }
        void setConnectedDevicesActive(bool) override { }
        void setExplicitActiveDevice(int index) override { calls.emplace_back(index, task->getTopVisualizer()); }

        const zqVisualizationTask* task = zqCore::instance()->task();
        std::vector<std::pair<int, const zqVisualizer*>> calls;
    } family;
    core->hardwareManager()->addHardwareManager(&family);
    projector(1)->deadzone()->set_preview(true);
    EXPECT_NE(family.task->getTopVisualizer(), nullptr);
    projector(1)->deadzone()->set_preview(false);
    core->hardwareManager()->removeHardwareManager(&family);
    EXPECT_EQ(family.calls, (decltype(family.calls){{1, nullptr}, {-1, nullptr}}));
}

TEST_F(SettingsTest, KeepEveryChangeOfDeadZonesAndEndThePreviewAtQuit)
{
    zqDeadzoneSetup* zones = projector(1)->deadzone();
    const auto filter = [this] {
        return filters()->hardwareFilter2()->deadzone();
    };
    zones->set_enabled(true);
    zones->set_width(30);
    zones->add();
    zones->set_positionX(-60);
    zones->set_preview(true);
    EXPECT_TRUE(filter()->isBlocked()) << "the outlines would be dimmed";
    QMetaObject::invokeMethod(qApp, "aboutToQuit");
    EXPECT_FALSE(filter()->isBlocked());

    restart();
    EXPECT_TRUE(filter()->isEnabled());
    const auto restored = filter()->deadzones();
    ASSERT_EQ(restored.size(), 2u);
    EXPECT_FLOAT_EQ(float(restored[0].rect().x()), -0.6f);
    EXPECT_FLOAT_EQ(float(restored[1].rect().x()), 0);
    EXPECT_FLOAT_EQ(float(restored[1].rect().width()), 0.3f);
    ScriptedDialogs dialogs;
    for (const bool isSure : {false, true}) {
        dialogs.yes = isSure;
        projector(1)->deadzone()->clear();
        EXPECT_EQ(filter()->deadzones().size(), isSure ? 1u : 2u);
    }
    EXPECT_EQ(projector(1)->deadzone()->get_width(), 50);
    restart();
    EXPECT_EQ(filter()->deadzones().size(), 1u);
}

TEST_F(SettingsTest, OutlineDeadZonesWhereTheyActHoweverThePictureIsTilted)
{
    setup->set_isStartupLogoAnimation(false);
    setup->projection()->setX(0.25f);
    projector()->deadzone()->set_preview(true);
    zqFrameBuffer buffer;
    core->task()->fillBuffer(&buffer);
    projector()->deadzone()->set_preview(false);

    std::vector<zqVertex> points(buffer.getAvailable());
    buffer.get(points.data(), unsigned(points.size()));
    float right = 0;
    for (const zqVertex& point : points)
        right = point.r() > 0 ? std::max(right, point.x()) : right;
    EXPECT_NEAR(right, 0.5f, 0.01f);
}

TEST_F(SettingsTest, ShowTestPatternsWhileTheyAreOpen)
{
    zqTestPatternsSetup* patterns = setup->testPatterns();
    const auto shown = [this] {
        const zqVisualizer* top = core->task()->getTopVisualizer();
        return top ? top->visualizerName() : QString();
    };
    patterns->set_isActive(true);
    patterns->set_currentTestVisualizer(1);
    EXPECT_EQ(shown(), "Square");
    projector()->deadzone()->set_preview(true);
    EXPECT_EQ(shown(), "Deadzone");
    projector()->deadzone()->set_preview(false);
    EXPECT_EQ(shown(), "Square");
    patterns->set_isActive(false);
    EXPECT_EQ(shown(), "");
    patterns->set_isActive(true);
    EXPECT_EQ(shown(), "Square") << "chosen before";
    patterns->set_currentTestVisualizer(9);
    EXPECT_EQ(shown(), "");
}
