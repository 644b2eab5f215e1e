#include "Entries.h"
#include "zqAutoPlayCtrl.h"
#include "zqDirectionSupport.h"
#include "zqTools.h"

#include <QSignalSpy>
#include <QTemporaryDir>

class NamedVisualizer : public zqVisualizer
{
public:
    explicit NamedVisualizer(const QString& name)
        : name(name)
    {
    }
    QString visualizerName() const override { return name; }
    QString name;
};

struct Library : VisualizerTest
{
    zqVisualizer* visualizer(const QString& id) const { return group.visualizers()[id].visualizer.get(); }
    QString text(const QString& id, int role) const
    {
        const zqVisModel* model = manager.model();
        return model->index(model->indexOf(id)).data(role).toString();
    }

    zqVisGroup group{"rings", nullptr};
    zqVisManager& manager = *group.manager();
};

TEST_F(Library, WrapsNewVisualizersIntoEntries)
{
    settings().setValue("visualizers/Tunnel/enabled", false);
    settings().setValue("visualizers//a/b.svg/enabled", false);
    QMap<QString, zqVisualizeItem> map;
    for (const char* name : {"Tunnel", "Oscilloscope", "a.svg.svg", "Star.SVG"})
        insertVisualizer(new NamedVisualizer(name), map);
    insertVisualizer(new NamedVisualizer("b"), map, true, "/a/b.svg", "/a/b.svg");
    insertVisualizer(new NamedVisualizer("Tunnel"), map);

    ASSERT_EQ(map.size(), 5);
    EXPECT_FALSE(map["Tunnel"].enabled);
    EXPECT_FALSE(map["Oscilloscope"].enabled) << "it starts disabled";
    EXPECT_TRUE(map["Star.SVG"].enabled);
    EXPECT_EQ(map["Star.SVG"].name, "Star.SVG");
    EXPECT_EQ(map["a.svg.svg"].name, "a.svg");
    EXPECT_FALSE(map["/a/b.svg"].enabled);
    EXPECT_TRUE(map["/a/b.svg"].isManuallyAdded);
}

TEST_F(Library, KeepsItsRowsSortedAndTheCurrentOneInSight)
{
    add(group, {"Zeta", "10", "alpha", "No Pattern", "Beta", "9"});
    EXPECT_EQ(manager.ids(), QStringList({"No Pattern", "9", "10", "alpha", "Beta", "Zeta"}));
    EXPECT_EQ(manager.currentId(), "Zeta") << "the first to come is current until the user chooses";
    EXPECT_EQ(manager.get_currentVisualizerIndex(), 5);

    group.addVisualizer(entry("aaa"), false);
    EXPECT_EQ(manager.ids().last(), "aaa");
    EXPECT_FALSE(group.addVisualizer(entry("aaa")));
    EXPECT_EQ(manager.model()->get_length(), 7);

    manager.model()->move(5, 0);
    EXPECT_EQ(manager.get_currentVisualizerIndex(), 0);
    EXPECT_EQ(manager.currentVisualizeItem().name, "Zeta");
    manager.model()->move(0, -1);
    manager.model()->move(0, 7);
    EXPECT_EQ(manager.ids().first(), "Zeta");
}

TEST_F(Library, FindsAPlaceForNamesOfAnyKind)
{
    add(group, {"alpha", "Beta", "beta", "BETA", "Gamma", "bETA"});
    EXPECT_EQ(manager.ids(), QStringList({"alpha", "beta", "BETA", "Beta", "bETA", "Gamma"}));
    // Numbers go by their value before all texts, but texts by their letters among numbers, too.
    add(group, {"10", "2nd", "9", "3", "5th", "7"});
    EXPECT_EQ(manager.ids().mid(0, 6), QStringList({"3", "7", "5th", "9", "10", "2nd"}));
}

