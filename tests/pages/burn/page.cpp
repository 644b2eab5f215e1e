#include "ScriptedDialogs.h"
#include "Settings.h"
#include "TestShell.h"
#include "quarrixsimulation.h"
#include "zqBurnApp.h"
#include "zqFilterManager.h"
#include "zqFrameBuffer.h"
#include "zqHardwareManager.h"
#include "zqRendererOpenlase.h"
#include "zqUsbHardwareManager.h"
#include "zqVisualizationTask.h"

#include <QSignalSpy>
#include <QTemporaryDir>
#include <QTest>

#include <gtest/gtest.h>

namespace {

class Line : public zqVisualizer
{
public:
    Line() { setPosition({1, 1}); }
    void draw() override { m_renderer->line(-0.5f, 0, 0.5f, 0, 0x0000FF); }
};

struct BurnPage : testing::Test
{
    BurnPage()
    {
        shell.core()->task()->setIsShowLogo(false);
        shell.core()->setResourceDir(RESOURCES_DIR);
    }
    ~BurnPage() override
    {
        if (page)
            page->set_isActive(false);
        shell.core()->task()->setVisualizer(nullptr, 0);
    }

    void open()
    {
        if (!page)
            page = std::make_unique<zqBurnApp>(nullptr);
        page->set_isActive(true);
        burn = page->multiBurn();
    }
    /// A black square on white, or a drawing of a line.
    QString file(const QString& name) const
    {
        const QString path = folder.filePath(name);
        if (name.endsWith(".svg")) {
            QFile svg(path);
            svg.open(QIODevice::WriteOnly);
            svg.write("<svg xmlns='http://www.w3.org/2000/svg' width='100' height='100'>"
                      "<path fill='none' stroke='black' d='M5 5 L95 95'/></svg>");
        } else {
            QImage picture(200, 200, QImage::Format_RGB32);
            picture.fill(Qt::white);
            for (int y = 50; y < 150; ++y)
                for (int x = 50; x < 150; ++x)
                    picture.setPixel(x, y, qRgb(0, 0, 0));
            picture.save(path);
        }
        return path;
    }
    bool becomesReady() const
    {
        return QTest::qWaitFor([this] { return burn->get_isReady(); });
    }

    FreshSettings fresh;
    ScriptedDialogs dialogs;
    TestShell shell;
    QTemporaryDir folder;
    std::unique_ptr<zqBurnApp> page;
    zqBurnMulti* burn = nullptr;
};

} // namespace

TEST_F(BurnPage, BurnsWhatWasOnTheLaser)
{
    open();
    EXPECT_FALSE(burn->get_isReady()) << "nothing was";
    burn->beginBurn();
    EXPECT_FALSE(burn->get_isRunning());
    page->set_isActive(false);

    Line line;
    zqFrameBuffer output;
    shell.core()->task()->setVisualizer(&line, 0);
    shell.core()->task()->fillBuffer(&output);
    shell.core()->task()->setVisualizer(nullptr, 0);
    shell.core()->task()->fillBuffer(&output);
    open();
    EXPECT_TRUE(burn->get_isReady());
    EXPECT_EQ(burn->get_statusText(), "ready. 0 seconds estimate");
    burn->beginBurn();
    EXPECT_TRUE(burn->get_isRunning());
    page->set_isActive(false);
    EXPECT_FALSE(burn->get_isRunning());
    EXPECT_EQ(shell.core()->task()->getBaseVisualizer(), nullptr);
}

