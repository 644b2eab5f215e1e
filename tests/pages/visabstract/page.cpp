#include "NotifyingShell.h"
#include "Settings.h"
#include "zqDataDispatcher.h"
#include "zqFrameBuffer.h"
#include "zqTools.h"
#include "zqVisAbstractApp.h"
#include "zqVisAbstractGenerator.h"
#include "zqVisAbstractVisGroup.h"
#include "zqVisualizationTask.h"

#include <QDir>
#include <QSignalSpy>
#include <QTest>
#include <gtest/gtest.h>
#include <set>

struct Abstracts : testing::Test
{
    Abstracts()
    {
        storage.removeRecursively();
        storage.mkpath(".");
        openPage();
        shapes = modeOf("Shapes");
        synth = modeOf("Synth");
    }
    ~Abstracts() override { page->set_isActive(false); }

    void openPage()
    {
        page.reset(); // saves
        page = std::make_unique<zqVisAbstractApp>(nullptr);
        player = page->generator();
    }
    zqVisAbstractModel* model(int mode) const { return player->model(mode); }
    int modeOf(const QString& label) const { return player->modelVis().indexOf(label); }
    void lock(zqVisAbstractModel::LockMode mode) const { player->currentModel()->toggleLockedMode(mode); }
    zqVisualizer* playing() const { return shell.core()->task()->getBaseVisualizer(); }
    /// For some frames, as a trail begins with nothing.
    bool isBeamRed() const
    {
        constexpr int Frames = 5;
        float red = 0, others = 0;
        for (int i = 0; i < Frames; ++i) {
            zqFrameBuffer buffer;
            shell.core()->task()->fillBuffer(&buffer);
            zqVertexFrame frame(buffer.getAvailable());
            buffer.get(frame.data(), unsigned(frame.size()));
            for (const zqVertex& v : frame) {
                red += v.r();
                others += v.g() + v.b();
            }
        }
        return red > 0 && others == 0;
    }

    FreshSettings fresh;
    NotifyingShell shell;
    QDir storage{zqTools::storageLocation()};
    std::unique_ptr<zqVisAbstractApp> page;
    zqVisAbstractGenerator* player = nullptr;
    int shapes = 0; ///< rows of two generators
    int synth = 0;
};

TEST_F(Abstracts, PlayTheChosenGeneratorWhileThePageIsActive)
{
    EXPECT_EQ(player->modelVis(), QStringList({"Shapes", "Sphere", "Synth", "Tunnel", "Surface"}));
    EXPECT_EQ(playing(), nullptr);
    page->set_isActive(true);
    EXPECT_EQ(playing()->visualizerName(), "CircleBasic");
    player->set_modeVis(synth);
    EXPECT_EQ(playing()->visualizerName(), "Oscillator");
    EXPECT_EQ(page->get_contentTitle(), "Synth");
    for (const int nonsense : {-1, player->modelVis().size()})
        EXPECT_FALSE(player->set_modeVis(nonsense));
    page->set_isActive(false);
    EXPECT_EQ(playing(), nullptr);
}

TEST_F(Abstracts, GoBackToEveryFigureBefore)
{
    player->previous(); // to nothing
    const auto shown = [this] {
        return std::make_pair(player->get_modeVis(), player->currentModel()->values());
    };
    std::vector<std::pair<int, std::vector<int>>> figures;
    std::set<int> modes;
    for (int i = 0; i < 30; ++i) {
        EXPECT_EQ(player->get_hasPrevious(), i > 0);
        figures.push_back(shown());
        modes.insert(player->get_modeVis());
        player->next();
    }
    EXPECT_GT(modes.size(), 1);
    for (; !figures.empty(); figures.pop_back()) {
        EXPECT_TRUE(player->get_hasPrevious());
        player->previous();
        EXPECT_EQ(shown(), figures.back());
    }
    EXPECT_FALSE(player->get_hasPrevious());
}

TEST_F(Abstracts, KeepTheGeneratorWhileItIsLocked)
{
    lock(zqVisAbstractModel::GeneratorMode);
    const std::vector<int> before = model(shapes)->values();
    for (int i = 0; i < 20; ++i) {
        player->next();
        ASSERT_EQ(player->get_modeVis(), shapes);
    }
    EXPECT_NE(model(shapes)->values(), before);
}

TEST_F(Abstracts, LockTheSameGroupInAllGenerators)
{
    lock(zqVisAbstractModel::Color);
    for (const int mode : {shapes, synth}) {
        EXPECT_TRUE(model(mode)->get_lockedModes()[zqVisAbstractModel::Color]);
        EXPECT_TRUE(model(mode)->object("hueSlider")->get_locked());
    }
    model(shapes)->object("hueSlider")->set_value(77);
    for (int i = 0; i < 20; ++i) {
        player->next();
        EXPECT_EQ(player->currentModel()->object("hueSlider")->get_value(), 77);
    }
}

