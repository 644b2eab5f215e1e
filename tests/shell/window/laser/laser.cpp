#include "ScriptedDialogs.h"
#include "WindowTest.h"
#include "quarrixsimulation.h"
#include "zqApcMiniController.h"
#include "zqButtonHotkeyManager.h"
#include "zqDialogs.h"
#include "zqHotkeyManager.h"
#include "zqLaserController.h"
#include "zqQmlContextObject.h"
#include "zqSetup.h"
#include "zqSingleInstance.h"

#include <QApplication>
#include <QFileDialog>
#include <QScopeGuard>
#include <QTimer>

#include <random>

#include <pty.h>
#include <termios.h>
#include <unistd.h>

TEST_F(Window, SwitchesTheLaserByButtonAndKeys)
{
    const zqLaserController* laser = lightLaser();

    // Also while the user types, darkness is one key away.
    click(find("text", QString("Test Controls")));
    click(find("objectName", QString("field")));
    EXPECT_TRUE(program->core->qmlContextObject()->get_disableKeyInput());
    press(Qt::Key_Escape);
    EXPECT_FALSE(laser->get_isActive());
    takeABreath();
    press(Qt::Key_Escape, Qt::ShiftModifier);
    EXPECT_TRUE(laser->get_isActive()) << "the field took the key";
    press(Qt::Key_Escape);

    click(button("global_toggleLaser"), 0.5, 3);
    EXPECT_FALSE(program->core->qmlContextObject()->get_disableKeyInput());
    QTest::keyPress(window, Qt::Key_Shift);
    EXPECT_TRUE(window->property("isShiftPressed").toBool()) << "the window lost the keys";
    QTest::keyRelease(window, Qt::Key_Shift);
    press(Qt::Key_Escape, Qt::ShiftModifier);
    EXPECT_FALSE(laser->get_isActive()) << "both keys came at once: the window hung";
    takeABreath();
    press(Qt::Key_Escape, Qt::ShiftModifier);
    EXPECT_TRUE(laser->get_isActive());
    press(Qt::Key_Escape, Qt::ShiftModifier);
    EXPECT_FALSE(laser->get_isActive()) << "the hand is still on Shift";
    takeABreath();
    press(Qt::Key_Escape, Qt::ShiftModifier);
    QTest::mouseMove(window, place(button("global_next")));
    settle(600);
    press(Qt::Key_Escape);
    EXPECT_FALSE(laser->get_isActive()) << "a tool tip shows";
    takeABreath();
    press(Qt::Key_Escape, Qt::ShiftModifier);
    click(button("global_bpm"));
    press(Qt::Key_Escape);
    EXPECT_FALSE(laser->get_isActive()) << "a pop-up is open";
    settle(300);
    EXPECT_FALSE(program->core->qmlContextObject()->get_disableKeyInput()) << "the same key closes it";
}

