#include "zqFolderWatch.h"

#include <QDir>
#include <QFile>
#include <QSignalSpy>
#include <QTemporaryDir>
#include <gtest/gtest.h>

TEST(FolderWatch, HearsOfFilesAlsoWhereTheFolderCouldNotBeMadeAtFirst)
{
    const QTemporaryDir home;
    QFile inTheWay(home.filePath("saved"));
    ASSERT_TRUE(inTheWay.open(QIODevice::WriteOnly));
    const QString folder = home.filePath("saved/drawings");
    zqFolderWatch watch;
    QSignalSpy changed(&watch, &zqFolderWatch::changed);
    watch.add(folder);
    ASSERT_TRUE(inTheWay.remove());
    ASSERT_TRUE(QDir().mkpath(folder));
    EXPECT_TRUE(changed.wait());

    QFile drawing(folder + "/Drawing 1.zqdr1");
    ASSERT_TRUE(drawing.open(QIODevice::WriteOnly));
    EXPECT_TRUE(changed.wait());
}
