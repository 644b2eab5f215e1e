#include "NotifyingShell.h"
#include "ScriptedDialogs.h"
#include "Settings.h"
#include "zqDataDispatcher.h"
#include "zqFilterManager.h"
#include "zqFrameBuffer.h"
#include "zqLightPaintingApp.h"
#include "zqTools.h"
#include "zqVisualizationTask.h"

#include <QCoreApplication>
#include <QDir>
#include <QFile>
#include <QPainter>
#include <QSignalSpy>
#include <QTemporaryDir>
#include <QTest>
#include <gtest/gtest.h>

#include <cmath>

namespace {
struct LightPaintingPage : testing::Test
{
    LightPaintingPage()
    {
        folder.removeRecursively();
        shell.core()->task()->setIsShowLogo(false);
        // The only frames are those of the test.
        QCoreApplication::processEvents();
        shell.core()->dataDispatcher()->stop();
        restart();
    }
    ~LightPaintingPage() override { page->set_isActive(false); }

    void restart()
    {
        if (page)
            page->set_isActive(false);
        page = std::make_unique<zqLightPaintingApp>(nullptr);
        page->set_isActive(true);
    }

    /// A picture of one colour above another one.
    QString write(const QString& name, QSize size, QColor top = Qt::red, QColor bottom = Qt::blue) const
    {
        QImage image(size, QImage::Format_ARGB32);
        image.fill(top);
        for (int y = size.height() / 2; y < size.height(); ++y)
            for (int x = 0; x < size.width(); ++x)
                image.setPixelColor(x, y, bottom);
        EXPECT_TRUE(image.save(files.filePath(name)));
        return files.filePath(name);
    }
    QStringList kept() const { return folder.entryList(QDir::AllEntries | QDir::Hidden | QDir::NoDotAndDotDot); }

    /// The lit points of the next frame.
    std::vector<zqVertex> frame()
    {
        shell.core()->task()->fillBuffer(&buffer);
        std::vector<zqVertex> points(buffer.getAvailable());
        buffer.get(points.data(), unsigned(points.size()));
        seconds += double(points.size()) / 30000;
        points.erase(
            std::remove_if(points.begin(), points.end(), [](const zqVertex& p) { return p.isBlank(); }), points.end());
        return points;
    }

    FreshSettings fresh;
    ScriptedDialogs dialogs;
    NotifyingShell shell;
    QTemporaryDir files;
    QDir folder{zqTools::storageLocation() + "/importLightPaint"};
    zqFrameBuffer buffer;
    double seconds = 0; ///< that the laser has taken for the frames
    std::unique_ptr<zqLightPaintingApp> page;
};
} // namespace

TEST_F(LightPaintingPage, LeavesTheUsersOwnFolderAsItIs)
{
    QDir().mkpath(zqTools::storageLocation());
    ASSERT_TRUE(QFile::link(QDir(files.path()).filePath("."), folder.path()));
    write("own.png", {400, 200});
    restart();
    EXPECT_EQ(page->get_currentFileName(), "own.png");
    const QTemporaryDir others;
    QFile::copy(files.filePath("own.png"), others.filePath("new.png"));
    EXPECT_TRUE(page->importFile(others.filePath("new.png")));
    EXPECT_EQ(kept(), QStringList({"new.png", "own.png"}));
    QFile::remove(folder.path());
}

TEST_F(LightPaintingPage, SweepsThePictureFromTopToBottomAfterTheDark)
{
    ASSERT_TRUE(page->importFile(write("a.png", {400, 200})));
    page->set_blankDuration(2);
    page->set_processDuration(5);
    EXPECT_EQ(page->get_leaveWarning(), "");
    page->startProcess();
    EXPECT_NE(page->get_leaveWarning(), "");
    for (int cycle = 0; cycle < 2; ++cycle) {
        seconds = 0;
        std::vector<zqVertex> line;
        while ((line = frame()).empty())
            ASSERT_LT(seconds, 3);
        EXPECT_NEAR(seconds, 2, 0.1);
        EXPECT_NEAR(line.front().y(), 0.5, 0.02);

        int rows = 0;
        for (float last = 1; !line.empty(); line = frame()) {
            ++rows;
            const float y = line.front().y();
            EXPECT_LT(y, last);
            last = y;
            const auto [left, right] = std::minmax_element(
                line.begin(), line.end(), [](const zqVertex& a, const zqVertex& b) { return a.x() < b.x(); });
            EXPECT_NEAR(left->x(), -1, 0.01);
            EXPECT_NEAR(right->x(), 1, 0.01);
            if (std::fabs(y) > 0.01f) {
                EXPECT_EQ(line[10].r() > 0, y > 0) << y;
            }
            EXPECT_GE(line.size(), 800u);
        }
        EXPECT_NEAR(seconds, 7, 0.1);
        EXPECT_GE(rows, 148) << "thirty a second: fewer leave gaps";
    }
    // The frame is there again at once.
    for (int i = 0; i < 100; ++i)
        frame();
    page->stopProcess();
    for (const zqVertex& point : frame())
        EXPECT_NEAR(std::max(std::fabs(point.x()), 2 * std::fabs(point.y())), 1, 0.01);
}

