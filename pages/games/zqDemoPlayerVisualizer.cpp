#include "zqDemoPlayerVisualizer.h"

#include "zqAbstractGame.h"
#include "zqCore.h"
#include "zqRandomGenerator.h"
#include "zqVisualizationTask.h"

#include <QKeyEvent>

#include <algorithm>
#include <limits>

static constexpr int StepMs = 33;
static constexpr float StepSeconds = StepMs / 1000.0f;
static constexpr float TitleSeconds = 1;

zqDemoPlayerVisualizer::zqDemoPlayerVisualizer()
    : m_timer(this, StepMs, [this] { step(); })
{
}

void zqDemoPlayerVisualizer::init(const QList<zqAbstractGame*>& games, const zqDemoPlayerConfig& config)
{
    for (zqAbstractGame* game : games) {
        const zqDemoEntry entry = config.getDemoConfig(game->title());
        if (!entry.title.isEmpty())
            m_entries.push_back({game, entry.controls});
    }
    showEntry(0);
}

QStringList zqDemoPlayerVisualizer::titles() const
{
    QStringList titles;
    for (const Entry& entry : m_entries)
        titles.append(entry.game->title());
    return titles;
}

zqAbstractGameVisualizer* zqDemoPlayerVisualizer::engine() const
{
    return m_currentGame ? m_currentGame->getVisualizer() : nullptr;
}

int zqDemoPlayerVisualizer::targetFPS() const
{
    return engine() ? engine()->targetFPS() : zqAbstractGameVisualizer::targetFPS();
}

bool zqDemoPlayerVisualizer::is3d() const
{
    return engine() && engine()->is3d();
}

bool zqDemoPlayerVisualizer::isReady() const
{
    return !engine() || engine()->isReady();
}

void zqDemoPlayerVisualizer::prepare()
{
    if (engine())
        engine()->prepare();
}

void zqDemoPlayerVisualizer::draw()
{
    const Lock lock(this);
    m_title.advance(m_renderer->getLastFrameDeltaSeconds());
    // The title would lie across the game's own texts.
    if (!m_title.text().isEmpty())
        m_title.draw(m_renderer);
    else if (engine())
        engine()->visit();
}

void zqDemoPlayerVisualizer::onGameShow()
{
    if (!engine())
        return;
    m_currentGame->setSoundEnabled(isSoundEnabled());
    m_levelBefore = m_currentGame->get_levelIndex();
    // Queued, as games may end while they draw; by then another one may be on show.
    connect(
        engine(), &zqAbstractGameVisualizer::playingStateChanged, this,
        [this, index = m_index](zqPlayingState state) {
            if (isRunning() && index == m_index)
                onGameFinished(state);
        },
        Qt::QueuedConnection);
    engine()->setRenderer(m_renderer);
    engine()->reset();
    engine()->start();
    m_currentGame->play();
    m_timer.start();
}

void zqDemoPlayerVisualizer::onGameHide()
{
    m_timer.stop();
    if (!engine())
        return;
    releaseKeys(std::numeric_limits<float>::infinity());
    disconnect(engine(), &zqAbstractGameVisualizer::playingStateChanged, this, nullptr);
    engine()->stop();
    engine()->reset(); // the user doesn't want to go on with it
    m_currentGame->set_levelIndex(m_levelBefore);
    const Lock lock(engine());
    engine()->setLevelIndex(m_levelBefore); // the game may not have heard yet of one that was just reached
}

void zqDemoPlayerVisualizer::setSoundEnabled(bool enabled)
{
    zqAbstractGameVisualizer::setSoundEnabled(enabled);
    if (isRunning() && m_currentGame)
        m_currentGame->setSoundEnabled(enabled);
}

void zqDemoPlayerVisualizer::keyLeft(bool keyPress)
{
    if (keyPress)
        showOther(-1);
}

void zqDemoPlayerVisualizer::keyRight(bool keyPress)
{
    if (keyPress)
        showOther(1);
}

void zqDemoPlayerVisualizer::onGameFinished(zqPlayingState playingState)
{
    if (playingState == ZqGameState::GameOver)
        showOther(1);
}

void zqDemoPlayerVisualizer::showOther(int distance)
{
    if (const int count = int(m_entries.size()))
        showEntry((m_index + distance + count) % count);
}

void zqDemoPlayerVisualizer::showEntry(int index)
{
    if (index == m_index || index >= int(m_entries.size()))
        return;
    // The task stops the old game and starts the new one where neither is being drawn.
    zqVisualizationTask* task = isRunning() ? zqCore::instance()->task() : nullptr;
    if (task && task->getBaseVisualizer() != this)
        return; // it only runs on until the next page's picture is ready
    if (task)
        task->clearBase();
    else if (m_currentGame) // the demo may lie below a test pattern, and comes back without being prepared
        m_entries[size_t(index)].game->getVisualizer()->prepare();
    m_index = index;
    update_currentGame(m_entries[size_t(index)].game);
    if (task) {
        m_title.accompany().show(m_currentGame->title(), {}, TitleSeconds);
        task->setVisualizer(this, 0);
    }
}

void zqDemoPlayerVisualizer::step()
{
    m_elapsed += StepSeconds;
    if (m_elapsed > GameSeconds) {
        m_elapsed = 0; // also of the only game
        // Without this object's lock, which the step holds.
        QMetaObject::invokeMethod(
            this, [this] { showOther(1); }, Qt::QueuedConnection);
    }
    releaseKeys(StepSeconds);
    pressKeys();
}

void zqDemoPlayerVisualizer::sendKey(QEvent::Type type, int key) const
{
    QKeyEvent event(type, key, Qt::NoModifier);
    m_currentGame->eventFilter(m_currentGame, &event);
}

void zqDemoPlayerVisualizer::releaseKeys(float seconds)
{
    for (PressedKey& pressed : m_pressed)
        pressed.seconds -= seconds;
    const auto isHeld = [](const PressedKey& pressed) {
        return pressed.seconds > 0;
    };
    const auto firstFree = std::stable_partition(m_pressed.begin(), m_pressed.end(), isHeld);
    for (auto pressed = firstFree; pressed != m_pressed.end(); ++pressed)
        sendKey(QEvent::KeyRelease, pressed->key);
    m_pressed.erase(firstFree, m_pressed.end());
}

void zqDemoPlayerVisualizer::pressKeys()
{
    for (const zqDemoEntry::Control& control : m_entries[size_t(m_index)].controls) {
        const bool isPressed = std::any_of(m_pressed.begin(), m_pressed.end(),
            [&control](const PressedKey& pressed) { return pressed.key == control.key; });
        if (isPressed || zqRandomGenerator::instance()->rand01() >= control.probability)
            continue;
        m_pressed.push_back({control.key, holdSeconds(control)});
        sendKey(QEvent::KeyPress, control.key);
    }
}

float zqDemoPlayerVisualizer::holdSeconds(const zqDemoEntry::Control& control)
{
    if (control.duration == 0 || control.deviation <= 0)
        return control.duration;
    return std::normal_distribution<float>(control.duration, control.deviation)(m_random);
}
