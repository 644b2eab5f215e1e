#include "zqDiskWatch.h"
#include "zqGatheredSettings.h"
#include "zqMidiInfo.h"
#include "zqSettingsFile.h"
#include "zqSettingsWrapper.h"
#include "zqSoundDeviceInfo.h"
#include "zqSoundDeviceManager.h"
#include "zqStoredPath.h"

#include <QDateTime>
#include <QDir>
#include <QElapsedTimer>
#include <QEventLoop>
#include <QFile>
#include <QLine>
#include <QSignalSpy>
#include <QSize>
#include <QStandardPaths>
#include <QTemporaryDir>
#include <QTest>
#include <QTimer>
#include <gtest/gtest.h>

#include <atomic>
#include <csignal>
#include <sys/resource.h>
#include <sys/stat.h>

/// While it lives, no file grows beyond that many bytes, as on a disk that is full.
class FullDisk
{
public:
    explicit FullDisk(rlim_t room)
    {
        std::signal(SIGXFSZ, SIG_IGN);
        getrlimit(RLIMIT_FSIZE, &m_former);
        const rlimit limit{room, m_former.rlim_max};
        setrlimit(RLIMIT_FSIZE, &limit);
    }
    ~FullDisk() { setrlimit(RLIMIT_FSIZE, &m_former); }

private:
    rlimit m_former{};
};

static std::atomic<bool> s_isDiskFailing{false};
static std::atomic<int> s_diskMs{0};

/// In the place of the system's: many disks tell of a failure only here, and all of them take their time.
extern "C" int fsync(int file)
{
    QThread::msleep(s_diskMs);
    errno = EIO;
    return s_isDiskFailing ? -1 : fdatasync(file);
}

struct GatheredSettings : testing::Test
{
    QTemporaryDir folder;
    const QString path = folder.filePath("config.ini");

    bool reachesDisk(const QByteArray& line) const
    {
        return QTest::qWaitFor([&] { return text().contains(line + '\n'); });
    }
    QByteArray text() const
    {
        QFile file(path);
        return file.open(QIODevice::ReadOnly) ? file.readAll() : QByteArray();
    }
    void write(const QByteArray& text) const
    {
        QFile file(path);
        ASSERT_TRUE(file.open(QIODevice::WriteOnly));
        file.write(text);
    }
};

TEST_F(GatheredSettings, ReachTheDiskTogetherAfterAMoment)
{
    zqGatheredSettings settings(path);
    settings.setValue("hue/value", 1);
    QTest::qWait(zqGatheredSettings::GatheringMs / 3);
    settings.setValue("hue/value", 2);
    EXPECT_EQ(settings.value("hue/value"), 2);
    EXPECT_FALSE(QFile::exists(path));

    EXPECT_TRUE(reachesDisk("value=2"));

    settings.beginGroup("group that is left open");
    settings.setValue("name", QString::fromUtf8("Лазер")); // a later change is written as well
    EXPECT_TRUE(reachesDisk("name=Лазер"));
    EXPECT_TRUE(reachesDisk("value=2"));
}

TEST_F(GatheredSettings, AreWrittenWhenTheOwnerEnds)
{
    const QString party = QString::fromUtf8("party 🎉a");
    {
        zqGatheredSettings settings(path);
        settings.setValue("name", QString::fromUtf8("Лазер"));
        settings.setValue("list", QStringList{"a, b", ""});
        settings.setValue(party + "/texts", QStringList{"a", party});
    }
    zqGatheredSettings again(path);
    EXPECT_EQ(again.value("name").toString(), QString::fromUtf8("Лазер"));
    EXPECT_EQ(again.value("list").toStringList(), QStringList({"a, b", ""}));
    EXPECT_EQ(again.value(party + "/texts").toStringList(), QStringList({"a", party}));
    EXPECT_EQ(again.childGroups().size(), 2);
}

