#include "zqAppModel.h"

#include "zqService.h"
#include "zqShortcutManager.h"

zqAutoItem::zqAutoItem(zqAbstractApp* app, QObject* parent)
    : zqPropertyObject(parent)
    , m_app(app)
{
    m_enabled = app->get_isAutoEnabled();
}

zqAppModel::zqAppModel(QObject* parent)
    : QAbstractListModel(parent)
{
    if (findHotkeys())
        connect(findHotkeys(), &zqShortcutManager::shortcutChanged, this, &zqAppModel::onShortcutChanged);
}

int zqAppModel::rowCount(const QModelIndex& parent) const
{
    return parent.isValid() ? 0 : m_items.size();
}

QVariant zqAppModel::data(const QModelIndex& index, int role) const
{
    const zqAutoItem* item = get(index.row());
    if (!item)
        return {};
    const zqAbstractApp* app = item->app();
    switch (role) {
    case Qt::DisplayRole:
    case nameRole:
        return app->title();
    case idRole:
        return app->appId();
    case iconRole:
        return app->get_icon();
    case shortcutRole:
        return findHotkeys() ? findHotkeys()->getShortcut(app->appId(), zqShortcutItem::APP_TYPE).toUpper() : QString();
    case hasAutoModeRole:
        return app->get_hasAutoMode();
    case enabledRole:
        return app->get_isAutoEnabled();
    default:
        return {};
    }
}

QHash<int, QByteArray> zqAppModel::roleNames() const
{
    QHash<int, QByteArray> names = QAbstractListModel::roleNames();
    names.insert(nameRole, "nameRole");
    names.insert(idRole, "idRole");
    names.insert(iconRole, "iconRole");
    names.insert(shortcutRole, "shortcutRole");
    names.insert(hasAutoModeRole, "hasAutoModeRole");
    names.insert(enabledRole, "enabledRole");
    return names;
}

void zqAppModel::append(zqAbstractApp* app)
{
    beginInsertRows({}, m_items.size(), m_items.size());
    m_items.append(new zqAutoItem(app, this));
    connect(app, &zqAbstractApp::isAutoEnabledChanged, this, [this, app] { refresh(indexOf(app), enabledRole); });
    endInsertRows();
    update_length(m_items.size());
}

int zqAppModel::indexOf(const zqAbstractApp* app) const
{
    for (int row = 0; row < m_items.size(); ++row)
        if (m_items[row]->app() == app)
            return row;
    return -1;
}

int zqAppModel::indexById(const QString& appId) const
{
    for (int row = 0; row < m_items.size(); ++row)
        if (m_items[row]->app()->appId() == appId)
            return row;
    return -1;
}

void zqAppModel::refresh(int row, Role role)
{
    if (row >= 0)
        emit dataChanged(index(row), index(row), {role});
}

void zqAppModel::onShortcutChanged(const zqShortcutItem& item)
{
    if (item.type() == zqShortcutItem::APP_TYPE)
        refresh(indexById(item.id()), shortcutRole);
}
