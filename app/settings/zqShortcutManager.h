#pragma once

#include "zqShortcutItem.h"

#include <QObject>

/// Every hotkey binding of the program, by its shortcut text. This is what pages and the shell rely on.
class zqShortcutManager : public QObject
{
    Q_OBJECT
public:
    using QObject::QObject;

    /// The binding of that type under the text, in upper or lower case; invalid when there is none.
    virtual zqShortcutItem getItemByShortcut(const QString& shortcut, const QString& type) const = 0;
    /// Empty when the target has no hotkey.
    virtual QString getShortcut(const QString& id, const QString& type) const = 0;
    /// Takes the target's hotkey away.
    virtual void reset(const QString& id, const QString& type, bool emitSignal) = 0;

signals:
    /// `shortcut` is empty when the binding was removed, `oldShortcut` when it is new.
    void shortcutChanged(zqShortcutItem item, QString shortcut, QString oldShortcut);
};
