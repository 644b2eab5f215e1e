#include "zqDiscr.h"
#include "zqSelector.h"

#include <gtest/gtest.h>

TEST(Discr, GlidesOnWeakLevelsAndJumpsOnStrongOnes)
{
    zqDiscr discr;
    const auto update = [&](float level, bool want) {
        discr.update(level, 0.25f, 0.2f, 0.5f, 0.8f, want);
    };
    update(0.3f, true);
    EXPECT_EQ(discr.position, 0);
    for (int i = 0; i < 4; ++i)
        update(0, true);
    EXPECT_TRUE(discr.state);
    EXPECT_FLOAT_EQ(discr.smooth(10, 20), 20);

    update(0.6f, false);
    EXPECT_FALSE(discr.state);
    update(0.9f, false); // held after a jump
    EXPECT_FALSE(discr.state);
    for (int i = 0; i < 3; ++i)
        update(0, false);
    update(0.9f, false); // the strongest level flips whatever is wanted
    EXPECT_TRUE(discr.state);
    EXPECT_EQ(discr.position, 1);
}

TEST(Selector, BlendsOnWeakLevelsAndSwitchesOnStrongerOnes)
{
    zqSelector selector;
    const auto process = [&](float choice, float level) {
        return selector.process(choice, 5, level, 0.2f, 0.5f, 0.8f, 0.25f);
    };
    EXPECT_EQ(process(0.5f, 0.3f), 2);
    EXPECT_EQ(selector.value, 0);
    process(0.9f, 0.3f); // a change under way isn't replaced by an equal level
    EXPECT_FLOAT_EQ(selector.value, 0.5f);
    for (int i = 0; i < 3; ++i)
        process(0, 0);
    EXPECT_EQ(selector.previous, 2);

    process(1, 0.6f);
    EXPECT_EQ(selector.value, 4);
    process(0, 0.6f); // cools down
    EXPECT_EQ(selector.value, 4);
    process(0, 0.9f);
    EXPECT_EQ(selector.target, 0);
    EXPECT_EQ(selector.previous, 4);
    EXPECT_EQ(selector.speed, 0.5f);
}

TEST(Selector, NeverStaysOnTheSameCellOfAGrid)
{
    zqSelector selector;
    selector.process2D(0, 0, 4, 0.6f, 0.2f, 0.5f, 0.8f, 0.25f);
    EXPECT_EQ(selector.target, 1);
    selector.process2D(0.3f, 0.99f, 4, 0.9f, 0.2f, 0.5f, 0.8f, 0.25f);
    EXPECT_EQ(selector.target, 7);
    EXPECT_EQ(selector.previous, 8);
}
