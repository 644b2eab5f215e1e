#include "ScriptedDialogs.h"
#include "Settings.h"
#include "TestShell.h"
#include "framekit.h"
#include "zqAnimationSequenceBezier.h"
#include "zqDetailSupport.h"
#include "zqDrawingVisGroup.h"
#include "zqImportApp.h"
#include "zqMyMediaVisGroup.h"
#include "zqPreviewProvider.h"
#include "zqProjectionScene.h"
#include "zqTools.h"
#include "zqVisImporter.h"
#include "zqVisualizationTask.h"

#include <gtest/gtest.h>

#include <QDir>
#include <QPainter>
#include <QSignalSpy>
#include <QTemporaryDir>
#include <QTest>
#include <QTimer>
#include <sys/stat.h>

namespace {

const QByteArray Line
    = "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 10 10'><path stroke='red' d='M0 5H9'/></svg>";

void write(const QString& path, const QByteArray& bytes)
{
    QDir().mkpath(QFileInfo(path).path());
    QFile file(path);
    ASSERT_TRUE(file.open(QIODevice::WriteOnly)) << path.toStdString();
    file.write(bytes);
}

QByteArray read(const QString& path)
{
    QFile file(path);
    return file.open(QIODevice::ReadOnly) ? file.readAll() : QByteArray();
}

QStringList filesIn(const QString& folder)
{
    return QDir(folder).entryList(QDir::AllEntries | QDir::Hidden | QDir::NoDotAndDotDot, QDir::Name);
}

void writeShow(const QString& path, uint8_t red)
{
    framekit::Frame frame;
    frame.points = {{0, 0, red, 0, 0, 255}, {1, 1, red, 0, 0, 255}};
    ASSERT_TRUE(framekit::ILDA::write(path.toStdString(), {frame}));
}

class Shell : public TestShell
{
public:
    Shell() { make<zqPreviewProvider>(); }
};

class Import : public testing::Test
{
protected:
    Import() { QDir(storage).removeRecursively(); }

    /// Starts the page's list, as the program does.
    zqMyMediaVisGroup& group()
    {
        m_group = std::make_unique<zqMyMediaVisGroup>(nullptr);
        m_group->init();
        return *m_group;
    }

    const QString storage = zqTools::storageLocation();
    const QString imports = storage + "/imports";
    const QTemporaryDir home;
    FreshSettings fresh;
    ScriptedDialogs dialogs;
    Shell shell;

private:
    std::unique_ptr<zqMyMediaVisGroup> m_group;
};
} // namespace

TEST_F(Import, TakesFilesOfEachKindByTheirEnding)
{
    write(home.filePath("v1.2 Logo.SVG"), Line);
    write(home.filePath(".hidden.svg"), Line);
    writeShow(home.filePath("show.ild"), 255);

    zqMyMediaVisGroup& media = group();
    QSignalSpy saved(media.importer(), &zqVisImporter::saved);
    for (const char* name : {"v1.2 Logo.SVG", ".hidden.svg", "show.ild", "notes.txt"})
        dialogs.files.append(home.filePath(name));
    EXPECT_TRUE(media.importer()->importFile());
    EXPECT_EQ(dialogs.titles, QStringList({"Choose file to import", "Import warning"}));
    EXPECT_EQ(saved.size(), 1) << "once for all";
    EXPECT_EQ(filesIn(imports), QStringList({".hidden.svg", "show.ild", "v1.2 Logo.SVG"}));
    const zqVisualizeItem entry = media.visualizers().value(imports + "/v1.2 Logo.SVG");
    EXPECT_EQ(entry.name, "v1.2 Logo");
    EXPECT_TRUE(entry.isManuallyAdded);
    EXPECT_TRUE(QFile::exists(zqPreviewProvider::getPreviewPath(entry.id))) << "drawn as it was tried";

    dialogs.files = QStringList{home.filePath("notes.txt"), home.filePath("cat.png")};
    EXPECT_FALSE(media.importer()->importFile());
    EXPECT_EQ(dialogs.titles.last(), "Import error");

    // They are there again at the next start, without what a Mac lays beside them.
    write(imports + "/._show.ild", "a Mac's notes");
    EXPECT_EQ(group().visualizers().size(), 3);
}

