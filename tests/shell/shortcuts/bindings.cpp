#include "ScriptedDialogs.h"
#include "Settings.h"
#include "TestShell.h"
#include "zqTools.h"

#include <QDir>
#include <QFile>
#include <gmock/gmock.h>

using testing::ElementsAre;

static const QString Page = zqShortcutItem::APP_TYPE;
static const QString Value = zqShortcutItem::SLIDER_VALUE_TYPE;

struct Hotkeys : testing::Test
{
    Hotkeys()
    {
        settings().remove("hotkeys");
        QObject::connect(shell.hotkeys, &zqShortcutManager::shortcutChanged,
            [this](const zqShortcutItem& item, auto now, auto before) {
                changes.push_back((item.id() + ":" + before + ">" + now).toStdString());
            });
    }

    /// What the next start of the program finds.
    static QString afterRestart(const QString& id, const QString& type = Page)
    {
        return zqShortcutManager().getShortcut(id, type);
    }
    static QString file(const QString& name, const QByteArray& content)
    {
        const QString path = QDir::home().filePath(name);
        QFile file(path);
        file.open(QIODevice::WriteOnly);
        file.write(content);
        return path;
    }

    FreshSettings fresh;
    TestShell shell;
    zqShortcutManager* hotkeys = shell.hotkeys;
    std::vector<std::string> changes; ///< "id:old text>new text"
};

TEST_F(Hotkeys, KeepOneTargetForATextAndOneTextForATarget)
{
    hotkeys->set({"beams", Page, 1, {}}, "F");
    EXPECT_EQ(hotkeys->getItemByShortcut("F").id(), "beams");
    EXPECT_EQ(hotkeys->getItemByShortcut("f", Page).id(), "beams");
    EXPECT_FALSE(hotkeys->getItemByShortcut("f", Value).isValid());

    hotkeys->set({"beams", Page, 1, {}}, "f");
    hotkeys->set({"beams", Page, 1, {}}, "G");
    hotkeys->set({"rings", Page, 1, {}}, "g");
    hotkeys->set({"rings", Page, 3, {}}, "g");
    EXPECT_THAT(changes, ElementsAre("beams:>f", "beams:f>g", "beams:g>", "rings:>g", "rings:>g"));
    hotkeys->set({"rings", Page, 5, {}}, "h");
    EXPECT_EQ(changes.back(), "rings:g>h") << "the old pad must go dark";
    EXPECT_EQ(hotkeys->getShortcut("beams", Page), "");
    EXPECT_EQ(afterRestart("beams"), "");
    EXPECT_EQ(afterRestart("rings"), "h");
}

TEST_F(Hotkeys, SurviveARestartWhateverTheirTextAndTargetAre)
{
    const QStringList texts{"a", "7", "/", ",", ".", ";", "[", "]", "c#4"};
    for (const QString& text : texts)
        hotkeys->set({"part/of " + text, Value, 5, "0.25"}, text);

    const zqShortcutManager restarted;
    for (const QString& text : texts)
        EXPECT_EQ(restarted.getItemByShortcut(text), zqShortcutItem("part/of " + text, Value, 5, "0.25"))
            << text.toStdString();

    hotkeys->reset("part/of /", Value);
    EXPECT_EQ(afterRestart("part/of /", Value), "");
    EXPECT_EQ(afterRestart("part/of a", Value), "a") << "the others stay";
}

TEST_F(Hotkeys, KeepAMidiControlBesideTheKeyOfTheSameDigit)
{
    const QString fader = zqShortcutItem::SLIDER_TYPE;
    hotkeys->set({"speed", fader, 0, {}}, "7"); // as older versions did
    zqShortcutManager updated;
    EXPECT_EQ(updated.getShortcut("speed", fader), "07");
    updated.set({"beams", Page, 0, {}}, "7");
    EXPECT_EQ(afterRestart("speed", fader), "07");
    EXPECT_EQ(afterRestart("beams"), "7");

    ScriptedDialogs dialogs;
    hotkeys->importSettings(file("older.zqh", "[hotkeys]\n3=1/size//0\n48=1/speed//0\n"));
    EXPECT_EQ(hotkeys->getShortcut("size", fader), "03");
    EXPECT_EQ(hotkeys->getShortcut("speed", fader), "48");
}

TEST_F(Hotkeys, FollowATargetThatIsRenamed)
{
    hotkeys->set({"Twirl", zqShortcutItem::EFFECT_TYPE, 3, "data"}, "t");
    hotkeys->changeId("Twirl", zqShortcutItem::EFFECT_TYPE, "Whirl");
    hotkeys->changeId("unbound", zqShortcutItem::EFFECT_TYPE, "x");
    EXPECT_EQ(hotkeys->getItemByShortcut("t"), zqShortcutItem("Whirl", zqShortcutItem::EFFECT_TYPE, 3, "data"));
    EXPECT_THAT(changes, ElementsAre("Twirl:>t", "Whirl:t>t"));
    EXPECT_EQ(afterRestart("Whirl", zqShortcutItem::EFFECT_TYPE), "t");
}

TEST_F(Hotkeys, CanAllBeRemovedWhileListenersChangeThem)
{
    for (const char* key : {"a", "b", "c", "d"})
        hotkeys->set({key, Page, 0, {}}, key);
    QObject::connect(
        hotkeys, &zqShortcutManager::shortcutChanged, [this](const zqShortcutItem& item, const QString& now) {
            if (now.isEmpty() && item.id() != "b")
                hotkeys->reset("b", Page);
        });
    hotkeys->reset();
    for (const char* key : {"a", "b", "c", "d"})
        EXPECT_EQ(afterRestart(key), "");
}