TEST_F(Library, PassesByWhatHasLostItsFile)
{
    const QTemporaryDir folder;
    for (const char* id : {"a", "b", "c", "d"}) {
        zqVisualizeItem item = entry(id);
        item.filePath = folder.filePath(id);
        ASSERT_TRUE(QFile(item.filePath).open(QIODevice::WriteOnly));
        group.addVisualizer(item);
    }
    shell.autoPlayCtrl()->playMode()->update_isRandom(false);
    QFile::remove(folder.filePath("b"));
    QFile::remove(folder.filePath("c"));
    manager.next();
    EXPECT_EQ(manager.currentId(), "d");
    manager.previous();
    EXPECT_EQ(manager.currentId(), "a");
    manager.nextInSequence();
    EXPECT_EQ(manager.currentId(), "b") << "the user's choice";

    ASSERT_TRUE(QFile(folder.filePath("c")).open(QIODevice::WriteOnly));
    manager.next();
    EXPECT_EQ(manager.currentId(), "c") << "it is back";
    QDir(folder.path()).removeRecursively();
    manager.next();
    EXPECT_EQ(manager.currentId(), "c") << "there is nothing else";
}

TEST_F(Library, TellsDurationsAndHotkeysOfItsRows)
{
    add(group, {"a"});
    const std::pair<double, const char*> texts[]
        = {{-1, ""}, {12, "12 sec"}, {2.5, "2.5 sec"}, {10, "10 sec"}, {0.04, "0 sec"}, {100, "100 sec"}};
    for (const auto& [duration, text] : texts) {
        manager.setVisDuration("a", duration);
        EXPECT_EQ(this->text("a", zqVisModel::durationRole), text);
    }

    QSignalSpy changes(manager.model(), &QAbstractItemModel::dataChanged);
    shell.hotkeys->set({"a", zqShortcutItem::EFFECT_TYPE, 0, {}}, "q");
    EXPECT_EQ(changes.count(), 0);
    shell.hotkeys->set({"a", zqShortcutItem::VISUALIZER_TYPE, 0, {}}, "k");
    EXPECT_EQ(changes.count(), 1);
    EXPECT_EQ(text("a", zqVisModel::shortcutRole), "K");
}

TEST_F(Library, PlaysTheCurrentEntryWhileItsGroupIsActive)
{
    add(group, {"a", "b", "c"});
    group.setCurrentVisualizer("b");
    EXPECT_EQ(onLaser(), nullptr);
    group.set_isActive(true);
    EXPECT_EQ(onLaser(), visualizer("b"));

    manager.nextInSequence();
    EXPECT_EQ(onLaser(), visualizer("c"));
    manager.nextInSequence();
    EXPECT_EQ(onLaser(), visualizer("a"));
    manager.previousInSequence();
    EXPECT_EQ(onLaser(), visualizer("c"));
    EXPECT_EQ(group.get_contentTitle(), "c");

    group.set_isActive(false);
    EXPECT_EQ(onLaser(), nullptr);
}

TEST_F(Library, TellsWhoseEntryIsOnShow)
{
    zqVisGroup draft("draft", nullptr);
    for (zqVisGroup* group : {&group, &draft}) {
        add(*group, {"a", "b"});
        group->set_isActive(true);
    }
    const auto expect = [&](bool isPage, bool isDraft) {
        EXPECT_EQ(manager.get_isOnShow(), isPage);
        EXPECT_EQ(draft.manager()->get_isOnShow(), isDraft);
    };
    expect(false, true);
    manager.nextInSequence();
    expect(true, false);
    draft.manager()->setCurrentVisualizerIndex(1);
    expect(false, true);
    draft.set_isActive(false);
    expect(false, false);
}

TEST_F(Library, ChangesTheEffectWithTheVisualizer)
{
    add(group, {"a", "b", "c"});
    manager.setVisFx("c", "Vignette");
    shell.playRandomEffects();
    const QStringList before = shell.runningEffects();
    group.setCurrentVisualizer("b");
    EXPECT_EQ(shell.runningEffects(), before) << "another page plays";

    group.set_isActive(true);
    group.setCurrentVisualizer("a");
    EXPECT_NE(shell.runningEffects(), before);
    group.setCurrentVisualizer("c");
    EXPECT_EQ(shell.runningEffects(), QStringList("Vignette"));
}

