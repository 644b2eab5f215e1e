#include "ScriptedDialogs.h"
#include "Settings.h"
#include "TestShell.h"
#include "zqCustomFxEditor.h"
#include "zqCustomFxManager.h"
#include "zqFilterManager.h"
#include "zqVisGroup.h"
#include "zqVisualizer.h"

#include <QSignalSpy>
#include <gtest/gtest.h>

static const QStringList Two{"Stripe", "Diffract"};

/// Where a point at 0.8 comes to lie; Beat Zoom brings it nearer to the middle while nothing plays.
static float processed(zqFilter& filter)
{
    zqVertex point(0.8f, 0, 1, 1, 1);
    filter.process(point);
    return point.x();
}

struct CustomEffects : testing::Test
{
    /// The store lives as long as the program.
    ~CustomEffects() override
    {
        dialogs.yes = true;
        while (!store->items().isEmpty())
            store->remove(store->items().first().name);
    }

    FreshSettings fresh;
    ScriptedDialogs dialogs;
    zqCustomFxManager* store = zqCustomFxManager::instance();
    TestShell shell;
    zqFxGroup* saved = shell.effects->groups()->last();
};

TEST_F(CustomEffects, AreNamedByThemselves)
{
    store->add(zqCustomFxItem{"multi 2", Two});
    EXPECT_EQ(store->add(Two), "Multi 1");
    EXPECT_EQ(store->get_newName(), "Multi 3");
    EXPECT_EQ(store->findItem(Two), "multi 2");
    EXPECT_EQ(store->findItem(QStringList({"Diffract", "Stripe"})), "");
}

TEST_F(CustomEffects, ComeBackAfterARestart)
{
    store->add(Two);
    store->add(QStringList{"Multi 1", "Wavy"});
    settings().setValue("customFX/1/enabledEffects/2/id", "an effect of former times");
    const zqCustomFxManager restarted;
    EXPECT_EQ(restarted.findItem("Multi 1").enabledFilters, QStringList("Stripe"));
    EXPECT_EQ(restarted.findItem("Multi 2").enabledFilters, QStringList({"Stripe", "Diffract", "Wavy"}))
        << "saved effects are taken apart";
}

TEST_F(CustomEffects, OfAnOlderVersionAreReadUntilSomethingIsSaved)
{
    settings().setValue("global_fx/customFX/size", 1);
    settings().setValue("global_fx/customFX/1/id", "Old");
    EXPECT_TRUE(zqCustomFxManager().findItem("Old").isValid());
    store->add(Two);
    store->remove("Multi 1");
    EXPECT_FALSE(zqCustomFxManager().findItem("Old").isValid());
}

TEST_F(CustomEffects, AskForAFreeName)
{
    struct PatientDialogs : ScriptedDialogs
    {
        std::optional<QString> askText(const QString&, const QString& label, const QString&) override
        {
            labels += label.startsWith("Effect with") ? '!' : '?';
            return answers.isEmpty() ? std::optional<QString>() : answers.takeFirst();
        }
        QStringList answers;
        QString labels;
    } patient;
    store->add(Two);
    patient.answers = QStringList{"Wavy", "Multi 1", "wavy"};
    EXPECT_EQ(store->askForNewName(), "wavy");
    EXPECT_EQ(patient.labels, "?!!");
    EXPECT_EQ(store->askForNewName(), "") << "cancelled";
}

TEST_F(CustomEffects, LoseNoOtherWhenOneIsRemovedTwice)
{
    struct TwiceAsked : ScriptedDialogs
    {
        bool confirm(const QString&, const QString&) override
        {
            if (std::exchange(isFirst, false))
                zqCustomFxManager::instance()->remove("Multi 1");
            return true;
        }
        bool isFirst = true;
    } twice;
    store->add(Two);
    store->add(QStringList{"Spiral"});
    store->remove("Multi 1");
    ASSERT_EQ(store->items().size(), 1);
    EXPECT_EQ(store->items().first().name, "Multi 2");
}