TEST_F(LightPaintingPage, GivesEachPixelTheSameTime)
{
    for (const int width : {10, 400}) {
        QImage post(800, 400, QImage::Format_RGB32);
        post.fill(Qt::black);
        QPainter(&post).fillRect(0, 0, width, 400, Qt::white);
        ASSERT_TRUE(post.save(files.filePath("post.png")));
        ASSERT_TRUE(page->importFile(files.filePath("post.png")));
        page->startProcess();
        std::vector<zqVertex> line;
        while ((line = frame()).empty())
            ASSERT_LT(seconds, 100);
        EXPECT_EQ(int(frame().size()), width);
    }
}

TEST_F(LightPaintingPage, ReadsPicturesOfAnyShape)
{
    const std::vector<std::pair<QSize, int>> heights{
        {{1600, 1200}, 600}, {{600, 1200}, 1600}, {{4000, 1}, 1}, {{1, 4000}, 3600}};
    for (const auto& [size, height] : heights)
        EXPECT_EQ(zqLightPaintingVis::loadFromFilePath(write("shape.png", size)).size(), QSize(800, height));
}

TEST_F(LightPaintingPage, TakesColoursWhateverTheirOpacity)
{
    const QImage picture
        = zqLightPaintingVis::loadFromFilePath(write("clear.png", {20, 20}, {250, 100, 50, 0}, {0, 0, 9, 128}));
    EXPECT_EQ(picture.pixel(10, 10) & RGB_MASK, 0xFA6432u);
    EXPECT_EQ(picture.pixel(10, 790) & RGB_MASK, 0x000009u);
}

TEST_F(LightPaintingPage, KeepsOnePictureOverRestarts)
{
    EXPECT_FALSE(page->get_imageLoaded());
    EXPECT_TRUE(frame().empty());
    EXPECT_TRUE(page->importFile(write("a.png", {40, 40})));
    EXPECT_TRUE(page->importFile(write("B.JPG", {40, 40})));
    EXPECT_EQ(kept(), QStringList("B.JPG"));

    restart();
    EXPECT_TRUE(page->get_imageLoaded());
    EXPECT_EQ(page->get_currentFileName(), "B.JPG");
    EXPECT_TRUE(QTest::qWaitFor([this] { return !frame().empty(); }));
    // The kept file itself may be chosen.
    EXPECT_TRUE(page->importFile(folder.filePath("B.JPG")));
    EXPECT_EQ(kept(), QStringList("B.JPG"));

    EXPECT_TRUE(page->deleteCurrentImageFile());
    EXPECT_TRUE(kept().isEmpty());
    EXPECT_FALSE(page->get_imageLoaded());
    EXPECT_TRUE(frame().empty());
}

TEST_F(LightPaintingPage, LosesNoPictureToAnImportThatFails)
{
    ASSERT_TRUE(page->importFile(write("a.png", {40, 40})));
    QFile text(files.filePath("text.jpg"));
    ASSERT_TRUE(text.open(QFile::WriteOnly));
    text.write("no picture");
    text.close();
    EXPECT_FALSE(page->importFile(text.fileName()));
    EXPECT_FALSE(page->importFile(files.filePath("missing.png")));
    EXPECT_EQ(dialogs.titles, QStringList({"Import error", "Import error"}));
    EXPECT_FALSE(page->importFile({}));

    EXPECT_EQ(kept(), QStringList("a.png"));
    EXPECT_EQ(page->get_currentFileName(), "a.png");
    EXPECT_TRUE(page->get_imageLoaded());
    EXPECT_FALSE(frame().empty());
}

TEST_F(LightPaintingPage, SaysWhyItShowsNoPicture)
{
    // The beginning of a picture of 260 million pixels, and something else.
    const std::pair<QByteArray, const char*> files[]
        = {{QByteArray::fromHex("89504e470d0a1a0a0000000d4948445200004e20000032c8080600000032af65890000000849444154"),
               "260 million"},
            {"damaged", "no picture"}, {"<svg width='9' height='9'><rect width='9' height='9'/></svg>", "no picture"}};
    QDir().mkpath(folder.path());
    for (const auto& [bytes, reason] : files) {
        QFile file(folder.filePath("a.png"));
        ASSERT_TRUE(file.open(QFile::WriteOnly));
        file.write(bytes);
        file.close();
        QSignalSpy toasts(shell.notifications, &zqNotificationManager::toastRequested);
        restart();
        ASSERT_TRUE(toasts.wait()) << reason;
        EXPECT_TRUE(toasts[0][0].toString().contains(reason)) << toasts[0][0].toString().toStdString();
        page->set_isActive(false);
        page->set_isActive(true);
        EXPECT_TRUE(toasts.wait()) << "at each visit";
        EXPECT_FALSE(page->importFile(file.fileName()));
    }
    EXPECT_EQ(dialogs.titles, QStringList({"Import error", "Import error", "Import error"}));
}

TEST_F(LightPaintingPage, LetsTheGateRestOnlyWhileItIsOnShow)
{
    const zqSoundLevelFilter& gate = *shell.core()->filterManager()->soundLevelFilter();
    EXPECT_TRUE(gate.isResting());
    page->startProcess();
    page->set_isActive(false);
    EXPECT_FALSE(gate.isResting());
    EXPECT_FALSE(page->get_processRunning());
}
