#include "zqAbstractHotkeyManager.h"

#include "zqAppPlatform.h"

#include <QKeyEvent>

#include <algorithm>
#include <iterator>

/// What pads understand, in the order of the colours' names.
static constexpr int ColorCodes[] = {0, 1, 3, 5};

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

static zqShortcutManager* hotkeys()
{
    return zqAppPlatform::instance()->shortcutManager();
}

zqAbstractHotkeyManager::zqAbstractHotkeyManager(const QString& ownType, QObject* parent)
    : QObject(parent)
    , m_ownType(ownType)
    , m_colors{tr("No Color"), tr("Green"), tr("Red"), tr("Yellow")}
{
    if (!ownType.isEmpty())
        m_type = ownType;
    connect(hotkeys(), &zqShortcutManager::shortcutChanged, this, &zqAbstractHotkeyManager::onShortcutChanged);
}

bool zqAbstractHotkeyManager::isHotkeyKey(int key)
{
    return (key >= Qt::Key_0 && key <= Qt::Key_9) || (key >= Qt::Key_A && key <= Qt::Key_BracketLeft)
        || key == Qt::Key_BracketRight || key == Qt::Key_Comma || key == Qt::Key_Period || key == Qt::Key_Slash
        || key == Qt::Key_Semicolon;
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
    update_type(type);
    update_id(id);
    const zqShortcutItem item = hotkeys()->getItem(id, type);
    update_shortcut(hotkeys()->getShortcut(id, type));
    update_color(colorIndex(item.color()));
    update_data(item.data());
}

void zqAbstractHotkeyManager::setShortcut(const QString& shortcut)
{
    update_shortcut(shortcut);
    const zqShortcutItem item = currentItem();
    // A pop-up may close now, and let go of the target.
    set_isSetMode(false);
    hotkeys()->set(item, shortcut);
}

void zqAbstractHotkeyManager::setShortcut(QKeyEvent* event)
{
    if (isHotkeyKey(event->key()) && get_currentInputSource() != InputSource_Midi)
        setShortcut(event->text());
    else if (event->key() == Qt::Key_Backspace)
        resetCurrent();
}

zqShortcutItem zqAbstractHotkeyManager::currentItem() const
{
    return {m_id, m_type, colorCode(m_color), m_data};
}

void zqAbstractHotkeyManager::storeCurrentShortcut()
{
    hotkeys()->set(currentItem(), m_shortcut);
}

void zqAbstractHotkeyManager::setApcColor(int index)
{
    update_color(index);
    storeCurrentShortcut();
}

void zqAbstractHotkeyManager::resetCurrent()
{
    update_shortcut({});
    hotkeys()->reset(m_id, m_type);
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
}

/// A hotkey that another target takes is gone for this one.
void zqAbstractHotkeyManager::onShortcutChanged(const zqShortcutItem& item, const QString& shortcut)
{
    if (item.id() == m_id && item.type() == m_type)
        update_shortcut(shortcut);
}
