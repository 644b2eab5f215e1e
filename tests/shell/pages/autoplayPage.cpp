#include "FakeGroup.h"
#include "ScriptedDialogs.h"
#include "Settings.h"
#include "TestShell.h"
#include "zqAppManager.h"
#include "zqAutoApp.h"
#include "zqAutoPlayListener.h"
#include "zqManagerInterface.h"
#include "zqVisGroupApp.h"
#include "zqVisualizationTask.h"

#include <QSignalSpy>
#include <gtest/gtest.h>

/// A page with or without items of its own.
class Page : public zqAbstractApp
{
public:
    Page(const QString& id, bool hasItems, QObject* parent)
        : zqAbstractApp(id, id, parent)
    {
        update_hasAutoMode(hasItems);
    }
    void switchAuto(bool forward) override { steps += forward ? 1 : -1; }
    bool hasShow() const override { return !isDark; }

    int steps = 0;
    bool isDark = false;
};

static zqPageEntry entry(const QString& id, int order, bool hasItems = true)
{
    return {id, order, [=](zqAppManager* manager) {
                return new Page(id, hasItems, manager);
            }};
}

class ShellWithAutoplayPage : public TestShell
{
public:
    ShellWithAutoplayPage() { make<zqAutoApp>(); }
};

struct AutoplayPage : testing::Test
{
    AutoplayPage()
    {
        table.pages = {entry("beams", 2), entry("draw", 1, false), entry("rings", 0), entry("clock", 3)};
        table.pages.push_back(entry("burn", 4));
        table.pages.back().isBurnPage = true;
    }
    void start()
    {
        shell.reset();
        shell = std::make_unique<ShellWithAutoplayPage>();
        manager = new zqAppManager(table, shell.get());
        shell->setAppManager(manager);
        page = shell->autoApp();
    }
    QString current() const { return manager->currentApp()->appId(); }

    FreshSettings fresh;
    zqPageTable table;
    std::unique_ptr<ShellWithAutoplayPage> shell;
    zqAppManager* manager = nullptr;
    zqAutoApp* page = nullptr;
};

TEST_F(AutoplayPage, ListsThePagesInTheirOrderAndShowsTheOneShownLast)
{
    start();
    EXPECT_EQ(page->ids(), QStringList({"rings", "draw", "beams", "clock"}));
    EXPECT_EQ(current(), "rings");
    EXPECT_TRUE(manager->page("burn")) << "built, but not listed";

    EXPECT_TRUE(manager->setActiveAppById("clock"));
    EXPECT_FALSE(manager->setActiveAppById("burn"));
    EXPECT_EQ(page->get_currentIndex(), 3);
    start();
    EXPECT_EQ(current(), "clock");

    settings().setValue("autoApp/lastAppId", "a page of an older version");
    start();
    EXPECT_EQ(current(), "rings");
}

TEST_F(AutoplayPage, ChangesPagesInOneOrder)
{
    start();
    QStringList events;
    for (zqAbstractApp* app : manager->apps()->items())
        QObject::connect(app, &zqAbstractApp::isActiveChanged, app,
            [&events, app](bool active) { events += app->appId() + (active ? " on" : " off"); });
    QObject::connect(manager, &zqBaseAppManager::currentAppChanged, manager,
        [&events](const zqAbstractApp* app) { events += app->appId() + " current"; });
    manager->setActiveAppById("beams");
    manager->setActiveAppById("beams");
    EXPECT_EQ(events, QStringList({"rings off", "beams on", "beams current"}));
}

