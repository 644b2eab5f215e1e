#pragma once

#include "zqAbstractApp.h"
#include "zqManagerInterface.h"
#include "zqRandomSupport.h"
#include "zqVisGroupListModel.h"

#include <vector>

class zqAutoPlayListener;
class zqRandomDelegator;

/// Base of the pages that show a list of visualizer groups, one of which plays. They need no QML file of their own.
class zqVisGroupApp : public zqAbstractApp, public zqManagerInterface, public zqRandomSupport
{
    Q_OBJECT
    /// The group that plays while the page is active; null while the list is empty.
    ZQ_READONLY_PROPERTY(zqVisGroup*, visGroup, nullptr)
    Q_PROPERTY(zqObjectListModelBase* visGroups READ visGroupsBase CONSTANT)
    /// Row of the chosen group; while the page is inactive the choice waits for its next start.
    ZQ_PROPERTY(int, currentIndex, 0)
    Q_PROPERTY(zqAutoPlayListener* autoPlayListener READ autoPlayListener CONSTANT)
    /// Whether steps between groups have anywhere to go.
    ZQ_READONLY_PROPERTY(bool, hasEnabledItems, false)
    Q_PROPERTY(zqRandomDelegator* randomDelegator READ randomDelegator CONSTANT)
public:
    /// Initialises the groups that are not yet; they are not copied and keep their order.
    zqVisGroupApp(const QString& appId, const QString& title, const std::vector<zqVisGroup*>& groups, QObject* parent);

    zqVisGroupListModel* visGroups() const { return m_visGroups; }
    zqAutoPlayListener* autoPlayListener() const { return m_autoPlayListener; }
    zqRandomDelegator* randomDelegator() const { return m_randomDelegator; }

    zqVisualizeItem getVisItem(const QString& id) const override;
    std::vector<zqVisGroup*> playlistGroups() const override;
    zqManagerInterface* steps() override { return this; }
    void startApp() override;
    void stopApp() override;
    bool handleKeyPress(QKeyEvent* event) override;

public slots:
    bool setVisById(const QString& id) override;
    void resetSettings() override;

    /// Steps between groups.
    void next() override;
    void previous() override;
    QStringList ids() const override;
    bool isIgnoredInRandom(const QString& id) const override;
    void setCurrentId(const QString& id) override;
    QString currentId() const override;

protected:
    /// Makes the group the current one, whose caption the page bears.
    void showGroup(zqVisGroup* group);

private:
    zqObjectListModelBase* visGroupsBase() const { return m_visGroups; }
    void update_hasEnabledState();
    void onCurrentIndexChanged(int index);
    void onVisGroupAdded(int first, int last);

    zqVisGroupListModel* m_visGroups;
    zqAutoPlayListener* m_autoPlayListener;
    zqRandomDelegator* m_randomDelegator;
};
