#include "zqShortcutManager.h"

#include "zqCore.h"
#include "zqDialogs.h"
#include "zqNotificationManager.h"
#include "zqSettingsFile.h"
#include "zqSettingsWrapper.h"
#include "zqStoredPath.h"

#include <QDateTime>
#include <QDebug>
#include <QDir>
#include <QFileInfo>

static const QString Extension = QStringLiteral("zqh");
static const QString HotkeysGroup = QStringLiteral("hotkeys");
/// A slash parts groups in a settings file: its hotkey has a name there.
static const QString SlashKey = QStringLiteral("slash");

static QString fileKey(const QString& shortcut)
{
    return HotkeysGroup + '/' + (shortcut == "/" ? SlashKey : shortcut);
}

static QString shortcutOfKey(const QString& key)
{
    return key == SlashKey ? QStringLiteral("/") : key.toLower();
}

static QString hotkeysPath()
{
    const QString folder = zqCore::instance()->storageDir();
    QDir().mkpath(folder);
    return folder + "/hotkeys." + Extension;
}

zqShortcutManager::zqShortcutManager(QObject* parent)
    : QObject(parent)
    , m_file(hotkeysPath())
{
    moveFromConfig(*appSettings());
    renameControls();
    restore(m_file, false);
}

/// Older versions kept the hotkeys among the other settings. A group of that name can also hold the tick of a playlist.
void zqShortcutManager::moveFromConfig(QSettings& config)
{
    restore(config, false);
    if (m_items.isEmpty())
        return;
    for (auto it = m_items.cbegin(); it != m_items.cend(); ++it)
        m_file.setValue(fileKey(it.key()), it->toString());
    if (m_file.save())
        config.remove(HotkeysGroup);
}

static std::pair<QString, zqShortcutItem> toBinding(const QString& key, const QVariant& value)
{
    const zqShortcutItem item = zqShortcutItem::fromString(zqStoredPath::fromStored(value.toString()));
    const QString shortcut = shortcutOfKey(key);
    return {item.type() == zqShortcutItem::SLIDER_TYPE ? zqShortcutManager::controlText(shortcut) : shortcut, item};
}

/// Older versions called the MIDI controls 0 to 9 like the digit keys, which would take their places in the file.
void zqShortcutManager::renameControls()
{
    for (int number = 0; number < 10; ++number) {
        const QString key = QString::number(number);
        const auto [shortcut, item] = toBinding(key, m_file.value(fileKey(key)));
        if (shortcut == key)
            continue;
        m_file.remove(fileKey(key));
        m_file.setValue(fileKey(shortcut), item.toString());
    }
}

zqShortcutManager::Bindings zqShortcutManager::read(QSettings& settings)
{
    Bindings bindings;
    settings.beginGroup(HotkeysGroup);
    for (const QString& key : settings.childKeys())
        bindings.push_back(toBinding(key, settings.value(key)));
    settings.endGroup();
    return bindings;
}

/// Nothing for another file. An empty one stands for "no hotkeys".
std::optional<zqShortcutManager::Bindings> zqShortcutManager::readFile(const QString& path)
{
    const auto values = zqSettingsFile::readForeign(path);
    if (!values)
        return std::nullopt;
    Bindings bindings;
    const QString group = HotkeysGroup + '/';
    for (auto value = values->begin(); value != values->end(); ++value)
        if (value.key().startsWith(group))
            bindings.push_back(toBinding(value.key().mid(group.size()), value.value()));
    return bindings.empty() && QFileInfo(path).size() > 0 ? std::nullopt : std::optional(bindings);
}

void zqShortcutManager::setNamer(const QString& type, const QObject* owner, Namer namer)
{
    m_namers[type] = {owner, std::move(namer)};
}

QString zqShortcutManager::nameOf(const zqShortcutItem& item) const
{
    const auto [owner, namer] = m_namers.value(item.type());
    const QString name = owner ? namer(item.id()) : QString();
    return name.isEmpty() ? item.id() : name;
}

void zqShortcutManager::restore(QSettings& settings, bool emitSignals)
{
    add(read(settings), emitSignals);
}

/// Escape, Space and Enter have texts, too: a stranger's file could have them bring light.
static bool isSign(const QString& shortcut)
{
    return !shortcut.isEmpty() && shortcut[0].isPrint() && !shortcut[0].isSpace();
}

void zqShortcutManager::add(const Bindings& bindings, bool emitSignals)
{
    for (const auto& [shortcut, item] : bindings) {
        if (!item.isValid() || !isSign(shortcut) || m_items.contains(shortcut)
            || getItem(item.id(), item.type()).isValid())
            continue;
        m_items.insert(shortcut, item);
        if (emitSignals)
            announce(item, shortcut, {});
    }
}

void zqShortcutManager::announce(const zqShortcutItem& item, const QString& shortcut, const QString& oldShortcut)
{
    qDebug() << "hotkey" << item.toNiceString() << shortcut << oldShortcut;
    if (!shortcut.isEmpty())
        m_file.setValue(fileKey(shortcut), item.toString());
    else if (!oldShortcut.isEmpty())
        removeFromFile(oldShortcut);
    emit shortcutChanged(item, shortcut, oldShortcut);
}

/// In whatever case somebody wrote it there.
void zqShortcutManager::removeFromFile(const QString& shortcut)
{
    m_file.beginGroup(HotkeysGroup);
    for (const QString& key : m_file.childKeys())
        if (shortcutOfKey(key) == shortcut)
            m_file.remove(key);
    m_file.endGroup();
}