TEST_F(AutoplayPage, VisitsTheTickedPages)
{
    start();
    EXPECT_FALSE(page->get_hasEnabledItems());
    page->next();
    EXPECT_EQ(current(), "rings");

    page->setEnabledAll(true);
    EXPECT_TRUE(page->get_hasEnabledItems());
    EXPECT_FALSE(manager->page("draw")->get_isAutoEnabled()) << "has nothing to play";

    zqPlayMode* mode = shell->autoPlayCtrl()->playMode();
    mode->toggle();
    mode->toggle();
    ASSERT_EQ(mode->get_mode(), zqPlayMode::Repeat);
    EXPECT_TRUE(manager->page("beams")->get_isAutoMode());
    shell->autoPlayCtrl()->global()->set_isFxOnly(true);
    EXPECT_FALSE(manager->page("beams")->get_isAutoMode()) << "only its effects change";
    shell->autoPlayCtrl()->global()->set_isFxOnly(false);
    QString way;
    for (int i = 0; i < 4; ++i) {
        emit shell->autoPlayCtrl()->global()->nextTriggered();
        way += current() + ' ';
    }
    EXPECT_EQ(way, "beams clock rings beams ");

    shell->autoPlayCtrl()->global()->waitForTyping();
    manager->setActiveAppById("clock");
    EXPECT_TRUE(shell->autoPlayCtrl()->global()->timer()->get_isRunning()) << "the field has gone";

    manager->setActiveAppById("beams");
    manager->page<Page>("clock")->isDark = true;
    page->next();
    EXPECT_EQ(current(), "rings");
}

TEST_F(AutoplayPage, LeavesWorkUnderWayOnlyWithAYes)
{
    start();
    page->setEnabledAll(true);
    manager->page("rings")->update_leaveWarning("It would end.");
    ScriptedDialogs dialogs;
    emit shell->autoPlayCtrl()->global()->nextTriggered();
    emit shell->autoPlayCtrl()->global()->previousTriggered();
    QCoreApplication::processEvents();
    EXPECT_EQ(dialogs.titles, QStringList()) << "a step never asks";
    EXPECT_EQ(current(), "rings");

    QSignalSpy opened(manager, &zqBaseAppManager::pageOpened);
    dialogs.yes = false;
    EXPECT_FALSE(manager->setActiveAppById("clock"));
    page->setCurrentIndex(2);
    EXPECT_EQ(dialogs.titles.size(), 2);
    EXPECT_EQ(current(), "rings");
    EXPECT_EQ(page->get_currentIndex(), 0);
    EXPECT_EQ(opened.size(), 0);

    dialogs.yes = true;
    EXPECT_TRUE(manager->setActiveAppById("clock"));
    EXPECT_EQ(current(), "clock");
}

namespace {
/// Its items are numbered without end.
class NumbersPage : public Page, public zqManagerInterface
{
public:
    NumbersPage(const QString& id, QObject* parent)
        : Page(id, true, parent)
        , m_listener(this, nullptr)
    {
    }
    void startApp() override { m_listener.set_isActive(true); }
    void stopApp() override { m_listener.set_isActive(false); }
    void next() override { ++number; }
    void previous() override { --number; }

    int number = 0;

private:
    zqAutoPlayListener m_listener;
};
} // namespace

TEST_F(AutoplayPage, GoesBackTheWayItCame)
{
    table.pages.clear();
    for (const char* id : {"a", "b"})
        table.pages.push_back({id, 0, [=](zqAppManager* parent) {
                                   return new NumbersPage(id, parent);
                               }});
    start();
    page->setEnabledAll(true);
    shell->autoPlayCtrl()->playMode()->update_isRandom(false);

    QStringList way;
    const auto step = [&](void (zqAutoPlay::*direction)()) {
        emit(shell->autoPlayCtrl()->global()->*direction)();
        QCoreApplication::processEvents();
        way += current() + QString::number(manager->page<NumbersPage>(current())->number);
    };
    for (int i = 0; i < 4; ++i)
        step(&zqAutoPlay::nextTriggered);
    for (int i = 0; i < 3; ++i)
        step(&zqAutoPlay::previousTriggered);
    EXPECT_EQ(way.join(' '), "b1 a1 b2 a2 b2 a1 b1");
}