TEST_F(Library, KeepsAnEntrysEffectOutOfTheNextStart)
{
    add(group, {"a"});
    manager.setVisFx("a", "Vignette");
    shell.effects->set_isEnabled(true);
    const int chosen = shell.effects->get_currentGroupIndex();
    group.set_isActive(true);
    ASSERT_NE(shell.effects->get_currentGroupIndex(), chosen);
    EXPECT_EQ(settings().value("fxManager/currentGroupId"), "global_fx_no");
}

TEST_F(Library, StepsOnlyToWhatIsEnabled)
{
    add(group, {"a", "b", "c", "d"});
    zqVisualizeItem still = entry("still");
    still.ignoreInRandom = true;
    group.addVisualizer(still);
    manager.setEnabled("b", false);
    shell.autoPlayCtrl()->playMode()->toggle();
    QString visited;
    for (int i = 0; i < 6; ++i, visited += manager.currentId())
        manager.next();
    for (const char* id : {"a", "c", "d"})
        EXPECT_EQ(visited.count(id), 2) << id;

    manager.setEnabledAll(false);
    manager.setCurrentVisualizer("a");
    manager.setEnabled("c", true);
    EXPECT_EQ(manager.currentId(), "c") << "the only enabled one";
    manager.setEnabledAll(true);
    EXPECT_EQ(manager.countEnabledVisualizers(), 5);
    manager.setEnabledAll(false);
    EXPECT_EQ(manager.countEnabledVisualizers(), 0);
    EXPECT_FALSE(settings().value("visualizers/c/enabled").toBool());
}

TEST_F(Library, GivesAnEntrysOwnDurationToAutoplay)
{
    add(group, {"a", "b"});
    manager.setVisDuration("b", 8);
    group.set_isActive(true);
    const zqAutoPlay* autoPlay = shell.autoPlayCtrl()->global();
    manager.setCurrentVisualizer("b");
    EXPECT_FALSE(autoPlay->tempTimer()->get_isActive()) << "autoplay is off";

    autoPlay->playMode()->toggle();
    EXPECT_TRUE(autoPlay->tempTimer()->get_isActive());
    EXPECT_EQ(autoPlay->tempTimer()->get_duration(), 8);
    EXPECT_TRUE(autoPlay->timer()->get_isBlocked());
    manager.setCurrentVisualizer("a");
    EXPECT_FALSE(autoPlay->tempTimer()->get_isActive());
    EXPECT_FALSE(autoPlay->timer()->get_isBlocked());
}

TEST_F(Library, StopsAutoplayForNothingElseThanAChoiceOnTheLaser)
{
    zqPlayMode* mode = shell.autoPlayCtrl()->global()->playMode();
    mode->toggle();
    add(group, {"a"});
    EXPECT_TRUE(mode->get_isPlaying()) << "a playlist was saved beside the show";
    group.set_isActive(true);
    manager.setCurrentVisualizerIndex(0);
    EXPECT_FALSE(mode->get_isPlaying());
}

TEST_F(Library, ComesBackWithTheUsersChoicesAtTheNextStart)
{
    add(group, {"a", "b", "c"});
    group.init();
    group.setCurrentVisualizer("b");
    group.set_isAutoEnabled(false);
    manager.setVisFx("c", "Twirl");
    manager.setVisDuration("c", 3);

    zqVisGroup next("rings", nullptr);
    add(next, {"a", "b", "c"});
    next.init();
    EXPECT_EQ(next.manager()->currentId(), "b");
    EXPECT_FALSE(next.get_isAutoEnabled());
    EXPECT_EQ(next.visualizers()["c"].fx, "Twirl");
    EXPECT_EQ(next.visualizers()["c"].duration, 3);

    zqVisGroup without("rings", nullptr);
    add(without, {"a", "c"});
    without.init();
    EXPECT_EQ(without.manager()->currentId(), "a");
}

