#include "WindowTest.h"
#include "zqApcMiniController.h"
#include "zqAutoPlayCtrl.h"
#include "zqButtonHotkeyManager.h"
#include "zqFxManager.h"
#include "zqQmlContextObject.h"
#include "zqSettingsWrapper.h"
#include "zqSetup.h"
#include "zqSlider.h"
#include "zqSliderHotkeyManager.h"
#include "zqVisGroupApp.h"
#include "zqVisManager.h"

#include <QKeyEvent>
#include <QSignalSpy>

#include <functional>

TEST_F(Window, OffersPadsTheButtonsThatPagesShare)
{
    // Forth and back, so that the page that comes stands once before and once after the one that goes.
    for (const char* page : {"Images", "Visualizers", "Images"}) {
        clickText(page);
        EXPECT_TRUE(program->core->buttonHotkeyManager()->isEnabled("visGroup_select")) << page;
    }
    clickText("Test Controls");
    EXPECT_FALSE(program->core->buttonHotkeyManager()->isEnabled("visGroup_select"));
}

TEST_F(Window, StepsThroughTheShowByAClickOnThePreview)
{
    const zqAutoPlay* autoPlay = program->core->autoPlayCtrl()->global();
    QSignalSpy next(autoPlay, &zqAutoPlay::nextTriggered);
    QSignalSpy previous(autoPlay, &zqAutoPlay::previousTriggered);
    QQuickItem* preview = find("isCovered", false);

    click(preview, 0.8);
    EXPECT_EQ(next.count(), 1);
    EXPECT_EQ(previous.count(), 0);
    click(preview, 0.2);
    EXPECT_EQ(previous.count(), 1);
    click(button("global_next"));
    EXPECT_EQ(next.count(), 2);
}

TEST_F(Window, ScrollsItsListsByARowForEachNotchOfTheWheel)
{
    clickText("Games");
    auto* tiles = awaitText("Absorb")->parentItem();
    while (tiles && !tiles->property("cellHeight").isValid())
        tiles = tiles->parentItem();
    ASSERT_TRUE(tiles);
    const auto turn = [&](int eighthsOfADegree) {
        const QPoint middle = place(tiles);
        QWheelEvent event(
            middle, window->mapToGlobal(middle), {}, {0, eighthsOfADegree}, Qt::NoButton, {}, Qt::NoScrollPhase, false);
        QCoreApplication::sendEvent(window, &event);
        settle(40);
    };
    const auto rows = [&] {
        return tiles->property("contentY").toDouble() / tiles->property("cellHeight").toDouble();
    };
    for (int notch = 0; notch < 4; ++notch)
        turn(-120);
    settle(100);
    EXPECT_NEAR(rows(), 4, 0.01);
    for (int move = 0; move < 3; ++move)
        turn(20); // a touchpad
    settle(300);
    EXPECT_NEAR(rows(), 3.5, 0.01);
}

TEST_F(Window, GivesTheKeysToTheControlThatTabChose)
{
    const auto isStopped = [this] {
        return window->property("isSimulatorBlocked").toBool();
    };
    QSignalSpy effects(program->core->fxManager(), &zqFxManager::currentGroupChanged);
    for (const char* page : {"Draw", "Dancers"}) {
        click(find("text", QString(page)));
        QQuickItem* power = button("global_power");
        const double before = power->property("value").toDouble();
        power->forceActiveFocus(Qt::TabFocusReason);
        press(Qt::Key_Left);
        EXPECT_LT(power->property("value").toDouble(), before) << page;
        press(Qt::Key_Right);
        EXPECT_EQ(power->property("value").toDouble(), before) << page;

        button("global_toggleSimulator")->forceActiveFocus(Qt::TabFocusReason);
        press(Qt::Key_Space);
        EXPECT_TRUE(isStopped()) << page;
        press(Qt::Key_Escape);
        press(Qt::Key_Space);
        EXPECT_TRUE(isStopped()) << page << " has its keys back";
        press(Qt::Key_Space);
        window->setProperty("isSimulatorBlocked", false);
    }
    EXPECT_EQ(effects.count(), 0) << "the arrow keys draw new effects otherwise";
}

