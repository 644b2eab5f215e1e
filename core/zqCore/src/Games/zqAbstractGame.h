#pragma once

#include "zqGameState.h"
#include "zqGamepadCtrl.h"
#include "zqProperty.h"

#include <QObject>
#include <QStringList>

#include <functional>
#include <memory>
#include <vector>

class QKeyEvent;
class zqAbstractGameVisualizer;

/// One key of a game. The engine hears it unless it has a function.
struct zqGameKey
{
    Qt::Key key;
    zqGamepad::Button button = zqGamepad::No; ///< of a gamepad, that stands for the key
    QString name = {}; ///< shown to the player, with what the key does; a key without a name isn't
    QString action = {};
    /// Main thread: begins with a `Lock` where it touches the engine. Also called when the key is let go.
    std::function<void(bool pressed)> press = {};
};

/// The face of a game: its name, keys, levels and play controls. It owns its engine and hands it the keys.
///
/// A game's constructor may also fill the level list. Main thread only.
class zqAbstractGame : public QObject
{
    Q_OBJECT
    Q_PROPERTY(QString id READ id CONSTANT)
    Q_PROPERTY(QString title READ title CONSTANT)
    Q_PROPERTY(QStringList keyDescriptions READ keyDescriptions CONSTANT)
    Q_PROPERTY(QString levelListName READ levelListName CONSTANT)
    Q_PROPERTY(QStringList levelList READ levelList CONSTANT)
    Q_PROPERTY(zqGamepadCtrl* gamepadCtrl READ gamepadCtrl CONSTANT)
    Q_PROPERTY(int state READ state NOTIFY stateChanged)
    Q_PROPERTY(int playingState READ playingState NOTIFY playingStateChanged)
    /// Whether the game is the one that is shown; switching it on puts its engine on the task.
    ZQ_PROPERTY(bool, isActive, false)
    ZQ_PROPERTY(int, levelIndex, 0)
public:
    zqAbstractGame(const QString& id, const QString& title, std::unique_ptr<zqAbstractGameVisualizer> engine,
        const std::vector<zqGameKey>& keys, QObject* parent);
    ~zqAbstractGame() override;

    /// Makes `ZqGameState` known to QML.
    static void registerMetaTypes();

    const QString& id() const { return m_id; }
    const QString& title() const { return m_title; }
    /// Pairs: the name of a key, then what it does.
    const QStringList& keyDescriptions() const { return m_keyDescriptions; }
    const QString& levelListName() const { return m_levelListName; }
    const QStringList& levelList() const { return m_levelList; }
    zqGamepadCtrl* gamepadCtrl() const { return m_gamepadCtrl; }

    zqAbstractGameVisualizer* getVisualizer() const { return m_engine.get(); }
    int state() const;
    int playingState() const;
    bool isSoundEnabled() const;

    /// Keys reach the game only while it is Playing, and without modifiers (the keypad's aside).
    bool eventFilter(QObject* object, QEvent* event) override;

    /// A key press or release, without what the system repeats while a key is held; true when the game uses the key.
    /// Also of a key that is let go in a pause.
    virtual bool handleKeyEvent(QKeyEvent* event);

    /// Chooses another entry of the level list, round its ends.
    void stepLevel(int step);

public slots:
    void play();
    void pause();
    void toggle();
    void reset();
    void setSoundEnabled(bool enabled);

    /// Sticks of the gamepad, -1 to 1, up and right positive.
    void moveX(double value);
    void moveY(double value);
    void moveRightX(double value);
    void moveRightY(double value);

signals:
    void stateChanged();
    void playingStateChanged();

protected:
    QString m_levelListName;
    QStringList m_levelList;

private:
    void activate();

    QString m_id;
    QString m_title;
    const std::unique_ptr<zqAbstractGameVisualizer> m_engine;
    const std::vector<zqGameKey> m_keys;
    QStringList m_keyDescriptions;
    zqGamepadCtrl* m_gamepadCtrl;
};
