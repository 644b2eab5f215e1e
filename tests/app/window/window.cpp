#include "ScriptedDialogs.h"
#include "pages.h"
#include "quarrixsimulation.h"
#include "zqApcMiniController.h"
#include "zqAppCore.h"
#include "zqApplication.h"
#include "zqAutoApp.h"
#include "zqAutoPlayCtrl.h"
#include "zqButtonHotkeyManager.h"
#include "zqCustomFxManager.h"
#include "zqFxManager.h"
#include "zqHotkeyManager.h"
#include "zqLaserController.h"
#include "zqQmlContextObject.h"
#include "zqSettingsWrapper.h"
#include "zqSetup.h"
#include "zqSingleInstance.h"
#include "zqUpdateChecker.h"
#include "zqVisGroupApp.h"

#include <QApplication>
#include <QFileDialog>
#include <QKeyEvent>
#include <QLineEdit>
#include <QMimeData>
#include <QQmlApplicationEngine>
#include <QQuickItem>
#include <QQuickItemGrabResult>
#include <QQuickWindow>
#include <QSignalSpy>
#include <QTemporaryDir>
#include <QTest>
#include <QTimer>
#include <gtest/gtest.h>

#include <memory>

#include <pty.h>
#include <termios.h>
#include <unistd.h>

class TestPage : public zqAbstractApp
{
    Q_OBJECT
    ZQ_RANGE_PROPERTY(int, amount, 5, 0, 10)
public:
    TestPage(const QString& id, const QString& title, const QString& qml, QObject* parent)
        : zqAbstractApp(id, title, parent)
    {
        update_qml("qrc:/qml/" + qml);
        update_hasAutoMode(true);
    }
};

static zqPageTable pagesWithTests()
{
    zqPageTable table = ravelinPages();
    const auto add = [&](const QString& name, const QString& title, const QString& qml, int order) {
        table.pages.push_back({name, order, [=](zqAppManager* m) {
                                   return new TestPage(name, title, qml, m);
                               }});
    };
    add("testListApp", "Test List", "TestListPage.qml", -2);
    add("testControlsApp", "Test Controls", "TestControlsPage.qml", -1);
    return table;
}

/// The whole program without its event loop; one for all tests, as there is one core in a process.
struct Program
{
    Program()
    {
        zqAppPlatform::initResources();
        // As left by a run before.
        appSettings()->setValue("mainWindow/width", 1280);
        appSettings()->setValue("setup/burnPages", true);
        zqAppCore::registerMetaTypes();
        pages.registerMetaTypes();
        QObject::connect(engine.get(), &QQmlEngine::warnings, [this](const QList<QQmlError>& errors) {
            for (const QQmlError& error : errors)
                warnings += error.toString().toStdString() + "\n";
        });
        QObject::connect(core.get(), &zqAppCore::initializationFinished, [this] {
            core->setAppManager(new zqAppManager(pages, core.get()));
            isLoaded = core->initQmlEngine();
        });
        core->initialize();
    }
    /// The window looks at the services until it is gone.
    ~Program()
    {
        zqApplication::deleteWindow(*engine);
        engine.reset();
        EXPECT_EQ(warnings, "");
    }

    std::string warnings; ///< of all QML files
    const zqPageTable pages = pagesWithTests();
    std::unique_ptr<QQmlApplicationEngine> engine = std::make_unique<QQmlApplicationEngine>();
    std::unique_ptr<zqAppCore> core = std::make_unique<zqAppCore>(engine.get(), nullptr);
    bool isLoaded = false;
};

struct Window : testing::Test
{
    static void SetUpTestSuite() { program = std::make_unique<Program>(); }
    static void TearDownTestSuite() { program.reset(); }

    void SetUp() override
    {
        ASSERT_TRUE(program->isLoaded);
        window = qobject_cast<QQuickWindow*>(program->engine->rootObjects().constFirst());
        window->resize(Size);
        window->requestActivate();
        ASSERT_TRUE(QTest::qWaitForWindowActive(window));
    }