TEST_F(Window, OpensAPageWithoutAMouse)
{
    const QQuickItem* name = find("text", QString("Test Controls"));
    const auto isReached = [&] {
        const QQuickItem* item = window->activeFocusItem();
        return item->property("visualFocus").toBool() && item->contains(item->mapFromItem(name, {1, 1}));
    };
    for (int steps = 0; steps < 100 && !isReached(); ++steps)
        press(Qt::Key_Tab);
    press(Qt::Key_Space);
    EXPECT_EQ(currentPage(), "testControlsApp");
    EXPECT_FALSE(window->activeFocusItem()->property("visualFocus").toBool()) << "the page has its keys";
    const QRectF page = window->activeFocusItem()->mapRectToScene(window->activeFocusItem()->boundingRect());
    press(Qt::Key_Tab);
    EXPECT_TRUE(page.contains(place(window->activeFocusItem()))) << "Tab goes on from there";
    press(Qt::Key_Escape);
}

TEST_F(Window, LeadsTabNowhereBehindTheFullScreenPreview)
{
    button("global_fullscreenSimulator")->forceActiveFocus(Qt::TabFocusReason);
    press(Qt::Key_Space);
    EXPECT_TRUE(window->property("isSimulatorFullscreen").toBool());
    press(Qt::Key_Tab);
    press(Qt::Key_Backtab, Qt::ShiftModifier);
    EXPECT_FALSE(window->activeFocusItem()->property("visualFocus").toBool());
    window->setProperty("isSimulatorFullscreen", false);
    settle(400);
}

TEST_F(Window, MovesAPropertyWithItsSliderAndFollowsIt)
{
    click(find("text", QString("Test Controls")));
    QQuickItem* slider = find("uniqueId", QString("test_order"));
    click(slider, 0.99, 0.7);
    auto* page = static_cast<TestPage*>(program->core->currentApp());
    EXPECT_EQ(page->get_amount(), 10);

    page->set_amount(3);
    EXPECT_EQ(slider->property("value").toInt(), 3);

    click(find("text", QString("Dancers")));
    QQuickItem* intensity = find("bindedProperty", QString("intensity"));
    click(intensity, 0.304, 0.7);
    const double percent = 100 * intensity->property("value").toDouble();
    EXPECT_NEAR(percent, 30, 2);
    EXPECT_GT(std::abs(percent - std::round(percent)), 0.01) << "the steps are for the arrow keys";
}

TEST_F(Window, SavesWhatItsSettingsPagesChange)
{
    QSettings* settings = appSettings();
    click(button("global_settings"));
    EXPECT_EQ(find("text", QString("Image"))->property("checked"), true);
    // A page of the program may have the same name.
    QQuickItem* tabs = find("objectName", QString("tabs"));
    for (const char* tab : {"Color Balance", "Safety Zones", "Audio", "General", "Colorize", "Midi", "Reset", "Image"})
        click(find("text", QString(tab), tabs));
    click(find("uniqueId", QString("image_maxZoomXValue")), 0.5, 0.7);
    EXPECT_EQ(settings->value("setup/maxZoomX"), 55);
    EXPECT_EQ(settings->value("setup/maxZoomY"), 55) << "locked";

    click(find("title", QString("Pattern")), 0.5, 0.8);
    press(Qt::Key_Down);
    press(Qt::Key_Return);
    EXPECT_EQ(program->core->setup()->testPatterns()->get_currentTestVisualizer(), 1);
    settle(300);
    QTest::keyPress(window, Qt::Key_Shift);
    EXPECT_TRUE(window->property("isShiftPressed").toBool()) << "the window lost the keys";
    QTest::keyRelease(window, Qt::Key_Shift);
    program->core->setup()->testPatterns()->set_currentTestVisualizer(0);

    clickText("Laser 2");
    click(find("uniqueId", QString("image1_positionXValue")), 0.99, 0.7);
    EXPECT_EQ(settings->value("setup/1/positionX"), 100);
    EXPECT_EQ(settings->value("setup/positionX", 0), 0);
    clickText("Laser 2");

    clickText("General");
    clickText("Laser 2");
    clickText("Laser 2");
    EXPECT_EQ(find("text", QString("General"), tabs)->property("checked"), true);

    clickText("Color");
    click(find("uniqueId", QString("color_colorValue")), 0.5, 0.7);
    EXPECT_EQ(settings->value("setup_hueColor/mode"), 1);
    clickText("Reset settings");
    EXPECT_EQ(program->core->setup()->hueColor()->get_colorValue(), -1);
    EXPECT_EQ(find("uniqueId", QString("color_colorValue"))->property("value"), -1);
    click(button("global_settings"));
}

