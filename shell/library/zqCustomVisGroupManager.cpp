#include "zqCustomVisGroupManager.h"

#include "zqCustomVisGroupCreator.h"
#include "zqDialogs.h"
#include "zqVisGroupManager.h"

#include <QDir>
#include <QPointer>
#include <qqml.h>

zqCustomVisGroupManager::zqCustomVisGroupManager(QObject* parent)
    : QObject(parent)
    , m_customVisGroupCreator(new zqCustomVisGroupCreator(this, this))
    , m_groups(new zqCustomVisGroupListModel(this))
{
    qmlRegisterAnonymousType<zqCustomVisGroup>("Corvane", 1);
    qmlRegisterAnonymousType<zqCustomVisGroupCreator>("Corvane", 1);
}

void zqCustomVisGroupManager::init(zqVisGroupManager* groupManager)
{
    m_groupManager = groupManager;
    m_customVisGroupCreator->init(groupManager);
}

zqCustomVisGroup* zqCustomVisGroupManager::addCustomGroup(const QString& id, const QString& title)
{
    auto* group = new zqCustomVisGroup(id, true, this);
    group->set_title(title);
    group->setGroupManager(m_groupManager);
    group->init();
    m_groups->append(group);
    emit groupAdded(group);
    return group;
}

zqCustomVisGroup* zqCustomVisGroupManager::createCustomGroup(
    const QString& name, const QVector<zqCustomVisGroupItem>& items)
{
    // Everybody finds a playlist by its name, its file too.
    if (!m_groupManager->isUniqueCustomGroupId(name, nullptr))
        return nullptr;
    zqCustomVisGroup* group = addCustomGroup(name, name);
    if (group->addCustomItems(items))
        return group;
    group->discard();
    takeOffList(group);
    return nullptr;
}

void zqCustomVisGroupManager::restoreCustomGroups()
{
    const QFileInfoList files = QDir(zqCustomVisGroup::folder()).entryInfoList({"*.ini"}, QDir::Files);
    for (const QFileInfo& file : files) {
        const QString name = file.completeBaseName();
        if (m_groupManager->isUniqueCustomGroupId(name, nullptr))
            addCustomGroup(name, name);
        else
            qWarning() << "Another group has the name of the playlist" << file.filePath();
    }
}

void zqCustomVisGroupManager::removeCustomGroup(int groupIndex)
{
    const QPointer<zqCustomVisGroup> group = m_groups->at(groupIndex);
    if (!group) {
        qWarning() << "removeCustomGroup" << groupIndex << m_groups->count();
        return;
    }
    zqDialogs* dialogs = zqDialogs::instance();
    if (!dialogs->confirm(tr("Confirm Deletion"), tr("Are you sure you want to remove:\n%1?").arg(group->get_title())))
        return;
    if (!group) // pads go on working while the user is asked
        return;

    if (group->discard())
        takeOffList(group);
    else
        dialogs->warn(
            tr("Can't remove the playlist"), tr("Please check the permissions of %1").arg(group->configPath()));
}

void zqCustomVisGroupManager::takeOffList(zqCustomVisGroup* group)
{
    m_groups->removeItem(group);
    emit groupRemoved(group->get_groupId());
    group->deleteLater();
}
