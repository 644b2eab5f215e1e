#include "zqCustomVisGroup.h"

#include "zqAppCore.h"
#include "zqDialogs.h"
#include "zqNotificationManager.h"
#include "zqService.h"
#include "zqSettingsWrapper.h"
#include "zqTools.h"
#include "zqVisGroupManager.h"

#include <QDir>
#include <QRegularExpression>

#include <cstdio>

static const QString ItemsArray = QStringLiteral("groupVisualizers");

bool zqCustomVisGroup::isValidId(const QString& id)
{
    static const QRegularExpression pattern("\\A[a-zA-Z0-9 \\(\\)]+\\z");
    return pattern.match(id).hasMatch();
}

QString zqCustomVisGroup::folder()
{
    const QString path = zqTools::storageLocation() + "/visGroups";
    QDir().mkpath(path);
    return path;
}

QString zqCustomVisGroup::configPath(const QString& groupId)
{
    return folder() + "/" + groupId + ".ini";
}

zqCustomVisGroup::zqCustomVisGroup(const QString& id, bool isDynamic, QObject* parent)
    : zqVisGroup(id, parent)
    , m_isDynamic(isDynamic)
{
    update_allowMoveItems(true);
    update_emptyText(tr("Choose a visualizer on any page and add it with the button \"Add to playlist\"."));
    connect(this, &zqVisGroup::visualizerRemoved, this, &zqCustomVisGroup::onVisualizerRemoved);
    connect(manager()->model(), &zqVisModel::moved, this, &zqCustomVisGroup::onMoved);
}

void zqCustomVisGroup::setGroupManager(zqVisGroupManager* groupManager)
{
    m_groupManager = groupManager;
    if (!m_isDynamic)
        return;
    const int stored = readItems();
    const int known = m_items.size();
    fillManager();
    if (m_items.size() < stored)
        backUp();
    if (m_items.size() < known)
        save();
}

// The file

/// Returns how many entries the file has, those of unknown groups included.
int zqCustomVisGroup::readItems()
{
    QSettings file(configPath(), QSettings::IniFormat);
    const int size = file.beginReadArray(ItemsArray);
    // The file may have been edited: a huge size must not cost anything.
    const int count = std::min(size, file.childGroups().size());
    for (int i = 0; i < count; ++i) {
        file.setArrayIndex(i);
        zqCustomVisGroupItem item{
            file.value("id").toString(), file.value("groupId").toString(), file.value("sourceId").toString()};
        if (item.sourceId.isEmpty())
            item.sourceId = item.id;
        const int same = indexOf(item.id);
        if (!m_groupManager->findGroupById(item.groupId) || (same >= 0 && m_items[same].groupId == item.groupId))
            continue;
        if (same >= 0 || item.id.isEmpty())
            item.id = freeItemId(item.sourceId);
        m_items.append(item);
    }
    return count;
}

/// What is missing today may only be out of reach, on a disk that isn't there or in a folder that was moved.
void zqCustomVisGroup::backUp() const
{
    const QString backup = configPath() + ".bak";
    QFile::remove(backup);
    if (QFile::copy(configPath(), backup))
        qWarning() << "Entries of a playlist are missing; the whole list is kept in" << backup;
}

bool zqCustomVisGroup::write(const QString& path) const
{
    // Not into the file itself: what QSettings can't write it keeps, and mixes into the next playlist of that name.
    const QString draft = path + ".new";
    QSettings file(draft, QSettings::IniFormat);
    file.beginWriteArray(ItemsArray, m_items.size());
    for (int i = 0; i < m_items.size(); ++i) {
        file.setArrayIndex(i);
        file.setValue("id", m_items[i].id);
        file.setValue("sourceId", m_items[i].sourceId);
        file.setValue("groupId", m_items[i].groupId);
    }
    file.endArray();
    file.sync();
    return file.status() == QSettings::NoError
        && std::rename(QFile::encodeName(draft).constData(), QFile::encodeName(path).constData()) == 0;
}

