#pragma once

#include "zqAbstractHotkeyManager.h"

#include <QHash>
#include <QSet>

/// Edits the hotkeys of buttons, and knows which buttons can be pressed now.
class zqButtonHotkeyManager : public zqAbstractHotkeyManager
{
    Q_OBJECT
public:
    explicit zqButtonHotkeyManager(QObject* parent);

    bool eventFilter(QObject* watched, QEvent* event) override;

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
    QString titleOf(const QString& id) const;
    void withdraw(QObject* button) { offer(button, {}); }

    QHash<QObject*, QString> m_offers;
    QSet<QString> m_enabledIds;
};
