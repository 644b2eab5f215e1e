#include "Settings.h"
#include "TestShell.h"
#include "zqFilterManager.h"

#include <gtest/gtest.h>

#include <limits>

struct EffectGroup : testing::Test
{
    QString order() const
    {
        QString text;
        for (const zqFxItem* item : group.effectsModel()->items())
            text += item->get_name()[0];
        return text;
    }
    void disable(std::initializer_list<int> rows)
    {
        for (const int row : rows)
            group.effectsModel()->at(row)->set_isAutoEnabled(false);
    }

    FreshSettings fresh;
    TestShell shell;
    const QStringList names{"Spiral", "Diffract", "Wavy", "Noise"};
    zqFxGroup group{"test", "Test", names, nullptr}; // rows: Diffract, Noise, Spiral, Wavy
};

TEST_F(EffectGroup, SortsItsEntriesAndKeepsTheUsersOrder)
{
    EXPECT_EQ(order(), "DNSW");
    group.effectsModel()->move(0, 3);
    EXPECT_EQ(order(), "NSWD");

    const zqFxGroup restarted("test", "Test", QStringList(names) << "Jelly A", nullptr);
    EXPECT_EQ(restarted.effectsModel()->at(3)->get_name(), "Diffract");
    EXPECT_EQ(restarted.effectsModel()->at(4)->get_name(), "Jelly A");
}

TEST_F(EffectGroup, StepsToTheNextEnabledEntry)
{
    struct Case
    {
        std::initializer_list<int> disabled;
        int from;
        void (zqFxGroup::*step)();
        int to;
    };
    const Case cases[] = {
        {{1, 2}, 0, &zqFxGroup::next, 3},
        {{1, 2}, 0, &zqFxGroup::previous, 3},
        {{1, 2}, 0, &zqFxGroup::nextInSequence, 1},
        {{1, 2}, 0, &zqFxGroup::previousInSequence, 3},
        {{1, 2}, 3, &zqFxGroup::previous, 0},
        {{1, 2}, 3, &zqFxGroup::next, 0},
        {{0, 1, 2, 3}, 2, &zqFxGroup::next, 2},
        {{0, 1, 2, 3}, 2, &zqFxGroup::previous, 2},
        {{0, 1, 2, 3}, -1, &zqFxGroup::next, 3},
        {{0, 1, 2, 3}, -1, &zqFxGroup::previous, 0},
        {{}, -1, &zqFxGroup::next, 0},
        {{}, -1, &zqFxGroup::previousInSequence, 3},
    };
    for (const Case& c : cases) {
        for (zqFxItem* item : group.effectsModel()->items())
            item->set_isAutoEnabled(true);
        disable(c.disabled);
        group.setCurrentEffectIndex(c.from);
        (group.*c.step)();
        EXPECT_EQ(group.get_currentEffectIndex(), c.to) << &c - cases;
    }
}

TEST_F(EffectGroup, DrawsSoManyAsTheUserWantsAndNoneTwiceInARow)
{
    group.setQuantity(4);
    disable({0});
    group.nextIfRandom();
    EXPECT_EQ(
        QSet<int>(group.get_appliedFxIndices().begin(), group.get_appliedFxIndices().end()), QSet<int>({1, 2, 3}));

    group.update_hasMultipleFx(false);
    QString last;
    for (int i = 0; i < 20; ++i) {
        group.nextIfRandom();
        ASSERT_EQ(group.get_appliedFxNames().size(), 1);
        EXPECT_NE(group.get_appliedFxShortName(), last);
        last = group.get_appliedFxShortName();
    }
    disable({1, 2, 3});
    group.nextIfRandom();
    EXPECT_EQ(group.get_appliedFxShortName(), "No Effect");
}

