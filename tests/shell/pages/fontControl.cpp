#include "Settings.h"
#include "zqFontControl.h"
#include "zqFontSupport.h"
#include "zqSvgFontManager.h"

#include <QCoreApplication>
#include <gtest/gtest.h>

/// Keeps what it was told last.
struct Renderer : zqFontSupport
{
    void setColorMode(int mode) override { color = mode; }
    void setFontFamily(int index) override { font = index; }
    void set3d(bool is3d, bool rotate) override { depth = is3d + rotate; }
    void setLetterSpace(double value) override { space = value; }
    void setSpeed(float value) override { speed = value; }
    void setTextSize(float value) override { size = value; }

    int color = -1;
    int font = -1;
    int depth = -1; ///< 0 flat, 1 solid, 2 turning
    double space = -1;
    float speed = -1;
    float size = -1;
};

struct FontControl : testing::Test
{
    FontControl()
    {
        fonts.addFont({"Second", "second", false, 0.36f});
        fonts.addFont({"Digits", "digits", true, 0.36f});
    }

    FreshSettings fresh;
    zqSvgFontManager fonts{RESOURCES_DIR};
    Renderer renderer;
};

TEST_F(FontControl, GivesARendererTheDefaults)
{
    zqFontControl control("text", zqFontControl::MODE_TICKER, nullptr);
    control.init(&renderer);
    EXPECT_EQ(control.get_fontList().size(), 2) << "no counter fonts";
    EXPECT_EQ(renderer.color, 1);
    EXPECT_EQ(renderer.depth, 0);
    EXPECT_EQ(renderer.font, 0);
    EXPECT_EQ(renderer.speed, 0.5f);
    EXPECT_EQ(renderer.size, 1);
    EXPECT_EQ(renderer.space, 1);
}

TEST_F(FontControl, PassesEveryChangeOn)
{
    zqFontControl control("text", zqFontControl::MODE_TICKER, nullptr);
    control.init(&renderer);
    const std::pair<double, double> spaces[] = {{1, 0.5}, {7, 3}, {10, 5}};
    for (const auto& [set, expected] : spaces) {
        control.set_letterSpace(set);
        EXPECT_EQ(renderer.space, expected);
    }
    // Style, colour mode and depth; 3D keeps the colours of the style before it.
    const int styles[][3] = {{2, 3, 0}, {3, 3, 1}, {4, 3, 2}, {5, 0, 0}, {1, 2, 0}};
    for (const auto& [style, color, depth] : styles) {
        control.set_currentStyleIndex(style);
        EXPECT_EQ(renderer.color, color) << style;
        EXPECT_EQ(renderer.depth, depth) << style;
    }
    EXPECT_FALSE(control.set_textSize(0.4f));
    EXPECT_EQ(renderer.size, 1);
}

TEST_F(FontControl, NeverAsksFor3dWhereThereIsNone)
{
    zqFontControl control("flat", zqFontControl::MODE_NO_3D, nullptr);
    control.init(&renderer);
    EXPECT_EQ(control.get_styleList().size(), 4);
    control.set_currentStyleIndex(3);
    EXPECT_EQ(renderer.color, 0);
    EXPECT_EQ(renderer.depth, -1);
}

TEST_F(FontControl, RestoresWhatWasStoredAndReplacesTheImpossible)
{
    const struct
    {
        int style, font, speed;
        float size;
        double space;
        int expectedStyle, expectedFont, expectedSpeed;
        float expectedSize;
        double expectedSpace;
    } cases[] = {
        {4, 1, 60, 2.5f, 8, 4, 1, 60, 2.5f, 8},
        {7, 9, 150, 9, 11, 0, 0, 0, 1, 4},
        {-1, -1, -1, 0, 0, 0, 0, 0, 1, 4},
    };
    for (const auto& stored : cases) {
        settings().setValue("text/style", stored.style);
        settings().setValue("text/font", stored.font);
        settings().setValue("text/speed", stored.speed);
        settings().setValue("text/textSize", stored.size);
        settings().setValue("text/letterSpace", stored.space);
        zqFontControl control("text", zqFontControl::MODE_TICKER, nullptr);
        QCoreApplication::processEvents();
        EXPECT_EQ(control.get_currentStyleIndex(), stored.expectedStyle);
        EXPECT_EQ(control.get_currentFontIndex(), stored.expectedFont);
        EXPECT_EQ(control.get_speed(), stored.expectedSpeed);
        EXPECT_EQ(control.get_textSize(), stored.expectedSize);
        EXPECT_EQ(control.get_letterSpace(), stored.expectedSpace);
    }

    settings().clear();
    zqFontControl counter("counter", zqFontControl::MODE_DEFAULT, nullptr);
    QCoreApplication::processEvents();
    EXPECT_EQ(counter.get_currentFontIndex(), 2) << "the counter font";
}

TEST_F(FontControl, LeavesTheUsersFontInTheSettingsWhenAutoplayChooses)
{
    zqFontControl control("text", zqFontControl::MODE_TICKER, nullptr);
    control.init(&renderer);
    control.set_textSize(1.5f);
    control.randomizeFontWithSize();
    EXPECT_NE(renderer.size, 1.5f);
    EXPECT_EQ(settings().value("text/textSize"), 1.5);
    control.reset();
    EXPECT_EQ(settings().value("text/textSize"), 1);
}
