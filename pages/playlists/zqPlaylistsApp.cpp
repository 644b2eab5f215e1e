#include "zqPlaylistsApp.h"

#include "zqAutoPlayListener.h"
#include "zqCustomVisGroupManager.h"
#include "zqNotificationManager.h"
#include "zqRandomDelegator.h"
#include "zqRaveModeHotkeyManager.h"
#include "zqSavedVisGroup.h"
#include "zqSettingsWrapper.h"

#include <QDir>
#include <QKeyEvent>
#include <qqml.h>

static const QString CurrentIndexKey = QStringLiteral("playlistsApp/currentGroupIndex");
/// Playlists may stand in another row at the next start.
static const QString CurrentIdKey = QStringLiteral("playlistsApp/currentGroupId");

void zqPlaylistsApp::registerMetaTypes()
{
    qmlRegisterUncreatableType<zqPlaylistsApp>(
        "Corvane", 1, 0, "ZqPlaylistsMode", "ZqPlaylistsMode enum can't be created");
}

zqPlaylistsApp::zqPlaylistsApp(const zqPlaylistsSources& sources, QObject* parent)
    : zqVisGroupApp("playlistsApp", tr("Playlists"), {}, parent)
    , m_groupManager(new zqVisGroupManager(this))
    , m_groupHotkeyManager(new zqRaveModeHotkeyManager(this))
    , m_savedVisGroup(new zqSavedVisGroup(this))
    , m_fontCtrl(sources.savedTextsFont)
{
    qmlRegisterAnonymousType<zqRaveModeHotkeyManager>("Corvane", 1);
    qmlRegisterAnonymousType<zqVisGroupManager>("Corvane", 1);
    update_qml("qrc:/qml/ZqPlaylistsApp.qml");

    m_savedVisGroup->setGroupManager(m_groupManager);
    connect(m_groupManager, &zqVisGroupManager::groupAdded, this, &zqPlaylistsApp::addGroup);
    connect(m_groupManager, &zqVisGroupManager::groupRemoved, this, &zqPlaylistsApp::onGroupRemoved);
    for (zqVisGroup* group : {static_cast<zqVisGroup*>(m_savedVisGroup), sources.abstracts, sources.drawings,
             sources.imported, sources.savedTexts})
        if (group)
            m_groupManager->addGroup(group);

    // Without a ticked group autoplay goes on within the current one.
    disconnect(this, &zqVisGroupApp::hasEnabledItemsChanged, this, nullptr);
    restoreIndex();
    connect(this, &zqVisGroupApp::currentIndexChanged, this, &zqPlaylistsApp::onIndexChanged);
}

void zqPlaylistsApp::restoreIndex()
{
    QSettings* settings = appSettings();
    m_lastGroupId = settings->value(CurrentIdKey).toString();
    int index = settings->value(CurrentIndexKey, 0).toInt();
    // The playlists are not there yet.
    if (index < 0 || index >= visGroups()->count())
        index = 0;
    set_currentIndex(index);
    onIndexChanged(index);
}

/// A row that does not exist is refused.
void zqPlaylistsApp::onIndexChanged(int index)
{
    zqVisGroup* group = visGroups()->at(index);
    if (!group) {
        set_currentIndex(visGroups()->indexOf(get_visGroup()));
        return;
    }
    QSettings* settings = appSettings();
    settings->setValue(CurrentIndexKey, index);
    settings->setValue(CurrentIdKey, group->get_groupId());
    if (!get_isActive())
        showGroup(group);
}

void zqPlaylistsApp::init(const std::vector<zqVisGroup*>& externalGroups)
{
    for (zqVisGroup* group : externalGroups)
        addExternalGroup(group);
    m_groupManager->customVisGroupManager()->restoreCustomGroups();
    setCurrentId(m_lastGroupId);
}

void zqPlaylistsApp::addExternalGroup(zqVisGroup* group)
{
    m_groupManager->addExternalGroup(group);
    m_savedVisGroup->initFromVisGroup(group);
}

void zqPlaylistsApp::addGroup(zqVisGroup* group)
{
    visGroups()->append(group);
    connect(group, &zqVisGroup::groupIdChanged, this, [this] { onIndexChanged(get_currentIndex()); });
    if (group != m_savedVisGroup)
        m_savedVisGroup->initFromVisGroup(group);
}

/// Only playlists go, and there is always a row before them.
void zqPlaylistsApp::onGroupRemoved(int row)
{
    if (row == get_currentIndex())
        set_currentIndex(row - 1);
    visGroups()->remove(row);
    if (row < get_currentIndex())
        set_currentIndex(get_currentIndex() - 1);
}

