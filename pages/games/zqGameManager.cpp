#include "zqGameManager.h"

#include "zqAbstractApp.h"
#include "zqAbstractGame.h"

#include <QGamepadManager>
#include <QKeyEvent>
#include <qqml.h>

void zqGameManager::registerMetaTypes()
{
    zqAbstractGame::registerMetaTypes();
    qmlRegisterAnonymousType<zqGamepad>("Corvane", 1);
    qmlRegisterAnonymousType<zqGameModel>("Corvane", 1);
    qmlRegisterAnonymousType<zqAbstractGame>("Corvane", 1);
}

zqGameManager::zqGameManager(const std::vector<zqGameMaker>& makers, zqAbstractApp* page)
    : QObject(page)
    , m_model(new zqGameModel(this))
    , m_gamepad(new zqGamepad(this))
    , m_heldKeys(page)
{
    for (const zqGameMaker make : makers) {
        zqAbstractGame* game = make(this);
        game->setSoundEnabled(m_soundEnabled);
        connect(this, &zqGameManager::soundEnabledChanged, game, &zqAbstractGame::setSoundEnabled);
        connect(game, &zqAbstractGame::stateChanged, this,
            [this] { m_heldKeys.setPaused(m_activeGame->state() != ZqGameState::Playing); });
        connect(game->gamepadCtrl(), &zqGamepadCtrl::keyPressed, this, [this](int key, bool pressed) {
            const QKeyEvent event(pressed ? QEvent::KeyPress : QEvent::KeyRelease, key, Qt::NoModifier);
            pressed ? m_heldKeys.press(&event) : m_heldKeys.release(&event);
        });
        m_model->append(game);
    }
    m_activeGame = m_model->get(m_currentGameIndex);

    connect(this, &zqGameManager::currentGameIndexChanged, this, &zqGameManager::activate);
    connect(this, &zqGameManager::isActiveChanged, this, &zqGameManager::onActiveChanged);
    connect(&m_heldKeys, &zqHeldKeys::pressed, this, [this](int key) { tellGame(QEvent::KeyPress, key); });
    connect(&m_heldKeys, &zqHeldKeys::released, this, [this](int key) { tellGame(QEvent::KeyRelease, key); });
    connectGamepad();
}

void zqGameManager::connectGamepad()
{
    connect(this, &zqGameManager::isActiveChanged, m_gamepad, &zqGamepad::update_isActive);
    const auto connectStick = [this](auto stick, auto move) {
        connect(m_gamepad, stick, this, [this, move](double value) {
            if (m_activeGame)
                (m_activeGame->*move)(value);
        });
    };
    connectStick(&zqGamepad::axisLeftXChanged, &zqAbstractGame::moveX);
    connectStick(&zqGamepad::axisLeftYChanged, &zqAbstractGame::moveY);
    connectStick(&zqGamepad::axisRightXChanged, &zqAbstractGame::moveRightX);
    connectStick(&zqGamepad::axisRightYChanged, &zqAbstractGame::moveRightY);
    connect(m_gamepad, &zqGamepad::buttonPressed, this, [this](zqGamepad::Button button, bool pressed) {
        if (m_activeGame)
            m_activeGame->gamepadCtrl()->pressButton(button, pressed);
    });
}

void zqGameManager::lookForGamepad()
{
    const QGamepadManager* gamepads = QGamepadManager::instance();
    connect(gamepads, &QGamepadManager::connectedGamepadsChanged, this, &zqGameManager::lookForGamepad,
        Qt::UniqueConnection);
    update_hasGamepad(!gamepads->connectedGamepads().isEmpty());
}

void zqGameManager::onActiveChanged(bool isActive)
{
    if (isActive) {
        lookForGamepad();
        activate(m_currentGameIndex);
    } else if (m_activeGame) {
        m_activeGame->set_isActive(false);
    }
}

void zqGameManager::activate(int index)
{
    zqAbstractGame* game = m_model->get(index);
    if (!m_isActive || !game)
        return;
    if (m_activeGame) {
        m_activeGame->set_isActive(false);
        // What the hand does from now on is told to another game.
        m_heldKeys.letAllGo();
        for (const auto move :
            {&zqAbstractGame::moveX, &zqAbstractGame::moveY, &zqAbstractGame::moveRightX, &zqAbstractGame::moveRightY})
            (m_activeGame->*move)(0);
    }
    game->setSoundEnabled(m_soundEnabled); // the demo has a switch of its own
    update_activeGame(game);
    game->set_isActive(true);
}

void zqGameManager::next()
{
    if (const int count = m_model->rowCount())
        set_currentGameIndex((m_currentGameIndex + 1) % count);
}

void zqGameManager::previous()
{
    if (const int count = m_model->rowCount())
        set_currentGameIndex((m_currentGameIndex > 0 ? m_currentGameIndex : count) - 1);
}

void zqGameManager::resetSettings()
{
    for (zqAbstractGame* game : games())
        game->reset();
}

bool zqGameManager::eventFilter(QObject*, QEvent* event)
{
    if (event->type() == QEvent::KeyRelease)
        return m_heldKeys.release(static_cast<QKeyEvent*>(event));
    if (event->type() != QEvent::KeyPress || !m_isActive || !m_activeGame
        || m_activeGame->state() != ZqGameState::Playing)
        return false;
    m_heldKeys.press(static_cast<QKeyEvent*>(event));
    return true;
}

/// Also of a key that is let go in a pause.
void zqGameManager::tellGame(QEvent::Type type, int key) const
{
    QKeyEvent event(type, key, Qt::NoModifier);
    m_activeGame->handleKeyEvent(&event);
}
