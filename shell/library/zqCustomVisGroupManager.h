#pragma once

#include "zqCustomVisGroupListModel.h"

class zqCustomVisGroupCreator;
class zqVisGroupManager;

/// The user's playlists, one file each.
class zqCustomVisGroupManager : public QObject
{
    Q_OBJECT
    Q_PROPERTY(zqCustomVisGroupCreator* customVisGroupCreator READ customVisGroupCreator CONSTANT)
    Q_PROPERTY(zqObjectListModelBase* groups READ groupsBase CONSTANT)
public:
    explicit zqCustomVisGroupManager(QObject* parent);
    void init(zqVisGroupManager* groupManager);

    zqCustomVisGroupCreator* customVisGroupCreator() const { return m_customVisGroupCreator; }
    zqCustomVisGroupListModel* groups() const { return m_groups; }

    /// Lists a playlist with these entries; null when its file can't be written.
    zqCustomVisGroup* createCustomGroup(const QString& name, const QVector<zqCustomVisGroupItem>& items);

public slots:
    /// Lists a playlist, with what its file holds if there is one.
    zqCustomVisGroup* addCustomGroup(const QString& id, const QString& title);
    /// Lists the playlists that lie in their folder. Once, when all other groups have their entries.
    void restoreCustomGroups();
    /// Deletes a playlist and its file, if the user agrees.
    void removeCustomGroup(int groupIndex);

signals:
    void groupAdded(zqVisGroup* group);
    void groupRemoved(QString groupId);

private:
    zqObjectListModelBase* groupsBase() const { return m_groups; }
    void takeOffList(zqCustomVisGroup* group);

    zqCustomVisGroupCreator* m_customVisGroupCreator;
    zqCustomVisGroupListModel* m_groups;
    zqVisGroupManager* m_groupManager = nullptr;
};
