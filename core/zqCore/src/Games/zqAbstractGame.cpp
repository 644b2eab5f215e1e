#include "zqAbstractGame.h"

#include "zqAbstractGameVisualizer.h"
#include "zqCore.h"
#include "zqVisualizationTask.h"

#include <QDebug>
#include <QKeyEvent>
#include <qqml.h>

#include <algorithm>
#include <utility>

using Lock = zqAbstractGameVisualizer::Lock;

static QStringList describe(const std::vector<zqGameKey>& keys)
{
    QStringList descriptions;
    for (const zqGameKey& key : keys)
        if (!key.name.isEmpty())
            descriptions << key.name << key.action;
    return descriptions;
}

zqAbstractGame::zqAbstractGame(const QString& id, const QString& title,
    std::unique_ptr<zqAbstractGameVisualizer> engine, const std::vector<zqGameKey>& keys, QObject* parent)
    : QObject(parent)
    , m_id(id)
    , m_title(title)
    , m_engine(std::move(engine))
    , m_keys(keys)
    , m_keyDescriptions(describe(keys))
    , m_gamepadCtrl(new zqGamepadCtrl(this, keys))
{
    connect(m_engine.get(), &zqAbstractGameVisualizer::stateChanged, this, &zqAbstractGame::stateChanged);
    connect(m_engine.get(), &zqAbstractGameVisualizer::playingStateChanged, this, &zqAbstractGame::playingStateChanged);
    connect(this, &zqAbstractGame::isActiveChanged, this, &zqAbstractGame::activate);
    connect(this, &zqAbstractGame::levelIndexChanged, this, [this](int index) {
        const Lock lock(m_engine.get());
        m_engine->setLevelIndex(index);
    });
}

zqAbstractGame::~zqAbstractGame() = default;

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
    const zqCore* core = zqCore::instance();
    if (m_isActive && core)
        core->task()->setVisualizer(m_engine.get(), 0);
}

/// Takes every key: while somebody plays, a slip of the finger must not reach the window's shortcuts.
bool zqAbstractGame::handleKeyEvent(QKeyEvent* event)
{
    const bool isPress = event->type() == QEvent::KeyPress;
    for (const zqGameKey& key : m_keys) {
        if (key.key == event->key() && key.press) {
            key.press(isPress);
            return true;
        }
    }
    const Lock lock(m_engine.get());
    m_engine->pressKey(event->key(), isPress);
    return true;
}

void zqAbstractGame::stepLevel(int step)
{
    if (const int count = m_levelList.size())
        set_levelIndex((m_levelIndex + step + count) % count);
}

bool zqAbstractGame::eventFilter(QObject* object, QEvent* event)
{
    if ((event->type() != QEvent::KeyPress && event->type() != QEvent::KeyRelease) || state() != ZqGameState::Playing)
        return QObject::eventFilter(object, event);
    auto* key = static_cast<QKeyEvent*>(event);
    if ((key->modifiers() & ~Qt::KeypadModifier) || !handleKeyEvent(key))
        return QObject::eventFilter(object, event);
    event->accept();
    return true;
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

void zqAbstractGame::moveX(double value)
{
    const Lock lock(m_engine.get());
    m_engine->moveX(value);
}

void zqAbstractGame::moveY(double value)
{
    const Lock lock(m_engine.get());
    m_engine->moveY(value);
}

void zqAbstractGame::moveRightX(double value)
{
    const Lock lock(m_engine.get());
    m_engine->moveRightX(value);
}

void zqAbstractGame::moveRightY(double value)
{
    const Lock lock(m_engine.get());
    m_engine->moveRightY(value);
}
