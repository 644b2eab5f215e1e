#include "zqColorSliderHelper.h"

#include <gtest/gtest.h>

TEST(ColorSlider, RunsOnceRoundTheColourWheel)
{
    const std::pair<int, QColor> places[] = {
        {-1, {255, 255, 255}},
        {0, {255, 0, 0}},
        {100, {255, 100, 0}},
        {400, {110, 255, 0}},
        {510, {0, 255, 0}},
        {600, {0, 255, 90}},
        {900, {0, 120, 255}},
        {1100, {80, 0, 255}},
        {1400, {255, 0, 130}},
        {1530, {255, 0, 0}},
        {1531, {255, 255, 255}},
    };
    for (const auto& [value, color] : places)
        EXPECT_EQ(zqColorSliderHelper::getColorFromValue(value), color) << value;
    for (int value = 0; value < 1530; ++value)
        EXPECT_EQ(zqColorSliderHelper::getValueFromColor(zqColorSliderHelper::getColorFromValue(value)), value);
    EXPECT_EQ(zqColorSliderHelper::getValueFromColor(Qt::white), 0);
    EXPECT_EQ(zqColorSliderHelper::getValueFromColor(QColor(90, 80, 70)), 0);
}
