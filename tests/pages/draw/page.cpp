#include "NotifyingShell.h"
#include "ScriptedDialogs.h"
#include "Settings.h"
#include "zqDiskWatch.h"
#include "zqDrawApp.h"
#include "zqDrawingVisGroup.h"
#include "zqFilterManager.h"
#include "zqTools.h"
#include "zqVisualizationTask.h"

#include <QDir>
#include <QKeyEvent>
#include <QSignalSpy>
#include <QTest>

#include <gmock/gmock.h>

#include <csignal>
#include <sys/resource.h>
#include <unistd.h>

struct DrawPage : testing::Test
{
    DrawPage()
    {
        QDir(zqTools::storageLocation()).removeRecursively();
        QObject::connect(shell.notifications, &zqNotificationManager::toastRequested,
            [this](const QString& toast) { toasts.append(toast); });
        start();
    }
    ~DrawPage() override { end(); }

    void start()
    {
        page = std::make_unique<zqDrawApp>(nullptr);
        page->set_isActive(true);
        QTest::qWait(50); // reads the last drawing
    }
    /// As the program ends: the laser shows nothing more.
    void end()
    {
        shell.core()->task()->clearBase();
        page.reset();
    }
    void restart()
    {
        end();
        start();
    }

    zqDrawCanvas& canvas() const { return *page->canvas(); }
    const std::vector<zqProjectionLayer>& layers() const { return canvas().drawing().layers; }
    /// Waits for them: the last drawing is read aside.
    bool hasLayers(int count) const
    {
        return QTest::qWaitFor([&] { return canvas().get_itemCount() == count; }, 5000);
    }
    size_t pointsOf(size_t layer) const { return layers().at(layer).polylines.at(0).size(); }

    void drag(float fromX, float fromY, float toX, float toY) const
    {
        canvas().handleMousePositionChange(fromX, fromY, true);
        canvas().handleMousePositionChange(toX, toY, true);
        canvas().handleMousePositionChange(toX, toY, false);
    }
    void click(float x, float y) const { drag(x, y, x, y); }
    void pressKey(int key, bool isRepeat = false) const
    {
        QKeyEvent event(QEvent::KeyPress, key, Qt::NoModifier, {}, isRepeat);
        page->eventFilter(nullptr, &event);
    }
    void releaseKey(int key) const
    {
        QKeyEvent event(QEvent::KeyRelease, key, Qt::NoModifier);
        page->eventFilter(nullptr, &event);
    }
    void tapKey(int key) const
    {
        pressKey(key);
        releaseKey(key);
    }
    bool says(const QString& toast) const
    {
        return QTest::qWaitFor([&] { return toasts.contains(toast); }, 1000);
    }

    FreshSettings fresh;
    NotifyingShell shell;
    QStringList toasts;
    std::unique_ptr<zqDrawApp> page;
};

TEST_F(DrawPage, MakesALayerOfEachShape)
{
    EXPECT_NE(shell.core()->task()->getBaseVisualizer(), nullptr);
    drag(0.2f, 0.2f, 0.5f, 0.5f);
    for (const int tool : {zqDrawCanvas::Rectangle, zqDrawCanvas::Ellipse}) {
        canvas().set_tool(tool);
        drag(0.5f, 0.5f, 0, 1);
        click(0.5f, 0.5f);
    }
    EXPECT_EQ(canvas().get_itemCount(), 3);
    EXPECT_TRUE(canvas().addText("Hi", 1, 0));
    for (const char* invisible : {"", " ", "世界"})
        EXPECT_FALSE(canvas().addText(invisible, 1, 0)) << invisible;
    EXPECT_EQ(canvas().get_itemCount(), 4);
}

