#include "TestShell.h"
#include "zqButtonHotkeyManager.h"
#include "zqDataDispatcher.h"
#include "zqHotkeyManager.h"
#include "zqLaserController.h"
#include "zqRaveModeHotkeyManager.h"
#include "zqSliderHotkeyManager.h"

#include <QCoreApplication>
#include <QKeyEvent>
#include <QSignalSpy>
#include <gtest/gtest.h>

static const QString ValueType = zqShortcutItem::SLIDER_VALUE_TYPE;

struct HotkeyEditors : testing::Test
{
    template <class Target>
    static bool press(Target& target, int key, const QString& text, Qt::KeyboardModifiers modifiers = {})
    {
        QKeyEvent event(QEvent::KeyPress, key, modifiers, text);
        return QCoreApplication::sendEvent(&target, &event) && event.isAccepted();
    }
    void record(int key, const QString& text)
    {
        QKeyEvent event(QEvent::KeyPress, key, Qt::NoModifier, text);
        editor.setShortcut(&event);
    }

    TestShell shell;
    zqHotkeyManager editor{&shell};
};

TEST_F(HotkeyEditors, RecordTheNextKeyThatCanBeAHotkey)
{
    editor.initShortcutItem("zoom", ValueType);
    editor.setData("80");
    editor.setApcColor(2);
    editor.set_isSetMode(true);
    record(Qt::Key_F1, {});
    record(Qt::Key_Space, " ");
    EXPECT_TRUE(editor.get_isSetMode());
    record(Qt::Key_A, "A");
    EXPECT_FALSE(editor.get_isSetMode());
    EXPECT_EQ(editor.get_shortcut(), "a");
    EXPECT_EQ(shell.hotkeys->getItemByShortcut("a"), zqShortcutItem("zoom", ValueType, 3, "80"));

    // The binding's value stays when only the colour changes.
    editor.reset();
    editor.initShortcutItem("zoom", ValueType);
    EXPECT_EQ(editor.get_color(), 2);
    editor.setApcColor(1);
    EXPECT_EQ(shell.hotkeys->getItemByShortcut("a"), zqShortcutItem("zoom", ValueType, 1, "80"));

    record(Qt::Key_Backspace, "\b");
    EXPECT_FALSE(shell.hotkeys->getItemByShortcut("a").isValid());
}

TEST_F(HotkeyEditors, LeaveItsKeyToTheHandThatWantsDarkness)
{
    const zqShortcutItem laserSwitch("global_toggleLaser", zqShortcutItem::BUTTON_TYPE, 0, {});
    zqLaserController* laser = shell.core()->laserController();
    shell.hotkeys->set(laserSwitch, "l");
    editor.initShortcutItem("rings");
    editor.set_isSetMode(true);
    shell.core()->dataDispatcher()->start();
    laser->togglePlay();
    ASSERT_TRUE(laser->get_isActive());
    record(Qt::Key_L, "l");
    EXPECT_FALSE(laser->get_isActive());
    EXPECT_FALSE(editor.get_isSetMode()) << "a second press may follow";
    EXPECT_EQ(shell.hotkeys->getItemByShortcut("l"), laserSwitch);

    laser->togglePlay();
    editor.set_isSetMode(true);
    laser->switchOff();
    record(Qt::Key_L, "l");
    EXPECT_EQ(shell.hotkeys->getItemByShortcut("l"), laserSwitch) << "one more try";

    record(Qt::Key_L, "l");
    EXPECT_EQ(shell.hotkeys->getItemByShortcut("l").id(), "rings");
}

TEST_F(HotkeyEditors, StoreTheHotkeyEvenWhenThePopupClosesAtOnce)
{
    QObject::connect(&editor, &zqHotkeyManager::isSetModeChanged, [this](bool isOn) {
        if (!isOn)
            editor.reset();
    });
    editor.initShortcutItem("beams", zqShortcutItem::APP_TYPE);
    editor.set_isSetMode(true);
    record(Qt::Key_B, "b");
    EXPECT_EQ(shell.hotkeys->getShortcut("beams", zqShortcutItem::APP_TYPE), "b");
}

