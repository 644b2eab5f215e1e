#pragma once

#include "zqProperty.h"
#include "zqPropertyObject.h"
#include "zqVisManager.h"

class zqVisImporter;

/// A named list of visualizers that a page shows as one tile and plays as one unit.
class zqVisGroup : public zqPropertyObject
{
    Q_OBJECT
    Q_PROPERTY(QObject* importer READ importerObject CONSTANT)
    Q_PROPERTY(zqVisManager* manager READ manager CONSTANT)
    ZQ_READONLY_PROPERTY(QString, groupId, {})
    /// Whether the user may reorder and remove the entries, and remove the group.
    ZQ_READONLY_PROPERTY(bool, allowMoveItems, false)
    ZQ_PROPERTY(QString, title, {})
    /// An active group plays its current visualizer.
    ZQ_PROPERTY(bool, isActive, false)
    /// Whether steps between groups visit this one; kept in the settings.
    ZQ_PROPERTY(bool, isAutoEnabled, true)
    ZQ_READONLY_PROPERTY(QString, icon, {})
    /// What would fill the group, and how: it is shown while the group is empty.
    ZQ_READONLY_PROPERTY(QString, emptyText, {})
    /// Name and picture of the current visualizer.
    ZQ_READONLY_PROPERTY(QString, contentTitle, {})
    ZQ_READONLY_PROPERTY(QString, contentIcon, {})
public:
    static void registerMetaTypes();

    /// The flag counts until the user has changed it.
    zqVisGroup(const QString& id, QObject* parent, bool isAutoEnabled = true);

    /// Turns files into entries of this group.
    zqVisImporter* importer() const { return m_importer; }
    zqVisManager* manager() const { return m_manager; }

    /// One-time set-up once the entries are there; the page that takes the group calls it.
    void init();
    bool isInited() const { return m_isInited; }

    /// The entries by their id.
    const QHash<QString, zqVisualizeItem>& visualizers() const { return m_manager->visualizers(); }
    /// False when there is an entry of that id. Without sorting the entry becomes the last one.
    bool addVisualizer(const zqVisualizeItem& item, bool withSort = true);

public slots:
    /// Both are false when the group has no such entry.
    bool setCurrentVisualizer(const QString& visualizerId);
    bool removeVisualizer(const QString& visualizerId);
    virtual void clear() { m_manager->clear(); }
    void resetSettings() { m_manager->resetSettings(); }
    /// Without it an active group stays dark until its page starts the manager.
    void setHandleManagerActiveState(bool isHandled);

signals:
    void currentVisualizerChanged(int index);
    void visualizerRemoved(zqVisualizeItem item);

protected:
    /// Fills the group; called once, by `init`.
    virtual void initSubmanager() { }

private:
    QObject* importerObject() const;
    void connectParts();
    void onActiveChanged(bool active);

    zqVisImporter* m_importer;
    zqVisManager* m_manager;
    bool m_isInited = false;
    bool m_isManagerHandled = true;
};