TEST_F(DrawPage, ClicksLinesAndCurvesTogether)
{
    canvas().setColorType(zqDrawCanvas::Normal);
    canvas().set_tool(zqDrawCanvas::Line);
    for (const float x : {0.1f, 0.3f, 0.5f})
        click(x, x * x);
    canvas().handleMousePositionChange(0.9f, 0.9f, false);
    EXPECT_EQ(canvas().get_lineCount(), 3);
    EXPECT_EQ(canvas().get_itemCount(), 0);
    canvas().finishLineEditing();
    EXPECT_EQ(canvas().get_lineCount(), 0);
    EXPECT_EQ(pointsOf(0), 5u) << "without the way to the pointer";

    // With another tool the buttons go on meaning what is unfinished.
    canvas().handleMousePositionChange(0.1f, 0.1f, true);
    canvas().handleMousePositionChange(0.5f, 0.5f, true);
    EXPECT_EQ(canvas().drawing().currentItemLayer.polylines.at(0).back().x, 0) << "the way to the pointer";
    canvas().set_pressed(false);
    click(0.9f, 0.1f);
    canvas().set_tool(zqDrawCanvas::Pencil);
    EXPECT_EQ(canvas().get_lineCount(), 2);
    canvas().closeLinePath();
    EXPECT_EQ(pointsOf(1), 5u);

    canvas().set_tool(zqDrawCanvas::BezierCurve);
    click(0.1f, 0.5f);
    drag(0.5f, 0.5f, 0.5f, 0.2f);
    canvas().set_tool(zqDrawCanvas::Text);
    EXPECT_EQ(canvas().get_bezierCurveCount(), 2);
    canvas().set_tool(zqDrawCanvas::BezierCurve);
    EXPECT_EQ(canvas().get_bezierCurveCount(), 0);
    EXPECT_EQ(pointsOf(2), 92u);
}

TEST_F(DrawPage, DrawsWithTheKeys)
{
    drag(0.9f, 0.5f, 1.5f, 0.5f); // the pointer leaves the canvas
    tapKey(Qt::Key_Left);
    EXPECT_NEAR(canvas().drawing().mouseCursorX, 0.99f, 1e-4f);

    tapKey(Qt::Key_Space);
    pressKey(Qt::Key_Left);
    pressKey(Qt::Key_Left, true);
    releaseKey(Qt::Key_Left);
    EXPECT_EQ(canvas().get_itemCount(), 1);
    tapKey(Qt::Key_Space);
    ASSERT_EQ(canvas().get_itemCount(), 2);
    const PointVector& stroke = layers()[1].polylines[0];
    EXPECT_NEAR(stroke.back().x - stroke.front().x, -0.03f, 1e-4f) << "a repeated key goes faster";

    canvas().set_tool(zqDrawCanvas::Line);
    tapKey(Qt::Key_Space);
    EXPECT_FALSE(canvas().get_pressed());
    EXPECT_EQ(canvas().get_lineCount(), 1);
}

TEST_F(DrawPage, GivesLayersBackWithTheirOwnStyles)
{
    drag(0.1f, 0.1f, 0.9f, 0.9f);
    canvas().prevItem();
    canvas().setDrawingStyle(zqProjectionLayer::Sparks);
    drag(0.1f, 0.9f, 0.9f, 0.1f);
    EXPECT_EQ(layers()[1].drawingStyle, zqProjectionLayer::Sparks) << "as the selected one";
    canvas().setDrawingStyle(zqProjectionLayer::Fade, 1);
    canvas().setPriority(zqDrawCanvas::Low, 1);
    EXPECT_EQ(canvas().get_drawingStyle(), zqProjectionLayer::Sparks);

    const std::vector<zqProjectionLayer> before = layers();
    canvas().undo();
    canvas().undo();
    EXPECT_TRUE(layers().empty());
    EXPECT_EQ(canvas().get_layerSelect(), -1);
    canvas().undo();
    canvas().redo();
    canvas().redo();
    EXPECT_EQ(layers(), before);
}

TEST_F(DrawPage, TakesBackTheLastPlaceOfAnOpenLine)
{
    canvas().set_tool(zqDrawCanvas::Rectangle);
    drag(0.1f, 0.1f, 0.9f, 0.9f);
    drag(0.2f, 0.2f, 0.8f, 0.8f);
    canvas().undo();
    canvas().set_tool(zqDrawCanvas::Line);
    for (const float x : {0.1f, 0.3f})
        click(x, x);
    canvas().redo();
    for (const int places : {1, 0}) {
        canvas().undo();
        EXPECT_EQ(canvas().get_lineCount(), places);
        EXPECT_EQ(canvas().get_itemCount(), 1);
    }
    canvas().redo();
    EXPECT_EQ(canvas().get_itemCount(), 2);
}