TEST_F(GatheredSettings, OutliveAFullDisk)
{
    const QSignalSpy messages(zqDiskWatch::instance(), &zqDiskWatch::troubled);
    for (const rlim_t room : {0, 100, 4096}) {
        zqGatheredSettings settings(path);
        settings.setValue("zones", QString(3000, 'z'));
        ASSERT_TRUE(settings.save());
        const QByteArray before = text();
        {
            const FullDisk full(room);
            settings.setValue("effects", QString(3000, 'e'));
            for (int attempt = 0; attempt < 3; ++attempt)
                EXPECT_FALSE(settings.save());
            EXPECT_EQ(text(), before) << room;
        }
        EXPECT_TRUE(reachesDisk("effects=" + QByteArray(3000, 'e'))) << "as soon as there is room";
        settings.remove("effects");
    }
    EXPECT_EQ(messages.count(), 3) << "once each time";
    EXPECT_EQ(messages.value(0).value(0), folder.path());
}

TEST_F(GatheredSettings, OutliveDamage)
{
    for (const int zone : {1, 2})
        ASSERT_TRUE(zqSettingsFile::write(path, {{"zones/a", zone}, {"zones/b", zone}}));
    const QByteArray whole = text();
    for (const QByteArray& damaged : {QByteArray(), whole.left(whole.size() / 2), QByteArray(whole.size(), '\0'),
             whole.left(whole.size() - 2), whole.left(whole.indexOf("b="))}) {
        write(damaged);
        EXPECT_EQ(zqSettingsFile::read(path).value("zones/b"), "1") << damaged.toStdString();
    }
    write("[zones]\nb=by hand\n");
    EXPECT_EQ(zqSettingsFile::read(path).value("zones/b"), "by hand");
    // It may have been cut short, too: the copy stays until there is a whole file again.
    EXPECT_TRUE(zqSettingsFile::write(path, {{"zones/b", 3}}));
    write("");
    EXPECT_EQ(zqSettingsFile::read(path).value("zones/a"), "1");
}

TEST_F(GatheredSettings, StayWhenADiskTellsLateThatItFails)
{
    ASSERT_TRUE(zqSettingsFile::write(path, {{"zones/b", 1}}));
    s_isDiskFailing = true;
    EXPECT_FALSE(zqSettingsFile::write(path, {{"zones/b", 2}}));
    s_isDiskFailing = false;
    EXPECT_EQ(zqSettingsFile::read(path).value("zones/b"), "1");
}

TEST_F(GatheredSettings, HoldNoWindowUpForASlowDisk)
{
    auto settings = std::make_unique<zqGatheredSettings>(path);
    s_diskMs = 500;
    QElapsedTimer clock;
    QEventLoop window;
    QTimer::singleShot(0, &window, [&] {
        settings->setValue("zones/b", 1);
        clock.start();
        EXPECT_TRUE(settings->save());
        EXPECT_LT(clock.elapsed(), 200);
        settings->setValue("zones/b", 2);
        settings.reset();
        window.quit();
    });
    window.exec();
    s_diskMs = 0;
    EXPECT_TRUE(text().contains("b=2\n")) << "the owner ends while an older value is on its way";
}

TEST_F(GatheredSettings, ReadFilesWrittenByHandWithoutAWord)
{
    const int damagedBefore = zqDiskWatch::instance()->damagedFiles().size();
    for (const char* value : {"1", "2", "3"}) {
        write("[zones]\nb=" + QByteArray(value) + '\n');
        QFile::copy(path, path + ".bak"); // of a program that left no marks either
        EXPECT_EQ(zqSettingsFile::read(path), QVariantMap({{"zones/b", value}}));
    }
    EXPECT_EQ(zqDiskWatch::instance()->damagedFiles().size(), damagedBefore);
}

TEST(Settings, ComeBackWhenTheirFileIsGone)
{
    const auto start = [] {
        const QString folder = QStandardPaths::writableLocation(QStandardPaths::AppDataLocation);
        QDir().mkpath(folder);
        for (const int zone : {1, 2})
            EXPECT_TRUE(zqSettingsFile::write(folder + "/config.ini", {{"zones/b", zone}}));
        QFile::remove(folder + "/config.ini");
        _exit(appSettings()->value("zones/b") == "1" ? 0 : 1);
    };
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    EXPECT_EXIT(start(), testing::ExitedWithCode(0), "");
}

