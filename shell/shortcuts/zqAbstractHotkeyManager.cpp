#include "zqAbstractHotkeyManager.h"

#include "zqCore.h"
#include "zqLaserController.h"
#include "zqService.h"
#include "zqShortcutManager.h"

#include <QKeyEvent>
#include <QKeySequence>

#include <algorithm>
#include <iterator>
#include <string_view>

/// What pads understand, in the order of the colours' names.
static constexpr int ColorCodes[] = {0, 1, 3, 5};

static const QString LaserSwitch = QStringLiteral("global_toggleLaser"); ///< the window's button

static int colorIndex(int code)
{
    const auto found = std::find(std::begin(ColorCodes), std::end(ColorCodes), code);
    if (found != std::end(ColorCodes))
        return int(found - std::begin(ColorCodes));
    return code < 0 ? 0 : code;
}

static int colorCode(int index)
{
    return index >= 0 && index < int(std::size(ColorCodes)) ? ColorCodes[index] : -1;
}

static bool isLaserOn()
{
    const auto* laser = findService(&zqCore::laserController);
    return laser && laser->get_isActive();
}

/// What the user calls the target of a hotkey.
static QString nameOf(const zqShortcutItem& item)
{
    const QString name = findHotkeys()->nameOf(item);
    const QString type = item.type();
    if (type == zqShortcutItem::BUTTON_TYPE)
        return zqAbstractHotkeyManager::tr("the button \"%1\"").arg(name);
    if (type == zqShortcutItem::APP_TYPE)
        return zqAbstractHotkeyManager::tr("the page \"%1\"").arg(name);
    if (type == zqShortcutItem::SLIDER_TYPE || type == zqShortcutItem::SLIDER_VALUE_TYPE)
        return zqAbstractHotkeyManager::tr("the slider \"%1\"").arg(name);
    return '"' + name + '"';
}

zqAbstractHotkeyManager::zqAbstractHotkeyManager(const QString& ownType, QObject* parent)
    : QObject(parent)
    , m_ownType(ownType)
    , m_colors{tr("No Color"), tr("Green"), tr("Red"), tr("Yellow")}
{
    if (!ownType.isEmpty())
        m_type = ownType;
    connect(this, &zqAbstractHotkeyManager::isSetModeChanged, this, [this](bool isOn) {
        if (isOn)
            update_note({});
        m_hadLight = isOn && isLaserOn();
    });
    connect(findHotkeys(), &zqShortcutManager::shortcutChanged, this, &zqAbstractHotkeyManager::onShortcutChanged);
}

bool zqAbstractHotkeyManager::isHotkeyKey(int key)
{
    return (key >= Qt::Key_0 && key <= Qt::Key_9) || (key >= Qt::Key_A && key <= Qt::Key_BracketLeft)
        || key == Qt::Key_BracketRight || key == Qt::Key_Comma || key == Qt::Key_Period || key == Qt::Key_Slash
        || key == Qt::Key_Semicolon;
}

bool zqAbstractHotkeyManager::isPlain(const QKeyEvent* event)
{
    // French keyboards have their digits above other signs.
    const bool isDigitAbove
        = event->modifiers() == Qt::ShiftModifier && event->key() >= Qt::Key_0 && event->key() <= Qt::Key_9;
    return event->modifiers() == Qt::NoModifier || event->modifiers() == Qt::KeypadModifier || isDigitAbove;
}

QKeyEvent zqAbstractHotkeyManager::inLatin(const QKeyEvent& event)
{
    static constexpr int LastLatin = 0x24F;
    static constexpr struct
    {
        quint32 firstCode; ///< in the window system
        std::string_view signs;
    } Rows[] = {{10, "1234567890"}, {24, "qwertyuiop[]"}, {38, "asdfghjkl;"}, {52, "zxcvbnm,./"}};

    if (event.key() <= LastLatin || event.key() >= Qt::Key_Escape)
        return event;
    for (const auto& row : Rows) {
        const quint32 place = event.nativeScanCode() - row.firstCode;
        if (place >= row.signs.size())
            continue;
        const QChar sign = QLatin1Char(row.signs[place]);
        QKeyEvent latin(event.type(), sign.toUpper().unicode(), event.modifiers(), event.nativeScanCode(),
            event.nativeVirtualKey(), event.nativeModifiers(), sign, event.isAutoRepeat(), ushort(event.count()));
        latin.setTimestamp(event.timestamp());
        return latin;
    }
    return event;
}

