#pragma once

#include "zqGameModel.h"
#include "zqGamepad.h"
#include "zqHeldKeys.h"
#include "zqProperty.h"

#include <QEvent>

#include <vector>

class zqAbstractGame;

/// Makes a game with that parent.
using zqGameMaker = zqAbstractGame* (*)(QObject* parent);

/// A line of the program's table of games.
template <class Game> zqAbstractGame* zqGame(QObject* parent)
{
    return new Game(parent);
}

/// Owns every game, plays the chosen one, and hands it the keys, the gamepad and the sound switch.
class zqGameManager : public QObject
{
    Q_OBJECT
    Q_PROPERTY(zqGameModel* games READ model CONSTANT)
    Q_PROPERTY(zqGamepad* gamepad READ gamepad CONSTANT)
    /// The game that plays, or played last.
    ZQ_READONLY_PROPERTY(zqAbstractGame*, activeGame, nullptr)
    /// Whether the user may play now.
    ZQ_READONLY_PROPERTY(bool, isActive, false)
    /// Whether there is a gamepad to play with; known once the manager was active.
    ZQ_READONLY_PROPERTY(bool, hasGamepad, false)
    /// The chosen row; while the manager is inactive its game waits.
    ZQ_PROPERTY(int, currentGameIndex, 0)
    ZQ_PROPERTY(bool, soundEnabled, false)
public:
    static void registerMetaTypes();

    zqGameManager(const std::vector<zqGameMaker>& makers, zqAbstractApp* page);

    zqGameModel* model() const { return m_model; }
    zqGamepad* gamepad() const { return m_gamepad; }
    QList<zqAbstractGame*> games() const { return m_model->games(); }

    /// Keys of the window; true when the active game takes them.
    bool eventFilter(QObject* object, QEvent* event) override;

public slots:
    /// Wrap round the list.
    void next();
    void previous();
    /// Resets every game.
    void resetSettings();

private:
    void connectGamepad();
    void lookForGamepad();
    void onActiveChanged(bool isActive);
    void activate(int index);
    void tellGame(QEvent::Type type, int key) const;

    zqGameModel* m_model;
    zqGamepad* m_gamepad;
    zqHeldKeys m_heldKeys; ///< of the active game
};