TEST_F(Hotkeys, AreReadFromTheFileOfOlderVersionsOnce)
{
    settings().setValue("hotkeys/q", "5/beams//0");
    EXPECT_EQ(afterRestart("beams"), "q");
    EXPECT_FALSE(settings().childGroups().contains("hotkeys"));
    EXPECT_EQ(afterRestart("beams"), "q");
}

TEST_F(Hotkeys, StayWhenThePlaylistOfTheirFiguresLosesItsTick)
{
    hotkeys->set({"beams", Page, 0, {}}, "b");
    settings().setValue("hotkeys/isAutoEnabled", false);
    EXPECT_EQ(afterRestart("beams"), "b");
    EXPECT_EQ(settings().value("hotkeys/isAutoEnabled"), false);
}

TEST_F(Hotkeys, TakeOnlyWhatMakesSenseFromAFile)
{
    ScriptedDialogs dialogs;
    hotkeys->set({"old", Page, 0, {}}, "o");
    hotkeys->importSettings(file("some.zqh",
        "[hotkeys]\n"
        "A=5/beams//1\nb=5/beams//1\nc=nonsense\nd=5///0\ne=2/Twirl//x\n%1B=5/rings//0\n%20=5/waves//0\n"));
    EXPECT_THAT(changes, ElementsAre("old:>o", "old:o>", "beams:>a", "Twirl:>e"));
    EXPECT_EQ(hotkeys->getItemByShortcut("e").color(), 0);
    hotkeys->reset("beams", Page);
    EXPECT_EQ(afterRestart("beams"), "");
}

TEST_F(Hotkeys, StayBesideThoseThatReplaceThem)
{
    ScriptedDialogs dialogs;
    hotkeys->set({"beams", Page, 0, {}}, "b");
    const QString others = file("others.zqh", "[hotkeys]\nr=5/rings//0\n");
    dialogs.yes = false;
    hotkeys->importSettings(others);
    EXPECT_EQ(hotkeys->getShortcut("beams", Page), "b");

    dialogs.yes = true;
    hotkeys->importSettings(others);
    EXPECT_EQ(hotkeys->getShortcut("beams", Page), "");
    const QDir storage(zqTools::storageLocation());
    const QString latest = storage.entryList({"hotkeys until *.zqh"}, QDir::Files, QDir::Time).value(0);
    hotkeys->importSettings(storage.filePath(latest));
    EXPECT_EQ(hotkeys->getShortcut("beams", Page), "b");
}

TEST_F(Hotkeys, StayWhenAnImportIsNoHotkeysFile)
{
    ScriptedDialogs dialogs;
    hotkeys->set({"beams", Page, 0, {}}, "b");
    for (const QString& path :
        {QString("/no/such/file"), file("noise.zqh", "\x01\x02 noise\nmore"), file("other.zqh", "[setup]\nzoom=50\n"),
            file("huge.zqh", "[hotkeys]\na=5/rings//0\nb=\"@Variant(\\0\\0\\0\\t\\x7f\\xff\\xff\\xff)\"\n")}) {
        hotkeys->importSettings(path);
        hotkeys->importSettings(path); // the user tries again
        EXPECT_EQ(hotkeys->getShortcut("beams", Page), "b") << path.toStdString();
    }
    EXPECT_EQ(dialogs.titles.size(), 8);
}

TEST_F(Hotkeys, ReturnFromTheirExport)
{
    ScriptedDialogs dialogs;
    const QString path = QDir::home().filePath("export.zqh");
    QFile::remove(path);
    dialogs.files = QStringList{QDir::home().filePath("export")};
    const QString umlauts = QString::fromUtf8("Grüße");
    hotkeys->set({"beams", Page, 0, {}}, "b");
    hotkeys->set({umlauts, Page, 0, {}}, "g");
    hotkeys->exportSettings();
    hotkeys->set({"beams", Page, 0, {}}, "x");
    hotkeys->exportSettings();
    EXPECT_THAT(dialogs.titles, ElementsAre("Choose file to export", "Choose file to export", "Can't export hotkeys"));

    dialogs.files = QStringList{path};
    hotkeys->importSettings();
    EXPECT_EQ(hotkeys->getShortcut("beams", Page), "b") << "an export replaces no file";
    EXPECT_EQ(hotkeys->getShortcut(umlauts, Page), "g");
    hotkeys->importSettings(zqTools::storageLocation() + "/hotkeys.zqh");
    EXPECT_EQ(afterRestart("beams"), "b") << "the program's own file is one, too";
}

TEST_F(Hotkeys, AreExportedAsTheyAre)
{
    ScriptedDialogs dialogs;
    hotkeys->set({"beams", Page, 0, {}}, "b");
    EXPECT_EQ(afterRestart("beams"), "b");
    // What somebody else has put in the place of their own file stays, and so nothing can be saved there.
    file(zqTools::storageLocation() + "/hotkeys.zqh", "[hotkeys]\n");
    hotkeys->set({"rings", Page, 0, {}}, "r");
    dialogs.files = QStringList{QDir::home().filePath("until 31.12")};
    hotkeys->exportSettings();
    hotkeys->reset();
    hotkeys->importSettings(QDir::home().filePath("until 31.12.zqh")); // imports list no other ending
    EXPECT_EQ(hotkeys->getShortcut("beams", Page), "b");
    EXPECT_EQ(hotkeys->getShortcut("rings", Page), "r");
}
