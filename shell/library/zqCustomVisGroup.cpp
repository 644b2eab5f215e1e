#include "zqCustomVisGroup.h"

#include "zqDialogs.h"
#include "zqMediaFile.h"
#include "zqSettingsFile.h"
#include "zqSettingsWrapper.h"
#include "zqShortcutManager.h"
#include "zqTools.h"
#include "zqVisGroupRegister.h"
#include "zqVisualizer.h"

#include <QDir>
#include <QRegularExpression>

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

void zqCustomVisGroup::setGroupManager(const zqVisGroupRegister* groupManager)
{
    m_groupManager = groupManager;
    if (!m_isDynamic)
        return;
    m_file = std::make_unique<zqGatheredSettings>(configPath());
    readItems();
    fillManager();
}

// The file

void zqCustomVisGroup::readItems()
{
    const int count = zqSettingsFile::beginReadArray(*m_file, ItemsArray);
    for (int i = 0; i < count; ++i) {
        m_file->setArrayIndex(i);
        zqCustomVisGroupItem item{
            m_file->value("id").toString(), m_file->value("groupId").toString(), m_file->value("sourceId").toString()};
        if (item.sourceId.isEmpty())
            item.sourceId = item.id;
        const int same = indexOf(item.id);
        if (same >= 0 && m_items[same].groupId == item.groupId)
            continue;
        if (same >= 0 || item.id.isEmpty())
            item.id = freeItemId(item.sourceId);
        m_items.append(item);
    }
    m_file->endArray();
}

void zqCustomVisGroup::store()
{
    if (!m_file)
        return;
    m_file->remove(ItemsArray);
    m_file->beginWriteArray(ItemsArray, m_items.size());
    for (int i = 0; i < m_items.size(); ++i) {
        m_file->setArrayIndex(i);
        m_file->setValue("id", m_items[i].id);
        m_file->setValue("sourceId", m_items[i].sourceId);
        m_file->setValue("groupId", m_items[i].groupId);
    }
    m_file->endArray();
}

bool zqCustomVisGroup::save()
{
    store();
    return !m_file || m_file->save();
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
    // Hotkeys and ticks go by the id alone, and a renamed playlist keeps the ids that begin with its former name.
    const QVector<zqVisGroup*> groups = m_groupManager->allGroups();
    QString id = get_groupId() + "_" + visualizerId;
    const auto isTaken = [&](const zqVisGroup* group) {
        return group->visualizers().contains(id);
    };
    do
        id += "_";
    while (indexOf(id) >= 0 || std::any_of(groups.begin(), groups.end(), isTaken));
    return id;
}

zqVisualizeItem zqCustomVisGroup::toCustomItem(
    const zqVisGroup* group, const zqVisualizeItem& source, const QString& id) const
{
    zqVisualizeItem copy = source;
    copy.id = id;
    copy.sourceId = source.id;
    copy.name = group ? group->get_title() + " - " + source.name : source.name;
    copy.enabled = !source.isMissing && isVisualizerEnabled(id, true);
    copy.isManuallyAdded = true;
    return copy;
}

/// What an entry plays that is out of reach today, on a disk that isn't there or by a page that the program lacks: the
/// file, as soon as it is back.
static zqVisualizeItem outOfReach(const QString& sourceId)
{
    const bool isFile = QDir::isAbsolutePath(sourceId);
    zqVisualizeItem item(sourceId, isFile ? zqMediaFile::title(sourceId) : sourceId,
        std::shared_ptr<zqVisualizer>(isFile ? zqMediaFile::createVisualizer(sourceId) : new zqVisualizer));
    item.isMissing = true;
    if (isFile)
        item.filePath = sourceId;
    return item;
}

void zqCustomVisGroup::fillManager()
{
    for (const zqCustomVisGroupItem& item : qAsConst(m_items)) {
        const zqVisGroup* group = m_groupManager->findGroupById(item.groupId);
        zqVisualizeItem source = group ? group->visualizers().value(item.sourceId) : zqVisualizeItem();
        if (!source.isValid())
            source = outOfReach(item.sourceId);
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
    if (!m_isDynamic)
        return;
    // From now on the entry has an effect and a duration of its own, which the file of a playlist doesn't hold.
    if (!source.fx.isEmpty())
        manager()->setVisFx(item.id, source.fx);
    if (source.hasDuration())
        manager()->setVisDuration(item.id, source.duration);
}

void zqCustomVisGroup::addRoot(const zqVisGroup* group, const QString& visualizerId)
{
    const auto [groupId, id] = m_groupManager->findRootCustomItem(group, visualizerId);
    const zqVisGroup* root = m_groupManager->findGroupById(groupId);
    const zqVisualizeItem source = root ? root->visualizers().value(id) : zqVisualizeItem();
    if (root && source.isValid())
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
    store();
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

void zqCustomVisGroup::setSourceMissing(const zqVisGroup* group, const QString& visualizerId, bool isMissing)
{
    for (const zqCustomVisGroupItem& item : qAsConst(m_items))
        if (item.groupId == group->get_groupId() && item.sourceId == visualizerId)
            manager()->setMissing(item.id, isMissing);
}

void zqCustomVisGroup::onVisualizerRemoved(const zqVisualizeItem& entry)
{
    const int index = indexOf(entry.id);
    if (index < 0)
        return;
    const zqCustomVisGroupItem item = m_items.takeAt(index);
    store();
    emit customItemRemoved(item);
}

void zqCustomVisGroup::onMoved(int from, int to)
{
    m_items.move(from, to);
    store();
}

void zqCustomVisGroup::clear()
{
    zqVisGroup::clear();
    m_items.clear();
    store();
}

bool zqCustomVisGroup::discard()
{
    m_file.reset();
    if (!zqSettingsFile::remove(configPath())) {
        m_file = std::make_unique<zqGatheredSettings>(configPath());
        return false;
    }
    m_isDynamic = false;
    clear();
    // The next playlist of this name starts afresh.
    set_isAutoEnabled(true);
    if (auto* hotkeys = findHotkeys())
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
    if (name != formerId && m_isDynamic && !moveFile(name)) {
        zqDialogs::instance()->warn(tr("Can't rename the playlist"), tr("Please check permissions and free space"));
        return false;
    }
    set_title(name);
    if (name == formerId)
        return true;
    manager()->rename(name);
    update_groupId(name);
    appSettings()->setValue(name + "/isAutoEnabled", get_isAutoEnabled());
    if (auto* hotkeys = findHotkeys())
        hotkeys->changeId(formerId, zqShortcutItem::RAVE_TYPE, name);
    for (zqVisGroup* group : m_groupManager->allGroups())
        if (auto* playlist = qobject_cast<zqCustomVisGroup*>(group))
            playlist->followRename(formerId, name);
    return true;
}

/// The file goes along as it is: that takes no room, and no time on a slow disk.
bool zqCustomVisGroup::moveFile(const QString& newId)
{
    const QString former = configPath();
    m_file.reset(); // or it would write there once more
    const bool isMoved = !QFile::exists(former) || QFile::rename(former, configPath(newId));
    m_file = std::make_unique<zqGatheredSettings>(configPath(isMoved ? newId : get_groupId()));
    // Some disks know no capitals: it is the same file then.
    if (isMoved && !QFile::exists(former))
        (void)zqSettingsFile::remove(former); // its copy
    (void)save(); // what has changed of late: the watch over the disk tells if it fails
    return isMoved;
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
        store();
}