TEST(Storage, HasOneNameHoweverItWasWritten)
{
    const QByteArray usual = qgetenv("XDG_DATA_HOME");
    qputenv("XDG_DATA_HOME", usual + '/');
    const QString withSlash = zqTools::storageLocation();
    qputenv("XDG_DATA_HOME", usual);
    EXPECT_EQ(withSlash, zqTools::storageLocation()) << "playlists would miss what was imported";
}

TEST_F(Library, DeletesTheFilesOfRemovedEntries)
{
    QDir().mkpath(zqTools::storageLocation());
    const QTemporaryDir folder(zqTools::storageLocation() + "/imports");
    const auto addFile = [&](const QString& name) {
        zqVisualizeItem item = entry(name);
        item.filePath = folder.filePath(name);
        group.addVisualizer(item);
        return item.filePath;
    };
    const QString file = addFile("file.svg");
    QFile(file).open(QIODevice::WriteOnly);
    const QString show = addFile("show");
    QDir().mkpath(show + "/frames");
    addFile("gone.svg");

    for (const char* id : {"file.svg", "show", "gone.svg"})
        EXPECT_TRUE(group.removeVisualizer(id)) << id;
    EXPECT_TRUE(QDir(folder.path()).isEmpty(QDir::AllEntries | QDir::NoDotAndDotDot));
    EXPECT_EQ(dialogs.titles, QStringList());

    // What can't be deleted stays: /proc refuses everybody, root as well.
    zqVisualizeItem stubborn = entry("stubborn");
    stubborn.filePath = "/proc/self/status";
    group.addVisualizer(stubborn);
    EXPECT_FALSE(group.removeVisualizer("stubborn"));
    EXPECT_EQ(dialogs.titles, QStringList("Remove visualizer error"));
    EXPECT_TRUE(group.visualizers().contains("stubborn"));
}

TEST_F(Library, RemovesAnEntryWithItsOwnSettingsOnly)
{
    // A saved text can have any id, also the name of a group of settings.
    add(group, {"/", "imports", "b"});
    manager.setEnabled("imports", false);
    manager.setVisFx("imports", "Twirl");
    manager.setVisDuration("imports", 45);
    settings().setValue("visualizers/imports/name", "kept");
    settings().setValue("visualizers/other/enabled", false);
    shell.hotkeys->set({"imports", zqShortcutItem::VISUALIZER_TYPE, 0, {}}, "k");

    EXPECT_TRUE(group.removeVisualizer("/"));
    EXPECT_TRUE(group.removeVisualizer("imports"));
    EXPECT_FALSE(settings().contains("visualizers/imports/enabled"));
    EXPECT_EQ(settings().value("visualizers/imports/name").toString(), "kept");
    EXPECT_TRUE(settings().contains("visualizers/other/enabled"));
    EXPECT_EQ(shell.hotkeys->getShortcut("imports", zqShortcutItem::VISUALIZER_TYPE), "");
    EXPECT_FALSE(group.removeVisualizer("imports"));

    add(group, {"imports"}); // another one, by the same name
    EXPECT_EQ(group.visualizers()["imports"].fx, "");
    EXPECT_EQ(group.visualizers()["imports"].duration, -1);
}