TEST_F(DrawPage, BringsBackWhatWasUndoneInItsOrder)
{
    const auto draw = [this](int undone) {
        canvas().clear();
        drag(0.1f, 0.1f, 0.9f, 0.9f);
        canvas().set_tool(zqDrawCanvas::Line);
        for (const float x : {0.1f, 0.3f, 0.9f})
            click(x, 0.5f);
        canvas().set_tool(zqDrawCanvas::BezierCurve);
        click(0.2f, 0.2f);
        drag(0.8f, 0.2f, 0.5f, 0.9f);
        for (int steps = 0; steps < undone; ++steps)
            canvas().undo();
        for (int steps = 0; steps < undone; ++steps)
            canvas().redo();
        canvas().finishLineEditing();
        canvas().finishLineEditing();
        canvas().set_tool(zqDrawCanvas::Pencil);
        return layers();
    };
    const std::vector<zqProjectionLayer> whole = draw(0);
    EXPECT_EQ(whole.size(), 3u);
    for (const int undone : {1, 4, 6, 20}) // the last one by a key that was held
        EXPECT_EQ(draw(undone), whole) << undone;

    canvas().set_tool(zqDrawCanvas::Line);
    click(0.1f, 0.1f);
    click(0.2f, 0.1f);
    canvas().undo();
    click(0.3f, 0.1f);
    canvas().redo();
    EXPECT_EQ(canvas().get_lineCount(), 2) << "a new place takes that of the old one";
}

TEST_F(DrawPage, TakesBackTheStrokeUnderWay)
{
    drag(0.1f, 0.1f, 0.9f, 0.9f);
    canvas().toggleButton();
    canvas().stepCursor({5, 5}, true);
    canvas().redo();
    canvas().undo();
    EXPECT_FALSE(canvas().get_pressed());
    EXPECT_EQ(canvas().get_itemCount(), 1) << "neither the stroke nor the one before";
    canvas().undo();
    canvas().redo();
    EXPECT_EQ(canvas().get_itemCount(), 1);
    canvas().redo();
    EXPECT_EQ(canvas().get_itemCount(), 2) << "the stroke, too";
}

TEST_F(DrawPage, ComesBackAfterARestart)
{
    drag(0.1f, 0.1f, 0.9f, 0.9f);
    canvas().setFlashingStyle(zqProjectionLayer::Glow, 0);
    canvas().set_tool(zqDrawCanvas::Line);
    click(0.2f, 0.2f);
    click(0.8f, 0.2f);
    restart();
    ASSERT_TRUE(hasLayers(2)) << "the unfinished line, too";
    EXPECT_EQ(layers()[0].flashingStyle, zqProjectionLayer::Glow);
    canvas().undo();
    canvas().undo();
    restart();
    EXPECT_EQ(canvas().get_itemCount(), 0);
}

TEST_F(DrawPage, KeepsNoClickGoneAstray)
{
    drag(0.1f, 0.1f, 0.9f, 0.9f);
    for (const int tool : {zqDrawCanvas::Line, zqDrawCanvas::BezierCurve}) {
        canvas().set_tool(tool);
        click(0.5f, 0.5f);
    }
    canvas().save();
    EXPECT_EQ(canvas().get_itemCount(), 1);
    restart();
    EXPECT_TRUE(hasLayers(1));
}

TEST_F(DrawPage, KeepsWhatIsDrawnBeforeTheLastDrawingIsThere)
{
    drag(0.1f, 0.1f, 0.9f, 0.9f);
    end();
    page = std::make_unique<zqDrawApp>(nullptr);
    drag(0.1f, 0.9f, 0.9f, 0.1f);
    restart();
    EXPECT_TRUE(hasLayers(2));
}

