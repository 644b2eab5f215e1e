#include "StoredClock.h"
#include "zqMovingSettings.h"
#include "zqSettingsFile.h"

#include <QStandardPaths>
#include <gtest/gtest.h>

TEST(StoredObject, ComesBackAndResetsWhatHasAStandard)
{
    QSettings* settings = appSettings();
    settings->clear();
    EXPECT_EQ(StoredClock().get_speed(), 50);
    EXPECT_TRUE(StoredClock().get_isShown());

    StoredClock clock;
    clock.set_speed(70);
    clock.set_isShown(false);
    EXPECT_EQ(clock.appliedSpeed, 70);
    EXPECT_EQ(StoredClock().appliedSpeed, 70);
    EXPECT_FALSE(StoredClock().get_isShown());

    clock.reset();
    EXPECT_EQ(clock.appliedSpeed, 50);
    EXPECT_FALSE(clock.get_isShown());

    settings->setValue("clock/speed", 101);
    EXPECT_EQ(StoredClock().get_speed(), 30);
}

TEST(StoredObject, KeepsInTheFileWhatWasSetBeforeItMoved)
{
    const auto written = [](const char* key) {
        zqSettingsWrapper::instance()->sync();
        const QString folder = QStandardPaths::writableLocation(QStandardPaths::AppDataLocation);
        return zqSettingsFile::read(folder + "/config.ini").value(key);
    };
    appSettings()->clear();
    StoredClock clock;
    const int link = 0;
    const auto moveTo = [&](int speed) {
        const auto step = [&] {
            clock.set_speed(speed);
            clock.set_isShown(false);
        };
        zqMovingSettings::move(&link, step);
    };
    moveTo(71);
    EXPECT_FALSE(written("clock/isShown").isValid()) << "it had no value";

    clock.set_speed(60);
    moveTo(72);
    moveTo(73);
    EXPECT_EQ(written("clock/speed"), "60");
    EXPECT_EQ(StoredClock().get_speed(), 73);
    zqMovingSettings::settle(&link);
    EXPECT_EQ(written("clock/speed"), "73");
}
