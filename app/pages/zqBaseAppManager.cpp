#include "zqBaseAppManager.h"

#include "zqShortcutManager.h"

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

void zqBaseAppManager::setActiveApp(zqAbstractApp* app)
{
    if (app == m_currentApp)
        return;
    qDebug() << "setActiveApp" << (app ? app->title() : QString());
    if (m_currentApp)
        m_currentApp->set_isActive(false);
    if (app)
        app->set_isActive(true);
    m_currentApp = app;
    emit currentAppChanged(app);
}

bool zqBaseAppManager::setActiveAppById(const QString& appId)
{
    for (zqAbstractApp* app : m_apps->items())
        if (app->appId() == appId) {
            setActiveApp(app);
            emit pageOpened();
            return true;
        }
    return false;
}

void zqBaseAppManager::resetSettings()
{
    for (zqAbstractApp* app : m_apps->items())
        app->resetSettings();
}