TEST_F(Window, StaysDarkWhoeverWantsDarknessInAHurry)
{
    const zqLaserController* laser = lightLaser();
    QObject* haste = window->findChild<QObject*>("haste");
    const auto free
        = qScopeGuard([=, interval = haste->property("interval")] { haste->setProperty("interval", interval); });
    haste->setProperty("interval", 1000000); // the test lets the tenths of a second pass
    std::mt19937 chance(1);
    const auto draw = [&](int from, int to) {
        return std::uniform_int_distribution<>(from, to)(chance);
    };

    enum Hand
    {
        Click,
        DoubleClick,
        HeldClick,
        HeldClickAndEscape,
        Finger,
        Escape,
        ShiftEscape,
        Pad
    };
    const auto pass = [=](int tenths) {
        for (; tenths > 0; --tenths)
            QMetaObject::invokeMethod(haste, "triggered");
    };
    const QPoint place = Window::place(button("global_toggleLaser"));
    static QTouchDevice* screen = QTest::createTouchDevice();
    const auto reach = [&](Hand hand) {
        if (hand == Click)
            QTest::mouseClick(window, Qt::LeftButton, {}, place);
        else if (hand == DoubleClick)
            QTest::mouseDClick(window, Qt::LeftButton, {}, place);
        else if (hand == Pad)
            emit program->core->apcMiniController()->buttonActivated("global_toggleLaser");
        else if (hand == Escape || hand == ShiftEscape) {
            QTest::qSleep(2); // a press in the millisecond of the last release would pass for a repeat
            QTest::keyClick(window, Qt::Key_Escape, hand == Escape ? Qt::NoModifier : Qt::ShiftModifier);
        } else if (hand == Finger) {
            QTest::touchEvent(window, screen).press(0, place, window);
            pass(8);
            QTest::touchEvent(window, screen).release(0, place, window);
        } else {
            QTest::mousePress(window, Qt::LeftButton, {}, place);
            if (hand == HeldClickAndEscape)
                QTest::keyClick(window, Qt::Key_Escape);
            pass(8);
            QTest::mouseRelease(window, Qt::LeftButton, {}, place);
        }
    };
    for (int round = 0; round < 100; ++round) {
        std::string story;
        int time = 0;
        for (int tries = draw(1, 7); tries > 0; --tries) {
            const Hand hand = Hand(draw(Click, Pad));
            const int wait = draw(30, 450);
            pass((time + wait) / 100 - time / 100);
            time += wait;
            reach(hand);
            story += " " + std::to_string(time) + " ms: " + std::to_string(hand);
        }
        ASSERT_FALSE(laser->get_isActive()) << story;
        QMetaObject::invokeMethod(haste, "stop");
        reach(Pad);
        ASSERT_TRUE(laser->get_isActive()) << "a hand that means it";
    }

    reach(Escape);
    pass(6);
    program->core->buttonHotkeyManager()->set_isSetMode(true);
    program->core->buttonHotkeyManager()->set_isSetMode(false);
    pass(4);
    reach(Pad);
    EXPECT_FALSE(laser->get_isActive()) << "the pad that became a hotkey bounces, or was one more try";
}

TEST_F(Window, BringsNoLightByAHurriedClickThatComesLate)
{
    const zqLaserController* laser = lightLaser();
    const QPointF place = Window::place(button("global_toggleLaser"));
    const auto clickLate = [=](int delay) {
        QElapsedTimer now;
        now.start();
        for (const QEvent::Type type : {QEvent::MouseButtonPress, QEvent::MouseButtonRelease}) {
            QMouseEvent event(type, place, place, place, Qt::LeftButton,
                type == QEvent::MouseButtonPress ? Qt::LeftButton : Qt::NoButton, Qt::NoModifier);
            event.setTimestamp(ulong(now.msecsSinceReference() - delay));
            QCoreApplication::sendEvent(window, &event);
        }
    };
    press(Qt::Key_Escape);
    takeABreath();
    clickLate(2000);
    EXPECT_FALSE(laser->get_isActive()) << "the hand clicked before it was dark";
    takeABreath();
    clickLate(0);
    EXPECT_TRUE(laser->get_isActive());
}

TEST_F(Window, BringsNoLightByClicksThatADesktopHasHeldBack)
{
    const zqLaserController* laser = lightLaser();
    press(Qt::Key_Escape);
    takeABreath();
    // All at once, and all where the mouse is by now.
    const QPoint place = Window::place(button("global_toggleLaser"));
    QTest::mouseClick(window, Qt::LeftButton, {}, Window::place(find("text", QString("Test List"))));
    for (int clicks = 0; clicks < 3; ++clicks) {
        QTest::mouseClick(window, Qt::LeftButton, {}, place);
        EXPECT_FALSE(laser->get_isActive()) << clicks;
    }
    takeABreath();
    click(button("global_toggleLaser"));
    EXPECT_TRUE(laser->get_isActive()) << "a hand that means it";
}

