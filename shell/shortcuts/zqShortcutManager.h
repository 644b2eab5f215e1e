#pragma once

#include "zqGatheredSettings.h"
#include "zqService.h"
#include "zqShortcutItem.h"

#include <QHash>
#include <QObject>
#include <QPointer>

#include <functional>
#include <optional>
#include <utility>
#include <vector>

/// Every hotkey binding of the program, by its shortcut text: the character of a key, the name of a MIDI note or the
/// number of a MIDI control, which `controlText` tells from a digit key. A text has one binding at most, and a target
/// one text. The hotkeys file mirrors them.
class zqShortcutManager : public QObject
{
    Q_OBJECT
public:
    /// Reads the hotkeys file of the storage folder.
    explicit zqShortcutManager(QObject* parent = nullptr);

    /// Two digits at least: the control 7 and the key 7 live side by side.
    static QString controlText(const QString& number) { return number.rightJustified(2, '0'); }

    /// Empty when the target has no hotkey.
    Q_INVOKABLE QString getShortcut(const QString& id, const QString& type) const;
    /// Invalid when the target has no hotkey.
    zqShortcutItem getItem(const QString& id, const QString& type) const;
    /// Texts are found in upper or lower case; the result is invalid when there is no binding, or none of that type.
    zqShortcutItem getItemByShortcut(const QString& shortcut) const;
    zqShortcutItem getItemByShortcut(const QString& shortcut, const QString& type) const;

    /// Whoever owns a kind of target says what the user calls the one of an id, for as long as the owner lives.
    using Namer = std::function<QString(const QString& id)>;
    void setNamer(const QString& type, const QObject* owner, Namer namer);
    /// The target's id where nobody knows a name.
    QString nameOf(const zqShortcutItem& item) const;

    /// Adds the bindings of a file to those there are, which take precedence.
    void restore(QSettings& settings, bool emitSignals);
    /// Replaces all bindings by those of a file, unless it is no hotkeys file or the user wants to keep theirs. A copy
    /// of these stays in the storage folder.
    void importSettings(const QString& path);
    /// Does not replace a file.
    void exportSettings(const QString& path);
    /// Writes what is pending, now.
    void sync() { m_file.save(); }

public slots:
    /// Binds a target, and frees the text from the one it had and the target from its old text. Nothing happens
    /// without a target or a text.
    void set(const zqShortcutItem& item, const QString& shortcut);
    void reset(const QString& id, const QString& type, bool emitSignal = true);
    /// Removes every binding.
    void reset();
    /// A target got another id: its binding follows.
    void changeId(const QString& id, const QString& type, const QString& newId);
    /// Both ask for the file.
    void importSettings();
    void exportSettings();

signals:
    /// `shortcut` is empty when the binding was removed, `oldShortcut` when it is new.
    void shortcutChanged(zqShortcutItem item, QString shortcut, QString oldShortcut);

private:
    using Bindings = std::vector<std::pair<QString, zqShortcutItem>>;
    static Bindings read(QSettings& settings);
    static std::optional<Bindings> readFile(const QString& path);
    void add(const Bindings& bindings, bool emitSignals);
    void announce(const zqShortcutItem& item, const QString& shortcut, const QString& oldShortcut);
    void removeFromFile(const QString& shortcut);
    void moveFromConfig(QSettings& config);
    void renameControls();
    bool mayReplaceAll();
    bool write(const QString& path) const;

    QHash<QString, zqShortcutItem> m_items; ///< by lower-case text
    QHash<QString, std::pair<QPointer<const QObject>, Namer>> m_namers; ///< by type, with their owners
    zqGatheredSettings m_file;
};

/// The hotkeys; null when no program runs.
inline zqShortcutManager* findHotkeys()
{
    return findService<zqShortcutManager>();
}