TEST_F(CustomEffects, KeepPlaceHotkeyAndVisualizersUnderANewName)
{
    store->add(Two);
    store->add(QStringList("Wavy"));
    shell.hotkeys->set({"Multi 1", zqShortcutItem::EFFECT_TYPE, 0, {}}, "k");
    saved->effectsModel()->at(0)->set_isAutoEnabled(false);
    saved->setCurrentEffect("Multi 1");
    zqVisGroup shapes("shapes", nullptr);
    shapes.addVisualizer({"Ring", "Ring", std::make_shared<zqVisualizer>()});
    shapes.manager()->setVisFx("Ring", "Multi 1");

    dialogs.text = "Beams";
    store->rename("Multi 1");
    EXPECT_EQ(shapes.visualizers()["Ring"].fx, "Beams");
    const zqFxItem* item = saved->effectsModel()->at(0);
    EXPECT_EQ(item->get_name(), "Beams");
    EXPECT_EQ(item->get_shortcut(), "K");
    EXPECT_EQ(saved->get_appliedFxShortName(), "Beams");
    EXPECT_EQ(saved->get_appliedFxNames(), Two);

    const zqFxManager restarted("global_fx", nullptr);
    EXPECT_EQ(restarted.groups()->last()->effectsModel()->count(), 2);
    EXPECT_EQ(restarted.groups()->last()->effectsModel()->at(0)->get_name(), "Beams");
    EXPECT_FALSE(restarted.groups()->last()->effectsModel()->at(0)->get_isAutoEnabled());
}

TEST_F(CustomEffects, LeaveNothingToTheNextOneOfTheirName)
{
    store->add(Two);
    shell.hotkeys->set({"Multi 1", zqShortcutItem::EFFECT_TYPE, 0, {}}, "k");
    zqVisGroup shapes("shapes", nullptr);
    shapes.addVisualizer({"Ring", "Ring", std::make_shared<zqVisualizer>()});
    shapes.manager()->setVisFx("Ring", "Multi 1");
    saved->effectsModel()->at(0)->set_isAutoEnabled(false);
    store->remove("Multi 1");

    store->add(Two);
    EXPECT_EQ(saved->effectsModel()->at(0)->get_name(), "Multi 1");
    EXPECT_TRUE(saved->effectsModel()->at(0)->get_isAutoEnabled());
    EXPECT_EQ(saved->effectsModel()->at(0)->get_shortcut(), "");
    EXPECT_EQ(shapes.visualizers()["Ring"].fx, "");
}

TEST_F(CustomEffects, OfContentEndWithItAfterTheyWereRenamedOrRemoved)
{
    store->add(Two);
    store->add(QStringList("Wavy"));
    shell.effects->set_isEnabled(true);
    shell.effects->followContent("Multi 1");
    dialogs.text = "Beams";
    store->rename("Multi 1");
    EXPECT_EQ(shell.effects->currentFxName(), "Beams");
    shell.effects->followContent("");
    EXPECT_EQ(shell.runningEffects(), QStringList("No Effect"));

    shell.effects->followContent("Beams");
    store->remove("Beams");
    EXPECT_EQ(shell.runningEffects(), QStringList("No Effect"));

    // What the user chose before follows its new name, too.
    shell.effects->setCurrentEffect("Multi 2");
    shell.effects->followContent("Spiral");
    dialogs.text = "Mine";
    store->rename("Multi 2");
    shell.effects->followContent("");
    EXPECT_EQ(shell.effects->currentFxName(), "Mine");
}

TEST_F(CustomEffects, RunAsOneEffectOfAChain)
{
    store->add(QStringList{"Beat Zoom 1", "Color Drop"});
    zqChainFilter chain;
    EXPECT_FALSE(chain.addFilter("Multi 1"));
    EXPECT_EQ(chain.filterNames(), QStringList("Multi 1"));
    EXPECT_TRUE(chain.isMusicAware());
    EXPECT_LT(processed(chain), 0.8f);
}

TEST_F(CustomEffects, ChangeWhileTheyRun)
{
    store->add(Two);
    saved->setCurrentEffect("Multi 1");
    store->edit({"Multi 1", {"Wavy"}});
    EXPECT_EQ(saved->get_appliedFxNames(), QStringList("Wavy"));
    EXPECT_TRUE(saved->get_isMusicAwareFilter());
    store->remove("Multi 1");
    EXPECT_EQ(saved->effectsModel()->count(), 0);
    EXPECT_EQ(saved->get_appliedFxShortName(), "No Effect");
}