TEST_F(BurnPage, LoadsFilesInTheModesThatCanBurnThem)
{
    open();
    const struct
    {
        const char* name;
        int mode, modeAfter;
        bool isTraced;
    } cases[] = {
        {"a.png", zqBurnMulti::Vector, zqBurnMulti::Vector, true},
        {"a.PNG", zqBurnMulti::RasterDots, zqBurnMulti::RasterDots, false},
        {"a.svg", zqBurnMulti::RasterLines, zqBurnMulti::Vector, false},
    };
    for (const auto& [name, mode, modeAfter, isTraced] : cases) {
        burn->set_burnMode(mode);
        dialogs.files = QStringList{file(name)};
        burn->loadFile();
        EXPECT_TRUE(becomesReady()) << name;
        EXPECT_EQ(burn->get_burnMode(), modeAfter) << name;
        EXPECT_EQ(burn->get_showEdgeDetectionSettings(), isTraced) << name;
        EXPECT_EQ(burn->get_showRasterBurnSettings(), modeAfter != zqBurnMulti::Vector) << name;
    }

    burn->loadFromFile(folder.filePath("missing.png"));
    EXPECT_TRUE(QTest::qWaitFor([this] { return dialogs.titles.contains("Can't load"); }));
    EXPECT_FALSE(burn->get_isReady());
    EXPECT_FALSE(burn->get_errorText().isEmpty());
    burn->set_burnMode(zqBurnMulti::RasterLines);
    burn->loadTestPattern();
    EXPECT_TRUE(burn->get_isReady());
    EXPECT_TRUE(burn->get_errorText().isEmpty());
}

TEST_F(BurnPage, ShowsWhatItHasReachedUntilTheNextStart)
{
    Line line;
    zqFrameBuffer output;
    shell.core()->task()->setVisualizer(&line, 0);
    shell.core()->task()->fillBuffer(&output);
    open();
    burn->set_speedValue(100);
    burn->beginBurn();
    EXPECT_TRUE(QTest::qWaitFor([&] {
        shell.core()->task()->fillBuffer(&output);
        return !burn->get_isRunning();
    }));
    EXPECT_EQ(burn->get_progress(), 1);
    burn->set_burnMode(zqBurnMulti::RasterDots);
    EXPECT_EQ(burn->get_progress(), 1);
    burn->beginBurn();
    EXPECT_EQ(burn->get_progress(), 0);
}

TEST_F(BurnPage, KeepsItsSettingsUntilTheBurnEnds)
{
    open();
    burn->set_burnMode(zqBurnMulti::RasterDots);
    burn->beginBurn();
    ASSERT_TRUE(burn->get_isRunning());
    QSignalSpy pictures(burn, &zqBurnMulti::imageAvailable);
    burn->set_imageDensityX(100);
    burn->set_speedValue(50);
    burn->loadTestPattern();
    EXPECT_TRUE(burn->get_isRunning());
    EXPECT_EQ(pictures.size(), 0);
    const QString before = burn->get_statusText();
    burn->cancelBurn();
    EXPECT_EQ(pictures.size(), 1);
    EXPECT_NE(burn->get_statusText(), before);
}

TEST_F(BurnPage, WarnsWhoeverLeavesABurn)
{
    open();
    burn->loadTestPattern();
    EXPECT_EQ(page->get_leaveWarning(), "");
    burn->beginBurn();
    EXPECT_NE(page->get_leaveWarning(), "");
    burn->pauseBurn();
    EXPECT_NE(page->get_leaveWarning(), "");
    burn->cancelBurn();
    EXPECT_EQ(page->get_leaveWarning(), "");
}

TEST_F(BurnPage, TakesTheDrawingOfThatRow)
{
    open();
    const zqVisModel* rows = burn->visGroup()->manager()->model();
    ASSERT_GE(rows->rowCount(), 6);
    burn->visGroup()->set_isActive(true);
    EXPECT_NE(shell.core()->task()->getBaseVisualizer()->visualizerName(), "Burn");
    burn->applyListItem(-1);
    burn->applyListItem(rows->rowCount());
    EXPECT_FALSE(burn->get_isReady());
    burn->applyListItem(2);
    EXPECT_TRUE(becomesReady());
    burn->visGroup()->set_isActive(false);
    EXPECT_EQ(shell.core()->task()->getBaseVisualizer()->visualizerName(), "Burn");

    // The list may still show when the page goes; the next page's content stays.
    burn->visGroup()->set_isActive(true);
    page->set_isActive(false);
    Line next;
    shell.core()->task()->setVisualizer(&next, 0);
    burn->visGroup()->set_isActive(false);
    EXPECT_EQ(shell.core()->task()->getBaseVisualizer(), &next);
    shell.core()->task()->setVisualizer(nullptr, 0);
}

