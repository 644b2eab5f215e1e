#include "Entries.h"
#include "zqCustomVisGroupCreator.h"
#include "zqCustomVisGroupManager.h"
#include "zqNotificationManager.h"
#include "zqSavedVisGroup.h"
#include "zqVisGroupManager.h"

#include <QJSEngine>
#include <QSignalSpy>

struct Playlists : VisualizerTest
{
    Playlists()
    {
        QDir(zqCustomVisGroup::folder()).removeRecursively();
        shapes.set_title("Shapes");
        add(shapes, {"Cube", "Ring", "Star"});
        add(waves, {"Ring"});
    }

    /// What the next start of the program would list.
    struct Start
    {
        explicit Start(Playlists& test)
        {
            groups.addExternalGroup(&test.shapes);
            groups.addExternalGroup(&test.waves);
            playlists->restoreCustomGroups();
        }
        zqCustomVisGroup* playlist(const QString& id) const { return playlists->groups()->byUid(id); }

        zqVisGroupManager groups{nullptr};
        zqCustomVisGroupManager* playlists = groups.customVisGroupManager();
        zqCustomVisGroupCreator* creator = playlists->customVisGroupCreator();
    };

    static void write(const QString& name, const QByteArray& text)
    {
        QFile file(zqCustomVisGroup::folder() + "/" + name);
        file.open(QIODevice::WriteOnly);
        file.write(text);
    }
    static QStringList files() { return QDir(zqCustomVisGroup::folder()).entryList(QDir::Files); }
    static QStringList sources(const zqCustomVisGroup* playlist)
    {
        QStringList all;
        for (const zqCustomVisGroupItem& item : playlist->customItems())
            all += item.groupId + "/" + item.sourceId;
        return all;
    }

    zqVisGroup shapes{"shapes", &shell};
    zqVisGroup waves{"waves", &shell};
};

TEST_F(Playlists, KeepTheirEntriesInTheUsersOrder)
{
    {
        Start start(*this);
        zqCustomVisGroup* party = start.playlists->addCustomGroup("Party", "Party");
        party->addCustomItem("shapes", "Ring");
        party->addCustomItem("shapes", "Ring");
        party->addCustomItem("waves", 0);
        party->addCustomItem("shapes", 0);
        party->addCustomItem("shapes", 99);
        party->addCustomItem("nowhere", "Ring");
        EXPECT_EQ(
            party->manager()->ids(), QStringList({"Party_Ring_", "Party_Ring__", "Party_Ring___", "Party_Cube_"}));
        EXPECT_EQ(party->visualizers()["Party_Ring__"].visualizer, shapes.visualizers()["Ring"].visualizer);
        EXPECT_EQ(party->visualizers()["Party_Cube_"].name, "Shapes - Cube");

        party->manager()->model()->move(0, 3);
        party->removeCustomItem(0);
        party->manager()->setVisFx("Party_Ring___", "Twirl");
        party->manager()->setEnabled("Party_Cube_", false);
    }
    Start start(*this);
    const zqCustomVisGroup* party = start.playlist("Party");
    ASSERT_TRUE(party);
    EXPECT_EQ(sources(party), QStringList({"waves/Ring", "shapes/Cube", "shapes/Ring"}));
    EXPECT_EQ(party->manager()->ids(), QStringList({"Party_Ring___", "Party_Cube_", "Party_Ring_"}));
    EXPECT_EQ(party->visualizers()["Party_Ring___"].fx, "Twirl");
    EXPECT_FALSE(party->visualizers()["Party_Cube_"].enabled);
}

TEST_F(Playlists, GiveAnEntryAnEffectAndDurationOfItsOwn)
{
    shapes.manager()->setVisFx("Ring", "Wave");
    shapes.manager()->setVisDuration("Ring", 5);
    {
        Start start(*this);
        zqCustomVisGroup* party = start.playlists->addCustomGroup("Party", "Party");
        for (int i = 0; i < 2; ++i)
            party->addCustomItem("shapes", "Ring");
        EXPECT_EQ(party->visualizers()["Party_Ring_"].fx, "Wave");
        EXPECT_EQ(party->visualizers()["Party_Ring_"].duration, 5);
        party->manager()->setVisFx("Party_Ring_", "");
        EXPECT_EQ(shapes.visualizers()["Ring"].fx, "Wave");
    }
    shapes.manager()->setVisFx("Ring", "");
    Start start(*this);
    EXPECT_EQ(start.playlist("Party")->visualizers()["Party_Ring_"].fx, "");
    EXPECT_EQ(start.playlist("Party")->visualizers()["Party_Ring__"].fx, "Wave");
    EXPECT_EQ(start.playlist("Party")->visualizers()["Party_Ring__"].duration, 5);
}

