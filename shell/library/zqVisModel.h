#pragma once

#include "zqProperty.h"
#include "zqShortcutItem.h"
#include "zqVisualizeItem.h"

#include <QAbstractListModel>

class zqVisManager;

/// The rows of one manager's visualizers: it keeps their order and reads the rest from the manager.
class zqVisModel : public QAbstractListModel
{
    Q_OBJECT
    ZQ_READONLY_PROPERTY(int, length, 0)
public:
    enum Role
    {
        shortcutRole = Qt::UserRole + 1, ///< the hotkey in capitals
        enabledRole,
        isManuallyAddedRole,
        nameRole,
        iconRole, ///< address of the picture; empty while it is being made
        durationRole, ///< as in "8 sec", empty without a duration of its own; or that the entry is missing
        idRole
    };

    zqVisModel(zqVisManager* manager, QObject* parent);

    int rowCount(const QModelIndex& parent = {}) const override;
    QVariant data(const QModelIndex& index, int role = Qt::DisplayRole) const override;
    QHash<int, QByteArray> roleNames() const override;

    /// -1 when there is no such row.
    int indexOf(const QString& id) const { return m_ids.indexOf(id); }
    QStringList ids() const { return m_ids; }
    /// Empty for a row that does not exist.
    Q_INVOKABLE QString getVisualizerId(int row) const { return m_ids.value(row); }

public slots:
    /// At its place by name when sorted, else at the end. The manager must know the entry already.
    void append(const zqVisualizeItem& visualizer, bool withSort);
    /// Deletes the entry's picture, too.
    void remove(const zqVisualizeItem& visualizer);
    /// The row ends up at `destinationIndex`.
    void move(int sourceIndex, int destinationIndex);

signals:
    void moved(int sourceIndex, int destinationIndex);

private slots:
    void onPreviewGenerated(const QString& visId);
    void onShortcutChanged(const zqShortcutItem& item);

private:
    const QString& nameAt(int row) const;
    void noteOrder(const QString& name, bool isSorted);
    int sortedPosition(const QString& name) const;
    void refresh(const QString& id, int role);

    zqVisManager* m_manager;
    QStringList m_ids;
    /// @name Whether a place can be searched for by halves
    bool m_isSorted = true; ///< every row has come to its place by name, and stands there
    bool m_hasNumbers = false;
    bool m_hasMixedNames = false; ///< such as "2nd", which has no clear place among numbers
};
