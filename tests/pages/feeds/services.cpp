#include "Settings.h"
#include "TestShell.h"
#include "zqBaseInfoApp.h"
#include "zqSourceInfo.h"

#include <gtest/gtest.h>

namespace {

/// Keeps what it was asked for; the test answers.
struct Source : zqSourceInfo
{
    Source()
        : zqSourceInfo("test/source", "Nothing yet", nullptr)
    {
    }
    void fetch(const zqSourceInfo::Source& source) override { asked.append(source.id); }
    QStringList shown() const { return get_info().toStringList(); }

    using zqSourceInfo::complain;
    using zqSourceInfo::setSources;
    using zqSourceInfo::show;
    using zqSourceInfo::storedId;

    QStringList asked;
};

struct Page : zqBaseInfoApp
{
    explicit Page(const std::vector<zqInfoAbstract*>& services)
        : zqBaseInfoApp("testApp", "Test", nullptr)
    {
        for (zqInfoAbstract* service : services)
            addService(service);
    }
    using zqBaseInfoApp::showService;
};

struct Services : testing::Test
{
    ~Services() override { page.set_isActive(false); }

    FreshSettings fresh;
    TestShell shell;
    Source first;
    Source second;
    Page page{{&first, &second}};
};
} // namespace

TEST(InfoCycle, GoesThroughItsEnabledEntries)
{
    zqInfoCycle cycle(nullptr);
    cycle.setInfo(7, "seven");
    EXPECT_FALSE(cycle.getCurrentInfo().isValid());
    for (const int entry : {7, 0, 3})
        cycle.setEnabled(entry, true);
    EXPECT_EQ(cycle.getCurrentInfo(), "seven") << "the first one that was enabled";
    cycle.setEnabled(3, false);
    QList<int> order;
    for (int i = 0; i < 3; ++i) {
        cycle.nextCycle();
        order.append(cycle.get_currentCycle());
    }
    EXPECT_EQ(order, QList<int>({0, 7, 0}));
    cycle.setEnabled(0, false);
    cycle.setEnabled(7, false);
    EXPECT_EQ(cycle.get_currentCycle(), zqInfoCycle::None);
}

TEST_F(Services, SourceFetchesTheChosenItemWhileItIsActive)
{
    first.setSources({{"a", "Same"}, {"b", "Same"}}, 1);
    EXPECT_TRUE(first.asked.isEmpty());
    page.set_isActive(true);
    EXPECT_EQ(first.asked, QStringList("b"));
    first.show(QStringList("News"));
    first.chooseItem(0);
    EXPECT_EQ(first.asked, QStringList({"b", "a"}));
    EXPECT_EQ(first.storedId(), "a");
    page.nextInSequence();
    EXPECT_EQ(first.asked.last(), "b");
    EXPECT_EQ(first.storedId(), "a") << "a step is no choice";
    first.chooseItem(5);
    EXPECT_EQ(first.get_currentIndex(), 1);
}

TEST_F(Services, FailedSourceIsTriedAgainAtTheNextVisit)
{
    first.setSources({{"a", "A"}}, 0);
    page.set_isActive(true);
    first.complain("No way");
    EXPECT_EQ(first.shown(), QStringList("Nothing yet"));
    EXPECT_EQ(first.get_errorText(), "No way");
    page.set_isActive(false);
    page.set_isActive(true);
    EXPECT_EQ(first.asked.size(), 2);
    first.show(QStringList("News"));
    EXPECT_EQ(first.get_errorText(), "");
    page.set_isActive(false);
    page.set_isActive(true);
    EXPECT_EQ(first.asked.size(), 2);

    first.complain("No news of today");
    page.set_isActive(false);
    page.set_isActive(true);
    EXPECT_EQ(first.asked.size(), 3);
}

TEST_F(Services, PageFollowsTheServiceOnShow)
{
    first.setSources({{"a", "A"}, {"b", "B"}, {"c", "C"}}, 2);
    second.setSources({{"d", "D"}, {"e", "E"}}, 1);
    page.set_isActive(true);
    EXPECT_TRUE(first.get_active() && !second.get_active());
    EXPECT_EQ(page.get_itemCurrentIndex(), 2);
    page.next();
    EXPECT_EQ(first.get_currentIndex(), 0) << "from the last to the first";

    page.showService(1);
    EXPECT_TRUE(!first.get_active() && second.get_active());
    EXPECT_EQ(page.get_model(), QStringList({"D", "E"}));
    EXPECT_EQ(page.get_itemCurrentIndex(), 1) << "its own row";
    first.setSources({{"f", "F"}}, 0);
    EXPECT_EQ(page.get_model().size(), 2);
    page.previous();
    EXPECT_EQ(second.get_currentIndex(), 0);
    page.set_isActive(false);
    EXPECT_FALSE(second.get_active());
}

TEST_F(Services, EachServiceComesWithOneNewEffect)
{
    for (Source* service : {&first, &second})
        service->setSources({{"a", "A"}, {"b", "B"}}, service == &second);
    shell.playRandomEffects();
    int effects = 0;
    QObject::connect(shell.effects->get_currentGroup(), &zqFxGroup::appliedFxNamesChanged, &page, [&] { ++effects; });
    page.showService(1);
    EXPECT_EQ(effects, 1) << "at another row";
    first.set_currentIndex(1);
    page.showService(0);
    EXPECT_EQ(effects, 2);
}

TEST_F(Services, RandomStepsNeverStay)
{
    shell.autoPlayCtrl()->global()->playMode()->enableAutoplay();
    first.setSources({{"a", "A"}}, 0);
    page.next();
    EXPECT_EQ(page.get_itemCurrentIndex(), 0) << "there is no other";
    first.setSources({{"a", "A"}, {"b", "B"}, {"c", "C"}}, 0);
    for (int i = 0; i < 20; ++i) {
        const int before = page.get_itemCurrentIndex();
        page.next();
        EXPECT_NE(page.get_itemCurrentIndex(), before);
    }
}

TEST_F(Services, StepsBackInOrder)
{
    first.setSources({{"a", "A"}, {"b", "B"}, {"c", "C"}}, 0);
    page.next();
    page.set_itemCurrentIndex(1);
    page.previous();
    EXPECT_EQ(page.get_itemCurrentIndex(), 0);
    page.previous();
    EXPECT_EQ(page.get_itemCurrentIndex(), 2);
}