TEST_F(Playlists, ReadWhatIsWholeInTheirFiles)
{
    write("A.ini",
        "[groupVisualizers]\nsize=2147483647\n"
        "1\\id=Star\n1\\groupId=shapes\n" // without a source id, as in older files
        "2\\id=x\n2\\sourceId=Ring\n2\\groupId=shapes\n"
        "3\\id=x\n3\\sourceId=Cube\n3\\groupId=shapes\n" // the same item again
        "4\\id=x\n4\\sourceId=Ring\n4\\groupId=waves\n" // the same id from another group
        "5\\id=y\n5\\sourceId=Ring\n5\\groupId=unknown\n"
        "6\\id=z\n6\\sourceId=Gone\n6\\groupId=shapes\n");
    write("B.ini", "no playlist at all");
    write("shapes.ini", "[groupVisualizers]\n1\\id=Star\n1\\groupId=shapes\nsize=1\n");
    write("C.txt", "");
    Start start(*this);
    ASSERT_EQ(start.playlists->groups()->count(), 2);
    const zqCustomVisGroup* a = start.playlist("A");
    EXPECT_EQ(sources(a), QStringList({"shapes/Star", "shapes/Ring", "waves/Ring", "unknown/Ring", "shapes/Gone"}));
    EXPECT_EQ(a->manager()->ids(), QStringList({"Star", "x", "A_Ring_", "y", "z"}));
    EXPECT_TRUE(files().contains("shapes.ini"));
}

TEST_F(Playlists, KeepWhatIsOutOfReachForAStart)
{
    {
        Start start(*this);
        zqCustomVisGroup* party = start.playlists->addCustomGroup("Party", "Party");
        party->addCustomItem("waves", "Ring");
        party->addCustomItem("shapes", "Cube");
        party->manager()->setVisFx("Party_Ring_", "Twirl");
    }
    waves.removeVisualizer("Ring");
    {
        Start start(*this);
        zqCustomVisGroup* party = start.playlist("Party");
        const zqVisualizeItem missing = party->visualizers()["Party_Ring_"];
        EXPECT_TRUE(missing.isMissing);
        EXPECT_FALSE(missing.enabled) << "autoplay passes it by";
        EXPECT_EQ(party->manager()->currentVisualizeItem().id, "Party_Cube_") << "it would leave the laser dark";
        party->addCustomItem("shapes", "Star");
    }
    add(waves, {"Ring"});
    Start start(*this);
    const zqVisualizeItem back = start.playlist("Party")->visualizers()["Party_Ring_"];
    EXPECT_EQ(back.visualizer, waves.visualizers()["Ring"].visualizer);
    EXPECT_EQ(back.fx, "Twirl");
    EXPECT_TRUE(back.enabled);
}

TEST_F(Playlists, TakeNoTextForALostFile)
{
    add(shapes, {"/r/lasers"});
    zqVisualizeItem lost = entry("/lost.svg");
    lost.filePath = lost.id;
    shapes.addVisualizer(lost);
    Start start(*this);
    zqCustomVisGroup* party = start.playlists->addCustomGroup("Party", "Party");
    for (const char* id : {"Cube", "/lost.svg", "/r/lasers"})
        party->addCustomItem("shapes", id);
    shell.autoPlayCtrl()->playMode()->update_isRandom(false);
    party->manager()->next();
    EXPECT_EQ(party->manager()->currentId(), "Party_/r/lasers_");
}

TEST_F(Playlists, PassByWhatIsDamagedUntilItIsMended)
{
    Start start(*this);
    zqCustomVisGroup* party = start.playlists->addCustomGroup("Party", "Party");
    party->addCustomItem("shapes", "Ring");
    party->addCustomItem("shapes", "Cube");
    shapes.manager()->setMissing("Ring", true);
    EXPECT_TRUE(party->visualizers()["Party_Ring_"].isMissing);
    EXPECT_FALSE(party->visualizers()["Party_Ring_"].enabled);
    EXPECT_EQ(party->manager()->currentId(), "Party_Cube_");
    party->manager()->setEnabledAll(true);
    EXPECT_FALSE(party->visualizers()["Party_Ring_"].enabled);
    shapes.manager()->setMissing("Ring", false);
    EXPECT_TRUE(party->visualizers()["Party_Ring_"].enabled);
}