TEST_F(DrawPage, OutlivesACrash)
{
    const QString path = zqTools::storageLocation() + "/lastDrawing.zqdr1";
    drag(0.1f, 0.1f, 0.9f, 0.9f);
    zqProjectionScene kept;
    EXPECT_TRUE(QTest::qWaitFor([&] { return QFile::exists(path) && kept.loadFile(path); }, 2000));
    EXPECT_EQ(kept.layers, layers());

    canvas().set_tool(zqDrawCanvas::Line);
    click(0.1f, 0.1f);
    click(0.9f, 0.1f);
    EXPECT_TRUE(QTest::qWaitFor([&] {
        zqProjectionScene withLine;
        return withLine.loadFile(path) && withLine.layers.size() == 2 && withLine.layers[1].polylines[0].size() > 1;
    })) << "the unfinished line, too";
}

TEST_F(DrawPage, IsKeptWhenItsFileHasAnotherTime)
{
    drag(0.1f, 0.1f, 0.9f, 0.9f);
    restart();
    ASSERT_TRUE(hasLayers(1));
    QFile file(zqTools::storageLocation() + "/lastDrawing.zqdr1");
    ASSERT_TRUE(file.open(QIODevice::Append));
    ASSERT_TRUE(file.setFileTime(QDateTime::currentDateTime().addSecs(-9 * 3600), QFileDevice::FileModificationTime));
    file.close();
    drag(0.1f, 0.9f, 0.9f, 0.1f);
    restart();
    EXPECT_TRUE(hasLayers(2));
}

TEST_F(DrawPage, IsKeptAsSoonAsTheDiskTakesIt)
{
    const QString path = zqTools::storageLocation() + "/lastDrawing.zqdr1";
    const auto* disk = zqDiskWatch::instance();
    ASSERT_TRUE(QDir().mkpath(path)) << "a folder is in the way";
    drag(0.1f, 0.1f, 0.9f, 0.9f);
    EXPECT_TRUE(QTest::qWaitFor([&] { return !disk->troubledFolder().isEmpty(); }));
    ASSERT_TRUE(QDir().rmdir(path));
    EXPECT_TRUE(QTest::qWaitFor([&] { return disk->troubledFolder().isEmpty(); }));
    EXPECT_TRUE(QFile::exists(path));
}

TEST_F(DrawPage, IsKeptAfterAMomentInWhichNoFileCouldBeOpened)
{
    const auto* disk = zqDiskWatch::instance();
    drag(0.1f, 0.1f, 0.9f, 0.9f);
    restart(); // writes it
    ASSERT_TRUE(hasLayers(1));
    rlimit usual{};
    ASSERT_EQ(getrlimit(RLIMIT_NOFILE, &usual), 0);
    const int next = dup(0);
    close(next);
    const rlimit full{rlim_t(next), usual.rlim_max};
    setrlimit(RLIMIT_NOFILE, &full);
    drag(0.1f, 0.9f, 0.9f, 0.1f);
    EXPECT_TRUE(QTest::qWaitFor([&] { return !disk->troubledFolder().isEmpty(); }));
    setrlimit(RLIMIT_NOFILE, &usual);
    restart();
    EXPECT_TRUE(hasLayers(2));
}

TEST_F(DrawPage, StaysWholeOnADiskWithRoomForAPart)
{
    constexpr rlim_t Room = 20000;
    std::signal(SIGXFSZ, SIG_IGN);
    rlimit usual{};
    ASSERT_EQ(getrlimit(RLIMIT_FSIZE, &usual), 0);
    const rlimit full{Room, usual.rlim_max};
    setrlimit(RLIMIT_FSIZE, &full);
    canvas().handleMousePositionChange(0, 0, true);
    for (int i = 0; i < 2000; ++i)
        canvas().handleMousePositionChange(i % 2 ? 0.1f : 0.9f, float(i) / 2000, true);
    canvas().set_pressed(false);
    canvas().save();
    EXPECT_TRUE(says("Can't save drawing"));
    EXPECT_TRUE(QTest::qWaitFor([] { return !zqDiskWatch::instance()->troubledFolder().isEmpty(); }));
    setrlimit(RLIMIT_FSIZE, &usual);
    const size_t points = pointsOf(0);
    restart();
    EXPECT_TRUE(hasLayers(1));
    EXPECT_EQ(pointsOf(0), points);
}