    void TearDown() override
    {
        EXPECT_EQ(program->warnings, "");
        program->warnings.clear();
    }

    static void settle(int milliseconds = 60) { QTest::qWait(milliseconds); }

    /// The first visible item whose property has that value; null when there is none.
    template <class Value> QQuickItem* find(const char* property, const Value& value, QQuickItem* below = nullptr) const
    {
        QQuickItem* top = below ? below : window->contentItem();
        if (top->property(property) == QVariant(value))
            return top;
        for (QQuickItem* child : top->childItems())
            if (QQuickItem* found = child->isVisible() ? find(property, value, child) : nullptr)
                return found;
        return nullptr;
    }
    QQuickItem* button(const QString& uniqueId) const { return find("uniqueId", uniqueId); }

    /// At a fraction of the item's size.
    void click(QQuickItem* item, double x = 0.5, double y = 0.5, Qt::MouseButton mouseButton = Qt::LeftButton) const
    {
        ASSERT_TRUE(item);
        QTest::mouseClick(window, mouseButton, {}, place(item, x, y));
        settle();
    }
    /// The laser, switched on by its button.
    const zqLaserController* lightLaser() const
    {
        const zqLaserController* laser = program->core->core()->laserController();
        EXPECT_TRUE(QTest::qWaitFor([=] { return laser->get_connectedDevices() == 2; }));
        click(button("global_toggleLaser"));
        EXPECT_TRUE(laser->get_isActive());
        return laser;
    }
    static QPoint place(const QQuickItem* item, double x = 0.5, double y = 0.5)
    {
        return item->mapToScene({item->width() * x, item->height() * y}).toPoint();
    }
    /// Tiles are built one by one, while the window answers.
    QQuickItem* awaitText(const char* text) const
    {
        QQuickItem* item = nullptr;
        EXPECT_TRUE(QTest::qWaitFor([&] { return (item = find("text", QString(text))) != nullptr; })) << text;
        return item;
    }
    void clickText(const char* text) const { click(awaitText(text)); }
    void press(Qt::Key key, Qt::KeyboardModifiers modifiers = {}) const
    {
        QTest::keyClick(window, key, modifiers);
        settle(10);
    }

    static QString currentPage() { return program->core->currentApp()->appId(); }

    static constexpr QSize Size{1280, 1000}; ///< every page of the list is in sight
    static std::unique_ptr<Program> program;
    QQuickWindow* window = nullptr;
};

std::unique_ptr<Program> Window::program;

TEST_F(Window, ShowsEveryPageAtEverySize)
{
    zqAutoApp* list = program->core->autoApp();
    for (const QSize size : {QSize(920, 400), QSize(1920, 1080)}) {
        window->resize(size);
        for (const QString& id : list->ids()) {
            QMetaObject::invokeMethod(
                window->property("appsStackLayout").value<QObject*>(), "activatePage", Q_ARG(QVariant, id));
            settle();
            EXPECT_EQ(currentPage(), id);
            EXPECT_TRUE(window->title().endsWith(" - " + program->core->currentApp()->title()));
        }
    }
}

static QStringList s_criticalLines;
static QtMessageHandler s_logger;

/// Remembers critical log lines while it lives.
struct CriticalLines
{
    CriticalLines()
    {
        s_criticalLines.clear();
        s_logger = qInstallMessageHandler([](QtMsgType type, const QMessageLogContext& context, const QString& line) {
            if (type == QtCriticalMsg)
                s_criticalLines.append(line);
            if (s_logger)
                s_logger(type, context, line);
        });
    }
    ~CriticalLines() { qInstallMessageHandler(s_logger); }
};