TEST_F(Library, GoesOnWithAnotherEntryWhenTheCurrentOneIsRemoved)
{
    add(group, {"a", "b", "c"});
    group.set_isActive(true);
    manager.setEnabledAll(false);
    manager.setCurrentVisualizer("c");
    dialogs.yes = false;
    EXPECT_TRUE(manager.removeCurrentVisualizer());
    EXPECT_EQ(manager.currentId(), "c");

    dialogs.yes = true;
    manager.removeCurrentVisualizer();
    EXPECT_EQ(manager.currentId(), "b");
    EXPECT_EQ(manager.currentVisualizeItem().name, "b");
    EXPECT_EQ(onLaser(), visualizer("b"));

    manager.clear();
    EXPECT_EQ(onLaser(), nullptr);
    EXPECT_EQ(manager.currentId(), "");
    EXPECT_EQ(group.get_contentTitle(), "");
    EXPECT_FALSE(manager.removeCurrentVisualizer());
}

TEST_F(Library, MissesNoFileThatItHasRemovedItself)
{
    const QTemporaryDir folder;
    zqVisualizeItem import = entry("a");
    import.filePath = folder.filePath("a");
    ASSERT_TRUE(QFile(import.filePath).open(QIODevice::WriteOnly));
    group.addVisualizer(import);
    add(group, {"b"});
    manager.setEnabled("b", false);
    group.set_isActive(true);
    QSignalSpy toasts(shell.notifications, &zqNotificationManager::toastRequested);
    group.removeVisualizer("a");
    EXPECT_EQ(toasts.count(), 0);
    EXPECT_EQ(onLaser(), visualizer("b"));
}

TEST_F(Library, NeverLeavesADeadVisualizerOnTheLaser)
{
    bool isAlive = true;
    {
        zqVisGroup draft("draft", nullptr);
        draft.manager()->set_isAllowNullVis(false);
        add(draft, {"a"});
        QObject::connect(draft.visualizers()["a"].visualizer.get(), &QObject::destroyed, [&] { isAlive = false; });
        draft.set_isActive(true);
        draft.set_isActive(false);
        draft.clear();
        EXPECT_TRUE(isAlive);
        EXPECT_NE(onLaser(), nullptr) << "it plays on";
    }
    EXPECT_EQ(onLaser(), nullptr);
    EXPECT_FALSE(isAlive);
}

class Player : public zqVisualizer, public zqDirectionSupport
{
public:
    void setDirectionCtrl(zqVisDirectionCtrl* directionCtrl) override { direction = directionCtrl; }
    bool hasDirectionChoice() const override { return true; }
    zqVisDirectionCtrl* direction = nullptr;
};

TEST_F(Library, LendsTheDirectionOfTheGroupThatPlays)
{
    EXPECT_FALSE(manager.direction()->get_isActive());
    const auto player = std::make_shared<Player>();
    group.addVisualizer({"a", "a", player});
    group.set_isActive(true);
    zqVisGroup playlist("playlist", nullptr);
    zqVisualizeItem copy("copy", "a", player);
    copy.sourceId = "a";
    playlist.addVisualizer(copy);
    EXPECT_EQ(player->direction, manager.direction()) << "it was added to a playlist while it played";
    group.set_isActive(false);
    playlist.set_isActive(true);
    EXPECT_EQ(player->direction, playlist.manager()->direction());
    EXPECT_TRUE(manager.direction()->get_isActive());

    QSignalSpy changes(manager.direction(), &zqVisDirectionCtrl::directionChanged);
    for (int i = 0; i < 4; ++i)
        manager.direction()->next();
    EXPECT_EQ(manager.direction()->get_direction(), zqVisDirectionCtrl::Left);
    group.resetSettings();
    group.resetSettings();
    EXPECT_EQ(manager.direction()->get_direction(), zqVisDirectionCtrl::Right);
    EXPECT_EQ(changes.count(), 5);
}

TEST_F(Library, WaitsForItsPageWhereThatStartsIt)
{
    add(group, {"a"});
    group.setHandleManagerActiveState(false);
    group.set_isActive(true);
    EXPECT_FALSE(manager.get_isActive());
    group.setHandleManagerActiveState(true);
    EXPECT_TRUE(manager.get_isActive());
    group.setHandleManagerActiveState(false);
    group.set_isActive(false);
    EXPECT_FALSE(manager.get_isActive());
}
