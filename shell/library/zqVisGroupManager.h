#pragma once

#include "zqVisGroupListModel.h"
#include "zqVisGroupRegister.h"

#include <optional>

class zqCustomVisGroup;
class zqCustomVisGroupManager;

/// Finds every visualizer group of the program by its id. `groups` are those of the playlists page, the user's
/// playlists last; `externalGroups` belong to other pages.
class zqVisGroupManager : public QObject, public zqVisGroupRegister
{
    Q_OBJECT
    Q_PROPERTY(zqCustomVisGroupManager* customVisGroupManager READ customVisGroupManager CONSTANT)
    Q_PROPERTY(zqObjectListModelBase* groups READ groupsBase CONSTANT)
    Q_PROPERTY(zqObjectListModelBase* externalGroups READ externalGroupsBase CONSTANT)
public:
    explicit zqVisGroupManager(QObject* parent);

    zqCustomVisGroupManager* customVisGroupManager() const { return m_customVisGroupManager; }
    zqVisGroupListModel* groups() const { return m_groups; }
    zqVisGroupListModel* externalGroups() const { return m_externalGroups; }
    /// `groups`, then `externalGroups`.
    QVector<zqVisGroup*> allGroups() const override;
    /// The playlist that is being put together, which is in neither list.
    zqCustomVisGroup* draft() const;

    zqVisGroup* findGroupById(const QString& id) const override;
    QPair<QString, QString> findRootCustomItem(const zqVisGroup* group, const QString& id) const override;
    /// Whether no group but this one has that id; null for no exception.
    bool isUniqueCustomGroupId(const QString& id, const zqVisGroup* group) const;
    QString nameProblem(const QString& name, const zqVisGroup* group) const override;
    /// Asks until a new playlist can have the name. Nothing when the user cancels.
    std::optional<QString> askForName(const QString& title, const QString& initial) const;

public slots:
    void addGroup(zqVisGroup* group);
    void addExternalGroup(zqVisGroup* group);
    /// Deletes the playlist at that row of `groups`, if the user agrees.
    void removeGroup(int groupIndex);

signals:
    void groupAdded(zqVisGroup* group);
    void groupRemoved(int index);

private:
    zqObjectListModelBase* groupsBase() const { return m_groups; }
    zqObjectListModelBase* externalGroupsBase() const { return m_externalGroups; }
    void followDeletions(const zqVisGroup* group);
    QString nameOf(const QString& visualizerId) const;

    zqCustomVisGroupManager* m_customVisGroupManager;
    zqVisGroupListModel* m_groups;
    zqVisGroupListModel* m_externalGroups;
};
