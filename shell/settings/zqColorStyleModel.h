#pragma once

#include "zqColorStyleItem.h"
#include "zqObjectListModel.h"

/// The pages that the colour style may recolour.
class zqColorStyleModel : public zqObjectListModel<zqColorStyleItem>
{
    Q_OBJECT
public:
    enum Role
    {
        nameRole = Qt::UserRole + 1,
        idRole,
        enabledRole
    };

    explicit zqColorStyleModel(QObject* parent);

    QVariant data(const QModelIndex& index, int role) const override;

    /// Null for a row that does not exist.
    Q_INVOKABLE zqColorStyleItem* get(int index) const { return at(index); }
    /// -1 when the page has no switch.
    Q_INVOKABLE int indexById(const QString& appId) const;

public slots:
    /// Not owned.
    void append(zqColorStyleItem* item);
};
