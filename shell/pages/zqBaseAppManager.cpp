#include "zqBaseAppManager.h"

#include "zqCore.h"
#include "zqDialogs.h"
#include "zqService.h"
#include "zqShortcutManager.h"
#include "zqVisualizationTask.h"

#include <QDebug>

zqBaseAppManager::zqBaseAppManager(QObject* parent)
    : QQmlPropertyMap(this, parent)
    , m_apps(new zqObjectListModel<zqAbstractApp>(this))
{
    if (findHotkeys())
        findHotkeys()->setNamer(zqShortcutItem::APP_TYPE, this, [this](const QString& id) { return titleOf(id); });
}

/// Empty when no listed page has that id.
QString zqBaseAppManager::titleOf(const QString& appId) const
{
    for (const zqAbstractApp* app : m_apps->items())
        if (app->appId() == appId)
            return app->title();
    return {};
}

bool zqBaseAppManager::mayLeavePage(const QString& question) const
{
    const QString warning = m_currentApp ? m_currentApp->get_leaveWarning() : QString();
    return warning.isEmpty() || zqDialogs::instance()->confirm(question, warning);
}

bool zqBaseAppManager::setActiveApp(zqAbstractApp* app)
{
    if (app != m_currentApp && !mayLeavePage(tr("Leave the page?")))
        return false;
    if (app == m_currentApp) // perhaps since the question
        return true;
    qDebug() << "setActiveApp" << (app ? app->title() : QString());
    {
        // Over before the window shows the page: it takes longer.
        const zqVisualizationTask::Step step(findService(&zqCore::task));
        if (m_currentApp)
            m_currentApp->set_isActive(false);
        if (app)
            app->set_isActive(true);
    }
    m_currentApp = app;
    emit currentAppChanged(app);
    return true;
}

bool zqBaseAppManager::setActiveAppById(const QString& appId)
{
    for (zqAbstractApp* app : m_apps->items())
        if (app->appId() == appId) {
            const bool isOpen = setActiveApp(app);
            if (isOpen)
                emit pageOpened();
            return isOpen;
        }
    return false;
}

void zqBaseAppManager::resetSettings()
{
    for (zqAbstractApp* app : m_apps->items())
        app->resetSettings();
}