TEST_F(BurnPage, PlacesTheFirstProjectorsPictureWhileItShows)
{
    settings().setValue("burnApp/positionX", 150);
    settings().setValue("burnApp/positionY", 30);
    zqImageSetup* projector = shell.setup()->multipleProjectors()->projectors()->first()->image();
    projector->set_positionXValue(-20);
    const zqShiftFilter* shift = shell.core()->filterManager()->hardwareFilter()->shiftFilter();
    const zqFlipFilter* flip = shell.core()->filterManager()->hardwareFilter()->flipFilter();
    open();
    EXPECT_EQ(page->get_positionXValue(), 0);
    EXPECT_FLOAT_EQ(shift->y, 0.3f);
    page->set_positionXValue(50);
    page->set_isFlipX(true);
    projector->set_positionXValue(-30);
    projector->set_positionXValue(-20);
    EXPECT_FLOAT_EQ(shift->x, 0.5f);
    EXPECT_TRUE(flip->x);

    page->set_isActive(false);
    EXPECT_FLOAT_EQ(shift->x, -0.2f);
    EXPECT_FALSE(flip->x);
    page->set_positionXValue(70); // by the beat
    EXPECT_FLOAT_EQ(shift->x, -0.2f);
    EXPECT_EQ(settings().value("burnApp/positionX").toInt(), 70);
    page->resetSettings();
    EXPECT_EQ(page->get_positionXValue(), 0);
    EXPECT_FALSE(page->get_isFlipX());
}

TEST_F(BurnPage, PlacesThePictureOfTheOnlyProjectorWhereverThatStands)
{
    settings().setValue("burnApp/positionX", 30);
    zqUsbHardwareManager* projectors = shell.core()->hardwareManager()->usb();
    zqFilterManager* filters = shell.core()->filterManager();
    const auto shifts = [=] {
        return std::make_pair(
            float(filters->hardwareFilter()->shiftFilter()->x), float(filters->hardwareFilter2()->shiftFilter()->x));
    };
    const auto device = quarrix::simulation::plugIn("A");
    ASSERT_TRUE(QTest::qWaitFor([=] { return projectors->isTaken(zqPlaces::First); }));
    open();
    EXPECT_EQ(shifts(), std::make_pair(0.3f, 0.0f));
    projectors->swapPlaces();
    EXPECT_EQ(shifts(), std::make_pair(0.0f, 0.3f));
    page->set_isActive(false);
    EXPECT_EQ(shifts(), std::make_pair(0.0f, 0.0f));
    quarrix::simulation::pullOut(device);
}

TEST_F(BurnPage, KeepsItsPlaceUntilTheBurnEnds)
{
    zqSetup* setup = shell.setup();
    zqFilterManager* filters = shell.core()->filterManager();
    const auto place = [&] {
        zqHardwareFilter* projector = filters->hardwareFilter();
        return std::vector<float>{filters->globalScaleFilter()->xScale(), filters->rotateFilter()->angle,
            projector->scaleFilter()->xScale(), projector->shiftFilter()->x, float(projector->flipFilter()->x)};
    };
    open();
    burn->loadTestPattern();
    burn->beginBurn();
    const std::vector<float> before = place();
    setup->set_zoomValue(80);
    setup->set_rotZValue(45);
    setup->multipleProjectors()->projectors()->first()->image()->set_maxZoomXValue(70);
    page->set_positionXValue(25);
    page->set_isFlipX(true);
    EXPECT_EQ(place(), before);
    burn->cancelBurn();
    EXPECT_EQ(place(), (std::vector<float>{0.8f, 45, 0.7f, 0.25f, 1}));
}

TEST_F(BurnPage, NeverGoesOnByItselfWhenAProjectorComesBack)
{
    open();
    burn->loadTestPattern();
    for (const unsigned projectors : {1, 0, 1}) {
        burn->get_isRunning() ? burn->resumeBurn() : burn->beginBurn();
        EXPECT_FALSE(burn->get_isPaused());
        emit shell.core()->hardwareManager()->deviceCountChanged(projectors);
        EXPECT_TRUE(burn->get_isPaused());
    }
}
