#pragma once

#include "zqProperty.h"

#include <QAbstractListModel>
#include <QVector>

class zqColorStyleItem;

/// The pages that the colour style may recolour.
class zqColorStyleModel : public QAbstractListModel
{
    Q_OBJECT
    ZQ_READONLY_PROPERTY(int, length, 0)
public:
    enum Role
    {
        nameRole = Qt::UserRole + 1,
        idRole,
        enabledRole
    };

    explicit zqColorStyleModel(QObject* parent);

    int rowCount(const QModelIndex& parent = {}) const override;
    QVariant data(const QModelIndex& index, int role) const override;
    QHash<int, QByteArray> roleNames() const override;
    const QVector<zqColorStyleItem*>& items() const { return m_items; }

    /// Null for a row that does not exist.
    Q_INVOKABLE zqColorStyleItem* get(int index) const { return m_items.value(index); }
    /// -1 when the page has no switch.
    Q_INVOKABLE int indexById(const QString& appId) const;

public slots:
    /// Not owned.
    void append(zqColorStyleItem* item);

private:
    QVector<zqColorStyleItem*> m_items;
};