QString zqAbstractHotkeyManager::getShortcutTitle(const QString& shortcut) const
{
    return shortcut.isEmpty() ? tr("None") : shortcut;
}

void zqAbstractHotkeyManager::initShortcutItem(const QString& id)
{
    initShortcutItem(id, m_ownType.isEmpty() ? QString(m_type) : m_ownType);
}

void zqAbstractHotkeyManager::initShortcutItem(const QString& id, const QString& type)
{
    if (id != m_id || type != m_type)
        update_note({});
    update_type(type);
    update_id(id);
    const zqShortcutItem item = findHotkeys()->getItem(id, type);
    update_shortcut(findHotkeys()->getShortcut(id, type));
    update_color(colorIndex(item.color()));
    update_data(item.data());
}

void zqAbstractHotkeyManager::setShortcut(const QString& shortcut)
{
    const zqShortcutItem before = findHotkeys()->getItemByShortcut(shortcut);
    // While one chooses a hotkey, another may reach for darkness, and once more when it is dark.
    if (before.id() == LaserSwitch && (m_hadLight || isLaserOn())) {
        set_isSetMode(false);
        findService(&zqCore::laserController)->switchOff();
        return;
    }
    update_shortcut(shortcut);
    const zqShortcutItem item = currentItem();
    // A pop-up may close now, and let go of the target.
    set_isSetMode(false);
    findHotkeys()->set(item, shortcut);
    const bool isTaken = item.isValid() && before.isValid() && !before.isSame(item);
    update_note(isTaken ? tr("%1 was the hotkey of %2 until now").arg(shortcut.toUpper(), nameOf(before)) : QString());
}

bool zqAbstractHotkeyManager::setShortcut(QKeyEvent* event)
{
    const bool canBeHotkey = isPlain(event) && isHotkeyKey(event->key());
    if (canBeHotkey && get_currentInputSource() != InputSource_Midi)
        setShortcut(event->text());
    else if (isPlain(event) && event->key() == Qt::Key_Backspace)
        resetCurrent();
    else if (!canBeHotkey)
        refuse(event);
    return isPlain(event);
}

/// Says that the key can't be a hotkey, in case one is waited for.
void zqAbstractHotkeyManager::refuse(const QKeyEvent* event)
{
    static constexpr int Modifiers[] = {Qt::Key_Shift, Qt::Key_Control, Qt::Key_Alt, Qt::Key_AltGr, Qt::Key_Meta};
    const bool isHalfAKey = std::find(std::begin(Modifiers), std::end(Modifiers), event->key()) != std::end(Modifiers);
    if (!get_isSetMode() || isHalfAKey)
        return;
    const QKeySequence keys(event->key() | int(event->modifiers() & ~Qt::KeypadModifier));
    update_note(tr("%1 can't be a hotkey. Take a letter, a digit or one of , . / ; [ ]").arg(keys.toString()));
}

zqShortcutItem zqAbstractHotkeyManager::currentItem() const
{
    return {m_id, m_type, colorCode(m_color), m_data};
}

void zqAbstractHotkeyManager::storeCurrentShortcut()
{
    findHotkeys()->set(currentItem(), m_shortcut);
}

void zqAbstractHotkeyManager::setApcColor(int index)
{
    update_color(index);
    storeCurrentShortcut();
}

void zqAbstractHotkeyManager::resetCurrent()
{
    update_shortcut({});
    findHotkeys()->reset(m_id, m_type);
    set_isSetMode(false);
}

void zqAbstractHotkeyManager::reset()
{
    update_type(zqShortcutItem::VISUALIZER_TYPE);
    update_id({});
    set_isSetMode(false);
    update_shortcut({});
    update_color(0);
    update_data({});
    update_note({});
}

/// A hotkey that another target takes is gone for this one.
void zqAbstractHotkeyManager::onShortcutChanged(const zqShortcutItem& item, const QString& shortcut)
{
    if (item.id() == m_id && item.type() == m_type)
        update_shortcut(shortcut);
}
