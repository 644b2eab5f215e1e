#include "TestShell.h"
#include "zqPreviewHelper.h"
#include "zqPreviewProvider.h"
#include "zqPreviewSupport.h"
#include "zqTools.h"
#include "zqVisualizer.h"

#include <gtest/gtest.h>

#include <QDir>
#include <QFile>
#include <QSignalSpy>
#include <QUrl>

namespace {

/// Content whose picture counts how often it is drawn.
class Content : public zqVisualizer, public zqPreviewSupport
{
public:
    explicit Content(const QString& path)
        : path(path)
    {
    }
    QImage createPreview() override
    {
        ++drawings;
        return isEmpty ? QImage() : zqPreviewHelper::drawLaserImageFromPoints({{0, 0, 0, 0}, {1, 1, 0, 0xFF0000}});
    }
    QString previewPath() const override { return path; }

    QString path;
    bool isEmpty = false;
    std::atomic<int> drawings{0};
};

void touch(const QString& path, const QDate& date, const QByteArray& bytes = {})
{
    QDir().mkpath(QFileInfo(path).path());
    QFile file(path);
    ASSERT_TRUE(file.open(QIODevice::ReadWrite));
    file.write(bytes);
    file.flush();
    ASSERT_TRUE(file.setFileTime(QDateTime(date, {}), QFileDevice::FileModificationTime));
}

class Previews : public testing::Test
{
protected:
    Previews()
    {
        QDir(zqPreviewProvider::getPreviewDir()).removeRecursively();
        touch(file, {2020, 1, 1});
    }

    const QString file = zqTools::storageLocation() + "/imports/v1.2 logo.svg";
    std::shared_ptr<Content> content = std::make_shared<Content>(file);
};
} // namespace

TEST_F(Previews, AppearOnceForAllWhoWait)
{
    zqPreviewProvider provider(nullptr);
    QSignalSpy generated(&provider, &zqPreviewProvider::previewGenerated);
    const zqVisualizeItem first("first", "", content), second("second", "", content);
    EXPECT_EQ(provider.getPreview(first), "");
    EXPECT_EQ(provider.getPreview(second), "");
    EXPECT_EQ(provider.getPreview(second), "");
    ASSERT_TRUE(generated.wait());
    EXPECT_EQ(generated.size(), 2);
    EXPECT_EQ(content->drawings, 1);

    const QUrl address = provider.getPreview(second);
    EXPECT_EQ(address.toLocalFile(), zqPreviewProvider::getPreviewPath(file));
    EXPECT_EQ(QImage(address.toLocalFile()).size(), QSize(180, 180));

    // Another file in its place: another picture under another address.
    touch(address.toLocalFile(), {2021, 1, 1});
    const QString before = provider.getPreview(first);
    touch(file, {2022, 1, 1});
    EXPECT_EQ(provider.getPreview(first), "");
    ASSERT_TRUE(generated.wait());
    EXPECT_NE(provider.getPreview(first), "");
    EXPECT_NE(provider.getPreview(first), before);
}

TEST_F(Previews, AreDrawnOnceOfAFileFromTheFuture)
{
    touch(file, QDate::currentDate().addYears(1));
    zqPreviewProvider provider(nullptr);
    QSignalSpy generated(&provider, &zqPreviewProvider::previewGenerated);
    const zqVisualizeItem entry("logo", "", content);
    provider.getPreview(entry);
    ASSERT_TRUE(generated.wait());
    EXPECT_NE(provider.getPreview(entry), "");
}

TEST_F(Previews, AreNotTriedAgainWhereThereIsNothingToSee)
{
    zqPreviewProvider provider(nullptr);
    QSignalSpy failed(&provider, &zqPreviewProvider::previewFailed);
    const zqVisualizeItem entry("logo", "", content);
    content->isEmpty = true;
    touch(zqPreviewProvider::getPreviewPath(file), {2019, 1, 1}, "the picture of the file before");
    provider.getPreview(entry);
    ASSERT_TRUE(failed.wait());
    EXPECT_EQ(failed[0][0], "logo");
    provider.getPreview(entry);
    EXPECT_FALSE(failed.wait(50));
    EXPECT_EQ(content->drawings, 1);

    touch(file, {2021, 1, 1});
    provider.getPreview(entry);
    EXPECT_TRUE(failed.wait()) << "the file has changed";
}

TEST_F(Previews, AreTriedAgainWhereNothingCouldBeRead)
{
    zqPreviewProvider provider(nullptr);
    QSignalSpy failed(&provider, &zqPreviewProvider::previewFailed);
    content->path = QFileInfo(file).path(); // a folder can't be read, not even by root
    content->isEmpty = true;
    zqVisualizeItem entry("of a playlist", "", content);
    entry.sourceId = "logo";
    for (int i = 0; i < 2; ++i) {
        provider.getPreview(entry);
        ASSERT_TRUE(failed.wait());
        EXPECT_EQ(failed.last(), QVariantList({"logo", false}));
    }
}

