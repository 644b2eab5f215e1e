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
    : zqObjectListModel(
        {{nameRole, "nameRole"}, {idRole, "idRole"}, {iconRole, "iconRole"}, {shortcutRole, "shortcutRole"},
            {hasAutoModeRole, "hasAutoModeRole"}, {enabledRole, "enabledRole"}},
        parent)
{
    if (findHotkeys())
        connect(findHotkeys(), &zqShortcutManager::shortcutChanged, this, &zqAppModel::onShortcutChanged);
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

void zqAppModel::append(zqAbstractApp* app)
{
    zqObjectListModel::append(new zqAutoItem(app, this));
    connect(
        app, &zqAbstractApp::isAutoEnabledChanged, this, [this, app] { announceChange(indexOf(app), enabledRole); });
}

int zqAppModel::indexOf(const zqAbstractApp* app) const
{
    for (int row = 0; row < count(); ++row)
        if (at(row)->app() == app)
            return row;
    return -1;
}

int zqAppModel::indexById(const QString& appId) const
{
    for (int row = 0; row < count(); ++row)
        if (at(row)->app()->appId() == appId)
            return row;
    return -1;
}

void zqAppModel::onShortcutChanged(const zqShortcutItem& item)
{
    if (item.type() == zqShortcutItem::APP_TYPE)
        announceChange(indexById(item.id()), shortcutRole);
}
