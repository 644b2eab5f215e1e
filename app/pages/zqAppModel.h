#pragma once

#include "zqAbstractApp.h"
#include "zqShortcutItem.h"

#include <QAbstractListModel>
#include <QVector>

/// One row of the autoplay list.
class zqAutoItem : public zqPropertyObject
{
    Q_OBJECT
    Q_PROPERTY(zqAbstractApp* app READ app CONSTANT)
    ZQ_PROPERTY(bool, enabled, false)
public:
    zqAutoItem(zqAbstractApp* app, QObject* parent);

    zqAbstractApp* app() const { return m_app; }

private:
    zqAbstractApp* m_app;
};

/// The pages as the autoplay list shows them: title, icon, hotkey and whether autoplay visits them.
class zqAppModel : public QAbstractListModel
{
    Q_OBJECT
    ZQ_READONLY_PROPERTY(int, length, 0)
public:
    enum Role
    {
        nameRole = Qt::UserRole + 1,
        idRole,
        iconRole,
        shortcutRole,
        hasAutoModeRole,
        enabledRole
    };

    explicit zqAppModel(QObject* parent);

    int rowCount(const QModelIndex& parent = {}) const override;
    QVariant data(const QModelIndex& index, int role) const override;
    QHash<int, QByteArray> roleNames() const override;

    /// -1 when the page is not listed.
    int indexOf(const zqAbstractApp* app) const;
    /// Null for a row that does not exist.
    Q_INVOKABLE zqAutoItem* get(int index) const { return m_items.value(index); }
    /// -1 when no listed page has that id.
    Q_INVOKABLE int indexById(const QString& appId) const;

public slots:
    void append(zqAbstractApp* app);

private:
    void refresh(int row, Role role);
    void onShortcutChanged(const zqShortcutItem& item);

    QVector<zqAutoItem*> m_items;
};
