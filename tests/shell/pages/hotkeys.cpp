#include "FakeGroup.h"
#include "Settings.h"
#include "TestShell.h"
#include "zqBaseAppManager.h"
#include "zqVisGroupApp.h"

#include <QKeyEvent>
#include <gtest/gtest.h>

struct PageHotkeys : testing::Test
{
    PageHotkeys()
    {
        manager = new zqBaseAppManager(&shell);
        shell.setAppManager(manager);
        manager->addApp(page);
        manager->addApp(other);
        manager->setActiveApp(page);
        slider.setProperty("bindedTarget", QVariant::fromValue<QObject*>(shell.setup()));
        slider.setProperty("bindedProperty", "zoomValue");
        slider.setProperty("uniqueId", "zoom");
        shell.setup()->sliderManager()->add(&slider);
    }
    void bind(const QString& key, const QString& type, const QString& id, const QString& data = {})
    {
        shell.hotkeys->set({id, type, 0, data}, key);
    }
    bool press(const QString& text, Qt::KeyboardModifiers modifiers = Qt::NoModifier)
    {
        QKeyEvent key(QEvent::KeyPress, text == " " ? Qt::Key_Space : Qt::Key_A, modifiers, text);
        return page->eventFilter(nullptr, &key);
    }

    FreshSettings fresh;
    TestShell shell;
    QObject slider;
    FakeGroup* group = new FakeGroup("rings", "ab");
    zqVisGroupApp* page = new zqVisGroupApp("page", "Page", {group}, nullptr);
    zqAbstractApp* other = new zqAbstractApp("other", "Other", nullptr);
    zqBaseAppManager* manager;
};

TEST_F(PageHotkeys, ActOnPagesVisualizersEffectsAndSliders)
{
    bind("1", zqShortcutItem::VISUALIZER_TYPE, "b");
    bind("2", zqShortcutItem::EFFECT_TYPE, "Spiral");
    bind("3", zqShortcutItem::SLIDER_VALUE_TYPE, "zoom", "80");
    bind("4", zqShortcutItem::APP_TYPE, "other");

    EXPECT_TRUE(press("1"));
    EXPECT_EQ(group->manager()->currentId(), "b");
    EXPECT_TRUE(press("2"));
    EXPECT_EQ(shell.effects->currentFxName(), "Spiral");
    EXPECT_TRUE(press("3"));
    EXPECT_EQ(shell.setup()->get_zoomValue(), 80);
    EXPECT_TRUE(press("4"));
    EXPECT_EQ(manager->currentApp(), other);
}

TEST_F(PageHotkeys, LeaveKeysWhoseTargetCanNotAct)
{
    bind("1", zqShortcutItem::APP_TYPE, "a page that is not built");
    bind("2", zqShortcutItem::VISUALIZER_TYPE, "of another page");
    bind("3", zqShortcutItem::SLIDER_VALUE_TYPE, "zoom", "far");
    bind("4", zqShortcutItem::SLIDER_VALUE_TYPE, "no such slider", "1");
    for (const char* key : {"1", "2", "3", "4"})
        EXPECT_FALSE(press(key)) << key;
}

TEST_F(PageHotkeys, LeaveKeysWithModifiersAlone)
{
    bind("1", zqShortcutItem::VISUALIZER_TYPE, "b");
    for (const auto modifier : {Qt::ShiftModifier, Qt::ControlModifier, Qt::AltModifier, Qt::MetaModifier})
        EXPECT_FALSE(press("1", modifier));
    EXPECT_EQ(group->manager()->currentId(), "a");
    EXPECT_TRUE(press("1", Qt::KeypadModifier));
}

TEST_F(PageHotkeys, LeaveTheSpaceKeyToTheGroup)
{
    EXPECT_TRUE(press(" "));
    EXPECT_FALSE(group->visualizers()["a"].enabled);
    EXPECT_FALSE(press("x"));
}
