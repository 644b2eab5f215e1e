#include "zqZipExtractor.h"

#include <gtest/gtest.h>
#include <quazip.h>
#include <quazipfile.h>

#include <QDir>
#include <QTemporaryDir>
#include <QTest>

namespace {

struct ZipExtractor : testing::Test
{
    QString archive(const QVector<QPair<QString, QByteArray>>& files) const
    {
        const QString path = m_dir.filePath("a.zip");
        QuaZip zip(path);
        EXPECT_TRUE(zip.open(QuaZip::mdCreate));
        for (const auto& [name, content] : files) {
            QuaZipFile file(&zip);
            EXPECT_TRUE(file.open(QIODevice::WriteOnly, QuaZipNewInfo(name)));
            file.write(content);
        }
        return path;
    }
    QString target() const { return m_dir.filePath("out"); }
    QStringList entries() const
    {
        return QDir(m_dir.path()).entryList(QDir::AllEntries | QDir::NoDotAndDotDot, QDir::Name);
    }

    QTemporaryDir m_dir;
};
} // namespace

TEST_F(ZipExtractor, UnpacksOnItsOwnThread)
{
    zqZipExtractor extractor;
    QStringList errors;
    // Heard on this thread, however early the other one is done.
    const QObject listener;
    QObject::connect(&extractor, &zqZipExtractor::finished, &listener,
        [&](const QString&, const QString& error) { errors << error; });
    ASSERT_TRUE(extractor.start(archive({{"show/a.txt", "first"}, {"show/sub/", ""}, {"b.txt", "second"}}), target()));
    ASSERT_TRUE(QTest::qWaitFor([&] { return !errors.isEmpty(); }));
    EXPECT_EQ(errors, QStringList(""));
    QFile file(target() + "/show/a.txt");
    ASSERT_TRUE(file.open(QIODevice::ReadOnly));
    EXPECT_EQ(file.readAll(), "first");
    EXPECT_TRUE(QDir(target() + "/show/sub").exists());
}

TEST_F(ZipExtractor, LeavesNothingBehindOfABadArchive)
{
    const QVector<QPair<QString, QByteArray>> cases[] = {
        {{"good.txt", "x"}, {"../escaped.txt", "x"}},
        {{"good.txt", "x"}, {"sub/../../escaped.txt", "x"}},
        {{"good.txt", "x"}, {"large.bin", QByteArray(2000, 'x')}},
    };
    for (const auto& files : cases) {
        EXPECT_NE(zqZipExtractor::extract(archive(files), target(), 1000), "");
        EXPECT_EQ(entries(), QStringList("a.zip")) << files.last().first.toStdString();
    }

    QFile zip(archive({{"a.txt", "some content of a file"}}));
    ASSERT_TRUE(zip.open(QIODevice::ReadWrite));
    zip.seek(38);
    zip.write("#");
    zip.close();
    EXPECT_NE(zqZipExtractor::extract(zip.fileName(), target()), "") << "a damaged file";
    EXPECT_EQ(entries(), QStringList("a.zip"));
}