TEST_F(Window, ShowsSomethingOnEveryPageAndInEverySettingsTab)
{
    const CriticalLines critical;
    // Light enough above the bottom bar for a line of text.
    const auto isFilled = [this] {
        auto* pages = window->property("appsStackLayout").value<QQuickItem*>();
        QQuickItem* shown = pages->isVisible() ? pages : find("isSecondLaser", false);
        const auto grab = shown ? shown->grabToImage() : nullptr;
        QSignalSpy isReady(grab.data(), &QQuickItemGrabResult::ready);
        if (!grab || !isReady.wait())
            return false;
        const QImage picture = grab->image();
        int lit = 0;
        for (int y = 0; y < picture.height() - 60; ++y)
            for (int x = 0; x < picture.width(); ++x)
                lit += qGray(picture.pixel(x, y)) > 90;
        return lit > 200;
    };
    for (const zqPageEntry& page : ravelinPages().pages) {
        const QString id = program->core->appManager()->value(page.name).value<zqAbstractApp*>()->appId();
        QMetaObject::invokeMethod(
            window->property("appsStackLayout").value<QObject*>(), "activatePage", Q_ARG(QVariant, id));
        EXPECT_EQ(currentPage(), id);
        EXPECT_TRUE(QTest::qWaitFor(isFilled, 3000)) << id.toStdString() << " stays empty";
    }

    click(button("global_settings"));
    QQuickItem* settings = find("isSecondLaser", false);
    ASSERT_TRUE(settings);
    for (const QString& tab : settings->property("titles").toStringList()) {
        click(find("text", tab, find("objectName", QString("tabs"))));
        EXPECT_TRUE(QTest::qWaitFor(isFilled, 3000)) << tab.toStdString() << " stays empty";
    }
    clickText("Image");
    click(button("global_settings"));
    EXPECT_EQ(s_criticalLines, QStringList());
}

TEST_F(Window, OpensThePageThatIsClickedInTheList)
{
    click(find("text", QString("Test Controls")));
    EXPECT_EQ(currentPage(), "testControlsApp");
    click(find("text", QString("Test List")));
    EXPECT_EQ(currentPage(), "testListApp");

    click(button("global_settings"));
    EXPECT_TRUE(button("image_offset"));
    program->core->autoApp()->setCurrentId("testControlsApp");
    settle();
    EXPECT_EQ(currentPage(), "testControlsApp");
    EXPECT_TRUE(button("image_offset")) << "a step of autoplay closes the settings";
    click(find("text", QString("Test List")));
    EXPECT_FALSE(button("image_offset"));
}

TEST_F(Window, SwitchesTheLaserByButtonAndKeys)
{
    const zqLaserController* laser = lightLaser();

    // Also while the user types, darkness is one key away.
    click(find("text", QString("Test Controls")));
    click(find("objectName", QString("field")));
    EXPECT_TRUE(program->core->qmlContextObject()->get_disableKeyInput());
    press(Qt::Key_Escape);
    EXPECT_FALSE(laser->get_isActive());

    click(button("global_toggleLaser"), 0.5, 3);
    EXPECT_FALSE(program->core->qmlContextObject()->get_disableKeyInput());
    QTest::keyPress(window, Qt::Key_Shift);
    EXPECT_TRUE(window->property("isShiftPressed").toBool()) << "the window lost the keys";
    QTest::keyRelease(window, Qt::Key_Shift);
    press(Qt::Key_Escape, Qt::ShiftModifier);
    EXPECT_TRUE(laser->get_isActive());
    press(Qt::Key_Escape, Qt::ShiftModifier);
    EXPECT_FALSE(laser->get_isActive()) << "the hand is still on Shift";
    press(Qt::Key_Escape, Qt::ShiftModifier);
    QTest::mouseMove(window, place(button("global_next")));
    settle(600);
    press(Qt::Key_Escape);
    EXPECT_FALSE(laser->get_isActive()) << "a tool tip shows";
    press(Qt::Key_Escape, Qt::ShiftModifier);
    click(button("global_bpm"));
    press(Qt::Key_Escape);
    EXPECT_FALSE(laser->get_isActive()) << "a pop-up is open";
    settle(300);
    EXPECT_FALSE(program->core->qmlContextObject()->get_disableKeyInput()) << "the same key closes it";
}