QString zqShortcutManager::getShortcut(const QString& id, const QString& type) const
{
    const zqShortcutItem target(id, type, 0, {});
    for (auto it = m_items.cbegin(); it != m_items.cend(); ++it)
        if (it->isSame(target))
            return it.key();
    return {};
}

zqShortcutItem zqShortcutManager::getItem(const QString& id, const QString& type) const
{
    return m_items.value(getShortcut(id, type));
}

zqShortcutItem zqShortcutManager::getItemByShortcut(const QString& shortcut) const
{
    return m_items.value(shortcut.toLower());
}

zqShortcutItem zqShortcutManager::getItemByShortcut(const QString& shortcut, const QString& type) const
{
    const zqShortcutItem item = getItemByShortcut(shortcut);
    return item.type() == type ? item : zqShortcutItem();
}

void zqShortcutManager::set(const zqShortcutItem& item, const QString& shortcut)
{
    const QString key = shortcut.toLower();
    const zqShortcutItem displaced = m_items.value(key);
    if (!item.isValid() || key.isEmpty() || displaced == item)
        return;

    const QString before = getShortcut(item.id(), item.type());
    if (displaced.isValid() && !displaced.isSame(item))
        reset(displaced.id(), displaced.type());
    if (!before.isEmpty()) {
        m_items.remove(before);
        removeFromFile(before);
    }
    m_items.insert(key, item);
    announce(item, key, before != key ? before : QString());
}

void zqShortcutManager::reset(const QString& id, const QString& type, bool emitSignal)
{
    const QString shortcut = getShortcut(id, type);
    if (shortcut.isEmpty())
        return;
    const zqShortcutItem item = m_items.take(shortcut);
    if (emitSignal)
        announce(item, {}, shortcut);
    else
        removeFromFile(shortcut);
}

void zqShortcutManager::reset()
{
    const QList<zqShortcutItem> items = m_items.values();
    for (const zqShortcutItem& item : items)
        reset(item.id(), item.type());
}

void zqShortcutManager::changeId(const QString& id, const QString& type, const QString& newId)
{
    const QString shortcut = getShortcut(id, type);
    if (shortcut.isEmpty() || newId.isEmpty() || newId == id)
        return;
    reset(newId, type);
    const zqShortcutItem old = m_items.value(shortcut);
    const zqShortcutItem renamed(newId, type, old.color(), old.data());
    m_items.insert(shortcut, renamed);
    announce(renamed, shortcut, shortcut);
}

void zqShortcutManager::importSettings()
{
    const QString path = zqDialogs::instance()->openFile(tr("Import hotkeys"), "*." + Extension);
    if (!path.isEmpty())
        importSettings(path);
}

bool zqShortcutManager::mayReplaceAll()
{
    if (m_items.isEmpty())
        return true;
    const QString copy = QFileInfo(hotkeysPath()).path()
        + QDateTime::currentDateTime().toString("/'hotkeys until' yyyy-MM-dd hh-mm-ss-zzz.") + Extension;
    if (!zqDialogs::instance()->confirm(tr("Replace your hotkeys?"),
            tr("The file takes the place of all that you have. A copy of yours stays in\n%1").arg(copy)))
        return false;
    if (write(copy))
        return true;
    zqDialogs::instance()->warn(
        tr("Can't import hotkeys"), tr("%1 can't be written, and yours would be lost.").arg(copy));
    return false;
}

void zqShortcutManager::importSettings(const QString& path)
{
    m_file.save(); // it may be this very file
    const std::optional<Bindings> bindings = readFile(path);
    if (!bindings) {
        qWarning() << "importSettings" << path;
        zqDialogs::instance()->warn(tr("Error loading settings"), tr("Settings file is not correct"));
        return;
    }
    if (!mayReplaceAll())
        return;
    reset();
    add(*bindings, true);
}

void zqShortcutManager::exportSettings()
{
    QString path = zqDialogs::instance()->saveFile(tr("Choose file to export"), tr("Hotkeys (*.%1)").arg(Extension));
    if (path.isEmpty())
        return;
    // The name may end with a date, and an import lists only this ending.
    if (!path.endsWith('.' + Extension, Qt::CaseInsensitive))
        path += '.' + Extension;
    exportSettings(path);
}

/// As they are: the program's own file may hold older ones, on a full disk.
bool zqShortcutManager::write(const QString& path) const
{
    QVariantMap values;
    for (auto item = m_items.cbegin(); item != m_items.cend(); ++item)
        values.insert(fileKey(item.key()), item->toString());
    bool isWritten = false;
    zqDialogs::doAside([&] { isWritten = zqSettingsFile::write(path, values); });
    return isWritten;
}

void zqShortcutManager::exportSettings(const QString& path)
{
    const bool isTaken = QFileInfo::exists(path);
    if (!m_items.isEmpty() && !isTaken && write(path)) {
        zqNotificationManager::showToast(tr("\"%1\" has been saved").arg(QFileInfo(path).fileName()));
        return;
    }
    qWarning() << "Can't export settings" << path;
    zqDialogs::instance()->warn(tr("Can't export hotkeys"),
        isTaken                 ? tr("%1 exists already. Please choose another name.").arg(path)
            : m_items.isEmpty() ? tr("There are no hotkeys yet.")
                                : tr("%1 can't be written.").arg(path));
}