TEST_F(EffectGroup, DrawsTheOnlyEffectLeftAgainAndAgain)
{
    group.update_hasMultipleFx(false);
    for (int i = 0; i < 4; ++i)
        group.nextIfRandom();
    disable({0, 1, 2});
    for (int i = 0; i < 3; ++i) {
        group.nextIfRandom();
        EXPECT_EQ(group.get_appliedFxNames(), QStringList("Wavy"));
    }
}

TEST_F(EffectGroup, ReplacesTheSelectedOneOfSeveral)
{
    group.setQuantity(3);
    group.nextRandom();
    QStringList expected = group.get_appliedFxNames();
    int idle = 0;
    while (group.get_appliedFxIndices().contains(idle))
        ++idle;
    const int running = group.get_appliedFxIndices().first();

    group.set_selectedFxIndex(1);
    group.selectMultipleFxIndex(running);
    EXPECT_EQ(group.get_appliedFxNames(), expected);
    group.selectMultipleFxIndex(idle);
    expected[1] = group.effectsModel()->at(idle)->get_name();
    EXPECT_EQ(group.get_appliedFxNames(), expected);
    EXPECT_EQ(group.get_selectedFxIndex(), -1);

    group.set_selectedFxIndex(2);
    group.setCurrentEffectIndex(0);
    EXPECT_EQ(group.get_selectedFxIndex(), -1) << "one effect runs";

    group.nextRandom();
    group.set_selectedFxIndex(0);
    group.setQuantity(1);
    EXPECT_EQ(group.get_selectedFxIndex(), -1) << "nobody would see that the only one is selected";
}

TEST_F(EffectGroup, FollowsItsCurrentEntry)
{
    group.setCurrentEffect("Noise");
    group.effectsModel()->move(1, 3);
    EXPECT_EQ(group.get_currentEffectIndex(), 3);
    EXPECT_EQ(group.get_appliedFxIndices(), QList<int>({3}));
    group.remove("Diffract");
    EXPECT_EQ(group.get_currentEffectIndex(), 2);
    EXPECT_EQ(group.getCurrentFxName(), "Noise");

    group.remove("Noise");
    EXPECT_EQ(group.get_currentEffectIndex(), -1);
    EXPECT_EQ(group.getCurrentFxName(), "");
    EXPECT_FALSE(group.get_appliedFxNames().isEmpty()) << "others are drawn";
    EXPECT_FALSE(group.get_appliedFxNames().contains("Noise"));
}

TEST_F(EffectGroup, IgnoresRowsThatItDoesNotHave)
{
    group.setCurrentEffectIndex(2);
    for (const int row : {-2, 4, 99})
        group.setCurrentEffectIndex(row);
    EXPECT_EQ(group.get_currentEffectIndex(), 2);
    group.set_selectedFxIndex(7);
    group.selectMultipleFxIndex(0);
    EXPECT_EQ(group.get_appliedFxNames(), QStringList("Spiral"));
}

struct EffectManager : testing::Test
{
    zqFilter* installed() const { return shell.core()->filterManager()->globalFilter(); }

    FreshSettings fresh;
    TestShell shell;
    zqFxManager* effects = shell.effects;
};

TEST_F(EffectManager, StartsWithNoEffectAtFullStrength)
{
    QStringList titles;
    for (const zqFxGroup* group : effects->groups()->items())
        titles << group->get_title();
    EXPECT_EQ(titles, QStringList({"No Effect", "Random Effects", "Color Effects", "Saved Effects"}));
    EXPECT_EQ(effects->get_currentGroupIndex(), 0);
    EXPECT_EQ(effects->fxProcessor()->get_intensity(), 1);
    EXPECT_EQ(effects->get_currentGroup()->get_appliedFxShortName(), "No Effect");
}

TEST_F(EffectManager, HoldsTheOutputWhileItIsEnabledAndNotBlocked)
{
    EXPECT_EQ(installed(), nullptr);
    effects->set_isEnabled(true);
    const zqFilter* own = installed();
    EXPECT_NE(own, nullptr);
    effects->set_isBlocked(true);
    EXPECT_EQ(installed(), nullptr);
    EXPECT_FALSE(effects->get_isActive());
    effects->set_isBlocked(false);
    EXPECT_EQ(installed(), own);
}