TEST_F(Window, TakesTheKeysBackFromAFieldWhosePageIsLeft)
{
    const auto isTyping = [] {
        return program->core->qmlContextObject()->get_disableKeyInput();
    };
    click(find("text", QString("Test Controls")));
    const QQuickItem* field = find("objectName", QString("field"));
    click(find("objectName", QString("field")));
    zqDialogs::instance()->warn("Title", "It happened");
    settle(400);
    clickText("Ok");
    settle(400);
    EXPECT_TRUE(field->hasActiveFocus()) << "a message ends the typing";

    program->core->autoApp()->setCurrentId("testListApp");
    settle();
    EXPECT_FALSE(isTyping());
    program->core->autoApp()->setCurrentId("testControlsApp");
    settle();
    EXPECT_FALSE(isTyping());
}

TEST_F(Window, MakesTheLaserDarkByAClickWhileAQuestionWaits)
{
    const zqLaserController* laser = lightLaser();
    QQuickItem* laserButton = button("global_toggleLaser");

    zqDialogs::instance()->warn("Title", "It happened");
    settle();
    click(laserButton);
    EXPECT_FALSE(laser->get_isActive());
    click(laserButton);
    EXPECT_FALSE(laser->get_isActive()) << "only darkness gets past the pop-up";
    clickText("Ok");
    EXPECT_FALSE(find("text", QString("It happened")));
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
        clickButton();
        ASSERT_TRUE(laser->get_isActive());
        laser->update_connectedDevices(0);
        switchOff();
        EXPECT_FALSE(laser->get_isActive());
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
    zqLaserController* laser = program->core->core()->laserController();
    const auto hasProjectors = [=](int count) {
        return QTest::qWaitFor([=] { return laser->get_connectedDevices() == count; });
    };
    ASSERT_TRUE(hasProjectors(2));
    const auto only = quarrix::simulation::pluggedIn().front();
    quarrix::simulation::pullOut(quarrix::simulation::pluggedIn().back());
    ASSERT_TRUE(hasProjectors(1));
    EXPECT_FALSE(laser->get_isSecondTaken());

    emit laser->placeWanted();
    settle(400);
    clickText("Laser 2");
    EXPECT_TRUE(laser->get_isSecondTaken());
    EXPECT_TRUE(QTest::qWaitFor([=] { return only->isOutputEnabled(); }));
    press(Qt::Key_Escape);
    quarrix::simulation::plugIn("SIM-2");
    EXPECT_TRUE(hasProjectors(2));
}

TEST_F(Window, StacksItsMessagesAndClearsThemTogether)
{
    const QStringList messages{"First", "Second", "Third", "Fourth"};
    for (const QString& message : messages)
        program->core->notificationManager()->showToast(message);
    for (const QString& message : messages)
        EXPECT_TRUE(find("text", message)) << message.toStdString();
    EXPECT_TRUE(QTest::qWaitFor([this] { return !find("text", QString("First")); }, 20000));
    EXPECT_FALSE(find("text", QString("Fourth")));
}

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
    touchPad();
    EXPECT_TRUE(laser->get_isActive());
    program->core->hotkeyManager()->set_isSetMode(true);
    touchPad();
    EXPECT_FALSE(laser->get_isActive()) << "darkness is always allowed";
    program->core->hotkeyManager()->set_isSetMode(false);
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