TEST_F(Import, ReplacesOnlyWhatWorksAndKeepsTheEntry)
{
    write(imports + "/logo.svg", Line);
    zqMyMediaVisGroup& media = group();
    const QString id = imports + "/logo.svg";
    media.manager()->setVisFx(id, "Wave");

    const QString other = home.filePath("logo.svg");
    write(other, "no drawing");
    EXPECT_FALSE(media.importer()->importFile(other));
    EXPECT_EQ(read(id), Line);
    EXPECT_EQ(dialogs.titles.last(), "Add SVG error");

    write(other, Line + "\n");
    dialogs.yes = false;
    EXPECT_FALSE(media.importer()->importFile(other));
    EXPECT_EQ(read(id), Line);
    dialogs.yes = true;
    EXPECT_TRUE(media.importer()->importFile(other));
    EXPECT_EQ(read(id), Line + "\n");
    EXPECT_EQ(media.visualizers().value(id).fx, "Wave");

    // A file that lies in its place already.
    EXPECT_TRUE(media.importer()->importFile(imports + "/../imports/logo.svg"));
    EXPECT_EQ(read(id), Line + "\n");
    EXPECT_EQ(filesIn(imports), QStringList("logo.svg"));
}

TEST_F(Import, BringsAShowsMusicAndTakesItAwayWithTheShow)
{
    for (const char* name : {"show.ild", "show.short.ild"})
        writeShow(home.filePath(name), 255);
    write(home.filePath("logo.svg"), Line);
    write(home.filePath("logo.mp3"), "no show's song");
    write(home.filePath("show.mp3"), "song");
    zqMyMediaVisGroup& media = group();
    for (const char* name : {"show.ild", "show.short.ild", "logo.svg"})
        EXPECT_TRUE(media.importer()->importFile(home.filePath(name)));
    EXPECT_EQ(filesIn(imports), QStringList({"logo.svg", "show.ild", "show.mp3", "show.short.ild"}));

    write(home.filePath("show.mp3"), "new song");
    EXPECT_TRUE(media.importer()->importFile(home.filePath("show.ild")));
    EXPECT_EQ(read(imports + "/show.mp3"), "new song");

    media.removeVisualizer(imports + "/show.ild");
    EXPECT_TRUE(QFile::exists(imports + "/show.mp3")) << "the other show's too";
    media.removeVisualizer(imports + "/show.short.ild");
    EXPECT_EQ(filesIn(imports), QStringList("logo.svg"));
}

/// Nobody writes into it: whoever opens it waits for ever.
TEST_F(Import, LeavesAPipeAlone)
{
    const QString pipe = home.filePath("show.mp3");
    ASSERT_EQ(mkfifo(QFile::encodeName(pipe).constData(), 0600), 0);
    writeShow(home.filePath("show.ild"), 255);
    QDir().mkpath(imports);
    ASSERT_TRUE(QFile::link(pipe, imports + "/show.mp3"));
    EXPECT_TRUE(group().importer()->importFile(home.filePath("show.ild")));
}

TEST_F(Import, AsksOnceForAllAfterAYes)
{
    QStringList files;
    for (const char* name : {"a.svg", "b.svg", "c.svg"}) {
        write(imports + "/" + name, Line);
        write(home.filePath(name), Line + " ");
        files << home.filePath(name);
    }
    dialogs.files = files;
    EXPECT_TRUE(group().importer()->importFile());
    EXPECT_EQ(dialogs.titles.count("Visualizer with the same name exists"), 1);
    EXPECT_EQ(read(imports + "/c.svg"), Line + " ");
}