TEST_F(Window, GivesASliderValueAHotkeyAndLeavesOtherSlidersAlone)
{
    zqImageSetup* image = program->core->setup()->multipleProjectors()->projectors()->at(0)->image();
    const auto openHotkeysOf = [this](const char* slider) {
        click(button(slider), 0.4, 0.7, Qt::RightButton); // not only its title answers
    };
    image->restore(true);
    click(button("global_settings"));
    clickText("Image");
    openHotkeysOf("image_offset");
    clickText("Ok");
    openHotkeysOf("image_maxZoomXValue");
    EXPECT_EQ(image->get_maxZoomXValue(), 100) << "the pop-up showed a slider with other limits before";

    clickText("Assign Hotkey");
    image->set_maxZoomXValue(70);
    press(Qt::Key_Z);
    zqSliderHotkeyManager* controls = program->core->sliderHotkeyManager();
    EXPECT_TRUE(controls->get_isSetMode()) << "from the start";
    controls->setShortcut(uint8_t(48));
    settle(300);
    EXPECT_FALSE(find("text", QString("Ok"))) << "the pop-up closes when a control is touched";
    image->restore(true);
    press(Qt::Key_Z);
    EXPECT_EQ(image->get_maxZoomXValue(), 70);
    click(button("global_settings"));
}

TEST_F(Window, KeepsThePopupsButtonsInSightWhenItIsLow)
{
    window->resize(920, 400);
    settle();
    click(button("global_power"), 0.4, 0.7, Qt::RightButton);
    const QQuickItem* ok = find("text", QString("Ok"));
    ASSERT_TRUE(ok);
    EXPECT_LE(place(ok, 0, 1).y(), 400);
    clickText("Ok");
}

TEST_F(Window, KeepsATempoThatIsTappedAfterOneWasTyped)
{
    zqBpmSetup* tempo = program->core->setup()->bpm();
    tempo->set_isManualBpm(true);
    QMetaObject::invokeMethod(window, "bpmRequested");
    settle();
    click(find("maximumLength", 6));
    for (const Qt::Key key : {Qt::Key_1, Qt::Key_Period, Qt::Key_5, Qt::Key_Return})
        press(key);
    EXPECT_EQ(tempo->get_bpm(), 1.5f);

    QQuickItem* field = find("maximumLength", 6);
    click(field);
    for (const Qt::Key key : {Qt::Key_9, Qt::Key_9, Qt::Key_9, Qt::Key_Return})
        press(key);
    EXPECT_EQ(field->property("text"), "1.50") << "999 can't be a tempo";

    click(find("maximumLength", 6));
    clickText("Tap");
    settle(150); // a quicker one is a bounce
    clickText("Tap");
    tempo->updateBpmValue();
    clickText("Ok");
    EXPECT_GT(tempo->get_bpm(), 10);
    tempo->restore(true);
}

