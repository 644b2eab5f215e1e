#pragma once

#include "zqAbstractApp.h"
#include "zqObjectListModel.h"
#include "zqShortcutItem.h"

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
class zqAppModel : public zqObjectListModel<zqAutoItem>
{
    Q_OBJECT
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

    QVariant data(const QModelIndex& index, int role) const override;

    /// -1 when the page is not listed.
    int indexOf(const zqAbstractApp* app) const;
    /// Null for a row that does not exist.
    Q_INVOKABLE zqAutoItem* get(int index) const { return at(index); }
    /// -1 when no listed page has that id.
    Q_INVOKABLE int indexById(const QString& appId) const;

public slots:
    void append(zqAbstractApp* app);

private:
    void onShortcutChanged(const zqShortcutItem& item);
};
