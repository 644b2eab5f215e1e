#include "ScriptedDialogs.h"
#include "Settings.h"
#include "TestShell.h"
#include "zqHotkeyManager.h"
#include "zqQmlContextObject.h"

#include <QKeyEvent>
#include <QSignalSpy>
#include <gtest/gtest.h>

struct Page : zqAbstractApp
{
    using zqAbstractApp::zqAbstractApp;
    bool handleKeyPress(QKeyEvent* event) override
    {
        pressed += event->text();
        return true;
    }

    QString pressed;
};

/// The window's context over a core that runs.
class ShellWithCore : public TestShell
{
public:
    ShellWithCore()
    {
        make<zqHotkeyManager>();
        make<zqSoundInputManager>(m_core->soundDeviceManager(), m_core->musicManager());
        auto* manager = new zqBaseAppManager(this);
        setAppManager(manager);
        page = new Page("page", "Page", manager);
        manager->setActiveApp(page);
    }

    Page* page;
};

struct Window : testing::Test
{
    void press(const QString& text)
    {
        QKeyEvent key(QEvent::KeyPress, Qt::Key_A, Qt::NoModifier, text);
        QCoreApplication::sendEvent(&window, &key);
    }

    FreshSettings fresh;
    ShellWithCore shell;
    zqQmlContextObject context{&shell, nullptr};
    QObject window;
};

TEST_F(Window, GivesAKeyToTheFirstWhoWantsIt)
{
    context.setWindow(&window);
    QSignalSpy clicks(&context, &zqQmlContextObject::requestButtonActivate);
    shell.hotkeys->set({"play", zqShortcutItem::BUTTON_TYPE, 0, {}}, "b");
    press("b");
    press("x");
    ASSERT_EQ(clicks.count(), 1);
    EXPECT_EQ(clicks[0][0], "play");
    EXPECT_EQ(shell.page->pressed, "x");

    shell.hotkeyManager()->initShortcutItem("rings");
    shell.hotkeyManager()->set_isSetMode(true);
    press("b");
    EXPECT_EQ(shell.hotkeyManager()->get_shortcut(), "b");
    EXPECT_EQ(clicks.count(), 1);
}

TEST_F(Window, KnowsTheHotkeysOnTheKeyboardsOfOtherCountries)
{
    static constexpr struct
    {
        int key;
        quint32 code;
        Qt::KeyboardModifiers modifiers;
        const char16_t* text;
        const char16_t* meant;
    } Cases[] = {
        {0x0424, 38, {}, u"\u0444", u"a"}, // Russian
        {0x0411, 59, {}, u"\u0431", u","},
        {0x0661, 10, {}, u"\u0661", u"1"}, // Arabic
        {0x00D6, 47, {}, u"\u00f6", u"\u00f6"}, // German
        {Qt::Key_8, 17, Qt::ShiftModifier, u"8", u"8"}, // French
        {Qt::Key_Asterisk, 17, Qt::ShiftModifier, u"*", u""},
    };
    context.setWindow(&window);
    for (const auto& c : Cases) {
        shell.page->pressed.clear();
        QKeyEvent event(QEvent::KeyPress, c.key, c.modifiers, c.code, 0, 0, QString::fromUtf16(c.text));
        QCoreApplication::sendEvent(&window, &event);
        EXPECT_EQ(shell.page->pressed, QString::fromUtf16(c.meant));
    }
}

TEST_F(Window, KeepsKeysFromHotkeysWhileAnyFieldHasThem)
{
    context.setWindow(&window);
    QObject field;
    auto popup = std::make_unique<QObject>();
    QSignalSpy changes(&context, &zqQmlContextObject::disableKeyInputChanged);
    context.holdKeyInput(&field, true);
    context.holdKeyInput(popup.get(), true);
    context.holdKeyInput(&field, false);
    press("x");
    EXPECT_EQ(shell.page->pressed, "") << "the pop-up is still open";
    popup.reset();
    press("x");
    EXPECT_EQ(shell.page->pressed, "x");
    EXPECT_EQ(changes.count(), 2);
}

TEST_F(Window, OffersTheLastNetworkAddressAgain)
{
    ScriptedDialogs dialogs;
    QSignalSpy requests(&context, &zqQmlContextObject::networkLaserRequested);
    dialogs.text = " 10.0.0.7 ";
    context.addNetworkLaser();
    dialogs.text = "  ";
    context.addNetworkLaser();
    EXPECT_EQ(dialogs.offered, "10.0.0.7");
    dialogs.text.reset();
    context.addNetworkLaser();
    ASSERT_EQ(requests.count(), 1);
    EXPECT_EQ(requests[0][0], "10.0.0.7");
}

TEST_F(Window, NamesLettersThatTheLaserCannotDraw)
{
    EXPECT_EQ(context.undrawnLetters("Zürich, мир: 世界 世!", 0), "世 界");
}

TEST(WindowSize, ComesBackUnlessItIsImpossible)
{
    const FreshSettings fresh;
    static constexpr QSize Screen(1920, 1080);
    zqMainWindowLogic(nullptr, Screen).set_width(1200);
    EXPECT_EQ(zqMainWindowLogic(nullptr, Screen).get_width(), 1200);
    for (int stored : {0, 10000}) {
        settings().setValue("mainWindow/width", stored);
        EXPECT_EQ(zqMainWindowLogic(nullptr, Screen).get_width(), 920) << stored;
    }
}

TEST(WindowSize, IsAtFirstAsHighAsItsRowsLike)
{
    const FreshSettings fresh;
    // With a panel at the edge, and a title bar of up to 40 pixels.
    for (const auto& [room, height] : std::map<int, int>{{1052, 730}, {736, 696}, {724, 684}, {676, 636}, {300, 400}})
        EXPECT_EQ(zqMainWindowLogic(nullptr, {1366, room}).get_height(), height) << room;
}

TEST(WindowSize, FitsTheScreenThatThereIs)
{
    const FreshSettings fresh;
    settings().setValue("mainWindow/width", 2500);
    settings().setValue("mainWindow/height", 1300);
    const auto sizeOn = [](QSize screen) {
        const zqMainWindowLogic window(nullptr, screen);
        return QSize(window.get_width(), window.get_height());
    };
    EXPECT_EQ(sizeOn({2560, 1440}), QSize(2500, 1300));
    const QSize onSmall = sizeOn({1366, 768});
    EXPECT_LE(onSmall.width(), 1366);
    EXPECT_LT(onSmall.height(), 768);
    EXPECT_EQ(sizeOn({640, 360}), QSize(920, 400)) << "never less than the window needs";
}