TEST_F(Window, KeepsThePowerLowWhenAClickGoesAstray)
{
    zqImageSetup* image = program->core->setup()->multipleProjectors()->projectors()->items().front()->image();
    image->set_brightness(6);
    click(find("text", QString("Test Controls")));
    QQuickItem* power = button("global_power");
    settle(700);
    const QPoint full = place(power, 0.95, 0.7);

    click(find("title", QString("Choice")), 0.5, 0.8);
    clickText("two");
    EXPECT_TRUE(find("displayText", QString("two"))) << "the row isn't where it seems to be";
    click(find("title", QString("Choice")), 0.5, 0.8);
    settle(450);
    QTest::mouseClick(window, Qt::LeftButton, {}, full);
    EXPECT_FALSE(program->core->qmlContextObject()->get_disableKeyInput()) << "the list is still open";
    EXPECT_EQ(image->get_brightness(), 6) << "the click closes a list";
    QTest::mouseClick(window, Qt::LeftButton, {}, full);
    EXPECT_EQ(image->get_brightness(), 6) << "the second one of a double click";
    settle(700);
    static QTouchDevice* screen = QTest::createTouchDevice();
    click(find("title", QString("Choice")), 0.5, 0.8);
    settle(450);
    for (int taps = 0; taps < 2; ++taps) {
        QTest::touchEvent(window, screen).press(0, full, window);
        QTest::touchEvent(window, screen).release(0, full, window);
        EXPECT_EQ(image->get_brightness(), 6) << "a finger " << taps;
    }
    EXPECT_FALSE(program->core->qmlContextObject()->get_disableKeyInput()) << "the list is still open";

    const auto lendsRow = [power, below = power->y()] {
        return power->y() == below;
    };
    QTest::mouseClick(window, Qt::LeftButton, {}, place(find("text", QString("Test List"))));
    ASSERT_TRUE(QTest::qWaitFor([=] { return !lendsRow(); }));
    QTest::mouseClick(window, Qt::LeftButton, {}, place(power, 0.95, 0.7));
    EXPECT_EQ(image->get_brightness(), 6) << "the slider came under the hand";
    settle(700);

    QWindow other;
    other.show();
    for (QWindow* next : std::initializer_list<QWindow*>{&other, window}) {
        next->requestActivate();
        ASSERT_TRUE(QTest::qWaitForWindowActive(next));
    }
    QTest::mouseClick(window, Qt::LeftButton, {}, place(power, 0.95, 0.7));
    EXPECT_EQ(image->get_brightness(), 6) << "it brings the window forward";
    settle(700);
    click(power, 0.95, 0.7);
    EXPECT_GT(image->get_brightness(), 80);
}

TEST_F(Window, TakesADoubleClickForOne)
{
    click(find("text", QString("Test Controls")));
    const QQuickItem* control = find("text", QString("Switch"));
    QTest::mouseDClick(window, Qt::LeftButton, {}, place(control));
    EXPECT_TRUE(control->property("checked").toBool());
    QTest::mouseDClick(window, Qt::LeftButton, {}, place(button("global_bpm")));
    EXPECT_TRUE(find("text", QString("Clear BPM links"))) << "the pop-up stays open";
}

TEST_F(Window, LightsNobodyElseAfterThePreviewOfZones)
{
    click(button("global_settings"));
    click(button("settings_secondLaser"));
    const auto first = quarrix::simulation::pluggedIn().front();
    const zqLaserController* laser = program->core->core()->laserController();
    const auto pullOutSecond = [=] {
        quarrix::simulation::pullOut(quarrix::simulation::pluggedIn().back());
        EXPECT_TRUE(QTest::qWaitFor([=] { return laser->get_connectedDevices() == 1; }));
    };
    const auto showZones = [=](bool isSecondAway = false) {
        lightLaser();
        click(find("text", QString("Safety Zones"), find("objectName", QString("tabs"))));
        ASSERT_TRUE(QTest::qWaitFor([=] { return first->isOutputEnabled(); }));
        if (isSecondAway)
            pullOutSecond();
        click(find("text", QString("Preview")));
        ASSERT_TRUE(QTest::qWaitFor([=] { return !first->isOutputEnabled(); }));
    };
    showZones();
    pullOutSecond();
    EXPECT_TRUE(button("settings_secondLaser")->property("isOn").toBool()) << "the hand would move zones of Laser 1";
    quarrix::simulation::plugIn("SIM-2");
    ASSERT_TRUE(QTest::qWaitFor([=] { return laser->get_connectedDevices() == 2; }));
    EXPECT_FALSE(first->isOutputEnabled());
    clickText("Image");
    EXPECT_FALSE(laser->get_isActive()) << "somebody may stand before Laser 1";
    showZones(true);
    clickText("Image");
    EXPECT_FALSE(laser->get_isActive()) << "nobody stood at the place that was shown";
    quarrix::simulation::plugIn("SIM-2");
    showZones();
    clickText("Test List");
    EXPECT_FALSE(laser->get_isActive());

    click(button("global_settings"));
    pullOutSecond();
    click(button("global_settings"));
    quarrix::simulation::plugIn("SIM-2");
    ASSERT_TRUE(QTest::qWaitFor([=] { return laser->get_connectedDevices() == 2; }));
    click(button("global_settings"));
    EXPECT_TRUE(button("settings_secondLaser")->property("isOn").toBool()) << "those of Laser 1 look the same";
}

