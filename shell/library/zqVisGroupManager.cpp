#include "zqVisGroupManager.h"

#include "zqCustomVisGroupCreator.h"
#include "zqCustomVisGroupManager.h"
#include "zqDialogs.h"
#include "zqShortcutManager.h"

#include <QFileInfo>
#include <QSet>
#include <qqml.h>

zqVisGroupManager::zqVisGroupManager(QObject* parent)
    : QObject(parent)
    , m_customVisGroupManager(new zqCustomVisGroupManager(this))
    , m_groups(new zqVisGroupListModel(this))
    , m_externalGroups(new zqVisGroupListModel(this))
{
    qmlRegisterAnonymousType<zqCustomVisGroupManager>("Corvane", 1);
    qmlRegisterAnonymousType<zqVisGroup>("Corvane", 1);
    connect(m_customVisGroupManager, &zqCustomVisGroupManager::groupAdded, this, &zqVisGroupManager::addGroup);
    connect(m_customVisGroupManager, &zqCustomVisGroupManager::groupRemoved, this, [this](const QString& id) {
        const int row = m_groups->indexOf(m_groups->byUid(id));
        if (row < 0)
            return;
        m_groups->remove(row);
        emit groupRemoved(row);
    });
    m_customVisGroupManager->init(this);
    if (auto* hotkeys = findHotkeys())
        hotkeys->setNamer(zqShortcutItem::VISUALIZER_TYPE, this, [this](const QString& id) { return nameOf(id); });
}

/// What the visualizer's tile says; empty when no group has that one.
QString zqVisGroupManager::nameOf(const QString& visualizerId) const
{
    for (const zqVisGroup* group : allGroups())
        if (group->visualizers().contains(visualizerId))
            return group->visualizers()[visualizerId].name;
    return {};
}

zqCustomVisGroup* zqVisGroupManager::draft() const
{
    return m_customVisGroupManager->customVisGroupCreator()->newGroup();
}

QVector<zqVisGroup*> zqVisGroupManager::allGroups() const
{
    return m_groups->items() + m_externalGroups->items();
}

void zqVisGroupManager::addGroup(zqVisGroup* group)
{
    m_groups->append(group);
    followDeletions(group);
    emit groupAdded(group);
}

void zqVisGroupManager::addExternalGroup(zqVisGroup* group)
{
    m_externalGroups->append(group);
    followDeletions(group);
}

/// What the user deletes must not shine on from playlists, nor be a dark gap in them after the next start.
void zqVisGroupManager::followDeletions(const zqVisGroup* group)
{
    connect(group, &zqVisGroup::visualizerRemoved, this, [this, group](const zqVisualizeItem& entry) {
        for (zqCustomVisGroup* playlist : m_customVisGroupManager->groups()->items())
            playlist->removeCustomItem(group, entry.id);
        draft()->removeCustomItem(group, entry.id);
    });
    connect(group->manager(), &zqVisManager::visualizerMissingChanged, this, [=](const QString& id, bool isMissing) {
        const QVector<zqVisGroup*> groups = allGroups() << draft();
        for (zqVisGroup* other : groups)
            if (auto* playlist = qobject_cast<zqCustomVisGroup*>(other))
                playlist->setSourceMissing(group, id, isMissing);
    });
}

void zqVisGroupManager::removeGroup(int groupIndex)
{
    m_customVisGroupManager->removeCustomGroup(
        groupIndex - m_groups->count() + m_customVisGroupManager->groups()->count());
}

zqVisGroup* zqVisGroupManager::findGroupById(const QString& id) const
{
    zqVisGroup* group = m_groups->byUid(id);
    return group ? group : m_externalGroups->byUid(id);
}

QPair<QString, QString> zqVisGroupManager::findRootCustomItem(const zqVisGroup* group, const QString& id) const
{
    QPair<QString, QString> entry(group->get_groupId(), id);
    // A file edited by hand can refer to itself.
    QSet<QPair<QString, QString>> visited;
    while (const auto* playlist = qobject_cast<const zqCustomVisGroup*>(group)) {
        visited.insert(entry);
        const auto& items = playlist->customItems();
        const auto item = std::find_if(items.begin(), items.end(),
            [&entry](const zqCustomVisGroupItem& candidate) { return candidate.id == entry.second; });
        if (item == items.end() || visited.contains({item->groupId, item->sourceId}))
            break;
        entry = {item->groupId, item->sourceId};
        group = findGroupById(entry.first);
    }
    return entry;
}

bool zqVisGroupManager::isUniqueCustomGroupId(const QString& id, const zqVisGroup* group) const
{
    // The draft has settings under its id, too.
    const QVector<zqVisGroup*> groups = allGroups() << draft();
    return std::none_of(groups.begin(), groups.end(),
        [&](const zqVisGroup* other) { return other != group && other->get_groupId() == id; });
}

QString zqVisGroupManager::nameProblem(const QString& name, const zqVisGroup* group) const
{
    // A disk without capitals has one file for "Party" and "party", and somebody may have copied his there meanwhile.
    const bool hasFile = !group && QFileInfo(zqCustomVisGroup::configPath(name)).isFile();
    if (hasFile || !isUniqueCustomGroupId(name, group))
        return tr("The group with the same name exist. Please choose unique name");
    if (!zqCustomVisGroup::isValidId(name))
        return tr("The A-Z, 0-9, '(' and ')' allowed. Please choose other name");
    return {};
}

std::optional<QString> zqVisGroupManager::askForName(const QString& title, const QString& initial) const
{
    QString label = tr("Title");
    QString name = initial;
    while (const auto answer = zqDialogs::instance()->askText(title, label, name)) {
        name = answer->trimmed();
        label = nameProblem(name, nullptr);
        if (label.isEmpty())
            return name;
    }
    return {};
}