TEST_F(EffectManager, FindsAnEffectInAnyGroup)
{
    EXPECT_FALSE(effects->setCurrentEffect("Spiral")) << "effects don't run";
    effects->set_isEnabled(true);
    EXPECT_TRUE(effects->setCurrentEffect("Spiral"));
    EXPECT_EQ(effects->get_currentGroupIndex(), 1);
    EXPECT_EQ(effects->currentFxName(), "Spiral");
    EXPECT_NE(installed(), nullptr);
    effects->nextIfRandom();
    EXPECT_EQ(effects->currentFxName(), "Spiral");

    effects->setCurrentGroupIndex(2);
    EXPECT_TRUE(effects->setCurrentEffect("Stripe"));
    EXPECT_EQ(effects->get_currentGroupIndex(), 2) << "the current group has it, too";
    EXPECT_FALSE(effects->setCurrentEffect("unknown"));
    effects->setCurrentGroupIndex(9);
    EXPECT_EQ(effects->currentFxName(), "Stripe");
}

TEST_F(EffectManager, DrawsANewEffectWhereTheGroupHasNone)
{
    effects->set_isEnabled(true);
    for (int groupWithoutChoice : {0, 3}) {
        effects->setCurrentGroupIndex(groupWithoutChoice);
        effects->nextRandom();
        EXPECT_EQ(effects->get_currentGroupIndex(), 1);
        EXPECT_NE(shell.runningEffects(), QStringList("No Effect"));
    }
}

TEST_F(EffectManager, BringsTheUsersChoiceBackAfterTheEffectsOfContent)
{
    effects->set_isEnabled(true);
    effects->followContent("Spiral");
    effects->followContent("Stripe");
    EXPECT_EQ(effects->currentFxName(), "Stripe");
    effects->followContent("");
    EXPECT_EQ(effects->get_currentGroup()->get_title(), "No Effect");

    effects->followContent("Spiral");
    effects->followContent("removed meanwhile");
    EXPECT_EQ(effects->get_currentGroup()->get_title(), "No Effect");

    effects->setCurrentEffect("Noise");
    effects->followContent("Spiral");
    EXPECT_TRUE(effects->endContentEffect());
    EXPECT_EQ(effects->currentFxName(), "Noise");

    effects->followContent("Spiral");
    effects->setCurrentEffect("Wavy");
    effects->followContent("");
    EXPECT_EQ(effects->currentFxName(), "Wavy") << "chosen while the content's effect ran";

    effects->setCurrentGroupIndex(1);
    effects->followContent("Spiral");
    effects->followContent("");
    EXPECT_EQ(effects->currentFxName(), "") << "random again";
    const QStringList drawn = effects->get_currentGroup()->get_appliedFxNames();
    effects->followContent("");
    EXPECT_NE(effects->get_currentGroup()->get_appliedFxNames(), drawn);
}

TEST_F(EffectManager, RemembersGroupAndStrength)
{
    effects->setCurrentGroupIndex(2);
    effects->fxProcessor()->set_intensity(0.25f);
    const zqFxManager restarted("global_fx", nullptr);
    EXPECT_EQ(restarted.get_currentGroup()->get_title(), "Color Effects");
    EXPECT_EQ(restarted.get_currentGroup()->get_appliedFxNames().size(), 1);
    EXPECT_EQ(restarted.fxProcessor()->get_intensity(), 0.25f);

    for (const float nonsense : {1.5f, -1.f, std::numeric_limits<float>::quiet_NaN()}) {
        settings().setValue("global_fx/intensity", nonsense);
        EXPECT_EQ(zqFxManager("global_fx", nullptr).fxProcessor()->get_intensity(), 1);
    }
}
