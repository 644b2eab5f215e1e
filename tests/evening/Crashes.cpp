#include "Crashes.h"

#include "zqAppCore.h"
#include "zqBaseAppManager.h"
#include "zqCustomVisGroup.h"
#include "zqCustomVisGroupManager.h"
#include "zqPlaylistsApp.h"
#include "zqProjectionScene.h"
#include "zqSettingsWrapper.h"

#include <QCoreApplication>
#include <QDir>
#include <QProcess>
#include <QTemporaryDir>
#include <QThread>
#include <QTimer>

#include <cstdio>
#include <random>
#include <set>

static constexpr int Keys = 36;
static constexpr int PatienceMs = 60000;
static constexpr int LongestLifeMs = 600; ///< from the first write on
static const QString Settings = "/config.ini";
static const QString Hotkeys = "/hotkeys.zqh";
static const QString Drawing = "/evening.zqdr1";

namespace {
/// Everything that one round writes bears the round's number: a mixture of two rounds shows.
class RestlessWriter : public QObject
{
public:
    RestlessWriter()
    {
        connect(&m_timer, &QTimer::timeout, this, &RestlessWriter::writeAll);
        m_timer.start(3);
    }

private:
    void writeAll()
    {
        if (!zqAppCore::instance() || !zqAppCore::instance()->qmlContextObject())
            return;
        m_round++;
        writeSettings();
        writeHotkeys();
        writePlaylist();
        writeDrawing();
        if (m_round == 1)
            std::fprintf(stderr, "writing\n");
    }

    void writeSettings() const
    {
        for (int key = 0; key < Keys; key++)
            appSettings()->setValue("evening/" + QString::number(key), m_round);
        zqSettingsWrapper::instance()->sync();
    }

    void writeHotkeys() const
    {
        for (int key = 0; key < Keys; key++)
            zqAppCore::instance()->shortcutManager()->set(
                {"evening" + QString::number(key), zqShortcutItem::VISUALIZER_TYPE, 1, QString::number(m_round)},
                QString::number(key, Keys));
    }

    void writePlaylist()
    {
        auto* page = dynamic_cast<zqPlaylistsApp*>(
            zqAppCore::instance()->appManager()->value("playlistsApp").value<QObject*>());
        zqVisGroupManager* groups = page->groupManager();
        QVector<zqCustomVisGroupItem> items;
        for (const zqVisGroup* group : groups->externalGroups()->items())
            for (const QString& id : group->manager()->ids())
                items.append({id, group->get_groupId(), id});
        items.resize(std::min(items.size(), 1 + m_round % 40));

        if (!m_playlist)
            m_playlist = groups->customVisGroupManager()->addCustomGroup("Evening", "Evening");
        m_playlist->clear();
        (void)m_playlist->addCustomItems(items);
    }

    void writeDrawing() const
    {
        zqProjectionScene scene;
        scene.layers.resize(size_t(1 + m_round % 50));
        for (zqProjectionLayer& layer : scene.layers) {
            layer.polylines = {std::vector<OLPoint>(200)};
            layer.reservedValue = int(scene.layers.size());
        }
        (void)scene.saveFile(zqCore::instance()->storageDir() + Drawing);
    }

    QTimer m_timer;
    int m_round = 0;
    zqCustomVisGroup* m_playlist = nullptr;
};
} // namespace

std::unique_ptr<QObject> makeRestlessWriter()
{
    return std::make_unique<RestlessWriter>();
}

/// Whether the group holds as many values as it should, all of the same round.
static bool isOneRound(const QString& path, const QString& group, int section)
{
    QSettings file(path, QSettings::IniFormat);
    file.beginGroup(group);
    std::set<QString> rounds;
    for (const QString& key : file.childKeys())
        rounds.insert(file.value(key).toString().section('/', section, section));
    return file.status() == QSettings::NoError && file.childKeys().size() == Keys && rounds.size() == 1;
}

static bool isWholePlaylist(const QString& path)
{
    QSettings file(path, QSettings::IniFormat);
    const int size = file.beginReadArray("groupVisualizers");
    return file.status() == QSettings::NoError && file.childGroups().size() == size;
}

static bool isWholeDrawing(const QString& path)
{
    zqProjectionScene scene;
    return scene.loadFile(path) && !scene.layers.empty()
        && int(scene.layers.size()) == scene.layers.front().reservedValue;
}

/// The names of the files that are neither old nor new.
static QStringList brokenFiles(const QString& storage)
{
    QStringList broken;
    if (!isOneRound(storage + Settings, "evening", 0))
        broken.append(Settings);
    // The first life may be too short for them.
    if (QFile::exists(storage + Hotkeys) && !isOneRound(storage + Hotkeys, "hotkeys", 2))
        broken.append(Hotkeys);
    if (!isWholeDrawing(storage + Drawing))
        broken.append(Drawing);
    const QDir playlists(storage + "/visGroups");
    for (const QString& name : playlists.entryList(QDir::Files))
        if (name.endsWith(".ini") && !isWholePlaylist(playlists.filePath(name)))
            broken.append(name);
    return broken;
}

/// Starts the program and kills it a moment after it began to write; false when it didn't start.
static bool crash(int lifeMs)
{
    QProcess program;
    program.setStandardOutputFile(QProcess::nullDevice());
    program.setReadChannel(QProcess::StandardError);
    program.start(QCoreApplication::applicationFilePath(), {"--writer"});
    QByteArray said;
    while (!said.contains("writing\n")) {
        if (!program.waitForReadyRead(PatienceMs))
            return false;
        said += program.readAllStandardError();
    }
    QThread::msleep(unsigned(lifeMs));
    program.kill();
    program.waitForFinished();
    return true;
}

bool surviveCrashes(int count)
{
    const QTemporaryDir home;
    qputenv("XDG_DATA_HOME", home.path().toUtf8());
    const QString storage = home.path() + "/Ravelin";
    std::mt19937 random(1);
    int broken = 0;
    for (int i = 0; i < count; i++) {
        if (!crash(int(random() % LongestLifeMs))) {
            std::fprintf(stderr, "CRASH %d: the program did not start again\n", i);
            return false;
        }
        const QStringList files = brokenFiles(storage);
        if (!files.isEmpty())
            std::fprintf(stderr, "CRASH %d left behind: %s\n", i, qPrintable(files.join(", ")));
        broken += !files.isEmpty();
    }
    std::fprintf(stderr, "CRASHES %d, with broken files %d; in the folder now: %s\n", count, broken,
        qPrintable(QDir(storage).entryList(QDir::Files).join(", ")));
    return broken == 0;
}
