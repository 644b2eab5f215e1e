#include "zqShowPages.h"

#include "zqSettingsWrapper.h"
#include "zqTools.h"
#include "zqVisImporter.h"

#include <QDebug>
#include <QDir>
#include <qqml.h>

#include <algorithm>

/// Milliseconds per frame of shows that are drawn pose by pose; all others have the importer's usual one.
static const QHash<QString, double> FrameDurations{{"ApeMan", 150}, {"Bear walking, angry", 300}, {"BEAR", 250},
    {"Bodybuilder", 150}, {"Cell phone walk", 150}, {"Conversation, business", 250}, {"Facemorfing", 250},
    {"Girl 07", 150}, {"gravity cage", 150}, {"Optical Illusions", 200}, {"Snowman 02", 150}};
static const QHash<QString, double> BeamFrameDurations{{"lines-shapes-mix", 250}, {"Spiral raster", 250}};
static const QString StillsFolder = "Beam Stills"; ///< random choice passes them by
static constexpr double LasershowFrameDuration = 1000.0 / 60;
static const QString IsFirstTimeKey = "lasershowApp/isFirstTime";
static const QString FirstGroupId = "vectors"; ///< of the animations page

static QFileInfoList foldersOf(const QString& name)
{
    return QDir(zqTools::resourceDir() + name).entryInfoList(QDir::Dirs | QDir::NoDotAndDotDot, QDir::Name);
}

static void addShows(
    zqVisGroup* group, const QString& folder, const QHash<QString, double>& durations, bool isIgnoredInRandom = false)
{
    for (const QFileInfo& file : QDir(folder).entryInfoList({"*.ild.zqs"}, QDir::Files, QDir::Name | QDir::IgnoreCase))
        group->importer()->addIldFromFile(
            file.absoluteFilePath(), false, false, true, isIgnoredInRandom, durations.value(file.baseName()));
}

/// A group of laser shows, whose direction of play the user may change.
static zqVisGroup* createShowGroup(const QString& id, const QString& title, QObject* parent, bool isAutoEnabled)
{
    auto* group = new zqVisGroup(id, parent, isAutoEnabled);
    group->manager()->direction()->update_isActive(true);
    group->set_title(title);
    return group;
}

/// What is left of versions that downloaded their shows.
static void removeDownloads(const QString& groupId)
{
    const QString path = zqTools::storageLocation() + "/downloads/" + groupId;
    if (QFileInfo::exists(path) && !zqTools::removeFolder(path))
        qWarning() << "Can't remove downloadable content" << path;
}

// Animations

static bool isBefore(const zqVisGroup* a, const zqVisGroup* b)
{
    const bool isFirst = a->get_groupId() == FirstGroupId;
    if (isFirst != (b->get_groupId() == FirstGroupId))
        return isFirst;
    return a->get_title().compare(b->get_title(), Qt::CaseInsensitive) < 0;
}

static std::vector<zqVisGroup*> createAnimationGroups(QObject* parent)
{
    std::vector<zqVisGroup*> groups;
    for (const QFileInfo& folder : foldersOf("/animations")) {
        const QString name = folder.fileName();
        groups.push_back(new zqVisGroup(name.toLower().replace(' ', '_'), parent));
        groups.back()->set_title(name);
        groups.back()->importer()->addZqva2Files(folder.absoluteFilePath());
    }

    zqVisGroup* shows = createShowGroup("animations", zqAnimationsApp::tr("ILDA"), parent, false);
    removeDownloads(shows->get_groupId());
    addShows(shows, zqTools::resourceDir() + "/ILDA", FrameDurations);
    addShows(shows, zqTools::resourceDir() + "/ild/logos", {});
    groups.push_back(shows);

    std::stable_sort(groups.begin(), groups.end(), isBefore);
    return groups;
}

zqAnimationsApp::zqAnimationsApp(QObject* parent)
    : zqVisGroupApp("animationsApp", tr("Animations"), createAnimationGroups(parent), parent)
{
    qmlRegisterAnonymousType<zqAnimationsApp>("Corvane", 1);
}

// Beam shows

static zqVisGroup* createBeamGroup(QObject* parent)
{
    zqVisGroup* group = createShowGroup("beam_show", zqBeamShowApp::tr("Beam Show"), parent, true);
    // What moves comes first.
    for (const bool isStill : {false, true})
        for (const QFileInfo& folder : foldersOf("/beamShow"))
            if ((folder.fileName() == StillsFolder) == isStill)
                addShows(group, folder.absoluteFilePath(), BeamFrameDurations, isStill);
    return group;
}

zqBeamShowApp::zqBeamShowApp(QObject* parent)
    : zqVisGroupApp("beamShowApp", tr("Beam Show"), {createBeamGroup(parent)}, parent)
{
    qmlRegisterAnonymousType<zqBeamShowApp>("Corvane", 1);
}

// Dancers

static zqVisGroup* createDancersGroup(QObject* parent)
{
    auto* group = new zqVisGroup("dancers", parent);
    group->set_title(zqDancersApp::tr("Dancers"));
    group->importer()->addZqva2Files(zqTools::resourceDir() + "/dancers");
    return group;
}

zqDancersApp::zqDancersApp(QObject* parent)
    : zqVisGroupApp("dancersApp", tr("Dancers"), {createDancersGroup(parent)}, parent)
{
    qmlRegisterAnonymousType<zqDancersApp>("Corvane", 1);
}

// Laser shows

static zqVisGroup* createLasershowGroup(QObject* parent)
{
    auto* group = new zqVisGroup("lasershow", parent, false);
    group->set_title(zqLasershowApp::tr("Lasershow"));
    group->setHandleManagerActiveState(false);
    removeDownloads(group->get_groupId());
    const QDir folder(zqTools::resourceDir() + "/lasershow");
    for (const QFileInfo& file :
        folder.entryInfoList({"*.ild.zqs", "*.ild"}, QDir::Files, QDir::Name | QDir::IgnoreCase))
        group->importer()->addIldFromFile(file.absoluteFilePath(), false, false, true, false, LasershowFrameDuration);
    return group;
}

zqLasershowApp::zqLasershowApp(QObject* parent)
    : zqVisGroupApp("lasershowApp", tr("Lasershow"), {createLasershowGroup(parent)}, parent)
{
    qmlRegisterAnonymousType<zqLasershowApp>("Corvane", 1);
    update_hasAutoMode(false);
    update_qml("qrc:/qml/ZqLasershowApp.qml");
    update_isFirstTime(appSettings()->value(IsFirstTimeKey, true).toBool());
    connect(visGroups()->first()->manager(), &zqVisManager::isActiveChanged, this, &zqLasershowApp::onPlayingChanged);
}

QString zqLasershowApp::creditsString() const
{
    return tr("Shows and music: made for Ravelin");
}

void zqLasershowApp::onPlayingChanged(bool isPlaying)
{
    if (!isPlaying || !get_isFirstTime())
        return;
    update_isFirstTime(false);
    appSettings()->setValue(IsFirstTimeKey, false);
}
