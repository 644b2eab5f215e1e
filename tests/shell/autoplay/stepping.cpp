#include "zqRandomDelegator.h"
#include "zqRandomSupport.h"

#include <QSet>
#include <gtest/gtest.h>

/// Items named by a letter; lower-case ones are ignored in steps.
struct Letters : zqRandomSupport
{
    Letters(const QString& all, const QString& current)
        : all(all)
        , current(current)
    {
    }
    QStringList ids() const override { return all.split("", Qt::SkipEmptyParts); }
    bool isIgnoredInRandom(const QString& id) const override { return id != id.toUpper(); }
    void setCurrentId(const QString& id) override { current = id; }
    QString currentId() const override { return current; }

    QString all;
    QString current;
};

struct OrderedStep
{
    const char* items;
    const char* current;
    int offset;
    const char* expected;
};

TEST(Stepping, InOrderSkipsIgnoredItemsAndWrapsRound)
{
    const OrderedStep steps[] = {
        {"KLM", "L", 1, "M"},
        {"KLM", "M", 1, "K"},
        {"KLM", "K", -1, "M"},
        {"KlM", "K", 1, "M"},
        {"KlM", "l", 1, "M"},
        {"KLMN", "L", 5, "K"},
        {"KLM", "X", 1, "X"},
        {"", "", 1, ""},
    };
    for (const OrderedStep& step : steps) {
        Letters letters(step.items, step.current);
        zqRandomDelegator(&letters, nullptr).nextOffset(step.offset);
        EXPECT_EQ(letters.current.toStdString(), step.expected) << step.items << step.current << step.offset;
    }
}

TEST(Stepping, AtRandomPlaysEveryItemOnceBeforeAnyComesAgain)
{
    Letters letters("KLmNOP", "K");
    zqRandomDelegator delegator(&letters, nullptr);
    QString last = letters.current;
    for (int cycle = 0; cycle < 20; ++cycle) {
        QSet<QString> played;
        for (int i = 0; i < 5; ++i) {
            delegator.nextRandom();
            EXPECT_NE(letters.current, last);
            last = letters.current;
            played.insert(last);
        }
        EXPECT_EQ(played, QSet<QString>({"K", "L", "N", "O", "P"}));
    }
}

TEST(Stepping, AtRandomGoesOnWhenTheUserChoseTheOnlyItemLeft)
{
    Letters letters("KL", "K");
    zqRandomDelegator delegator(&letters, nullptr);
    delegator.nextRandom();
    letters.current = "K";
    delegator.nextRandom();
    EXPECT_EQ(letters.current, "L");
    delegator.nextRandom();
    EXPECT_EQ(letters.current, "K");
}

TEST(Stepping, AtRandomStaysWhereThereIsNowhereElseToGo)
{
    for (const char* items : {"K", "Klm", "klm"}) {
        Letters letters(items, QString(items).left(1));
        zqRandomDelegator(&letters, nullptr).nextRandom();
        EXPECT_EQ(letters.current, QString(items).left(1));
    }
}

TEST(Stepping, BackFollowsTheHistoryAndThenTheOrder)
{
    Letters letters("KLMN", "K");
    zqRandomDelegator delegator(&letters, nullptr);
    for (int i = 0; i < 3; ++i)
        delegator.next();
    ASSERT_EQ(letters.current, "N");

    QString way;
    for (int i = 0; i < 5; ++i) {
        delegator.previous();
        way += letters.current;
    }
    EXPECT_EQ(way, "MLKNM");
}

TEST(Stepping, TheHistoryGoesBackAHundredItems)
{
    Letters letters("KLM", "K");
    zqRandomDelegator delegator(&letters, nullptr);
    for (int i = 0; i < 150; ++i)
        delegator.addHistory("M");
    int steps = 0;
    do {
        delegator.previous();
        ++steps;
    } while (letters.current == "M");
    EXPECT_EQ(steps, 100);
}
