#pragma once

#include "zqProperty.h"

#include <QSortFilterProxyModel>

/// The list of pages, on request only those that autoplay can step through.
class zqAppFilterModel : public QSortFilterProxyModel
{
    Q_OBJECT
    ZQ_PROPERTY(bool, isFilterEnabled, false)
public:
    explicit zqAppFilterModel(QObject* parent);

    /// While everything is listed no row offers an auto mode, so that a view shows no switches.
    QVariant data(const QModelIndex& index, int role) const override;

protected:
    bool filterAcceptsRow(int row, const QModelIndex& parent) const override;
};