TEST_F(DrawPage, LeavesADrawingThatWasPutInItsPlace)
{
    const QString path = zqTools::storageLocation() + "/lastDrawing.zqdr1";
    drag(0.1f, 0.1f, 0.9f, 0.9f);
    ASSERT_TRUE(QTest::qWaitFor([&] { return QFile::exists(path); }));
    zqProjectionScene other;
    other.layers.resize(3);
    QTest::qWait(20);
    ASSERT_TRUE(other.saveFile(path));
    const QSignalSpy told(zqDiskWatch::instance(), &zqDiskWatch::replaced);
    drag(0.1f, 0.9f, 0.9f, 0.1f);
    restart();
    EXPECT_TRUE(hasLayers(3));
    EXPECT_EQ(told.size(), 1) << "what is drawn now will be gone";
}

TEST_F(DrawPage, SetsADamagedDrawingAside)
{
    end();
    const QDir storage(zqTools::storageLocation());
    storage.mkpath(".");
    QFile file(storage.filePath("lastDrawing.zqdr1"));
    ASSERT_TRUE(file.open(QIODevice::WriteOnly));
    file.write("something else");
    file.close();
    start();
    EXPECT_TRUE(QTest::qWaitFor([&] { return !file.exists(); }, 2000));
    QTest::qWait(20);
    drag(0.1f, 0.1f, 0.9f, 0.9f);
    end();
    EXPECT_EQ(storage.entryList({"lastDrawing*"}, QDir::Files).size(), 2);
}

TEST_F(DrawPage, SavesADrawingOnce)
{
    canvas().save();
    const QDir folder(zqDrawingVisGroup::folder());
    EXPECT_FALSE(folder.exists());

    folder.mkpath(".");
    QFile(folder.filePath("Drawing 1.ild")).open(QIODevice::WriteOnly);
    canvas().set_tool(zqDrawCanvas::Line);
    click(0.1f, 0.1f);
    click(0.9f, 0.9f); // unfinished
    canvas().save();
    EXPECT_TRUE(says("\"Drawing 2\" has been saved \n in app \"Playlists\" -> \"Drawings\""));
    canvas().save();
    EXPECT_TRUE(says("Drawing is already saved as \"Drawing 2\""));
    EXPECT_EQ(folder.entryList(QDir::Files).size(), 2);

    canvas().set_tool(zqDrawCanvas::Pencil);
    tapKey(Qt::Key_Space);
    tapKey(Qt::Key_Left); // the pen is still down
    canvas().save();
    EXPECT_TRUE(says("\"Drawing 3\" has been saved \n in app \"Playlists\" -> \"Drawings\""));
}

TEST_F(DrawPage, AsksBeforeItForgetsADrawing)
{
    ScriptedDialogs dialogs;
    canvas().askToClear();
    EXPECT_EQ(dialogs.titles.size(), 0) << "there is nothing to lose";
    drag(0.1f, 0.1f, 0.9f, 0.9f);
    dialogs.yes = false;
    canvas().askToClear();
    EXPECT_EQ(canvas().get_itemCount(), 1);
    canvas().undo();
    canvas().askToClear();
    canvas().redo();
    EXPECT_EQ(canvas().get_itemCount(), 1) << "a key that was held had undone all";
    dialogs.yes = true;
    canvas().askToClear();
    EXPECT_EQ(canvas().get_itemCount(), 0);
}

TEST_F(DrawPage, KeepsEffectsAwayWhileItIsDrawnOn)
{
    canvas().handleMousePositionChange(0.5f, 0.5f, false);
    EXPECT_TRUE(shell.effects->get_isBlocked());
    canvas().handleMouseExited();
    EXPECT_FALSE(shell.effects->get_isBlocked());

    canvas().set_tool(zqDrawCanvas::Line);
    click(0.2f, 0.2f);
    canvas().handleMouseExited();
    EXPECT_TRUE(shell.effects->get_isBlocked());
    page->set_isActive(false);
    EXPECT_FALSE(shell.effects->get_isBlocked());
    page->set_isActive(true);
    EXPECT_TRUE(shell.effects->get_isBlocked());
}