TEST_F(GatheredSettings, ReadNoTypesButTheirOwn)
{
    zqSoundDeviceManager::registerMetaType();
    const QVariant keyboard = QVariant::fromValue(zqMidiInfo(77, "Keys").toSoundDeviceInfo());
    const QVariantMap own{{"device", keyboard}, {"number", 0.25f}, {"bytes", QByteArray("\0\xff", 2)}};
    ASSERT_TRUE(zqSettingsFile::write(path, own));
    EXPECT_EQ(zqSettingsFile::read(path), own);

    // Each asks for a list of billions, or stands for a type that asks for who knows what.
    QFile::remove(path + ".bak");
    for (const char* crafted : {"\"@Variant(\\0\\0\\0\\t\\x7f\\xff\\xff\\xff)\"",
             "1, @Variant(\\0\\0\\0\\t\\x7f\\xff\\xff\\xff)", "\\x40Var\"\"iant(\\0\\0\\0\\t\\x7f\\xff\\xff\\xff)",
             "@Variant("
             "\\0\\0\\0\\x7f\\0\\0\\0\\x12zqSoundDeviceInfo\\0\\0\\0\\0\\x1\\0\\0\\0\\0\\0\\0\\0\\t\\x7f\\xff\\xff\\xff"
             ")",
             "@DateTime(\\0\\0\\0\\x10)", "@Rect(0 0 1 1)"}) {
        write("[zones]\na=" + QByteArray(crafted) + "\nb=2\n");
        EXPECT_EQ(zqSettingsFile::read(path), QVariantMap({{"zones/b", "2"}})) << crafted;
        EXPECT_FALSE(zqSettingsFile::readForeign(path)) << crafted;
    }
    EXPECT_TRUE(zqDiskWatch::instance()->damagedFiles().contains(path));

    write("[zones]\na=1\n");
    for (const QVariant& foreign : {QVariant(QSize(1, 1)), QVariant(QDateTime::currentDateTime()), QVariant(QLine())})
        EXPECT_FALSE(zqSettingsFile::write(path, {{"zones/a", 2}, {"foreign", foreign}})) << foreign.typeName();
    EXPECT_EQ(text(), "[zones]\na=1\n");
}

TEST_F(GatheredSettings, LeaveFilesThatWerePutInTheirPlace)
{
    const QSignalSpy messages(zqDiskWatch::instance(), &zqDiskWatch::replaced);
    zqGatheredSettings settings(path);
    settings.setValue("zones", 1);
    EXPECT_TRUE(settings.save());
    settings.setValue("zones", 2);
    EXPECT_TRUE(settings.save());
    write("zones=3\n");
    settings.setValue("zones", 4);
    for (int attempt = 0; attempt < 3; ++attempt)
        EXPECT_FALSE(settings.save());
    EXPECT_EQ(text(), "zones=3\n");
    EXPECT_EQ(messages.count(), 1);
    EXPECT_EQ(zqDiskWatch::instance()->troubledFolder(), QString());
}

TEST_F(GatheredSettings, TakeNoFileForReplacedThatCantBeRead)
{
    ASSERT_TRUE(zqSettingsFile::write(path, {{"zones", 1}}));
    rlimit former{};
    getrlimit(RLIMIT_NOFILE, &former);
    const rlimit none{0, former.rlim_max};
    setrlimit(RLIMIT_NOFILE, &none);
    const bool isReplaced = zqSettingsFile::isReplaced(path);
    const bool isWritten = zqSettingsFile::write(path, {{"zones", 2}});
    setrlimit(RLIMIT_NOFILE, &former);
    EXPECT_FALSE(isReplaced);
    EXPECT_FALSE(isWritten);
    EXPECT_TRUE(zqSettingsFile::write(path, {{"zones", 3}}));
    QFile::remove(path);
    ASSERT_TRUE(QFile::link("/proc/self/mem", path));
    EXPECT_FALSE(zqSettingsFile::isReplaced(path)) << "it can be opened, but not read";
}

TEST_F(GatheredSettings, WaitForNoPipe)
{
    ASSERT_EQ(mkfifo(QFile::encodeName(path).constData(), 0600), 0);
    zqGatheredSettings settings(path);
    settings.setValue("zones", 1);
    EXPECT_TRUE(settings.save());
    EXPECT_TRUE(text().contains("zones=1"));
}