TEST_F(Import, LetsTheUserSettleThePicturesDetail)
{
    const QString picture = home.filePath("square.png");
    QImage image(200, 200, QImage::Format_RGB32);
    image.fill(Qt::black);
    ASSERT_TRUE(image.save(picture));
    zqMyMediaVisGroup& media = group();
    zqVisImporter* importer = media.importer();
    EXPECT_FALSE(importer->importFile(picture));
    EXPECT_EQ(dialogs.titles, QStringList("Add pixel file error"));
    EXPECT_TRUE(filesIn(imports).isEmpty());

    QPainter(&image).fillRect(50, 50, 100, 100, Qt::white);
    ASSERT_TRUE(image.save(picture));
    QSignalSpy saved(importer, &zqVisImporter::saved);
    ASSERT_TRUE(importer->importFile(picture));
    const zqVisualizeItem entry = media.visualizers().value(imports + "/square.png");
    EXPECT_TRUE(importer->get_processingAvailable());
    EXPECT_EQ(shell.core()->task()->getTopVisualizer(), entry.visualizer.get());
    EXPECT_TRUE(shell.effects->get_isBlocked());
    EXPECT_TRUE(importer->set_quality(200));
    EXPECT_FALSE(importer->set_quality(301));
    EXPECT_EQ(settings().value("visualizers/" + entry.id + "/quality"), 200);
    EXPECT_EQ(saved.size(), 0);

    importer->save();
    importer->save();
    EXPECT_EQ(saved.size(), 1);
    EXPECT_EQ(shell.core()->task()->getTopVisualizer(), nullptr);
    EXPECT_FALSE(shell.effects->get_isBlocked());
}

TEST_F(Import, ShowsNoPictureAboveThePageThatWasOpenedMeanwhile)
{
    QImage image(200, 200, QImage::Format_RGB32);
    image.fill(Qt::black);
    QPainter(&image).fillRect(50, 50, 100, 100, Qt::white);
    ASSERT_TRUE(image.save(home.filePath("square.png")));
    zqImportApp page(nullptr);
    page.set_isActive(true);
    QTimer::singleShot(0, &page, [&page] { page.set_isActive(false); });
    zqVisImporter* importer = page.visGroup()->importer();
    EXPECT_TRUE(importer->importFile(home.filePath("square.png")));
    EXPECT_FALSE(page.get_isActive());
    EXPECT_FALSE(importer->get_processingAvailable());
    EXPECT_EQ(shell.core()->task()->getTopVisualizer(), nullptr);
    EXPECT_FALSE(shell.effects->get_isBlocked());
}

TEST_F(Import, MakesAnAnimationOfAFolder)
{
    const QUrl folder = QUrl::fromLocalFile(home.filePath("v1.2 wave/"));
    for (const char* name : {"seq-001.svg", "seq-002.svg"})
        write(home.filePath("v1.2 wave/") + name, Line);
    zqVisImporter* importer = group().importer();
    EXPECT_EQ(importer->generateFilePrefix(folder), "seq-");
    EXPECT_EQ(importer->generateMaskSize(folder), "3");

    EXPECT_FALSE(importer->importFolder(folder, "seq-", 3, 0, 60));
    EXPECT_FALSE(importer->importFolder(folder, "other", 3, 30, 60));
    EXPECT_EQ(dialogs.titles, QStringList({"Can't load svg dir", "Can't load svg dir"}));
    EXPECT_TRUE(filesIn(imports).isEmpty());

    EXPECT_TRUE(importer->importFolder(folder, "seq-", 3, 25, 120));
    zqAnimationSequenceBezier animation;
    ASSERT_TRUE(animation.load(imports + "/v1.2 wave.zqva4"));
    EXPECT_EQ(animation.frames().size(), 2u);
    EXPECT_FLOAT_EQ(animation.fps, 25);
    EXPECT_FLOAT_EQ(animation.bpm, 120);
}