bool zqCustomVisGroup::save() const
{
    if (!m_isDynamic || write(configPath()))
        return true;
    qWarning() << "Can't write playlist" << configPath();
    if (auto* notifications = findService(&zqAppCore::notificationManager))
        notifications->showToast(
            tr("Can't save the playlist \"%1\". Please check permissions and free space").arg(get_title()));
    return false;
}

// Entries

int zqCustomVisGroup::indexOf(const QString& itemId) const
{
    const auto found = std::find_if(
        m_items.begin(), m_items.end(), [&itemId](const zqCustomVisGroupItem& item) { return item.id == itemId; });
    return found != m_items.end() ? int(found - m_items.begin()) : -1;
}

QString zqCustomVisGroup::freeItemId(const QString& visualizerId) const
{
    QString id = get_groupId() + "_" + visualizerId;
    do
        id += "_";
    while (indexOf(id) >= 0);
    return id;
}

zqVisualizeItem zqCustomVisGroup::toCustomItem(
    const zqVisGroup* group, const zqVisualizeItem& source, const QString& id) const
{
    zqVisualizeItem copy = source;
    copy.id = id;
    copy.sourceId = source.id;
    copy.name = group->get_title() + " - " + source.name;
    copy.enabled = isVisualizerEnabled(id, true);
    copy.isManuallyAdded = true;
    // The file belongs to the source: it must survive the removal of this copy.
    copy.filePath.clear();
    return copy;
}

/// Much of the program's own content goes by its path, which changes when the program is moved.
static QString atPresentPlace(const QString& sourceId)
{
    const QDir resources(zqTools::resourceDir());
    return resources.filePath(sourceId.section("/" + resources.dirName() + "/", -1));
}

void zqCustomVisGroup::fillManager()
{
    const QVector<zqCustomVisGroupItem> items = std::exchange(m_items, {});
    for (zqCustomVisGroupItem item : items) {
        const zqVisGroup* group = m_groupManager->findGroupById(item.groupId);
        if (!group->visualizers().contains(item.sourceId))
            item.sourceId = atPresentPlace(item.sourceId);
        const zqVisualizeItem source = group->visualizers().value(item.sourceId);
        if (!source.isValid()) {
            qWarning() << "Can't add custom" << item.id;
            continue;
        }
        m_items.append(item);
        zqVisualizeItem copy = toCustomItem(group, source, item.id);
        copy.duration = zqVisualizeItem::NoDuration;
        copy.fx = manager()->storedFx(item.id, source.fx);
        addVisualizer(copy, false);
    }
}

QString zqCustomVisGroup::itemOf(const QString& visualizerId) const
{
    for (const zqCustomVisGroupItem& item : m_items)
        if (item.sourceId == visualizerId)
            return item.id;
    return {};
}

zqVisualizeItem zqCustomVisGroup::sourceOf(const QString& itemId) const
{
    const zqCustomVisGroupItem item = m_items.value(indexOf(itemId));
    const zqVisGroup* group = m_groupManager ? m_groupManager->findGroupById(item.groupId) : nullptr;
    return group ? group->visualizers().value(item.sourceId) : zqVisualizeItem();
}

QString zqCustomVisGroup::itemOf(const zqVisGroup* group, const QString& visualizerId) const
{
    for (const zqCustomVisGroupItem& item : m_items)
        if (item.groupId == group->get_groupId() && item.sourceId == visualizerId)
            return item.id;
    return {};
}

void zqCustomVisGroup::addItem(const zqVisGroup* group, const zqVisualizeItem& source)
{
    const zqCustomVisGroupItem item{freeItemId(source.id), group->get_groupId(), source.id};
    m_items.append(item);
    addVisualizer(toCustomItem(group, source, item.id), false);
    // From now on the entry has a duration of its own, which the file of a playlist doesn't hold.
    if (m_isDynamic && source.hasDuration())
        manager()->setVisDuration(item.id, source.duration);
}

void zqCustomVisGroup::addRoot(const zqVisGroup* group, const QString& visualizerId)
{
    const auto [groupId, id] = m_groupManager->findRootCustomItem(group, visualizerId);
    const zqVisGroup* root = m_groupManager->findGroupById(groupId);
    const zqVisualizeItem source = root ? root->visualizers().value(id) : zqVisualizeItem();
    if (source.isValid())
        addItem(root, source);
    else
        qWarning() << "addCustomItem"
                   << "Can't find visualizer" << groupId << id;
}