TEST_F(CustomEffects, ShareTheirGroupWithEffectsThatHaveAHotkey)
{
    const zqShortcutItem plain{"Spiral", zqShortcutItem::EFFECT_TYPE, 0, {}};
    const auto count = [this] {
        return saved->effectsModel()->count();
    };
    shell.hotkeys->set(plain, "a");
    EXPECT_EQ(count(), 1);
    shell.hotkeys->set(plain, "b");
    shell.hotkeys->set({"Spiral", zqShortcutItem::EFFECT_TYPE, 3, {}}, "b");
    EXPECT_EQ(count(), 1);
    EXPECT_EQ(saved->effectsModel()->at(0)->get_shortcut(), "B");
    shell.hotkeys->reset("Spiral", zqShortcutItem::EFFECT_TYPE);
    EXPECT_EQ(count(), 0);
    shell.hotkeys->set({"Saved elsewhere", zqShortcutItem::EFFECT_TYPE, 0, {}}, "c");
    EXPECT_EQ(count(), 0);
}

struct CustomEffectEditor : CustomEffects
{
    void add(const QStringList& effects)
    {
        for (const QString& effect : effects)
            editor.addNew(editor.effectsModel()->indexOf(effect));
    }

    zqCustomFxEditor editor{nullptr};
    const zqCustomEffectModel* composition = editor.newEffectsModel();
};

TEST_F(CustomEffectEditor, HasTheOutputWhileItIsActive)
{
    const auto installed = [this] {
        return shell.core()->filterManager()->globalFilter();
    };
    shell.effects->set_isEnabled(true);
    const zqFilter* effects = installed();
    editor.set_isActive(true);
    EXPECT_TRUE(shell.effects->get_isBlocked());
    EXPECT_EQ(processed(*installed()), 0.8f);
    add({"Beat Zoom 1"});
    EXPECT_LT(processed(*installed()), 0.8f);

    // A test pattern comes between.
    const QObject pattern;
    shell.effects->block(&pattern, true);
    EXPECT_EQ(installed(), nullptr);
    shell.effects->block(&pattern, false);
    EXPECT_LT(processed(*installed()), 0.8f);
    EXPECT_TRUE(shell.effects->get_isBlocked());

    editor.set_isActive(false);
    EXPECT_FALSE(shell.effects->get_isBlocked());
    EXPECT_EQ(installed(), effects);
}

TEST_F(CustomEffectEditor, SavesANewEffectAndEditsAnOldOne)
{
    EXPECT_FALSE(editor.save()) << "nothing to save";
    add({"Wavy", "Stripe", "Wavy", "unknown"});
    editor.newEffectsModel()->move(0, 1);
    EXPECT_FALSE(editor.save()) << "no name";
    dialogs.text = "Mine";
    EXPECT_TRUE(editor.save());
    EXPECT_EQ(store->findItem("Mine").enabledFilters, QStringList({"Stripe", "Wavy"}));

    editor.load("Mine");
    editor.removeNew(0);
    editor.removeNew(5);
    EXPECT_TRUE(editor.save());
    EXPECT_EQ(store->items().size(), 1);
    EXPECT_EQ(store->findItem("Mine").enabledFilters, QStringList("Wavy"));
}

TEST_F(CustomEffectEditor, AsksBeforeItForgetsWork)
{
    EXPECT_TRUE(editor.checkForUnsaved());
    store->add(Two);
    editor.load("Multi 1");
    EXPECT_TRUE(editor.checkForUnsaved());
    EXPECT_EQ(dialogs.titles.size(), 0);

    editor.newEffectsModel()->move(0, 1);
    dialogs.yes = false;
    EXPECT_FALSE(editor.checkForUnsaved());
    EXPECT_EQ(composition->rowCount(), 2);
    dialogs.yes = true;
    EXPECT_TRUE(editor.checkForUnsaved());
    EXPECT_EQ(composition->rowCount(), 0);
    EXPECT_EQ(editor.get_loadedName(), "");
}

TEST_F(CustomEffectEditor, FollowsItsEffectToANewNameAndLetsGoOfARemovedOne)
{
    store->add(Two);
    editor.load("Multi 1");
    add({"Spiral"});
    dialogs.text = "Storm";
    store->rename("Multi 1");
    ASSERT_TRUE(editor.save());
    EXPECT_EQ(store->findItem(QString("Storm")).enabledFilters, Two + QStringList{"Spiral"});

    editor.load("Storm");
    store->remove("Storm");
    EXPECT_EQ(editor.get_loadedName(), "");
    EXPECT_EQ(composition->rowCount(), 0);
}
