#pragma once

#include "zqProperty.h"
#include "zqShortcutItem.h"

#include <QStringList>

class QKeyEvent;

/// Edits one hotkey at a time: a pop-up points it at a target and turns on set mode, and the next key, pad or MIDI
/// control becomes the target's hotkey. Windows and pads offer their input while set mode is on.
class zqAbstractHotkeyManager : public QObject
{
    Q_OBJECT
    /// True while the next input is recorded and must act on nothing else.
    ZQ_PROPERTY(bool, isSetMode, false)
    /// The target, see `zqShortcutItem`.
    ZQ_READONLY_PROPERTY(QString, id, {})
    ZQ_READONLY_PROPERTY(QString, type, zqShortcutItem::VISUALIZER_TYPE)
    /// The target's hotkey; empty without one.
    ZQ_READONLY_PROPERTY(QString, shortcut, {})
    /// The pad's colour as an index into `colors`.
    ZQ_READONLY_PROPERTY(int, color, 0)
    ZQ_READONLY_PROPERTY(QString, data, {})
    /// Why the last key can't be a hotkey, or whose it was.
    ZQ_READONLY_PROPERTY(QString, note, {})
    /// An `InputSource`: which inputs may become the hotkey.
    ZQ_PROPERTY(int, currentInputSource, InputSource_Both)
    Q_PROPERTY(QStringList colors READ colors CONSTANT)
public:
    enum InputSource
    {
        InputSource_Both,
        InputSource_Keyboard,
        InputSource_Midi
    };
    Q_ENUM(InputSource)

    QStringList colors() const { return m_colors; }
    /// Digits, letters and , . / ; [ ] can be hotkeys.
    static bool isHotkeyKey(int key);
    /// With Shift, Ctrl or Alt a key is never a hotkey, but for the digits of keyboards that need Shift for them.
    static bool isPlain(const QKeyEvent* event);
    /// Who writes Cyrillic, Greek or Arabic plays with the same keys: hotkeys, notes and games go by their Latin signs.
    static QKeyEvent inLatin(const QKeyEvent& event);
    /// "None" in place of an empty text.
    Q_INVOKABLE QString getShortcutTitle(const QString& shortcut) const;
    /// Binds the target, if there is a shortcut.
    void storeCurrentShortcut();

public slots:
    /// Turns to a target and loads its hotkey. Without a type: one of the manager's own kind.
    void initShortcutItem(const QString& id);
    void initShortcutItem(const QString& id, const QString& type);

    void setShortcut(const QString& shortcut);
    /// Takes a key press: Backspace removes the hotkey, keys that can't be one are refused. False for a key with Shift,
    /// Ctrl or Alt, which does what it always does.
    bool setShortcut(QKeyEvent* event);
    /// Takes an index into `colors`.
    void setApcColor(int index);
    /// Reaches the binding with the next hotkey or colour.
    void setData(const QString& data) { update_data(data); }

    /// Removes the target's hotkey.
    void resetCurrent();
    /// Lets go of the target.
    void reset();

protected:
    /// `ownType` is the only type that the manager edits, or empty.
    zqAbstractHotkeyManager(const QString& ownType, QObject* parent);

private:
    void refuse(const QKeyEvent* event);
    zqShortcutItem currentItem() const;
    void onShortcutChanged(const zqShortcutItem& item, const QString& shortcut);

    const QString m_ownType;
    const QStringList m_colors;
    bool m_hadLight = false; ///< when set mode was turned on
};