void zqCustomVisGroup::addCustomItem(const QString& groupId, const QString& visId)
{
    const zqVisGroup* group = m_groupManager ? m_groupManager->findGroupById(groupId) : nullptr;
    if (!group) {
        qWarning() << "addCustomItem"
                   << "Can't find group by id" << groupId;
        return;
    }
    addRoot(group, visId);
    save();
}

void zqCustomVisGroup::addCustomItem(const QString& groupId, int row)
{
    const zqVisGroup* group = m_groupManager ? m_groupManager->findGroupById(groupId) : nullptr;
    addCustomItem(groupId, group ? group->manager()->model()->getVisualizerId(row) : QString());
}

bool zqCustomVisGroup::addCustomItems(const QVector<zqCustomVisGroupItem>& items)
{
    for (const zqCustomVisGroupItem& item : items)
        if (const zqVisGroup* group = m_groupManager->findGroupById(item.groupId))
            addRoot(group, item.sourceId);
    return save();
}

void zqCustomVisGroup::removeCustomItem(int index)
{
    if (index >= 0 && index < m_items.size())
        removeVisualizer(QString(m_items[index].id));
}

void zqCustomVisGroup::removeCustomItem(const zqVisGroup* group, const QString& visualizerId)
{
    while (removeVisualizer(itemOf(group, visualizerId))) { }
}

void zqCustomVisGroup::onVisualizerRemoved(const zqVisualizeItem& entry)
{
    const int index = indexOf(entry.id);
    if (index < 0)
        return;
    const zqCustomVisGroupItem item = m_items.takeAt(index);
    // The id may be given out again, to an entry that starts without these.
    manager()->forgetAssignments(item.id);
    save();
    emit customItemRemoved(item);
}

void zqCustomVisGroup::onMoved(int from, int to)
{
    m_items.move(from, to);
    save();
}

void zqCustomVisGroup::clear()
{
    zqVisGroup::clear();
    m_items.clear();
    save();
}

bool zqCustomVisGroup::discard()
{
    const QString path = configPath();
    if (QFile::exists(path) && !QFile::remove(path))
        return false;
    m_isDynamic = false;
    clear();
    // The next playlist of this name starts afresh.
    set_isAutoEnabled(true);
    if (auto* hotkeys = findService(&zqAppCore::shortcutManager))
        hotkeys->reset(get_groupId(), zqShortcutItem::RAVE_TYPE, true);
    return true;
}

// Renaming

bool zqCustomVisGroup::rename(const QString& name)
{
    const QString problem = m_groupManager->nameProblem(name, this);
    if (!problem.isEmpty()) {
        zqDialogs::instance()->warn(tr("Please enter other name"), problem);
        return false;
    }
    const QString formerId = get_groupId();
    // The old file goes only once the new one stands.
    if (m_isDynamic && !write(configPath(name))) {
        zqDialogs::instance()->warn(tr("Can't rename the playlist"), tr("Please check permissions and free space"));
        return false;
    }
    set_title(name);
    if (name == formerId)
        return true;
    if (m_isDynamic)
        QFile::remove(configPath(formerId));
    manager()->rename(name);
    update_groupId(name);
    zqSettingsWrapper::instance()->settings()->setValue(name + "/isAutoEnabled", get_isAutoEnabled());
    if (auto* hotkeys = findService(&zqAppCore::shortcutManager))
        hotkeys->changeId(formerId, zqShortcutItem::RAVE_TYPE, name);
    for (zqVisGroup* group : m_groupManager->allGroups())
        if (auto* playlist = qobject_cast<zqCustomVisGroup*>(group))
            playlist->followRename(formerId, name);
    return true;
}

void zqCustomVisGroup::followRename(const QString& formerGroupId, const QString& groupId)
{
    bool isChanged = false;
    for (zqCustomVisGroupItem& item : m_items) {
        if (item.groupId != formerGroupId)
            continue;
        item.groupId = groupId;
        isChanged = true;
    }
    if (isChanged)
        save();
}