TEST_F(Window, StepsThroughThePagesListWithTheArrowKeys)
{
    click(find("text", QString("Test List")));
    QQuickItem* page = find("chosen", 1);
    ASSERT_TRUE(page);
    press(Qt::Key_Down);
    press(Qt::Key_Down);
    press(Qt::Key_Up);
    EXPECT_EQ(page->property("chosen").toInt(), 2);

    click(find("text", QString("delta")));
    EXPECT_EQ(page->property("chosen").toInt(), 3);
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
    QSignalSpy next(program->core->autoPlayCtrl()->global(), &zqAutoPlay::nextTriggered);
    QSignalSpy effects(program->core->fxManager(), &zqFxManager::currentGroupChanged);
    for (const char* page : {"Draw", "Dancers"}) {
        click(find("text", QString(page)));
        next.clear();
        QQuickItem* power = button("global_power");
        const double before = power->property("value").toDouble();
        power->forceActiveFocus(Qt::TabFocusReason);
        press(Qt::Key_Left);
        EXPECT_LT(power->property("value").toDouble(), before) << page;
        press(Qt::Key_Right);
        EXPECT_EQ(power->property("value").toDouble(), before) << page;

        button("global_next")->forceActiveFocus(Qt::TabFocusReason);
        press(Qt::Key_Space);
        EXPECT_EQ(next.count(), 1) << page;
        press(Qt::Key_Escape);
        press(Qt::Key_Space);
        EXPECT_EQ(next.count(), 1) << page << " has its keys back";
        press(Qt::Key_Space);
    }
    EXPECT_EQ(effects.count(), 0) << "the arrow keys draw new effects otherwise";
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
    clickText("Assign Control");
    press(Qt::Key_Backspace); // means the control, not the key
    clickText("Ok");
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
    const auto* copy = place->property("item").value<QQuickItem*>();
    slider->setProperty("value", 4);
    EXPECT_EQ(copy->property("value"), 4);
    drag(copy, slider);
    EXPECT_EQ(sliders->get_manualSliderIds(), QStringList());
}

TEST_F(Window, AsksItsQuestionsInPopups)
{
    zqDialogs* dialogs = zqDialogs::instance();
    const auto answerWith = [this](const std::function<void()>& act) {
        QTimer::singleShot(400, window, act);
    };
    answerWith([&] {
        EXPECT_FALSE(dialogs->confirm("Title", "Sure?")) << "a pad that is pressed again asked a second time";
        clickText("Yes");
    });
    EXPECT_TRUE(dialogs->confirm("Title", "Sure?"));
    answerWith([this] { press(Qt::Key_Return); });
    EXPECT_FALSE(dialogs->confirm("Title", "Sure?", false));
    answerWith([this] { press(Qt::Key_Return); });
    EXPECT_TRUE(dialogs->confirm("Title", "Sure?", true));

    answerWith([this] {
        EXPECT_TRUE(program->core->qmlContextObject()->get_disableKeyInput());
        for (const Qt::Key key : {Qt::Key_N, Qt::Key_E, Qt::Key_W, Qt::Key_Return})
            press(key);
    });
    EXPECT_EQ(dialogs->askText("Title", "Name", "old"), QString("new"));
    answerWith([this] { press(Qt::Key_Escape); });
    EXPECT_FALSE(dialogs->askText("Title", "Name", "old"));

    // From a click on a button of the same window, whose delivery waits for the answer.
    clickText("Import");
    clickText("Playlists");
    dialogs->warn("Title", "It happened");
    settle(400);
    EXPECT_TRUE(find("text", QString("It happened")));
    clickText("Ok");
    settle(400);
    EXPECT_FALSE(find("text", QString("It happened")));
    EXPECT_FALSE(program->core->qmlContextObject()->get_disableKeyInput());
}

TEST_F(Window, OffersAnUpdateNeitherInAShowNorInAMatch)
{
    const auto isAsked = [this] {
        emit program->core->updateChecker()->updateAvailable("9.9", {});
        settle(300);
        return program->core->qmlContextObject()->get_disableKeyInput();
    };
    lightLaser();
    EXPECT_FALSE(isAsked());
    click(button("global_toggleLaser"));

    clickText("Games");
    press(Qt::Key_Return);
    press(Qt::Key_Return);
    EXPECT_FALSE(isAsked());
    click(button("gameTab_togglePlay"));
    EXPECT_TRUE(isAsked());
    clickText("No");
    settle(300);
    click(button("global_back"));
}