TEST_F(Window, OpensPagesThatKnowNoPowerInTheDark)
{
    for (const char* page : {"Pop", "Burn"}) {
        clickText("Test List");
        const zqLaserController* laser = lightLaser();
        clickText(page);
        EXPECT_FALSE(laser->get_isActive()) << page;
        lightLaser();
        EXPECT_TRUE(QTest::qWaitFor([=] { return laser->isAnyResting(); })) << page << " is for one beam";
        clickText("Test List");
        EXPECT_FALSE(laser->get_isActive()) << "Laser 2 would light up";
        clickText(page);
        EXPECT_FALSE(button("global_power")) << page;
        click(button("global_settings"));
        zqTestPatternsSetup* patterns = program->core->setup()->testPatterns();
        patterns->set_currentTestVisualizer(1);
        EXPECT_TRUE(button("global_power")) << "of test patterns over " << page;
        lightLaser();
        patterns->set_currentTestVisualizer(0);
        EXPECT_FALSE(laser->get_isActive()) << "no pattern covers " << page;
        click(button("global_settings"));
    }
}

TEST_F(Window, GoesDarkWhenItForgetsWhatGuardsPeople)
{
    ScriptedDialogs dialogs;
    zqSetup* setup = program->core->setup();
    zqColorSetup* color = setup->multipleProjectors()->projectors()->items().front()->color();
    const std::pair<const char*, std::function<void()>> ways[] = {
        {"white in full power",
            [=] {
                color->askToReset();
            }},
        {"colors that were dimmed in full power",
            [=] {
                color->set_isTtlMode(true);
            }},
        {"no faders",
            [=] {
                setup->restoreColor(true);
            }},
        {"no safety zones, no power limit",
            [] {
                program->core->qmlContextObject()->resetSettings();
            }},
    };
    for (const auto& [what, forget] : ways) {
        const zqLaserController* laser = lightLaser();
        forget();
        EXPECT_FALSE(laser->get_isActive()) << what;
    }
    setup->update_burnPages(true); // as the window was made
}

TEST_F(Window, PassesTheLaserButtonByWhenTabGoesRound)
{
    const QQuickItem* laser = button("global_toggleLaser");
    press(Qt::Key_Tab);
    const QQuickItem* first = window->activeFocusItem();
    int stops = 0;
    do {
        EXPECT_NE(window->activeFocusItem(), laser) << "Space would bring light";
        press(Qt::Key_Tab);
    } while (window->activeFocusItem() != first && ++stops < 200);
    EXPECT_GT(stops, 5);
    EXPECT_LT(stops, 200);
}

TEST_F(Window, MakesTheLaserDarkByAClickWhileAQuestionWaits)
{
    const zqLaserController* laser = lightLaser();
    QQuickItem* laserButton = button("global_toggleLaser");

    zqDialogs::instance()->warn("Title", "It happened");
    settle();
    click(laserButton);
    EXPECT_FALSE(laser->get_isActive());
    for (int clicks = 0; clicks < 2; ++clicks) {
        settle(650);
        click(laserButton);
        EXPECT_FALSE(laser->get_isActive()) << "only darkness gets past the pop-up";
    }
    clickText("Ok");
    EXPECT_FALSE(find("text", QString("It happened")));
}

TEST_F(Window, MakesTheLaserDarkByAClickWhereARowOfAListWasChosen)
{
    const zqLaserController* laser = lightLaser();
    QQuickItem* laserButton = button("global_toggleLaser");
    const auto clickAfterRow = [=] {
        QMetaObject::invokeMethod(
            window, "ignoreClicksAt", Q_ARG(QVariant, QPointF(place(laserButton))), Q_ARG(QVariant, false));
        QTest::mouseClick(window, Qt::LeftButton, {}, place(laserButton));
        return laser->get_isActive();
    };
    EXPECT_FALSE(clickAfterRow());
    takeABreath();
    EXPECT_FALSE(clickAfterRow()) << "it was meant for the row";
    settle(700);
}