TEST_F(AutoplayPage, BringsOnePictureToTheLaserWithEachStep)
{
    table.pages.clear();
    for (const char* letters : {"ab", "cd"})
        table.pages.push_back({letters, 0, [=](zqAppManager* parent) {
                                   return new zqVisGroupApp(
                                       letters, letters, {new FakeGroup(letters, letters)}, parent);
                               }});
    start();
    page->setEnabledAll(true);
    shell->autoPlayCtrl()->playMode()->update_isRandom(false);
    QCoreApplication::processEvents();

    QString shown;
    const auto item = [this] {
        return manager->page<zqVisGroupApp>(current())->get_visGroup();
    };
    QObject::connect(shell->core()->task(), &zqVisualizationTask::baseVisualizerChanged, manager,
        [&] { shown += item()->manager()->currentVisualizeItem().id; });
    for (const auto step : {&zqAutoPlay::nextTriggered, &zqAutoPlay::nextTriggered, &zqAutoPlay::previousTriggered}) {
        emit(shell->autoPlayCtrl()->global()->*step)();
        QCoreApplication::processEvents();
        shown += ' ';
    }
    EXPECT_EQ(shown, "d b d ");
}

TEST_F(AutoplayPage, EndsOnAPageThatItNeverVisits)
{
    start();
    page->setEnabledAll(true);
    zqAutoPlay* autoPlay = shell->autoPlayCtrl()->global();
    for (const bool isFxOnly : {false, true}) {
        manager->setActiveAppById("rings");
        autoPlay->set_isFxOnly(isFxOnly);
        while (autoPlay->playMode()->get_mode() != zqPlayMode::Repeat)
            autoPlay->playMode()->toggle();
        manager->setActiveAppById("draw");
        EXPECT_EQ(autoPlay->playMode()->get_isPlaying(), isFxOnly);
        emit autoPlay->nextTriggered();
        emit autoPlay->previousTriggered();
        QCoreApplication::processEvents();
        EXPECT_EQ(current(), "draw") << "a click on the preview took the drawing away";
    }
    // Who starts autoplay there wants to see the ticked pages.
    autoPlay->set_isFxOnly(false);
    emit autoPlay->nextTriggered();
    EXPECT_EQ(current(), "beams");
}

TEST_F(AutoplayPage, AChosenRowEndsRandomPlayAndChangesARandomEffect)
{
    start();
    zqPlayMode* mode = shell->autoPlayCtrl()->playMode();
    mode->toggle();
    for (int row : {-1, 4, 1})
        page->setCurrentIndex(row);
    EXPECT_EQ(current(), "rings");
    EXPECT_TRUE(mode->get_isPlaying());

    shell->playRandomEffects();
    const QStringList before = shell->runningEffects();
    page->setCurrentIndex(2);
    EXPECT_EQ(current(), "beams");
    EXPECT_FALSE(mode->get_isPlaying());
    const QStringList after = shell->runningEffects();
    EXPECT_NE(after, before);
    EXPECT_EQ(manager->page<Page>("beams")->steps, 0);

    page->set_isAutoEnabled(true);
    page->setCurrentIndex(3);
    EXPECT_EQ(manager->page<Page>("clock")->steps, 1);
    EXPECT_EQ(shell->runningEffects(), after);
}

TEST_F(AutoplayPage, ItsListFollowsHotkeysAndTicks)
{
    start();
    zqAppModel* model = page->model();
    QSignalSpy changes(model, &QAbstractItemModel::dataChanged);
    shell->hotkeys->set({"beams", zqShortcutItem::APP_TYPE, 0, {}}, "b");
    page->setEnabled("clock", true);
    ASSERT_EQ(changes.count(), 2);
    EXPECT_EQ(changes[0][0].toModelIndex().row(), 2);
    EXPECT_EQ(changes[0][2].value<QVector<int>>(), QVector<int>{zqAppModel::shortcutRole});
    EXPECT_EQ(model->data(model->index(2), zqAppModel::shortcutRole), "B");
    EXPECT_EQ(changes[1][0].toModelIndex().row(), 3);
    EXPECT_EQ(model->data(model->index(3), zqAppModel::enabledRole), true);
    EXPECT_EQ(model->get(-1), nullptr);
    EXPECT_EQ(page->getId(-1), "");
}