TEST_F(Window, AsksForFilesWhereTheLastOnesWere)
{
    const QTemporaryDir folder;
    const QString path = folder.filePath("cat.svg");
    ASSERT_TRUE(QFile(path).open(QIODevice::WriteOnly));
    QStringList starts;
    // It closes every dialog that may appear, so that none waits for ever.
    QTimer user;
    QObject::connect(&user, &QTimer::timeout, [&] {
        for (QWidget* widget : QApplication::topLevelWidgets()) {
            auto* dialog = qobject_cast<QDialog*>(widget);
            if (!dialog || !dialog->isVisible())
                continue;
            if (auto* files = qobject_cast<QFileDialog*>(dialog)) {
                starts += files->directory().path();
                files->findChild<QLineEdit*>("fileNameEdit")->setText(path);
            }
            dialog->done(QDialog::Accepted);
        }
    });
    user.start(100);
    for (int i = 0; i < 2; ++i)
        EXPECT_EQ(zqDialogs::instance()->openFile("Test files", "*.svg"), path);
    EXPECT_EQ(starts, QStringList({QDir::homePath(), folder.path()}));
    appSettings()->remove("fileDialogs");
}

TEST_F(Window, ImportsWhatIsDropped)
{
    const QTemporaryDir folder;
    QFile drawing(folder.filePath("cat.svg"));
    ASSERT_TRUE(drawing.open(QIODevice::WriteOnly));
    drawing.write("<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 9 9'><path stroke='red' d='M0 5H9'/></svg>");
    drawing.close();

    clickText("Import");
    const QPoint middle = place(awaitText("Import folder with SVG animation"));
    QMimeData files;
    files.setUrls({QUrl::fromLocalFile(drawing.fileName())});
    QDragEnterEvent enter(middle, Qt::CopyAction, &files, Qt::LeftButton, {});
    QCoreApplication::sendEvent(window, &enter);
    QDropEvent drop(middle, Qt::CopyAction, &files, Qt::LeftButton, {});
    QCoreApplication::sendEvent(window, &drop);
    ASSERT_TRUE(QTest::qWaitFor([] { return currentPage() == "playlistsApp"; }));
    zqVisGroup* imported = static_cast<zqVisGroupApp*>(program->core->currentApp())->get_visGroup();
    EXPECT_EQ(imported->manager()->currentVisualizeItem().name, "cat");
    imported->clear();
    click(button("global_back"));
}

