#include "zqGameModel.h"

#include "zqAbstractGame.h"

#include <QFile>

#include <algorithm>

int zqGameModel::rowCount(const QModelIndex&) const
{
    return m_games.size();
}

QVariant zqGameModel::data(const QModelIndex& index, int role) const
{
    const zqAbstractGame* game = get(index.row());
    if (!game)
        return {};
    switch (role) {
    case Qt::DisplayRole:
    case nameRole:
        return game->title();
    case idRole:
        return game->id();
    case iconRole:
        return icon(game);
    default:
        return {};
    }
}

QHash<int, QByteArray> zqGameModel::roleNames() const
{
    QHash<int, QByteArray> names = QAbstractListModel::roleNames();
    names[nameRole] = "nameRole";
    names[idRole] = "idRole";
    names[iconRole] = "iconRole";
    return names;
}

QString zqGameModel::icon(const zqAbstractGame* game)
{
    const QString path = ":/images/games/" + game->title() + ".svg";
    return QFile::exists(path) ? "qrc" + path : QString();
}

void zqGameModel::append(zqAbstractGame* item)
{
    const auto isBefore = [](const zqAbstractGame* a, const zqAbstractGame* b) {
        return a->title() < b->title();
    };
    const int row = int(std::upper_bound(m_games.begin(), m_games.end(), item, isBefore) - m_games.begin());
    beginInsertRows({}, row, row);
    m_games.insert(row, item);
    endInsertRows();
}
