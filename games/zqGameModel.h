#pragma once

#include <QAbstractListModel>
#include <QList>

class zqAbstractGame;

/// The list of games, sorted by title. Titles name games; ids may repeat.
class zqGameModel : public QAbstractListModel
{
    Q_OBJECT
public:
    enum Role
    {
        nameRole = Qt::UserRole + 1,
        idRole,
        iconRole
    };

    using QAbstractListModel::QAbstractListModel;

    int rowCount(const QModelIndex& parent = {}) const override;
    QVariant data(const QModelIndex& index, int role = Qt::DisplayRole) const override;
    QHash<int, QByteArray> roleNames() const override;

    /// Null for a row outside the list.
    Q_INVOKABLE zqAbstractGame* get(int index) const { return m_games.value(index); }
    int indexOf(zqAbstractGame* game) const { return m_games.indexOf(game); }
    QList<zqAbstractGame*> games() const { return m_games; }

    /// Address of the picture that bears the game's title; empty without one.
    static QString icon(const zqAbstractGame* game);

public slots:
    /// Games are not owned.
    void append(zqAbstractGame* item);

private:
    QList<zqAbstractGame*> m_games;
};
