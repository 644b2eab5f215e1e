#include "zqFilterFactory.h"

#include "zqFilter.h"

#include <gtest/gtest.h>

static const zqFilterFactory* factory = zqFilterFactory::instance();

static QStringList namesOf(const std::vector<std::unique_ptr<zqFilter>>& filters)
{
    QStringList names;
    for (const auto& filter : filters)
        names.append(filter->name());
    return names;
}

TEST(FilterFactory, MakesEveryEffectByTheNameThatItShows)
{
    const QStringList all = factory->allFilterNames();
    EXPECT_EQ(all.last(), "No Effect");
    EXPECT_EQ(namesOf(factory->create(all)), all);
}

TEST(FilterFactory, KnowsEveryColourEffectAsAnEffect)
{
    const QStringList colors = factory->colorFilterNames();
    EXPECT_EQ(namesOf(factory->create(colors)), colors);
    const QStringList colorizing = factory->colorizeFilterNames();
    EXPECT_FALSE(colorizing.isEmpty());
    EXPECT_EQ(colorizing, colors.mid(0, colorizing.size()));
}

TEST(FilterFactory, LeavesOutUnknownNamesAndRepetitions)
{
    EXPECT_EQ(namesOf(factory->create({"Stripe", "stripe", "", "Colorize Wheel", "Stripe"})),
        QStringList({"Stripe", "Colorize Wheel"}));
}
