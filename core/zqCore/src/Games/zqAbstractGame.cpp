#include "zqAbstractGame.h"

#include "zqAbstractGameVisualizer.h"
#include "zqCore.h"
#include "zqVisualizationTask.h"

#include <QDebug>
#include <QKeyEvent>
#include <qqml.h>

#include <utility>

zqAbstractGame::zqAbstractGame(const QString& id, const QString& title, QObject* parent)
    : QObject(parent)
    , m_id(id)
    , m_title(title)
    , m_gamepadCtrl(new zqGamepadCtrl(this))
{
    m_gamepadCtrl->installEventFilter(this);
    connect(this, &zqAbstractGame::levelIndexChanged, [this](int index) { getVisualizer()->setLevelIndex(index); });
    connect(this, &zqAbstractGame::isActiveChanged, [this](bool active) { active ? activate() : deactivate(); });
}

void zqAbstractGame::registerMetaTypes()
{
    qmlRegisterUncreatableMetaObject(
        ZqGameState::staticMetaObject, "Corvane", 1, 0, "ZqGameState", "ZqGameState only holds names");
}

int zqAbstractGame::state() const
{
    return getVisualizer()->state();
}

int zqAbstractGame::playingState() const
{
    return getVisualizer()->playingState();
}

bool zqAbstractGame::isSoundEnabled() const
{
    return getVisualizer()->isSoundEnabled();
}

void zqAbstractGame::activate()
{
    zqAbstractGameVisualizer* engine = getVisualizer();
    connect(engine, &zqAbstractGameVisualizer::stateChanged, this, &zqAbstractGame::stateChanged, Qt::UniqueConnection);
    connect(engine, &zqAbstractGameVisualizer::playingStateChanged, this, &zqAbstractGame::playingStateChanged,
        Qt::UniqueConnection);
    connect(
        engine, &zqAbstractGameVisualizer::leavingPlay, this, &zqAbstractGame::releaseHeldKeys, Qt::UniqueConnection);
    if (const zqCore* core = zqCore::instance())
        core->task()->setVisualizer(engine, 0);
}

void zqAbstractGame::setKeys(const std::vector<zqGameKey>& keys)
{
    m_keys = keys;
    m_keyDescriptions.clear();
    QMap<zqGamepad::Button, Qt::Key> buttons;
    for (const zqGameKey& key : keys) {
        if (!key.name.isEmpty())
            m_keyDescriptions << key.name << key.action;
        if (key.button != zqGamepad::No)
            buttons[key.button] = key.key;
    }
    m_gamepadCtrl->init(buttons, m_keyDescriptions);
}

/// Takes every key: while somebody plays, a slip of the finger must not reach the window's shortcuts.
bool zqAbstractGame::handleKeyEvent(QKeyEvent* event)
{
    for (const zqGameKey& key : m_keys)
        if (key.key == event->key())
            key.press(event->type() == QEvent::KeyPress);
    return true;
}

bool zqAbstractGame::eventFilter(QObject* object, QEvent* event)
{
    const bool isPress = event->type() == QEvent::KeyPress;
    if ((!isPress && event->type() != QEvent::KeyRelease) || state() != ZqGameState::Playing)
        return QObject::eventFilter(object, event);

    auto* keyEvent = static_cast<QKeyEvent*>(event);
    const int key = keyEvent->key();
    const bool hasModifier = keyEvent->modifiers() & ~Qt::KeypadModifier;
    const bool isHeld = m_heldKeys.contains(key);
    if (keyEvent->isAutoRepeat() && isHeld && (!isPress || !m_hasKeyRepeats)) {
        event->accept();
        return true;
    }
    // A modifier pressed in the meantime must not keep a key from being let go.
    const bool endsPress = !isPress && isHeld;
    if ((hasModifier && !endsPress) || !handleKeyEvent(keyEvent))
        return QObject::eventFilter(object, event);

    if (isPress)
        m_heldKeys.insert(key);
    else
        m_heldKeys.remove(key);
    event->accept();
    return true;
}

void zqAbstractGame::releaseHeldKeys()
{
    for (const int key : std::exchange(m_heldKeys, {})) {
        QKeyEvent release(QEvent::KeyRelease, key, Qt::NoModifier);
        handleKeyEvent(&release);
    }
}

void zqAbstractGame::play()
{
    if (state() != ZqGameState::Playing)
        toggle();
}

void zqAbstractGame::pause()
{
    if (state() == ZqGameState::Playing)
        toggle();
}

void zqAbstractGame::toggle()
{
    qDebug() << "Game:" << m_id << "isPlaying changed to" << state();
    getVisualizer()->togglePlay();
}

void zqAbstractGame::reset()
{
    getVisualizer()->reset();
}

void zqAbstractGame::setSoundEnabled(bool enabled)
{
    getVisualizer()->setSoundEnabled(enabled);
}

void zqAbstractGame::setSoundLevel(int level)
{
    getVisualizer()->setSoundLevel(level);
}

void zqAbstractGame::moveX(double value)
{
    getVisualizer()->moveX(value);
}

void zqAbstractGame::moveY(double value)
{
    getVisualizer()->moveY(value);
}

void zqAbstractGame::moveRightX(double value)
{
    getVisualizer()->moveRightX(value);
}

void zqAbstractGame::moveRightY(double value)
{
    getVisualizer()->moveRightY(value);
}
