#include "../../shell/support/Settings.h"
#include "../../shell/support/TestShell.h"
#include "AudioDecoder.h"
#include "zqAnimationBpmDelegator.h"
#include "zqIldaVisualizer.h"
#include "zqShowPages.h"
#include "zqTools.h"
#include "zqVisualizer.h"

#include <QDir>
#include <gtest/gtest.h>

struct ShowPages : testing::Test
{
    static zqVisualizeItem entry(const zqVisGroupApp& page, const QString& id)
    {
        for (zqVisGroup* group : page.visGroups()->items())
            if (group->visualizers().contains(id))
                return group->visualizers().value(id);
        ADD_FAILURE() << "no entry " << id.toStdString();
        return {};
    }

    FreshSettings fresh;
    TestShell shell;
};

TEST_F(ShowPages, ListAnimationsByTheirFolders)
{
    const QString downloads = zqTools::storageLocation() + "/downloads/animations";
    ASSERT_TRUE(QDir().mkpath(downloads + "/old"));
    const zqAnimationsApp page(nullptr);
    EXPECT_FALSE(QDir(downloads).exists());

    QStringList titles;
    for (zqVisGroup* group : page.visGroups()->items()) {
        titles.append(group->get_title());
        EXPECT_FALSE(group->visualizers().isEmpty()) << titles.last().toStdString();
        EXPECT_TRUE(group->manager()->direction()->get_isActive());
        EXPECT_EQ(group->get_isAutoEnabled(), group->get_groupId() != "animations");
    }
    EXPECT_EQ(titles.takeFirst(), "Vectors");
    EXPECT_TRUE(titles.contains("ILDA"));
    EXPECT_EQ(page.visGroups()->items().at(size_t(titles.indexOf("Earth Day") + 1))->get_groupId(), "earth_day");
    QStringList sorted = titles;
    sorted.sort(Qt::CaseInsensitive);
    EXPECT_EQ(titles, sorted);
}

TEST_F(ShowPages, PlayShowsAtTheirOwnSpeed)
{
    const zqAnimationsApp animations(nullptr);
    const zqBeamShowApp beams(nullptr);
    const struct
    {
        const zqVisGroupApp& page;
        const char* id;
        int frameMs;
    } cases[] = {{animations, "Bear walking, angry", 300}, {animations, "BEAR", 250}, {animations, "Fireworks", 50},
        {animations, "Neon Fox", 50}, {beams, "Spiral raster", 250}, {beams, "Aurora", 50}};
    for (const auto& c : cases) {
        auto* pacer = entry(c.page, c.id).visualizer->findChild<zqAnimationBpmDelegator*>();
        pacer->setEnabled(false); // from the music
        pacer->setFrameCount(1000);
        for (int ms = 0; ms < 3000; ms += 16)
            pacer->onTimerUpdate();
        EXPECT_NEAR(pacer->currentFrame(), 3000 / c.frameMs, 1) << c.id;
    }
}

TEST_F(ShowPages, KeepStandingBeamsOutOfRandomChoice)
{
    const zqBeamShowApp page(nullptr);
    EXPECT_TRUE(entry(page, "Horizon").ignoreInRandom);
    EXPECT_FALSE(entry(page, "Aurora").ignoreInRandom);
}

TEST_F(ShowPages, StartLasershowsOnlyWhenAsked)
{
    for (const bool isFirstTime : {true, false}) {
        zqLasershowApp page(nullptr);
        EXPECT_EQ(page.get_isFirstTime(), isFirstTime);
        EXPECT_FALSE(page.get_hasAutoMode());
        zqVisManager* manager = page.visGroups()->first()->manager();
        page.set_isActive(true);
        EXPECT_FALSE(manager->get_isActive());
        EXPECT_EQ(page.get_isFirstTime(), isFirstTime);
        EXPECT_TRUE(page.setVisById("Voltage"));
        EXPECT_FALSE(manager->get_isActive()) << "a hotkey chooses";
        manager->setActive(true);
        EXPECT_EQ(manager->currentId(), "Voltage");
        EXPECT_FALSE(page.get_isFirstTime());
        page.set_isActive(false);
        EXPECT_FALSE(manager->get_isActive());
    }
}

TEST_F(ShowPages, HaveMusicAsLongAsItsShow)
{
    const zqLasershowApp page(nullptr);
    for (const zqVisualizeItem& item : page.visGroups()->first()->visualizers()) {
        AudioDecoder music;
        ASSERT_TRUE(music.open((zqTools::resourceDir() + "/lasershow/" + item.name + ".mp3").toStdString()));
        auto* show = dynamic_cast<zqIldaVisualizer*>(item.visualizer.get());
        EXPECT_NEAR(show->frameSize() / 60.0, music.duration(), 0.1) << item.name.toStdString();
    }
}
