#pragma once

#include "zqAbstractGame.h"
#include "zqObjectListModel.h"

/// The list of games, sorted by title. Titles name games; ids may repeat.
class zqGameModel : public zqObjectListModel<zqAbstractGame>
{
    Q_OBJECT
public:
    enum Role
    {
        nameRole = Qt::UserRole + 1,
        idRole,
        iconRole
    };

    explicit zqGameModel(QObject* parent = nullptr);

    QVariant data(const QModelIndex& index, int role = Qt::DisplayRole) const override;

    /// Null for a row outside the list.
    Q_INVOKABLE zqAbstractGame* get(int index) const { return at(index); }
    QList<zqAbstractGame*> games() const { return items().toList(); }

    /// Address of the picture that bears the game's title; empty without one.
    static QString icon(const zqAbstractGame* game);

public slots:
    void append(zqAbstractGame* item);
};