TEST_F(Previews, AreShownFromMemoryWhenTheyCantBeSaved)
{
    zqPreviewProvider provider(nullptr);
    QSignalSpy generated(&provider, &zqPreviewProvider::previewGenerated);
    const zqVisualizeItem entry("logo", "", content);
    const QString folder = QFileInfo(zqPreviewProvider::getPreviewPath(file)).path();
    touch(folder, {2020, 1, 1}, "in the way");
    provider.getPreview(entry);
    ASSERT_TRUE(generated.wait());
    const QString address = provider.getPreview(entry);
    const QString kind = "data:image/png;base64,";
    ASSERT_TRUE(address.startsWith(kind));
    const QByteArray png = QByteArray::fromBase64(address.mid(kind.size()).toLatin1());
    EXPECT_EQ(QImage::fromData(png).size(), QSize(180, 180));
    EXPECT_EQ(content->drawings, 1);
    ASSERT_TRUE(QFile::remove(folder));
}

TEST_F(Previews, GoWithTheirFileOnly)
{
    zqPreviewProvider provider(nullptr);
    QSignalSpy generated(&provider, &zqPreviewProvider::previewGenerated);
    const zqVisualizeItem entry("logo", "", content);
    provider.getPreview(entry);
    ASSERT_TRUE(generated.wait());
    const QString picture = zqPreviewProvider::getPreviewPath(file);
    provider.removePreview(entry);
    EXPECT_TRUE(QFile::exists(picture)) << "another entry may show it";
    QFile::remove(file);
    provider.removePreview(entry);
    EXPECT_FALSE(QFile::exists(picture));
    provider.removePreview({"none", "", nullptr});
}

TEST_F(Previews, OfOlderVersionsAreThrownAway)
{
    const QString picture = zqPreviewProvider::getPreviewPath(file);
    for (const auto& [version, isKept] : {std::pair("", false), std::pair("4", false), std::pair("5", true)}) {
        touch(picture, {2020, 1, 1});
        QFile file(zqPreviewProvider::getPreviewDir() + "/version");
        ASSERT_TRUE(file.open(QIODevice::WriteOnly | QIODevice::Truncate));
        file.write(version);
        file.close();
        const zqPreviewProvider provider(nullptr);
        EXPECT_EQ(QFile::exists(picture), isKept) << version;
        ASSERT_TRUE(file.open(QIODevice::ReadOnly));
        EXPECT_EQ(file.readAll(), "5");
    }
}

TEST(PreviewFolder, IsNeverTheCurrentOne)
{
    // As at a first start on a full disk: no folder can be made, neither beside the settings nor for passing files.
    const auto start = [] {
        touch(zqTools::storageLocation() + "/previews", {2020, 1, 1});
        touch(QDir::home().filePath("here/letter"), {2020, 1, 1});
        qputenv("TMPDIR", "/dev/null");
        if (QDir::setCurrent(QDir::home().filePath("here")))
            const zqPreviewProvider provider(nullptr);
        _exit(QFile::exists(QDir::home().filePath("here/letter")) ? 0 : 1);
    };
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    EXPECT_EXIT(start(), testing::ExitedWithCode(0), "");
}

TEST(PreviewPath, LiesBesideNothingElse)
{
    const QString storage = zqTools::storageLocation();
    EXPECT_EQ(zqPreviewProvider::getPreviewPath("/elsewhere/a.svg"), "");
    EXPECT_EQ(zqPreviewProvider::getPreviewPath(storage + "2/a.svg"), "");
    EXPECT_NE(zqPreviewProvider::getPreviewPath(storage + "/v1.2.svg"),
        zqPreviewProvider::getPreviewPath(storage + "/v1.3.svg"));
}

TEST(PreviewPicture, ShowsPlainLines)
{
    const QImage picture = zqPreviewHelper::drawLaserImageFromPoints(
        {{-1, 0.5f, 0, 0xFF00FF00}, {1, 0.5f, 0, 0xFF00FF00}, {1, -0.5f, 0, 0}, {-1, -0.5f, 0, 0xFFFF0000}}, 100);
    int greenRows = 0;
    for (int y = 0; y < 50; ++y)
        greenRows += picture.pixelColor(50, y) == QColor(0, 255, 0);
    EXPECT_EQ(greenRows, 4);
    EXPECT_EQ(picture.pixelColor(50, 20).alpha(), 0);
    EXPECT_EQ(picture.pixelColor(97, 50).alpha(), 0) << "the way between lines is dark";
    EXPECT_EQ(picture.pixelColor(50, 75), QColor(255, 0, 0));
}