TEST_F(GatheredSettings, KeepNewerValuesFromAWriterThatWasHeldUp)
{
    write("[hue]\nvalue=0\n");
    const QString draft = path + ".new";
    const QString pipe = folder.filePath("pipe");
    ASSERT_EQ(mkfifo(QFile::encodeName(draft).constData(), 0600), 0);
    std::thread disk;
    {
        zqGatheredSettings settings(path);
        settings.setValue("hue/value", 1);
        QTest::qWait(2 * zqGatheredSettings::GatheringMs);
        settings.setValue("hue/value", 2);
        // The writer goes on once the last values are safe, and would put its own over them.
        disk = std::thread([&] {
            while (!text().contains("value=2\n"))
                QThread::msleep(1);
            QFile::rename(draft, pipe);
            QFile(pipe).open(QIODevice::ReadOnly);
        });
    }
    disk.join();
    EXPECT_TRUE(text().contains("value=2\n")) << text().toStdString();
}

TEST_F(GatheredSettings, LoseTheDraftsOfKilledPrograms)
{
    const QStringList kept{"config.ini", "party.new"};
    for (const QString& name : kept + QStringList{"config.ini.new", "config.ini.new.lock", "groups/Party.ini.new"}) {
        QDir(folder.path()).mkpath("groups");
        ASSERT_TRUE(QFile(folder.filePath(name)).open(QIODevice::WriteOnly));
    }
    zqSettingsFile::removeDrafts(folder.path());
    EXPECT_EQ(QDir(folder.path()).entryList(QDir::Files), kept);
    EXPECT_TRUE(QDir(folder.filePath("groups")).isEmpty());
}

TEST_F(GatheredSettings, CountTheRowsOfAnArray)
{
    write("[zones]\nsize=2147483647\n1\\x=1\n2\\x=1\n");
    zqGatheredSettings settings(path);
    EXPECT_EQ(zqSettingsFile::beginReadArray(settings, "zones"), 2);
}

TEST_F(GatheredSettings, MendWhatIsLeftOfAFileThatWasCutShort)
{
    write("[zones]\n1\\x=1\n2\\x=1\n3\\x");
    zqGatheredSettings settings(path);
    EXPECT_EQ(zqSettingsFile::beginReadArray(settings, "zones"), 2) << "the count stood behind the rows";
    EXPECT_EQ(zqDiskWatch::instance()->damagedFiles().last(), path);
    EXPECT_TRUE(reachesDisk("2\\x=1"));
    EXPECT_TRUE(reachesDisk("isWhole=true"));
}

TEST_F(GatheredSettings, ReportAFileOfZerosOnce)
{
    write(QByteArray(100, '\0'));
    const zqGatheredSettings settings(path);
    EXPECT_TRUE(reachesDisk("isWhole=true"));
}

TEST_F(GatheredSettings, FollowTheirFolders)
{
    const QString imports = "/home/bob/.local/share/Ravelin/imports/a_b.svg";
    const QString dancer = "/opt/ravelin/Resources/dancers/Hula.zqva4";
    const auto moveTo = [](const QString& storage, const QString& resources) {
        zqStoredPath::setStorageDir(storage);
        zqStoredPath::setResourceDir(resources);
    };
    const QVariantMap values{
        {"visualizers/imports/name", imports},
        {"visualizers/imports" + imports + "/fx", "Twirl"},
        {"visualizers" + imports + "/enabled", "false"},
        {"visualizers/Party/Party_" + imports + "_/duration", "7"},
        {"visualizers/dancers" + dancer + "/fx", "Wave"},
        {"hotkeys/f", "0/" + imports + "//1"},
        {"groupVisualizers/1/id", "Party_" + imports + "_"},
        {"visualizers/Resources/name", "Cube"}, // a playlist
        {"text", "AC/Resources/DC"},
    };
    const QVariantMap moved = [&] {
        QVariantMap moved;
        for (auto value = values.begin(); value != values.end(); ++value) {
            const auto move = [](QString text) {
                return text.replace("/home/bob/.local", "/media/stick").replace("/opt/ravelin/", "/usr/");
            };
            moved.insert(move(value.key()), move(value.value().toString()));
        }
        return moved;
    }();

    moveTo("/home/bob/.local/share/Ravelin", "/opt/ravelin/Resources");
    EXPECT_TRUE(zqSettingsFile::write(path, values));
    EXPECT_FALSE(text().contains("bob"));
    moveTo("/media/stick/share/Ravelin", "/usr/Resources");
    EXPECT_EQ(zqSettingsFile::read(path), moved);
    moveTo({}, {});
}