void zqPlaylistsApp::removeCurrentGroup()
{
    m_groupManager->removeGroup(get_currentIndex());
}

void zqPlaylistsApp::openGroup(const QString& groupId)
{
    setCurrentId(groupId);
    emit groupOpened();
}

void zqPlaylistsApp::onRaveShortcut(const QString& groupId)
{
    if (get_isActive())
        setCurrentId(groupId);
}

void zqPlaylistsApp::nextInSequence()
{
    randomDelegator()->stepInSequence(1);
}

void zqPlaylistsApp::previousInSequence()
{
    randomDelegator()->stepInSequence(-1);
}

/// On an empty group, or one whose files are all out of reach, autoplay would leave the show dark until its next step.
static bool isDark(const zqVisGroup* group)
{
    const auto& entries = group->visualizers();
    return std::all_of(entries.begin(), entries.end(), [](const zqVisualizeItem& entry) { return entry.isMissing; });
}

bool zqPlaylistsApp::isIgnoredInRandom(const QString& id) const
{
    return zqVisGroupApp::isIgnoredInRandom(id)
        || (autoPlayListener()->get_isPlaying() && isDark(visGroups()->byUid(id)));
}

bool zqPlaylistsApp::hasShow() const
{
    const auto groups = visGroups()->items();
    return std::any_of(groups.begin(), groups.end(),
        [](const zqVisGroup* group) { return group->get_isAutoEnabled() && !isDark(group); });
}

zqVisualizeItem zqPlaylistsApp::getVisItem(const QString& id) const
{
    for (const zqVisGroup* group : visGroups()->items())
        if (group->visualizers().contains(id))
            return group->visualizers().value(id);
    return {};
}

/// A file may be back since the start.
static bool isOutOfReach(const zqVisualizeItem& item)
{
    return item.isMissing && !QFile::exists(item.sourceId.isEmpty() ? item.id : item.sourceId);
}

/// False also for what would leave the laser dark.
bool zqPlaylistsApp::play(zqVisGroup* group, const QString& id)
{
    if (!group->visualizers().contains(id) || isOutOfReach(group->visualizers().value(id)))
        return false;
    set_currentIndex(visGroups()->indexOf(group));
    return group->setCurrentVisualizer(id);
}

/// The group on show is asked first, and the one that came last goes before the others. A hotkey names a visualizer
/// by its id in its own group: playlists know it as the source of one of their entries.
bool zqPlaylistsApp::setVisById(const QString& id)
{
    const auto* playlist = qobject_cast<const zqCustomVisGroup*>(get_visGroup());
    if (play(get_visGroup(), id) || (playlist && play(get_visGroup(), playlist->itemOf(id)))
        || play(m_savedVisGroup, id))
        return true;
    for (int row = visGroups()->count() - 1; row > Saved; --row)
        if (play(visGroups()->at(row), id))
            return true;
    if (play(m_savedVisGroup, m_savedVisGroup->itemOf(id)))
        return true;
    qWarning() << "setVisById"
               << "Can't find group for " << id;
    if (QDir::isAbsolutePath(id))
        zqNotificationManager::showToast(tr("This hotkey stays dark: its file is missing\n%1").arg(id));
    return false;
}

void zqPlaylistsApp::resetSettings()
{
    zqVisGroupApp::resetSettings();
    for (zqVisGroup* group : visGroups()->items())
        group->resetSettings();
}

bool zqPlaylistsApp::eventFilter(QObject* watched, QEvent* event)
{
    if (zqVisGroupApp::eventFilter(watched, event))
        return true;
    if (event->type() != QEvent::KeyPress)
        return false;
    const auto* key = static_cast<QKeyEvent*>(event);
    if (key->modifiers() != Qt::ShiftModifier || key->key() != Qt::Key_Delete)
        return false;
    removeCurrentGroup();
    return true;
}

bool zqPlaylistsApp::handleKeyPress(QKeyEvent* event)
{
    const bool isDeletion = event->key() == Qt::Key_Delete || event->key() == Qt::Key_Backspace;
    if (!isDeletion)
        return zqVisGroupApp::handleKeyPress(event);
    if (event->isAutoRepeat()) // its first press may have been for a new playlist beside
        return true;
    // Only what the user has brought here may go.
    return get_visGroup() && get_visGroup()->manager()->currentVisualizeItem().isManuallyAdded
        && get_visGroup()->manager()->removeCurrentVisualizer();
}