TEST_F(Window, SwitchesTheLaserByClicksWhileSomebodyTypes)
{
    const zqLaserController* laser = lightLaser();
    click(find("text", QString("Test Controls")));
    click(find("objectName", QString("field")));
    EXPECT_TRUE(program->core->qmlContextObject()->get_disableKeyInput());
    click(button("global_toggleLaser"));
    EXPECT_FALSE(laser->get_isActive());
    takeABreath();
    click(button("global_toggleLaser"));
    EXPECT_TRUE(laser->get_isActive());
}

TEST_F(Window, MakesTheLaserDarkThoughAMessageTookTheFirstClick)
{
    const zqLaserController* laser = lightLaser();
    const QPoint place = Window::place(button("global_toggleLaser"));
    QTest::mousePress(window, Qt::LeftButton, {}, place);
    zqDialogs::instance()->warn("Title", "It happened");
    QTest::mouseRelease(window, Qt::LeftButton, {}, place);
    settle(300);
    QTest::mouseClick(window, Qt::LeftButton, {}, place);
    EXPECT_FALSE(laser->get_isActive());
    clickText("Ok");
}

TEST_F(Window, StaysDarkWhenAPopupTakesTheKeyOfAHurriedHand)
{
    const zqLaserController* laser = lightLaser();
    QQuickItem* laserButton = button("global_toggleLaser");
    zqDialogs::instance()->warn("Title", "It happened");
    for (int clicks = 0; clicks < 3; ++clicks) {
        settle(400);
        click(laserButton);
    }
    settle(400);
    press(Qt::Key_Escape);
    EXPECT_FALSE(program->core->qmlContextObject()->get_disableKeyInput()) << "it closes the message";
    settle(350);
    click(laserButton);
    EXPECT_FALSE(laser->get_isActive());
}

TEST_F(Window, MakesTheLaserDarkByAClickWhileAFileDialogIsOpen)
{
    const zqLaserController* laser = lightLaser();
    QQuickItem* laserButton = button("global_toggleLaser");

    QTimer::singleShot(500, window, [&] {
        click(laserButton);
        EXPECT_FALSE(laser->get_isActive());
        EXPECT_TRUE(program->core->qmlContextObject()->get_disableKeyInput()) << "the page goes on behind the dialog";
        for (QWidget* widget : QApplication::topLevelWidgets())
            if (auto* dialog = qobject_cast<QFileDialog*>(widget))
                dialog->reject();
    });
    EXPECT_EQ(zqDialogs::instance()->openFile("Test files", "*.svg"), "");
    settle(300);
    EXPECT_FALSE(program->core->qmlContextObject()->get_disableKeyInput());
}

TEST_F(Window, SwitchesTheOutputOffButNotOnWhileTheCableIsOut)
{
    zqLaserController* laser = program->core->core()->laserController();
    ASSERT_TRUE(QTest::qWaitFor([=] { return laser->get_connectedDevices() == 2; }));
    const auto pressEscape = [this] {
        press(Qt::Key_Escape);
    };
    const auto clickButton = [this] {
        click(button("global_toggleLaser"));
    };
    for (const auto& switchOff : std::vector<std::function<void()>>{pressEscape, clickButton}) {
        takeABreath();
        clickButton();
        ASSERT_TRUE(laser->get_isActive());
        laser->update_connectedDevices(0);
        switchOff();
        EXPECT_FALSE(laser->get_isActive());
        takeABreath();
        clickButton();
        press(Qt::Key_Escape, Qt::ShiftModifier);
        EXPECT_FALSE(laser->get_isActive());
        laser->update_connectedDevices(2);
    }
}

/// In the place of the test's own console while it lives.
class OtherConsole
{
public:
    explicit OtherConsole(int console)
    {
        std::fflush(stdout);
        dup2(console, STDOUT_FILENO);
    }
    ~OtherConsole()
    {
        dup2(m_own, STDOUT_FILENO);
        close(m_own);
    }

private:
    int m_own = dup(STDOUT_FILENO);
};

