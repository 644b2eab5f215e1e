#include "zqCustomVisGroupCreator.h"

#include "zqCustomVisGroupManager.h"
#include "zqDialogs.h"
#include "zqNotificationManager.h"
#include "zqVisGroupManager.h"

zqCustomVisGroupCreator::zqCustomVisGroupCreator(zqCustomVisGroupManager* manager, QObject* parent)
    : QObject(parent)
    , m_newGroup(new zqCustomVisGroup("temp", false, this))
    , m_manager(manager)
{
}

void zqCustomVisGroupCreator::init(zqVisGroupManager* groupManager)
{
    m_groupManager = groupManager;
    m_newGroup->setGroupManager(groupManager);
    m_newGroup->init();
    // What plays goes on while the draft is empty or put aside.
    m_newGroup->manager()->set_isAllowNullVis(false);
}

QString zqCustomVisGroupCreator::proposedName() const
{
    for (int number = 1;; ++number) {
        const QString name = tr("Custom %1").arg(number);
        if (!m_groupManager->findGroupById(name))
            return name;
    }
}

bool zqCustomVisGroupCreator::createCustomGroup()
{
    const auto name = m_groupManager->askForName(tr("New Group Title"), proposedName());
    return name && createNamed(*name);
}

bool zqCustomVisGroupCreator::createNamed(const QString& name)
{
    if (!m_manager->createCustomGroup(name, m_newGroup->customItems())) {
        zqNotificationManager::showToast(
            tr("Can't save the playlist \"%1\". Please check permissions and free space").arg(name));
        return false;
    }
    zqNotificationManager::showToast(tr("New playlist \"%1\" was created").arg(name));
    m_newGroup->clear();
    return true;
}

bool zqCustomVisGroupCreator::checkUnsavedGroup()
{
    if (m_newGroup->visualizers().isEmpty())
        return true;
    if (!zqDialogs::instance()->confirm(tr("Unsaved changes"), tr("Do you want to discard a custom playlist?")))
        return false;
    m_newGroup->clear();
    return true;
}