TEST_F(Import, ListsAPictureOfAnyEndingAtTheNextStart)
{
    QImage picture(100, 100, QImage::Format_RGB32);
    picture.fill(Qt::white);
    QPainter(&picture).fillRect(20, 20, 60, 60, Qt::black);
    ASSERT_TRUE(picture.save(home.filePath("box.ppm")));
    write(imports + "/notes.txt", "no picture");

    zqVisImporter* importer = group().importer();
    QSignalSpy saved(importer, &zqVisImporter::saved);
    EXPECT_TRUE(importer->importFile(home.filePath("box.ppm")));
    importer->save();
    EXPECT_EQ(saved.value(0).value(0), imports + "/box.ppm");
    EXPECT_EQ(group().manager()->ids(), QStringList(imports + "/box.ppm"));
}

TEST_F(Import, LosesNothingAtTheNextStart)
{
    write(imports + "/good.svg", Line);
    write(imports + "/bad.svg", "no drawing");
    write(storage + "/svg/good.svg", Line + "<!-- older -->");
    write(storage + "/svg/notes.txt", "keep me");
    write(storage + "/ild/show.ild", "damaged, but a show");

    zqMyMediaVisGroup& media = group();
    EXPECT_TRUE(QTest::qWaitFor([&] { return media.visualizers()[imports + "/show.ild"].isMissing; }))
        << "it would be a dark step";
    ASSERT_TRUE(QTest::qWaitFor([this] { return !dialogs.titles.isEmpty(); }));
    EXPECT_EQ(dialogs.titles, QStringList("Can't load svg files"));
    EXPECT_EQ(filesIn(imports), QStringList({"good (2).svg", "good.svg", "show.ild"}));
    EXPECT_EQ(media.visualizers().size(), 4);
    EXPECT_TRUE(media.visualizers()[imports + "/bad.svg"].isMissing) << "its hotkey waits for a better copy";
    EXPECT_EQ(read(zqMyMediaVisGroup::asideFolder() + "/bad.svg"), "no drawing");
    EXPECT_EQ(filesIn(storage + "/svg"), QStringList("notes.txt"));
    EXPECT_FALSE(QFile::exists(storage + "/ild"));

    // Playlists wait for a better copy also after another start, and hear when it is there.
    write(home.filePath("bad.svg"), Line);
    const zqMyMediaVisGroup& later = group();
    QSignalSpy found(later.manager(), &zqVisManager::visualizerMissingChanged);
    EXPECT_TRUE(later.importer()->importFile(home.filePath("bad.svg")));
    EXPECT_EQ(found.value(0), QVariantList({imports + "/bad.svg", false}));
}

TEST_F(Import, LeavesTheUsersOwnFolderAsItIs)
{
    const QString own = home.filePath("art");
    write(own + "/bad.svg", "no drawing");
    QDir().mkpath(storage);
    ASSERT_TRUE(QFile::link(own, imports));
    const zqMyMediaVisGroup& media = group();
    EXPECT_TRUE(QTest::qWaitFor([&] { return media.visualizers()[imports + "/bad.svg"].isMissing; }));
    EXPECT_FALSE(zqTools::removeFolder(imports));
    EXPECT_EQ(filesIn(own), QStringList("bad.svg"));
}

TEST_F(Import, FollowsTheFolderOfDrawings)
{
    zqProjectionScene drawing;
    drawing.layers.resize(1);
    zqDrawingVisGroup drawings(nullptr);
    drawings.init();
    QDir().mkpath(zqDrawingVisGroup::folder());
    for (const char* name : {"a.zqdr1", "b.zqdr1"}) {
        ASSERT_TRUE(drawing.saveFile(zqDrawingVisGroup::folder() + "/" + name));
        const int count = drawings.visualizers().size();
        EXPECT_TRUE(QTest::qWaitFor([&] { return drawings.visualizers().size() == count + 1; })) << name;
    }
}