TEST_F(Window, GoesDarkAtOnceWhileNobodyReadsTheConsole)
{
    int unread[2];
    int stopped[2];
    ASSERT_EQ(pipe(unread), 0);
    ASSERT_EQ(openpty(&stopped[0], &stopped[1], nullptr, nullptr, nullptr), 0);
    ASSERT_EQ(tcflow(stopped[1], TCOOFF), 0);
    const auto projector = quarrix::simulation::pluggedIn().front();
    for (const int console : {unread[1], stopped[1]}) {
        const OtherConsole held(console);
        // The quickest of some: a busy machine delays others.
        qint64 quickest = 1000;
        for (int i = 0; i < 5 && quickest > 50; ++i) {
            lightLaser();
            ASSERT_TRUE(QTest::qWaitFor([&] { return projector->isOutputEnabled(); }));
            for (int line = 0; line < 2000; ++line)
                qDebug() << "A line as long as most of them are, so that the pipe is soon full" << line;
            QElapsedTimer clock;
            clock.start();
            QTest::keyClick(window, Qt::Key_Escape);
            ASSERT_TRUE(QTest::qWaitFor([&] { return !projector->isOutputEnabled(); }));
            quickest = std::min(quickest, clock.elapsed());
        }
        EXPECT_LE(quickest, 50) << (console == unread[1] ? "a pipe" : "a terminal");
    }
    for (const int end : {unread[0], unread[1], stopped[0], stopped[1]})
        close(end);
}

TEST_F(Window, LightsTheOnlyProjectorWhereTheUserSaysThatItStands)
{
    const zqLaserController* laser = lightLaser();
    const auto hasProjectors = [=](int count) {
        return QTest::qWaitFor([=] { return laser->get_connectedDevices() == count; });
    };
    const auto second = quarrix::simulation::pluggedIn().back();
    ASSERT_TRUE(QTest::qWaitFor([=] { return second->isOutputEnabled(); }));
    press(Qt::Key_Escape);
    quarrix::simulation::pullOut(quarrix::simulation::pluggedIn().front());
    ASSERT_TRUE(hasProjectors(1));

    takeABreath();
    click(button("global_toggleLaser"));
    clickText("Laser 2");
    EXPECT_FALSE(laser->get_isActive()) << "nobody answers that soon";
    settle(1000);
    clickText("Laser 2");
    EXPECT_TRUE(QTest::qWaitFor([=] { return second->isOutputEnabled(); }));
    press(Qt::Key_Escape);
    takeABreath();
    click(button("global_toggleLaser"));
    EXPECT_TRUE(QTest::qWaitFor([=] { return second->isOutputEnabled(); })) << "the answer holds";
    press(Qt::Key_Escape);

    const auto first = quarrix::simulation::plugIn("SIM-1");
    EXPECT_TRUE(hasProjectors(2));
    takeABreath();
    click(button("global_toggleLaser"));
    settle(1000);
    clickText("Serial number SIM-1");
    EXPECT_TRUE(QTest::qWaitFor([=] { return first->isOutputEnabled(); }));
    press(Qt::Key_Escape);
}

TEST_F(Window, LeavesNoLaserOnWhenItIsClosedAndComesBackWhenTheProgramIsStartedAgain)
{
    const zqLaserController* laser = lightLaser();
    window->close();
    settle();
    EXPECT_FALSE(laser->get_isActive());
    EXPECT_FALSE(window->isVisible());
    emit program->core->apcMiniController()->buttonActivated("global_toggleLaser");
    EXPECT_FALSE(laser->get_isActive()) << "a pad brought light with no window in sight";
    emit program->core->singleInstance()->messageReceived("show");
    settle();
    EXPECT_TRUE(window->isVisible());
    EXPECT_EQ(window->size(), Size);
}

TEST_F(Window, KeepsTheLaserDarkWhileTheScreenIsLocked)
{
    const zqLaserController* laser = lightLaser();
    auto* session = program->core->qmlContextObject()->findChild<zqDesktopSession*>();
    const auto setLocked = [=](bool isLocked) {
        QMetaObject::invokeMethod(session, "setSaverOn", Q_ARG(bool, isLocked));
    };
    const auto touchPad = [this] {
        takeABreath();
        emit program->core->apcMiniController()->buttonActivated("global_toggleLaser");
    };
    click(button("global_bpm")); // a pop-up is open
    setLocked(true);
    EXPECT_FALSE(laser->get_isActive());
    touchPad();
    EXPECT_FALSE(laser->get_isActive()) << "nobody could end it";
    setLocked(false);
    EXPECT_FALSE(laser->get_isActive());
    touchPad();
    EXPECT_TRUE(laser->get_isActive());
}

