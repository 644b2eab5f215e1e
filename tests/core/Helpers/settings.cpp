#include "zqGatheredSettings.h"

#include <QFile>
#include <QTemporaryDir>
#include <QTest>
#include <gtest/gtest.h>

struct GatheredSettings : testing::Test
{
    QTemporaryDir folder;
    const QString path = folder.filePath("config.ini");

    /// Not by other settings: they would write what is pending.
    bool reachesDisk(const QByteArray& line) const
    {
        return QTest::qWaitFor([&] {
            QFile file(path);
            return file.open(QIODevice::ReadOnly) && file.readAll().contains(line + '\n');
        });
    }
};

TEST_F(GatheredSettings, ReachTheDiskTogetherAfterAMoment)
{
    zqGatheredSettings settings(path);
    settings.setValue("hue/value", 1);
    QTest::qWait(zqGatheredSettings::GatheringMs / 3);
    settings.setValue("hue/value", 2);
    EXPECT_EQ(settings.value("hue/value"), 2);
    EXPECT_FALSE(QFile::exists(path));

    EXPECT_TRUE(reachesDisk("value=2"));

    settings.setValue("name", QString::fromUtf8("Лазер")); // a later change is written as well
    EXPECT_TRUE(reachesDisk("name=Лазер"));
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
