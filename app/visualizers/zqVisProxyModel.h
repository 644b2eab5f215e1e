#pragma once

#include <QSortFilterProxyModel>

/// Sorts visualizers by name, what the user added first.
class zqVisProxyModel : public QSortFilterProxyModel
{
    Q_OBJECT
public:
    using QSortFilterProxyModel::QSortFilterProxyModel;

    void reload();

protected:
    bool lessThan(const QModelIndex& left, const QModelIndex& right) const override;
};
