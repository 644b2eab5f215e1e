#pragma once

#include "zqAbstractApp.h"
#include "zqObjectListModel.h"

#include <QQmlPropertyMap>

/// The list of pages and the one on show. QML also reaches each page by its name, as in `appManager.textApp`.
class zqBaseAppManager : public QQmlPropertyMap
{
    Q_OBJECT
    Q_PROPERTY(zqAbstractApp* currentApp READ currentApp NOTIFY currentAppChanged)
    Q_PROPERTY(zqObjectListModelBase* apps READ appsBase CONSTANT)
public:
    explicit zqBaseAppManager(QObject* parent);

    zqAbstractApp* currentApp() const { return m_currentApp; }
    zqObjectListModel<zqAbstractApp>* apps() const { return m_apps; }

public slots:
    void addApp(zqAbstractApp* app) { m_apps->append(app); }
    /// Stops the page on show, then starts this one; null for none. False when the user would rather stay.
    bool setActiveApp(zqAbstractApp* app);
    /// False as well when no listed page has that id.
    bool setActiveAppById(const QString& appId);
    /// Asks that question if the page on show would lose something.
    bool mayLeavePage(const QString& question) const;
    void resetSettings();

signals:
    void currentAppChanged(zqAbstractApp* currentApp);
    /// Somebody asked for a page by its id: a click, a key or a pad, never autoplay. It may have been current already.
    void pageOpened();

private:
    zqObjectListModelBase* appsBase() const { return m_apps; }
    QString titleOf(const QString& appId) const;

    zqAbstractApp* m_currentApp = nullptr;
    zqObjectListModel<zqAbstractApp>* m_apps;
};