TEST_F(Abstracts, StayRedOnTheLaserWhileThatIsLocked)
{
    shell.core()->task()->setIsShowLogo(false);
    shell.core()->dataDispatcher()->stop(); // the only frames are those of the test
    page->set_isActive(true);
    for (const char* id : {"hueSlider", "dialHueMod", "dialHueBand", "colorLink"})
        model(shapes)->object(id)->set_value(0);
    lock(zqVisAbstractModel::Color);
    ASSERT_TRUE(isBeamRed());
    player->set_smoothTransformation(true);
    player->set_modeVis(synth);
    EXPECT_TRUE(isBeamRed()) << "from the first frame of the chosen generator on";
    for (int i = 0; i < 50; ++i) {
        player->next();
        ASSERT_TRUE(isBeamRed()) << page->get_contentTitle().toStdString() << " after " << i;
    }
}

TEST_F(Abstracts, SaveEachFigureOnce)
{
    QSignalSpy toasts(shell.notifications, &zqNotificationManager::toastRequested);
    const auto lastToast = [&toasts] {
        return toasts.last().first().toString();
    };
    const QString folder = storage.filePath("circlebasic_presets/");
    const auto save = [&](int hue) {
        const int before = toasts.count();
        model(shapes)->object("hueSlider")->set_value(hue);
        player->savePreset();
        ASSERT_TRUE(QTest::qWaitFor([&] { return toasts.count() > before; }));
    };
    save(1);
    save(2);
    save(3);
    ASSERT_TRUE(QFile::remove(folder + "2.ini"));
    save(4);
    EXPECT_TRUE(QFile::exists(folder + "2.ini"));
    EXPECT_EQ(lastToast(), "\"Shapes 2\" has been saved \n in app \"Playlists\" -> \"Abstracts\"");
    save(3);
    EXPECT_EQ(lastToast(), "Shapes is already saved as \"Shapes 3\"");
    EXPECT_EQ(QDir(folder).entryList(QDir::Files), QStringList({"1.ini", "2.ini", "3.ini"}));

    ASSERT_TRUE(QDir(folder).removeRecursively());
    QFile(storage.filePath("circlebasic_presets")).open(QIODevice::WriteOnly);
    save(5);
    EXPECT_TRUE(lastToast().startsWith("\"Shapes 1\" can't be saved")) << lastToast().toStdString();
}

TEST_F(Abstracts, AreAsLeftInTheNextRun)
{
    page->set_isActive(true);
    model(shapes)->object("hueSlider")->set_value(77);
    player->set_modeVis(synth);
    page->set_isActive(false);
    player->set_smoothTransformation(true);
    openPage();
    EXPECT_EQ(model(shapes)->object("hueSlider")->get_value(), 77);
    EXPECT_TRUE(player->get_smoothTransformation());
    EXPECT_GT(model(synth)->object("dialAmplitudeX")->get_value(), 0) << "a generator has a figure from the start";

    // Autoplay begins with what the user made.
    page->set_isActive(true);
    model(shapes)->object("hueSlider")->set_value(99);
    page->set_isAutoMode(true);
    lock(zqVisAbstractModel::GeneratorMode);
    player->next();
    page->set_isAutoMode(false);
    page->set_isActive(false);
    openPage();
    EXPECT_EQ(model(shapes)->object("hueSlider")->get_value(), 99);

    // Autoplay only passes by.
    page->set_isAutoMode(true);
    page->set_isActive(true);
    model(shapes)->object("hueSlider")->set_value(88);
    page->set_isActive(false);
    openPage();
    EXPECT_EQ(model(shapes)->object("hueSlider")->get_value(), 99);
}

TEST_F(Abstracts, OutliveACrash)
{
    page->set_isActive(true);
    model(shapes)->object("hueSlider")->set_value(77);
    EXPECT_TRUE(QTest::qWaitFor([&] {
        QFile file(storage.filePath("LastPresetCircleBasic.ini"));
        return file.open(QIODevice::ReadOnly) && file.readAll().contains("hueSlider=77");
    }));
}

TEST_F(Abstracts, AppearAmongThePlaylistsWhenSaved)
{
    player->savePreset();
    EXPECT_TRUE(QTest::qWaitFor([this] {
        return QFile::copy(
            storage.filePath("circlebasic_presets/1.ini"), storage.filePath("circlebasic_presets/10.b.ini"));
    }));
    zqVisAbstractVisGroup group(nullptr);
    group.init();
    const auto names = [&group] {
        QStringList names;
        for (const QString& id : group.manager()->ids())
            names.append(group.visualizers()[id].name);
        return names;
    };
    EXPECT_EQ(names(), QStringList({"Shapes 1", "Shapes 10"}));

    const QString first = group.manager()->ids().first();
    group.manager()->setEnabled(first, false);
    zqVisAbstractVisGroup nextRun(nullptr);
    nextRun.init();
    EXPECT_FALSE(nextRun.visualizers()[first].enabled);

    player->set_modeVis(synth);
    player->savePreset();
    model(shapes)->randomize();
    player->set_modeVis(shapes);
    player->savePreset();
    EXPECT_TRUE(QTest::qWaitFor([&] { return names().size() == 4; }));
    EXPECT_EQ(names().toSet(), QSet<QString>({"Shapes 1", "Shapes 10", "Synth 1", "Shapes 2"}));
}
