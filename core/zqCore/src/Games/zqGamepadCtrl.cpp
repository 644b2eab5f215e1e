#include "zqGamepadCtrl.h"

#include "zqAbstractGame.h"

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
    case zqGamepad::Others:
        break;
    }
    return {};
}

zqGamepadCtrl::zqGamepadCtrl(zqAbstractGame* game, const std::vector<zqGameKey>& keys)
    : QObject(game)
    , m_game(game)
{
    QMap<zqGamepad::Button, QString> actions; // in the order of the buttons, not of the game's keys
    for (const zqGameKey& key : keys) {
        if (key.button == zqGamepad::No)
            continue;
        m_keys[key.button] = key.key;
        if (!key.action.isEmpty())
            actions[key.button] = key.action;
    }
    for (auto action = actions.cbegin(); action != actions.cend(); ++action)
        m_buttonDescriptions << buttonName(action.key()) << action.value();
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
    if (const Qt::Key key = m_keys.value(button, m_keys.value(zqGamepad::Others)))
        emit keyPressed(key, pressed);
}