TEST_F(Playlists, LoseTheirCopiesOfWhatIsDeleted)
{
    add(shapes, {"logo"});
    Start start(*this);
    zqCustomVisGroup* party = start.playlists->addCustomGroup("Party", "Party");
    for (zqCustomVisGroup* playlist : {party, start.groups.draft()})
        for (const char* id : {"logo", "Cube", "logo"})
            playlist->addCustomItem("shapes", id);
    shapes.removeVisualizer("logo");
    EXPECT_EQ(sources(party), QStringList("shapes/Cube"));
    EXPECT_EQ(sources(start.groups.draft()), QStringList("shapes/Cube"));
}

TEST_F(Playlists, ReferToTheGroupThatHoldsTheVisualizer)
{
    Start start(*this);
    zqCustomVisGroup* first = start.playlists->addCustomGroup("First", "First");
    first->addCustomItem("shapes", "Cube");
    zqCustomVisGroup* second = start.playlists->addCustomGroup("Second", "Second");
    second->addCustomItem("First", 0);
    EXPECT_EQ(sources(second), QStringList("shapes/Cube"));
    EXPECT_EQ(start.groups.findRootCustomItem(&shapes, "any"), qMakePair(QString("shapes"), QString("any")));

    write("Loop.ini", "[groupVisualizers]\n1\\id=Star\n1\\groupId=First\n1\\sourceId=First_Cube_\nsize=1\n");
    zqCustomVisGroup* loop = start.playlists->addCustomGroup("Loop", "Loop");
    loop->followRename("First", "Loop");
    start.groups.findRootCustomItem(loop, "Star");
}

TEST_F(Playlists, AreCreatedFromTheDraft)
{
    Start start(*this);
    zqCustomVisGroup* draft = start.creator->newGroup();
    draft->addCustomItem("shapes", "Cube");
    draft->addCustomItem("waves", "Ring");
    start.playlists->addCustomGroup("Custom 1", "Custom 1");

    EXPECT_FALSE(start.creator->createCustomGroup());
    EXPECT_EQ(dialogs.offered, "Custom 2");
    EXPECT_FALSE(draft->visualizers().isEmpty());

    dialogs.text = "  Party (2) ";
    EXPECT_TRUE(start.creator->createCustomGroup());
    EXPECT_EQ(sources(start.playlist("Party (2)")), QStringList({"shapes/Cube", "waves/Ring"}));
    EXPECT_TRUE(draft->visualizers().isEmpty());
    EXPECT_TRUE(draft->customItems().isEmpty());
    EXPECT_EQ(files(), QStringList("Party (2).ini"));

    EXPECT_TRUE(start.creator->checkUnsavedGroup()) << "nothing to lose";
    draft->addCustomItem("shapes", "Cube");
    dialogs.yes = false;
    EXPECT_FALSE(start.creator->checkUnsavedGroup());
    EXPECT_FALSE(draft->visualizers().isEmpty());
    dialogs.yes = true;
    EXPECT_TRUE(start.creator->checkUnsavedGroup());
    EXPECT_TRUE(draft->visualizers().isEmpty());
}

TEST_F(Playlists, RefuseNamesThatAreTakenOrCanNotBeFiles)
{
    Start start(*this);
    zqCustomVisGroup* party = start.playlists->addCustomGroup("Party", "Party");
    write("Copied.ini", "[groupVisualizers]\n1\\id=Star\n1\\groupId=shapes\nsize=1\n");
    const std::pair<const char*, bool> names[] = {{"Party", false}, {"shapes", false}, {"temp", false}, {"", false},
        {"my_list", false}, {"../x", false}, {"Ab\n", false}, {"Copied", false}, {"Old (1)", true}};
    for (const auto& [name, isPossible] : names)
        EXPECT_EQ(start.groups.nameProblem(name, nullptr).isEmpty(), isPossible) << name;
    EXPECT_TRUE(start.groups.isUniqueCustomGroupId("Party", party));
    EXPECT_FALSE(start.playlists->createCustomGroup("Party", {}));
}

TEST_F(Playlists, SayInTheQuestionWhyANameIsImpossible)
{
    struct PatientDialogs : ScriptedDialogs
    {
        std::optional<QString> askText(const QString&, const QString& label, const QString& initial) override
        {
            labels += label;
            initials += initial;
            return answers.takeFirst();
        }
        QStringList answers{"Anna's party", "shapes", "Party"};
        QStringList labels;
        QStringList initials;
    } patient;
    Start start(*this);
    start.creator->newGroup()->addCustomItem("shapes", "Cube");
    EXPECT_TRUE(start.creator->createCustomGroup());
    EXPECT_TRUE(start.playlist("Party"));
    EXPECT_EQ(patient.initials, QStringList({"Custom 1", "Anna's party", "shapes"})) << "what was typed stays";
    EXPECT_EQ(patient.labels.mid(1),
        QStringList({start.groups.nameProblem("Anna's party", nullptr), start.groups.nameProblem("shapes", nullptr)}));
    EXPECT_EQ(patient.titles, QStringList()) << "no message hides behind the question";
}