TEST_F(Window, CarriesASliderToTheControlPanelAndBack)
{
    const zqSliderManager* sliders = program->core->setup()->sliderManager();
    const auto drag = [this](const QQuickItem* from, const QQuickItem* to) {
        ASSERT_TRUE(from && to);
        QTest::mousePress(window, Qt::LeftButton, Qt::ShiftModifier, place(from));
        QTest::mouseMove(window, place(to));
        QTest::mouseRelease(window, Qt::LeftButton, Qt::ShiftModifier, place(to));
        settle();
    };
    window->resize(1280, 1400);
    click(find("text", QString("Test Controls")));
    QQuickItem* slider = find("uniqueId", QString("test_order"));
    drag(button("global_zoom"), button("global_next")); // stands there anyway
    drag(slider, button("global_next"));
    EXPECT_EQ(sliders->get_manualSliderIds(), QStringList("test_order"));

    const QQuickItem* place = find("original", QVariant::fromValue<QObject*>(slider));
    ASSERT_TRUE(place);
    auto* copy = place->property("item").value<QQuickItem*>();
    slider->setProperty("value", 4);
    click(copy, 0.95, 0.7);
    EXPECT_EQ(copy->property("value"), 4) << "it came under the hand";
    settle(700);
    slider->setEnabled(false);
    drag(copy, slider);
    EXPECT_EQ(sliders->get_manualSliderIds(), QStringList()) << "a greyed one goes, too";
    slider->setEnabled(true);
}

TEST_F(Window, LetsASliderMoveBetweenBothHandles)
{
    clickText("Test Controls");
    QQuickItem* slider = find("uniqueId", QString("test_order"));
    const auto* link = slider->property("sliderObject").value<zqSlider*>();
    click(slider, 0.1, 0.2); // its title
    QQuickItem* range = nullptr; // the last one: the page behind the pop-up has another
    const std::function<void(const QQuickItem*)> look = [&](const QQuickItem* item) {
        for (QQuickItem* child : item->childItems()) {
            range = child->isVisible() && child->inherits("QQuickRangeSlider") ? child : range;
            look(child);
        }
    };
    look(window->contentItem());
    click(range, 0.25);
    click(range, 0.75);
    EXPECT_NEAR(link->get_minMapping(), 0.25, 0.05);
    EXPECT_NEAR(link->get_maxMapping(), 0.75, 0.05);
    clickText("Ok");
}

TEST_F(Window, TicksATileWithoutPlayingIt)
{
    clickText("Animations");
    const auto* manager = qobject_cast<zqVisGroupApp*>(program->core->currentApp())->get_visGroup()->manager();
    const QString current = manager->currentId();
    const int count = manager->countEnabledVisualizers();
    const QQuickItem* tile = awaitText("Folding Cube")->parentItem();
    for (const int ticked : {count - 1, count}) {
        QTest::mouseClick(window, Qt::LeftButton, {}, tile->mapToScene({18, 18}).toPoint());
        settle();
        EXPECT_EQ(manager->countEnabledVisualizers(), ticked);
        EXPECT_EQ(manager->currentId(), current);
    }
}

TEST_F(Window, GivesAButtonAHotkeyThatClicksIt)
{
    QSignalSpy next(program->core->autoPlayCtrl()->global(), &zqAutoPlay::nextTriggered);
    click(button("global_next"), 0.5, 0.5, Qt::RightButton);
    press(Qt::Key_Escape);
    EXPECT_FALSE(program->core->buttonHotkeyManager()->get_isSetMode());
    settle(300);
    click(button("global_next"), 0.5, 0.5, Qt::RightButton);
    press(Qt::Key_K);
    EXPECT_EQ(next.count(), 0) << "the key is recorded and does nothing else";
    settle(300);
    EXPECT_FALSE(find("text", QString("Ok"))) << "the window closes when it has its key";
    press(Qt::Key_K);
    EXPECT_EQ(next.count(), 1);
    QKeyEvent repetition(QEvent::KeyPress, Qt::Key_K, {}, "k", true);
    QCoreApplication::sendEvent(window, &repetition);
    EXPECT_EQ(next.count(), 1) << "a key that is held clicks once";

    click(button("global_next"), 0.5, 0.5, Qt::RightButton);
    press(Qt::Key_Backspace);
    settle(300);
    press(Qt::Key_K);
    EXPECT_EQ(next.count(), 1) << "taken away";
}

