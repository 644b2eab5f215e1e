#pragma once

#include "zqAbstractHotkeyManager.h"

#include <QHash>
#include <QSet>

/// Edits the hotkeys of buttons, and knows which buttons can be pressed now.
class zqButtonHotkeyManager : public zqAbstractHotkeyManager
{
    Q_OBJECT
public:
    explicit zqButtonHotkeyManager(QObject* parent)
        : zqAbstractHotkeyManager(zqShortcutItem::BUTTON_TYPE, parent)
    {
    }

    bool eventFilter(QObject* watched, QEvent* event) override;
    /// Null while no page shows a button of that id.
    const QObject* offeredButton(const QString& id) const { return m_offers.key(id); }

public slots:
    /// Records keys of this window too while set mode is on.
    void setWindow(QObject* window) { window->installEventFilter(this); }

    /// Buttons tell their id here while they are visible and enabled, otherwise an empty one. Buttons of several pages
    /// share an id: it is enabled as long as one of them offers it.
    void offer(QObject* button, const QString& id);
    void setEnabled(const QString& id, bool enabled);
    bool isEnabled(const QString& id) const { return m_enabledIds.contains(id); }

signals:
    void enabledButtonChanged(QString id, bool enabled);

private:
    void withdraw(QObject* button) { offer(button, {}); }

    QHash<QObject*, QString> m_offers;
    QSet<QString> m_enabledIds;
};
