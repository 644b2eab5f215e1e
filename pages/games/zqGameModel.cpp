#include "zqGameModel.h"

#include <QFile>

zqGameModel::zqGameModel(QObject* parent)
    : zqObjectListModel({{nameRole, "nameRole"}, {idRole, "idRole"}, {iconRole, "iconRole"}}, parent)
{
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

QString zqGameModel::icon(const zqAbstractGame* game)
{
    const QString path = ":/images/games/" + game->title() + ".svg";
    return QFile::exists(path) ? "qrc" + path : QString();
}

void zqGameModel::append(zqAbstractGame* item)
{
    int row = 0;
    while (row < count() && at(row)->title() <= item->title())
        ++row;
    insert(row, item);
}