TEST_F(Window, TakesAClickThatSlides)
{
    clickText("Test Controls");
    QQuickItem* button = awaitText("Button");
    QSignalSpy clicked(button, SIGNAL(clicked()));
    for (const int height : {Size.height(), 600}) {
        window->setHeight(height);
        settle();
        QTest::mousePress(window, Qt::LeftButton, {}, place(button, 0.5, 0.1));
        for (const double y : {0.3, 0.6, 0.9})
            QTest::mouseMove(window, place(button, 0.5, y));
        QTest::mouseRelease(window, Qt::LeftButton, {}, place(button, 0.5, 0.9));
        EXPECT_EQ(clicked.count(), 1) << height;
        clicked.clear();
    }

    QTest::mousePress(window, Qt::LeftButton, {}, place(button));
    QTest::mousePress(window, Qt::RightButton, {}, place(button));
    QTest::mouseRelease(window, Qt::RightButton, {}, place(button));
    QTest::mouseRelease(window, Qt::LeftButton, {}, place(button));
    const QQuickItem* page = button;
    while (page && !page->property("flickableDirection").isValid())
        page = page->parentItem();
    ASSERT_TRUE(page);
    EXPECT_TRUE(page->property("interactive").toBool()) << "the wheel and fingers would do nothing";
}

TEST_F(Window, CountsEveryQuickClick)
{
    const auto doubleClick = [this](const QQuickItem* item) {
        ASSERT_TRUE(item);
        QTest::mouseDClick(window, Qt::LeftButton, {}, place(item));
        settle();
    };
    QSignalSpy next(program->core->autoPlayCtrl()->global(), &zqAutoPlay::nextTriggered);
    doubleClick(button("global_next"));
    EXPECT_EQ(next.count(), 2);

    // What a switch shows is what is stored, by mouse and by key.
    clickText("Games");
    const QQuickItem* sound = button("gamesApp_soundEnabled");
    const zqAbstractApp* games = program->core->currentApp();
    const bool before = games->property("soundEnabled").toBool();
    doubleClick(sound);
    EXPECT_EQ(games->property("soundEnabled"), before);
    EXPECT_EQ(sound->property("checked"), before);
    emit program->core->qmlContextObject()->requestButtonActivate("gamesApp_soundEnabled");
    EXPECT_EQ(games->property("soundEnabled"), !before);
    EXPECT_EQ(sound->property("checked"), !before);
    click(button("gamesApp_soundEnabled"));
}

TEST_F(Window, ObeysPadsAndFaders)
{
    program->core->shortcutManager()->set({"global_next", zqShortcutItem::BUTTON_TYPE, 0, {}}, "C5");
    program->core->shortcutManager()->set({"test_order", zqShortcutItem::SLIDER_TYPE, 0, {}}, "48");
    clickText("Test Controls");
    program->core->apcMiniController()->onMidiMessageReceived({48, 127});
    EXPECT_EQ(program->core->currentApp()->property("amount"), 10);

    QSignalSpy next(program->core->autoPlayCtrl()->global(), &zqAutoPlay::nextTriggered);
    program->core->apcMiniController()->onMidiNoteReceived({60, 100, true, 0});
    EXPECT_EQ(next.count(), 1);
}

TEST_F(Window, TakesTheTimeBetweenStepsFromItsPopup)
{
    zqAutoPlay* autoPlay = program->core->autoPlayCtrl()->global();
    click(button("global_duration"));
    clickText("Beats");
    EXPECT_FALSE(autoPlay->timer()->get_isBeats()) << "not before Ok";
    click(find("maximumLength", 5));
    press(Qt::Key_End);
    press(Qt::Key_Home, Qt::ShiftModifier);
    for (const Qt::Key key : {Qt::Key_7, Qt::Key_Comma, Qt::Key_5, Qt::Key_Return})
        press(key);
    EXPECT_EQ(autoPlay->get_duration(), 7.5);
    EXPECT_TRUE(autoPlay->timer()->get_isBeats());
    EXPECT_FALSE(program->core->qmlContextObject()->get_disableKeyInput());

    QQuickItem* opener = button("global_duration");
    opener->forceActiveFocus(Qt::TabFocusReason);
    press(Qt::Key_Space);
    EXPECT_FALSE(opener->hasActiveFocus());
    press(Qt::Key_Escape);
    settle(300);
    EXPECT_TRUE(opener->property("visualFocus").toBool()) << "it has the keys again";
}
