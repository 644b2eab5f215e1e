#include "ScriptedDialogs.h"
#include "SettingsTest.h"
#include "zqMyMediaVisGroup.h"
#include "zqSoundAnalyzer.h"
#include "zqVisImporter.h"
#include "zqVisualizationTask.h"

#include <QPainter>
#include <QTemporaryDir>

TEST_F(SettingsTest, SetTheInputGain)
{
    const std::pair<int, float> gains[] = {{-500, 0.2f}, {-250, 0.6f}, {0, 1}, {250, 3}, {500, 5}};
    for (const auto& [volume, gain] : gains) {
        setup->set_volumeCorrection(volume);
        EXPECT_FLOAT_EQ(zqSoundAnalyzer::s_volumeCoeff, gain) << volume;
    }
    setup->set_volumeCorrection(0);
}

TEST_F(SettingsTest, ShowTheWholePictureAtTheSavedSize)
{
    EXPECT_FLOAT_EQ(filters()->globalScaleFilter()->xScale(), 0.5f) << "at the first start";
    setup->set_zoomValue(80);
    setup->set_rotZValue(-30);
    restart();
    EXPECT_FLOAT_EQ(filters()->globalScaleFilter()->yScale(), 0.8f);
    EXPECT_EQ(filters()->rotateFilter()->angle, -30);
    setup->set_isZoomValue(false);
    EXPECT_FALSE(filters()->globalScaleFilter()->enabled());
}

TEST_F(SettingsTest, TellOnceThatBurnPagesNeedANewStart)
{
    ScriptedDialogs dialogs;
    setup->setBurnPages(true);
    setup->setBurnPages(true);
    EXPECT_EQ(dialogs.titles.size(), 1);
    restart();
    EXPECT_TRUE(setup->get_burnPages());
    EXPECT_EQ(dialogs.titles.size(), 1) << "not at a start";
    setup->restore(true);
    EXPECT_EQ(dialogs.titles.size(), 2);
    EXPECT_FALSE(settings().value("setup/burnPages").toBool());
}

TEST_F(SettingsTest, BlockEffectsAndTheSoundGateWhileCalibrationIsShown)
{
    zqTestPatternsSetup* patterns = setup->testPatterns();
    zqDeadzoneSetup* zones = projector(1)->deadzone();
    // In every order of switching, only the present state counts.
    for (const bool isOpen : {true, false, true})
        for (const int pattern : {0, 1, 7, 8})
            for (const bool isPreview : {true, false}) {
                zones->set_preview(isPreview);
                patterns->set_isActive(isOpen);
                patterns->set_currentTestVisualizer(pattern);
                const bool isShown = isOpen && pattern >= 1 && pattern <= 7;
                EXPECT_EQ(setup->get_isEffectsBlocked(), isPreview || isShown) << isOpen << pattern << isPreview;
                EXPECT_EQ(filters()->soundLevelFilter()->isResting(), isPreview || isShown) << "dark in silence";
            }
    patterns->set_isActive(false);
}

TEST_F(SettingsTest, GiveTheLaserBackToAPictureThatIsBeingImported)
{
    const QTemporaryDir folder;
    QImage picture(100, 100, QImage::Format_RGB32);
    picture.fill(Qt::black);
    QPainter(&picture).fillRect(20, 20, 60, 60, Qt::white);
    ASSERT_TRUE(picture.save(folder.filePath("box.png")));
    zqMyMediaVisGroup media(nullptr);
    media.init();
    ASSERT_TRUE(media.importer()->importFile(folder.filePath("box.png")));

    const zqVisualizationTask* task = zqCore::instance()->task();
    const zqVisualizer* imported = task->getTopVisualizer();
    ASSERT_NE(imported, nullptr);
    setup->testPatterns()->set_isActive(true);
    setup->testPatterns()->set_currentTestVisualizer(1);
    EXPECT_NE(task->getTopVisualizer(), imported);
    setup->testPatterns()->set_isActive(false);
    EXPECT_EQ(task->getTopVisualizer(), imported);
}
