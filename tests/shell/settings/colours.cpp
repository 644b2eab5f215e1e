#include "ScriptedDialogs.h"
#include "SettingsTest.h"

TEST_F(SettingsTest, RecolourInTheModeOfTheSliderMovedLast)
{
    zqHueColorSetup* hue = setup->hueColor();
    hue->set_hueValue(765);
    EXPECT_TRUE(filters()->hueShiftFilter()->enabled);
    EXPECT_FLOAT_EQ(filters()->hueShiftFilter()->shift, 0.5f);

    hue->set_colorValue(1020);
    EXPECT_EQ(hue->get_mode(), zqHueColorSetup::Color);
    EXPECT_FALSE(filters()->hueShiftFilter()->enabled);
    EXPECT_TRUE(filters()->hueFilter()->enabled);
    EXPECT_FLOAT_EQ(filters()->hueFilter()->hue, 2.0f / 3);

    hue->set_colorShiftValue(255);
    EXPECT_FALSE(filters()->hueFilter()->enabled);
    const zqColorCurveFilter* tint = filters()->colorCurveFilter();
    EXPECT_TRUE(tint->enabled);
    EXPECT_EQ(tint->red.maximum, 1);
    EXPECT_EQ(tint->green.maximum, 1);
    EXPECT_EQ(tint->blue.maximum, 0);
}

TEST_F(SettingsTest, BringTheColoursBackAfterThePartnersCube)
{
    zqHueColorSetup* hue = setup->hueColor();
    hue->set_hueValue(300);
    hue->set_isTarsel(true);
    EXPECT_EQ(hue->get_colorValue(), 510);
    EXPECT_FLOAT_EQ(filters()->hueFilter()->hue, 1.0f / 3);

    hue->set_isTarsel(false);
    EXPECT_EQ(hue->get_mode(), zqHueColorSetup::Hue);
    EXPECT_EQ(hue->get_hueValue(), 300);
    EXPECT_TRUE(filters()->hueShiftFilter()->enabled);
    EXPECT_FALSE(filters()->hueFilter()->enabled);
}

TEST_F(SettingsTest, BeginAtAProjectorsOwnWhiteAndReturnToIt)
{
    const auto blue = [this] {
        return filters()->hardwareFilter()->baseColorCurveFilter()->blue.maximum;
    };
    const float own = blue();
    EXPECT_LT(own, 0.5f);
    EXPECT_EQ(projector()->color()->get_maxBValue(), qRound(255 * own));
    projector()->color()->set_maxBValue(255);
    restart();
    EXPECT_EQ(blue(), 1);
    EXPECT_FLOAT_EQ(filters()->hardwareFilter2()->baseColorCurveFilter()->blue.maximum, own);

    ScriptedDialogs dialogs;
    dialogs.yes = false;
    projector()->color()->askToReset();
    EXPECT_EQ(blue(), 1);
    dialogs.yes = true;
    projector()->color()->askToReset();
    EXPECT_FLOAT_EQ(blue(), own);
}

TEST_F(SettingsTest, KeepTheManualCalibrationDuringAPreset)
{
    zqColorSetup* color = projector(1)->color();
    const zqColorCurveFilter* curves = filters()->hardwareFilter2()->baseColorCurveFilter();
    color->set_minGValue(7);
    color->set_colorMode(zqColorSetup::Quarrix1W);
    EXPECT_EQ(color->get_minGValue(), 99);
    EXPECT_FLOAT_EQ(curves->green.minimum, 99 / 255.0f);
    EXPECT_FLOAT_EQ(curves->blue.gamma, -0.06f);
    color->set_colorBalance(zqColorSetup::MaxPower);
    EXPECT_EQ(color->get_maxBValue(), 255);
    color->set_colorMode(zqColorSetup::Manual);
    EXPECT_EQ(color->get_minGValue(), 7);
}