TEST_F(Playlists, KeepEverythingUnderANewName)
{
    {
        Start start(*this);
        zqCustomVisGroup* party = start.playlists->addCustomGroup("Party", "Party");
        party->addCustomItem("shapes", "Cube");
        party->manager()->setVisDuration("Party_Cube_", 4);
        EXPECT_FALSE(party->rename("my_list"));
        EXPECT_TRUE(party->rename("Party"));
        EXPECT_TRUE(party->rename("Night"));
        EXPECT_EQ(files(), QStringList("Night.ini"));
    }
    shapes.manager()->setVisFx("Cube", "Wavy");
    Start start(*this);
    const zqCustomVisGroup* night = start.playlist("Night");
    ASSERT_TRUE(night);
    EXPECT_EQ(night->visualizers()["Party_Cube_"].duration, 4);
    EXPECT_EQ(night->visualizers()["Party_Cube_"].fx, "Wavy") << "it had none of its own";
}

TEST_F(Playlists, ShareNoEntryWithTheNextOneOfTheirFormerName)
{
    Start start(*this);
    zqCustomVisGroup* party = start.playlists->addCustomGroup("Party", "Party");
    party->addCustomItem("shapes", "Cube");
    ASSERT_TRUE(party->rename("Night"));
    const zqShortcutItem cube("Party_Cube_", zqShortcutItem::VISUALIZER_TYPE, 0, {});
    shell.hotkeys->set(cube, "g");
    EXPECT_EQ(shell.hotkeys->nameOf(cube), "Shapes - Cube");

    start.playlists->addCustomGroup("Party", "Party")->addCustomItem("shapes", "Cube");
    EXPECT_EQ(start.playlist("Party")->manager()->ids(), QStringList("Party_Cube__"));
    start.playlist("Party")->discard();
    EXPECT_EQ(shell.hotkeys->getShortcut("Party_Cube_", zqShortcutItem::VISUALIZER_TYPE), "g");
}

TEST_F(Playlists, GoWithTheirFileIfTheUserAgrees)
{
    Start start(*this);
    start.groups.addGroup(&waves);
    for (const char* name : {"A", "B"}) {
        zqCustomVisGroup* playlist = start.playlists->addCustomGroup(name, name);
        playlist->addCustomItem("shapes", "Cube");
        EXPECT_TRUE(playlist->save());
    }
    dialogs.yes = false;
    start.groups.removeGroup(2);
    EXPECT_EQ(start.playlists->groups()->count(), 2);
    dialogs.yes = true;
    start.groups.removeGroup(0);
    EXPECT_EQ(start.playlists->groups()->count(), 2) << "no playlist";

    start.playlist("B")->set_isAutoEnabled(false);
    start.groups.removeGroup(2);
    EXPECT_EQ(files(), QStringList("A.ini"));
    EXPECT_FALSE(start.groups.findGroupById("B"));
    EXPECT_TRUE(shapes.visualizers()["Cube"].isValid());
    EXPECT_TRUE(start.playlists->addCustomGroup("B", "B")->get_isAutoEnabled()) << "the next one of that name";
}

TEST_F(Playlists, MayGoWhileAQuestionAboutThemWaits)
{
    Start start(*this);
    const auto deleteByPad = [&] {
        start.playlists->removeCustomGroup(0);
        QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
    };
    for (const bool isVisualizerMeant : {false, true}) {
        zqCustomVisGroup* party = start.playlists->addCustomGroup("Party", "Party");
        party->addCustomItem("shapes", "Cube");
        party->manager()->setCurrentVisualizer("Party_Cube_");
        const QPointer<zqCustomVisGroup> guard(party);
        dialogs.meanwhile = deleteByPad;
        if (isVisualizerMeant)
            EXPECT_TRUE(party->manager()->removeCurrentVisualizer());
        else
            start.playlists->removeCustomGroup(0);
        EXPECT_FALSE(guard);
        EXPECT_EQ(start.playlists->groups()->count(), 0);
    }
}

