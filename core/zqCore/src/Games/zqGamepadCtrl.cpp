#include "zqGamepadCtrl.h"

#include "zqAbstractGame.h"

#include <QCoreApplication>
#include <QKeyEvent>
#include <QKeySequence>

static QString buttonName(zqGamepad::Button button)
{
    switch (button) {
    case zqGamepad::Left:
        return zqGamepadCtrl::tr("Left");
    case zqGamepad::Right:
        return zqGamepadCtrl::tr("Right");
    case zqGamepad::Up:
        return zqGamepadCtrl::tr("Up");
    case zqGamepad::Down:
        return zqGamepadCtrl::tr("Down");
    case zqGamepad::A:
        return zqGamepadCtrl::tr("A");
    case zqGamepad::B:
        return zqGamepadCtrl::tr("B");
    case zqGamepad::X:
        return zqGamepadCtrl::tr("X");
    case zqGamepad::Y:
        return zqGamepadCtrl::tr("Y");
    case zqGamepad::Start:
        return zqGamepadCtrl::tr("Start");
    case zqGamepad::Select:
        return zqGamepadCtrl::tr("Select");
    case zqGamepad::No:
        break;
    }
    return {};
}

zqGamepadCtrl::zqGamepadCtrl(zqAbstractGame* game)
    : QObject(game)
    , m_game(game)
{
}

void zqGamepadCtrl::init(const QMap<zqGamepad::Button, Qt::Key>& map, const QStringList& keyDescriptions)
{
    m_keys = map;
    m_buttonDescriptions.clear();
    for (auto button = map.begin(); button != map.end(); ++button) {
        const QString key = QKeySequence(button.value()).toString();
        for (int i = 0; i + 1 < keyDescriptions.size(); i += 2)
            if (keyDescriptions[i].compare(key, Qt::CaseInsensitive) == 0)
                m_buttonDescriptions << buttonName(button.key()) << keyDescriptions[i + 1];
    }
    emit buttonDescriptionsChanged();
}

void zqGamepadCtrl::pressButton(zqGamepad::Button button, bool pressed)
{
    if (pressed && (button == zqGamepad::Start || button == zqGamepad::Select)) {
        m_game->toggle();
        return;
    }
    if (pressed && m_game->state() != ZqGameState::Playing) {
        m_game->play();
        return;
    }
    const QEvent::Type type = pressed ? QEvent::KeyPress : QEvent::KeyRelease;
    QCoreApplication::postEvent(this, new QKeyEvent(type, m_keys.value(button), Qt::NoModifier));
}
