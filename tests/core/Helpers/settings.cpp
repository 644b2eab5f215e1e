#include "zqGatheredSettings.h"

#include <QEventLoop>
#include <QFile>
#include <QTemporaryDir>
#include <QTimer>
#include <gtest/gtest.h>

static void runEventLoop(int ms)
{
    QEventLoop loop;
    QTimer::singleShot(ms, &loop, &QEventLoop::quit);
    loop.exec();
}

struct GatheredSettings : testing::Test
{
    QTemporaryDir folder;
    const QString path = folder.filePath("config.ini");

    QString onDisk(const char* key) const { return QSettings(path, QSettings::IniFormat).value(key).toString(); }
};

TEST_F(GatheredSettings, ReachTheDiskTogetherAfterAMoment)
{
    zqGatheredSettings settings(path);
    settings.setValue("hue/value", 1);
    runEventLoop(zqGatheredSettings::GatheringMs / 3);
    settings.setValue("hue/value", 2);
    EXPECT_EQ(settings.value("hue/value"), 2);
    EXPECT_FALSE(QFile::exists(path));

    runEventLoop(zqGatheredSettings::GatheringMs);
    EXPECT_EQ(onDisk("hue/value"), "2");

    settings.setValue("hue/value", 3); // a later change is written as well
    runEventLoop(zqGatheredSettings::GatheringMs + 50);
    EXPECT_EQ(onDisk("hue/value"), "3");
}

TEST_F(GatheredSettings, AreWrittenWhenTheOwnerEnds)
{
    {
        zqGatheredSettings settings(path);
        settings.setValue("name", QString::fromUtf8("Лазер"));
    }
    zqGatheredSettings again(path);
    EXPECT_EQ(again.value("name").toString(), QString::fromUtf8("Лазер"));
}
