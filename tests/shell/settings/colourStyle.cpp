#include "Settings.h"
#include "TestShell.h"
#include "zqAbstractApp.h"
#include "zqColorStyleFilter.h"
#include "zqColorStyleItem.h"
#include "zqFilterManager.h"

#include <QCoreApplication>
#include <gtest/gtest.h>

struct ColourStyle : testing::Test
{
    ColourStyle()
    {
        style->init({&dancers, &oscilloscope}, shell.effects);
        oscilloscope.set_isActive(true);
    }
    ~ColourStyle() override { oscilloscope.set_isActive(false); }
    bool isInstalled() const { return shell.core()->filterManager()->preGlobalFilter() == style->filter(); }

    FreshSettings fresh;
    TestShell shell;
    zqColorStyleSetup* style = shell.setup()->colorStyle();
    zqAbstractApp dancers{"dancersApp", "Dancers", nullptr};
    zqAbstractApp oscilloscope{"oscopeApp", "Oscilloscope", nullptr};
};

TEST_F(ColourStyle, RecoloursThePagesThatTheUserChose)
{
    EXPECT_TRUE(isInstalled());
    shell.effects->set_isBlocked(true);
    EXPECT_FALSE(isInstalled());
    shell.effects->set_isBlocked(false);
    oscilloscope.set_isActive(false);
    dancers.set_isActive(true);
    EXPECT_TRUE(isInstalled());
    style->model()->get(style->model()->indexById("dancersApp"))->set_enabled(false);
    EXPECT_FALSE(isInstalled());
    EXPECT_FALSE(settings().value("dancersApp/colorStyleEnabled", true).toBool());
    dancers.set_isActive(false);
}

TEST_F(ColourStyle, KeepsItsPagesAtAReset)
{
    const auto* pages = style->model();
    pages->get(pages->indexById("oscopeApp"))->set_enabled(false);
    style->restore(true);
    EXPECT_FALSE(pages->get(pages->indexById("oscopeApp"))->get_enabled());
    EXPECT_FALSE(isInstalled());
}

TEST_F(ColourStyle, StaysOutWhenCalibrationEndsAtQuit)
{
    shell.effects->set_isBlocked(true);
    QMetaObject::invokeMethod(qApp, "aboutToQuit");
    shell.effects->set_isBlocked(false);
    EXPECT_FALSE(isInstalled());
}

TEST_F(ColourStyle, GivesEachContentAnotherEffect)
{
    const auto current = [this] {
        return style->filter()->get_currentFilterIndex();
    };
    for (int i = 0; i < 50; ++i) {
        const int before = current();
        style->update();
        ASSERT_NE(current(), before);
    }
    style->setEnabledAll(false);
    EXPECT_EQ(current(), -1);
    const QString only = style->effectsModel()->effectName(3);
    style->setEnabled(only, true);
    style->update();
    EXPECT_EQ(current(), 3);

    style->restore(true);
    style->restore();
    EXPECT_EQ(style->effectsModel()->enabledEffects().size(), style->effectsModel()->effects().size())
        << "a reset is saved too";
}

TEST_F(ColourStyle, PaintsInTheBaseColour)
{
    style->setEnabledAll(false);
    style->set_isRandomColor(false);
    style->set_baseColor(510);
    zqFilterManager* filters = shell.core()->filterManager();
    const auto paint = [&] {
        zqVertexFrame frame{{0, 0, 1, 0, 0}};
        filters->processEffects(frame);
        return frame[0];
    };
    EXPECT_LT(paint().r(), 0.01f);
    EXPECT_GT(paint().g(), 0.9f);

    filters->holdEffects(true);
    style->set_baseColor(0);
    EXPECT_GT(paint().g(), 0.9f) << "the next picture's style waits for it";
    filters->holdEffects(false);
    EXPECT_GT(paint().r(), 0.9f);
}