TEST_F(Window, LetsTheUserEndLongWork)
{
    zqDialogs::Busy busy("Importing", "a.svg");
    settle(300);
    EXPECT_FALSE(find("text", QString("Cancel"))) << "short work can't be ended";
    busy.showProgress("File 1 of 2", 0.5);
    EXPECT_FALSE(busy.isCancelled());
    clickText("Cancel");
    EXPECT_TRUE(busy.isCancelled());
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

TEST_F(Window, GivesAButtonAHotkeyThatClicksIt)
{
    QSignalSpy next(program->core->autoPlayCtrl()->global(), &zqAutoPlay::nextTriggered);
    click(button("global_next"), 0.5, 0.5, Qt::RightButton);
    clickText("Assign Hotkey");
    press(Qt::Key_Escape);
    EXPECT_FALSE(program->core->buttonHotkeyManager()->get_isSetMode());
    settle(300);
    click(button("global_next"), 0.5, 0.5, Qt::RightButton);
    clickText("Assign Hotkey");
    press(Qt::Key_K);
    EXPECT_EQ(next.count(), 0) << "the key is recorded and does nothing else";
    EXPECT_TRUE(find("text", QString("K")));
    clickText("Ok");
    settle(300);
    press(Qt::Key_K);
    EXPECT_EQ(next.count(), 1);
    QKeyEvent repetition(QEvent::KeyPress, Qt::Key_K, {}, "k", true);
    QCoreApplication::sendEvent(window, &repetition);
    EXPECT_EQ(next.count(), 1) << "a key that is held clicks once";

    click(button("global_next"), 0.5, 0.5, Qt::RightButton);
    press(Qt::Key_Backspace);
    clickText("Ok");
    settle(300);
    press(Qt::Key_K);
    EXPECT_EQ(next.count(), 1) << "taken away";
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

TEST_F(Window, LetsThePageWaitWhileItIsClosed)
{
    clickText("Games");
    press(Qt::Key_Return);
    press(Qt::Key_Return);
    const QQuickItem* start = button("gameTab_togglePlay");
    ASSERT_TRUE(start);
    ASSERT_EQ(start->property("text"), "Pause Game");

    window->close();
    EXPECT_TRUE(QTest::qWaitFor([=] { return start->property("text") == "Resume Game"; }));
    emit program->core->singleInstance()->messageReceived("show");
    EXPECT_TRUE(program->core->currentApp()->get_isActive());
    EXPECT_EQ(start->property("text"), "Resume Game");

    zqPlayMode* autoplay = program->core->autoPlayCtrl()->playMode();
    autoplay->enableAutoplay();
    window->close();
    EXPECT_FALSE(program->core->currentApp()->get_isActive());
    EXPECT_FALSE(autoplay->get_isPlaying()) << "the next page would be heard";
    emit program->core->singleInstance()->messageReceived("show");
    click(button("global_back"));

    clickText("Burn");
    window->close();
    EXPECT_TRUE(program->core->currentApp()->get_isActive()) << "a burn would lose its place";
    emit program->core->singleInstance()->messageReceived("show");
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

TEST_F(Window, HasAnIconOfEveryEffect)
{
    for (const zqFxGroup* group : program->core->fxManager()->groups()->items()) {
        EXPECT_FALSE(group->get_icon().isEmpty()) << group->get_title().toStdString();
        for (const zqFxItem* effect : group->effectsModel()->items())
            EXPECT_FALSE(effect->get_icon().isEmpty()) << effect->get_name().toStdString();
    }
}

TEST_F(Window, LeavesATabLitThatIsClickedAgain)
{
    clickText("Visualizers");
    QQuickItem* tab = awaitText("Random");
    const QVariant unlit = tab->property("foreground");
    for (int clicks = 0; clicks < 3; ++clicks) {
        click(tab);
        EXPECT_NE(tab->property("foreground"), unlit) << clicks;
    }
}

TEST_F(Window, PutsAnEffectTogetherByDragging)
{
    ScriptedDialogs dialogs;
    dialogs.text = "My Beams";
    clickText("Visualizers");
    clickText("Saved");
    click(button("effects_new"));
    QQuickItem* parts = find("buttonId", QString("customEffect_remove"));
    const auto drag = [&](const char* effect) {
        QQuickItem* tile = awaitText(effect);
        ASSERT_TRUE(tile && parts);
        QTest::mousePress(window, Qt::LeftButton, {}, place(tile));
        QTest::mouseMove(window, place(tile) + QPoint(0, 60));
        QTest::mouseMove(window, place(parts));
        QTest::mouseRelease(window, Qt::LeftButton, {}, place(parts));
        settle();
    };
    drag("3D Column");
    drag("3D Cube A");
    EXPECT_TRUE(program->core->fxManager()->get_isBlocked());

    clickText("Visualizers");
    EXPECT_FALSE(button("customEffect_save"));
    dialogs.yes = false;
    dialogs.meanwhile = [this] {
        EXPECT_TRUE(button("customEffect_save")) << "the user can't see what would be lost";
    };
    QMetaObject::invokeMethod(window, "quit");
    EXPECT_FALSE(dialogs.meanwhile) << "nobody asked";
    dialogs.yes = true;
    settle();

    click(button("customEffect_save"));
    EXPECT_FALSE(program->core->fxManager()->get_isBlocked());
    EXPECT_EQ(
        zqCustomFxManager::instance()->findItem("My Beams").enabledFilters, QStringList({"3D Column", "3D Cube A"}));

    clickText("My Beams");
    EXPECT_EQ(program->core->fxManager()->currentFxName(), "My Beams");
    click(button("effects_remove"));
    EXPECT_FALSE(find("text", QString("My Beams")));
}

TEST_F(Window, RenamesAPlaylistFromItsMenu)
{
    ScriptedDialogs dialogs;
    clickText("Playlists");
    dialogs.text = "Party";
    click(button("playlistsApp_createCustomGroup"));
    click(awaitText("Party"), 0.5, 0.5, Qt::RightButton);
    dialogs.text = "Night";
    clickText("Rename");
    EXPECT_EQ(dialogs.offered, "Party");
    clickText("Night");
    EXPECT_FALSE(find("text", QString("Party")));

    click(button("global_back"));
    click(button("playlistsApp_removeCurrentGroup"));
    EXPECT_FALSE(find("text", QString("Night")));
}

TEST_F(Window, SavesSeveralRandomEffectsAsOne)
{
    const zqFxManager* effects = program->core->fxManager();
    clickText("Visualizers");
    clickText("Random");
    const QStringList running = effects->get_currentGroup()->get_appliedFxNames();
    EXPECT_EQ(running.size(), 2);
    click(button("effects_save"));
    clickText("Assign Hotkey");
    press(Qt::Key_J);
    clickText("Ok");
    settle(300);
    EXPECT_EQ(zqCustomFxManager::instance()->findItem("Multi 1").enabledFilters, running);
    EXPECT_EQ(program->core->shortcutManager()->getShortcut("Multi 1", zqShortcutItem::EFFECT_TYPE), "j");
    EXPECT_EQ(effects->groups()->last()->effectsModel()->count(), 1);
    press(Qt::Key_J);
    EXPECT_EQ(effects->currentFxName(), "Multi 1");
    press(Qt::Key_Right);
    EXPECT_EQ(effects->currentFxName(), "");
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

TEST_F(Window, ShowsThePreviewAloneInFullScreen)
{
    clickText("Test List");
    clickText("alpha");
    const QQuickItem* list = find("chosen", 0);
    ASSERT_TRUE(list);
    window->setPosition(30, 40);
    const QRect before = window->geometry();
    click(button("global_fullscreenSimulator"));
    EXPECT_EQ(window->visibility(), QWindow::FullScreen);

    QSignalSpy next(program->core->autoPlayCtrl()->global(), &zqAutoPlay::nextTriggered);
    click(button("global_next"));
    EXPECT_EQ(next.count(), 0) << "the window behind takes no click";
    emit program->core->qmlContextObject()->requestButtonActivate("global_next");
    EXPECT_EQ(next.count(), 1) << "but hotkeys";
    press(Qt::Key_Down);
    EXPECT_EQ(list->property("chosen"), 1) << "and arrow keys";

    emit program->core->singleInstance()->messageReceived("show");
    EXPECT_EQ(window->visibility(), QWindow::FullScreen);
    const zqProjectionSetup* projection = program->core->setup()->projection();
    EXPECT_TRUE(projection->get_isGridVisible());
    click(button("fullscreen_exit"));
    EXPECT_FALSE(button("fullscreen_exit"));
    EXPECT_FALSE(projection->get_isGridVisible());
    EXPECT_EQ(window->geometry(), before);
}

TEST_F(Window, IsMaximizedAgainAfterFullScreen)
{
    window->showMaximized();
    settle();
    press(Qt::Key_F11);
    EXPECT_EQ(window->visibility(), QWindow::FullScreen);
    press(Qt::Key_F11);
    EXPECT_EQ(window->visibility(), QWindow::Maximized);
    const auto isRemembered = [] {
        return appSettings()->value("mainWindow/isMaximized").toBool();
    };
    EXPECT_TRUE(isRemembered());
    window->showNormal();
    EXPECT_FALSE(isRemembered());
}

#include "window.moc"