TEST_F(Window, BringsNoLightByThePadThatIsTouchedForAHotkeyEditor)
{
    const auto* laser = program->core->core()->laserController();
    ASSERT_TRUE(QTest::qWaitFor([=] { return laser->get_connectedDevices() == 2; }));
    const auto touchPad = [] {
        emit program->core->apcMiniController()->buttonActivated("global_toggleLaser");
    };
    program->core->hotkeyManager()->set_isSetMode(true);
    touchPad();
    EXPECT_FALSE(laser->get_isActive());
    program->core->hotkeyManager()->set_isSetMode(false);
    takeABreath();
    touchPad();
    EXPECT_TRUE(laser->get_isActive());
    program->core->hotkeyManager()->set_isSetMode(true);
    touchPad();
    EXPECT_FALSE(laser->get_isActive()) << "darkness is always allowed";
    program->core->hotkeyManager()->set_isSetMode(false);
}

TEST_F(Window, DarkensTheLaserWhileItIsBusy)
{
    const zqLaserController* laser = lightLaser();
    {
        const zqDialogs::Busy busy("Title", "It takes a while");
        settle(400);
        press(Qt::Key_Escape);
        EXPECT_FALSE(laser->get_isActive());
        for (const Qt::Key key : {Qt::Key_Escape, Qt::Key_Return})
            press(key);
        EXPECT_TRUE(program->core->qmlContextObject()->get_disableKeyInput()) << "the user has closed it";
    }
    settle(400);
    EXPECT_FALSE(program->core->qmlContextObject()->get_disableKeyInput());
}

TEST_F(Window, StartsNoBurnWithTheThirdOfQuickClicks)
{
    clickText("Burn");
    lightLaser();
    const QPoint start = place(button("burnMulti_start"));
    const auto clickStart = [=] {
        QTest::mouseClick(window, Qt::LeftButton, {}, start);
        settle();
        return button("burnMulti_start")->property("text").toString();
    };
    clickText("Load Complex Image");
    awaitText("Mandala");
    QTest::mouseDClick(window, Qt::LeftButton, {}, start);
    settle();
    EXPECT_EQ(clickStart(), "Start");
    settle(600);
    EXPECT_EQ(clickStart(), "Pause");
    QTest::mousePress(window, Qt::LeftButton, {}, start);
    QMetaObject::invokeMethod(button("burnMulti_cancel"), "press");
    settle(700);
    QTest::mouseRelease(window, Qt::LeftButton, {}, start);
    settle();
    EXPECT_EQ(button("burnMulti_start")->property("text"), "Start") << "the hand meant \"Pause\"";

    settle(700);
    QTest::mouseDClick(window, Qt::LeftButton, {}, start);
    QMetaObject::invokeMethod(button("burnMulti_cancel"), "press");
    settle(700);
    QMetaObject::invokeMethod(button("burnMulti_start"), "press");
    settle();
    EXPECT_EQ(button("burnMulti_start")->property("text"), "Pause") << "a hotkey means it";
    const QPoint cancel = place(button("burnMulti_cancel"));
    QTest::mousePress(window, Qt::LeftButton, {}, cancel);
    QMetaObject::invokeMethod(button("burnMulti_cancel"), "press"); // it ends under the hand
    settle(700);
    QTest::mouseRelease(window, Qt::LeftButton, {}, cancel);
    EXPECT_EQ(clickStart(), "Start") << "one more try to stop it";
}

TEST_F(Window, GoesOnWithNoBurnWhileTheProjectorIsUnplugged)
{
    clickText("Burn");
    lightLaser();
    clickText("Load Test Pattern");
    click(button("burnMulti_start"));
    for (const auto& projector : quarrix::simulation::pluggedIn()) {
        if (projector->isOutputEnabled()) // the other one waits
            quarrix::simulation::pullOut(projector);
    }
    const QQuickItem* resume = button("burnMulti_start");
    ASSERT_TRUE(QTest::qWaitFor([=] { return resume->property("text") == "Resume"; }));
    EXPECT_FALSE(resume->isEnabled()) << "a hole in the material";
    click(button("burnMulti_cancel"));
    quarrix::simulation::pullOutAll();
    for (const char* projector : {"SIM-1", "SIM-2"})
        quarrix::simulation::plugIn(projector);
}