TEST_F(HotkeyEditors, TakeOnlyTheChosenInput)
{
    editor.initShortcutItem("rings");
    editor.set_currentInputSource(zqAbstractHotkeyManager::InputSource_Midi);
    record(Qt::Key_A, "a");
    EXPECT_EQ(editor.get_shortcut(), "");
    editor.setShortcut("C#4");
    EXPECT_EQ(editor.get_shortcut(), "c#4");
    record(Qt::Key_Backspace, "\b");
    EXPECT_EQ(editor.get_shortcut(), "");
}

TEST_F(HotkeyEditors, ShowWhenAnotherTargetTakesTheHotkey)
{
    editor.initShortcutItem("rings");
    editor.setShortcut("r");
    shell.hotkeys->set({"beams", zqShortcutItem::APP_TYPE, 0, {}}, "r");
    EXPECT_EQ(editor.get_shortcut(), "");
    EXPECT_EQ(editor.getShortcutTitle(editor.get_shortcut()), "None");
}

TEST_F(HotkeyEditors, SayWhoseHotkeyItWasAndWhatCannotBeOne)
{
    shell.hotkeys->set({"Beams", zqShortcutItem::EFFECT_TYPE, 0, {}}, "b");
    editor.initShortcutItem("rings");
    editor.set_isSetMode(true);
    record(Qt::Key_F5, {});
    EXPECT_TRUE(editor.get_note().startsWith("F5 ")) << editor.get_note().toStdString();
    record(Qt::Key_B, "b");
    EXPECT_EQ(editor.get_note(), "B was the hotkey of \"Beams\" until now");
    editor.set_isSetMode(true);
    record(Qt::Key_C, "c");
    EXPECT_EQ(editor.get_note(), "") << "a free key needs no word";
}

TEST_F(HotkeyEditors, EditTheirOwnKindAgainAfterAReset)
{
    zqRaveModeHotkeyManager playlists(&shell);
    zqSliderHotkeyManager sliders(&shell);
    const auto bind = [](auto& manager, const auto& shortcut) {
        manager.reset();
        manager.initShortcutItem("target");
        manager.set_isSetMode(true);
        manager.setShortcut(shortcut);
        EXPECT_FALSE(manager.get_isSetMode());
    };
    bind(playlists, QString("d1"));
    bind(sliders, uint8_t(48));
    EXPECT_EQ(shell.hotkeys->getShortcut("target", zqShortcutItem::RAVE_TYPE), "d1");
    EXPECT_EQ(shell.hotkeys->getShortcut("target", zqShortcutItem::SLIDER_TYPE), "48");
}

TEST_F(HotkeyEditors, CatchTheKeysOfAWindowForAButton)
{
    zqButtonHotkeyManager buttons(&shell);
    QObject window;
    buttons.setWindow(&window);
    buttons.initShortcutItem("play");
    press(window, Qt::Key_P, "p");
    EXPECT_EQ(buttons.get_shortcut(), "");

    buttons.set_isSetMode(true);
    press(window, Qt::Key_P, "P", Qt::ShiftModifier);
    EXPECT_TRUE(buttons.get_isSetMode());
    press(window, Qt::Key_7, "7", Qt::KeypadModifier);
    EXPECT_EQ(shell.hotkeys->getItemByShortcut("7", zqShortcutItem::BUTTON_TYPE).id(), "play");
}

TEST_F(HotkeyEditors, KnowWhichButtonsCanBePressed)
{
    zqButtonHotkeyManager buttons(&shell);
    QSignalSpy changes(&buttons, &zqButtonHotkeyManager::enabledButtonChanged);
    buttons.setEnabled("play", true);
    buttons.setEnabled("play", true);
    EXPECT_TRUE(buttons.isEnabled("play"));
    buttons.setEnabled("play", false);
    buttons.setEnabled("stop", false);
    EXPECT_EQ(changes.count(), 2);
}

TEST_F(HotkeyEditors, KeepAnIdEnabledWhileOneButtonOffersIt)
{
    zqButtonHotkeyManager buttons(&shell);
    QObject ofOldPage;
    auto ofNewPage = std::make_unique<QObject>();
    buttons.offer(&ofOldPage, "next");
    buttons.offer(ofNewPage.get(), "next");
    buttons.offer(&ofOldPage, "");
    EXPECT_TRUE(buttons.isEnabled("next"));
    buttons.offer(ofNewPage.get(), "back");
    EXPECT_FALSE(buttons.isEnabled("next"));
    ofNewPage.reset();
    EXPECT_FALSE(buttons.isEnabled("back"));
}