TEST_F(Playlists, SayWhenTheyCanNotBeSaved)
{
    // A folder in the file's place stops everybody, root as well.
    QDir().mkpath(zqCustomVisGroup::folder() + "/Party.ini/x");
    Start start(*this);
    start.creator->newGroup()->addCustomItem("shapes", "Cube");
    dialogs.text = "Party";
    EXPECT_FALSE(start.creator->createCustomGroup());
    EXPECT_EQ(start.playlists->groups()->count(), 0);
    EXPECT_FALSE(start.creator->newGroup()->visualizers().isEmpty()) << "the draft is not lost";
}

TEST_F(Playlists, TakeRowsAndIdsFromScripts)
{
    Start start(*this);
    zqCustomVisGroup* party = start.playlists->addCustomGroup("Party", "Party");
    QJSEngine engine;
    engine.globalObject().setProperty("party", engine.newQObject(party));
    QQmlEngine::setObjectOwnership(party, QQmlEngine::CppOwnership);
    EXPECT_FALSE(engine.evaluate("party.addCustomItem('shapes', 2); party.addCustomItem('shapes', 'Ring')").isError());
    EXPECT_EQ(sources(party), QStringList({"shapes/Star", "shapes/Ring"}));
}

struct Saved : Playlists
{
    Saved()
    {
        saved.setGroupManager(&start.groups);
        start.groups.addGroup(&saved);
    }
    void bind(const QString& key, const QString& id)
    {
        shell.hotkeys->set({id, zqShortcutItem::VISUALIZER_TYPE, 0, {}}, key);
    }

    Start start{*this};
    zqSavedVisGroup saved{&shell};
};

TEST_F(Saved, ListsWhatHasAHotkeyOrAnEffect)
{
    bind("k", "Cube");
    shapes.manager()->setVisFx("Star", "Twirl");
    saved.initFromVisGroup(&shapes);
    saved.initFromVisGroup(&waves);
    EXPECT_EQ(sources(&saved), QStringList({"shapes/Cube", "shapes/Star"}));

    waves.manager()->setVisFx("Ring", "Wave");
    waves.manager()->setVisFx("Ring", "Twirl");
    waves.manager()->setVisDuration("Ring", 7);
    EXPECT_EQ(sources(&saved).count("waves/Ring"), 1);
    const zqVisualizeItem copy = saved.visualizers()[saved.itemOf(&waves, "Ring")];
    EXPECT_EQ(copy.fx, "Twirl");
    EXPECT_EQ(copy.duration, 7);

    shapes.manager()->setVisFx("Cube", "Wave");
    shell.hotkeys->reset("Cube", zqShortcutItem::VISUALIZER_TYPE, true);
    EXPECT_TRUE(sources(&saved).contains("shapes/Cube"));
    for (const char* id : {"Cube", "Star"})
        shapes.manager()->setVisFx(id, "");
    EXPECT_EQ(sources(&saved), QStringList("waves/Ring"));
    waves.removeVisualizer("Ring");
    EXPECT_TRUE(saved.customItems().isEmpty());
}

TEST_F(Saved, TakesHotkeyAndEffectAwayFromWhatTheUserRemoves)
{
    saved.initFromVisGroup(&shapes);
    bind("k", "Cube");
    shapes.manager()->setVisFx("Cube", "Twirl");
    const QSignalSpy listed(saved.manager()->model(), &QAbstractItemModel::rowsInserted);
    saved.removeCustomItem(0);
    EXPECT_EQ(listed.count(), 0) << "it is not saved anew for the effect once the hotkey is gone";
    EXPECT_TRUE(saved.customItems().isEmpty());
    EXPECT_EQ(shell.hotkeys->getShortcut("Cube", zqShortcutItem::VISUALIZER_TYPE), "");
    EXPECT_EQ(shapes.visualizers()["Cube"].fx, "");
}

TEST_F(Saved, ForgetsADeletedPlaylist)
{
    shapes.manager()->setVisFx("Cube", "Twirl");
    zqCustomVisGroup* party = start.playlists->addCustomGroup("Party", "Party");
    party->addCustomItem("shapes", "Cube");
    saved.initFromVisGroup(party);
    EXPECT_TRUE(saved.customItems().isEmpty()) << "the effect is the visualizer's own, listed with its group";

    party->manager()->setVisFx("Party_Cube_", "Wave");
    EXPECT_EQ(sources(&saved), QStringList("Party/Party_Cube_"));
    party->manager()->setVisFx("Party_Cube_", "Twirl");
    EXPECT_TRUE(saved.customItems().isEmpty());
    EXPECT_EQ(party->visualizers()["Party_Cube_"].fx, "Twirl") << "leaving the list takes nothing away";

    party->manager()->setVisFx("Party_Cube_", "Wave");
    start.playlists->removeCustomGroup(0);
    EXPECT_TRUE(saved.customItems().isEmpty());
}
