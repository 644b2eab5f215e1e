#include "zqAbstractGameVisualizer.h"

#include "zqCore.h"
#include "zqMaths.h"
#include "zqRendererOpenlase.h"

#include <algorithm>
#include <cmath>

static constexpr float FireworkJitter = 0.2f * zqMaths::Pi;

zqAbstractGameVisualizer::Lock::Lock(zqAbstractGameVisualizer* game)
    : m_game(game)
{
    m_game->m_stateMutex.lock();
    ++m_game->m_lockDepth;
}

zqAbstractGameVisualizer::Lock::~Lock()
{
    std::vector<Change> changes;
    if (--m_game->m_lockDepth == 0)
        changes.swap(m_game->m_unsentChanges);
    m_game->m_stateMutex.unlock();

    for (const Change& change : changes) {
        if (change.isPlayingState)
            emit m_game->playingStateChanged(zqPlayingState(change.value));
        else
            emit m_game->stateChanged(zqGameState(change.value));
    }
}

zqAbstractGameVisualizer::zqAbstractGameVisualizer()
{
    // Under the names that the signals use, or they can't cross threads.
    qRegisterMetaType<zqGameState>("zqGameState");
    qRegisterMetaType<zqPlayingState>("zqPlayingState");
    m_isMusicAware = false;
    setPosition({1, 1});
}

zqAbstractGameVisualizer::~zqAbstractGameVisualizer() = default;

bool zqAbstractGameVisualizer::isMatchOn() const
{
    return m_state == ZqGameState::Playing && m_playingState == ZqGameState::InGame;
}

bool zqAbstractGameVisualizer::isLockedByCaller() const
{
    const QMutexLocker lock(&m_stateMutex);
    return m_lockDepth > 0 || zqVisualizer::isLockedByCaller();
}

void zqAbstractGameVisualizer::togglePlay()
{
    const Lock lock(this);
    if (isMatchOn()) {
        pauseMatch();
        return;
    }
    if (m_playingState == ZqGameState::GameOver)
        startAnew();
    onStateChange(ZqGameState::Playing);
    onGamePlay();
    setState(ZqGameState::Playing);
}

void zqAbstractGameVisualizer::pauseMatch()
{
    onStateChange(ZqGameState::Paused);
    onGamePause();
    setState(ZqGameState::Paused);
}

void zqAbstractGameVisualizer::reset()
{
    const Lock lock(this);
    if (isRunning()) {
        startAnew();
        return;
    }
    setState(ZqGameState::Ready);
    setPlayingState(ZqGameState::InGame);
}

void zqAbstractGameVisualizer::startAnew()
{
    m_effects.clear();
    m_soundEffects.dropHeld();
    onStateChange(ZqGameState::Ready);
    onGameReset();
    setState(ZqGameState::Ready);
    setPlayingState(ZqGameState::InGame);
}

void zqAbstractGameVisualizer::onShouldStart()
{
    const Lock lock(this);
    m_soundEffects.setShown(true);
    onGameShow();
    if (m_state != ZqGameState::Paused)
        startAnew();
}

void zqAbstractGameVisualizer::onShouldStop()
{
    const Lock lock(this);
    if (isMatchOn())
        pauseMatch();
    onGameHide();
    m_soundEffects.setShown(false);
}

void zqAbstractGameVisualizer::setGameOver()
{
    const Lock lock(this);
    setPlayingState(ZqGameState::GameOver);
}

void zqAbstractGameVisualizer::setState(zqGameState state)
{
    if (m_state.exchange(state) != state)
        m_unsentChanges.push_back({false, state});
    m_soundEffects.setHeard(isInPlay());
}

void zqAbstractGameVisualizer::setPlayingState(zqPlayingState state)
{
    if (m_playingState.exchange(state) != state)
        m_unsentChanges.push_back({true, state});
    m_soundEffects.setHeard(isInPlay());
}

void zqAbstractGameVisualizer::addSound(int id, const QString& name, float volume)
{
    const zqCore* core = zqCore::instance();
    if (!core)
        return;
    m_soundEffects.insert(id, core->resourceDir() + "/sound/" + name + ".wav");
    m_soundEffects[id]->setVolumeCoeff(volume);
}

void zqAbstractGameVisualizer::setSoundEnabled(bool enabled)
{
    const Lock lock(this);
    m_soundEffects.setSoundEnabled(enabled);
}

void zqAbstractGameVisualizer::draw()
{
    const Lock lock(this);
    if (!m_hasDrawnEffects)
        drawEffects();
    m_hasDrawnEffects = false;
}

void zqAbstractGameVisualizer::drawEffects()
{
    m_hasDrawnEffects = true;
    for (const auto& effect : m_effects) {
        effect->update(m_renderer->getLastFrameDeltaSeconds());
        effect->draw(m_renderer);
    }
    const auto isDead = [](const auto& effect) {
        return effect->isDead();
    };
    m_effects.erase(std::remove_if(m_effects.begin(), m_effects.end(), isDead), m_effects.end());
}

void zqAbstractGameVisualizer::addSparks(const zqVec2& position, int count, float speed, float seconds,
    const std::vector<unsigned>& colors, zqSparksEffect::Flight flight)
{
    const Lock lock(this);
    addEffect(std::make_unique<zqSparksEffect>(position, count, speed, seconds, colors, flight));
    int sparks = 0;
    for (size_t i = m_effects.size(); i-- > 0;) {
        const auto* burst = dynamic_cast<const zqSparksEffect*>(m_effects[i].get());
        if (burst && (sparks += burst->count()) > m_mostSparks)
            m_effects.erase(m_effects.begin() + long(i));
    }
}

void zqAbstractGameVisualizer::addArrival(const zqVec2& position, float seconds, const std::vector<unsigned>& colors)
{
    addEffect(std::make_unique<zqArrivalEffect>(position, seconds, colors));
}

void zqAbstractGameVisualizer::addExplosion(const zqVec2& position, unsigned color, float radius)
{
    addEffect(std::make_unique<zqExplosionEffect>(position, color, radius));
}

void zqAbstractGameVisualizer::addFireworks(const zqVec2& position, int count)
{
    for (int i = 0; i < count; ++i) {
        const float angle = zqMaths::TwoPi * i / std::max(1, count - 1);
        const float jitter = zqMaths::rndFloatBetween(-FireworkJitter, FireworkJitter);
        addEffect(std::make_unique<zqFireworkEffect>(position, angle + jitter));
    }
}

void zqAbstractGameVisualizer::addSparkle(const zqVec2& position)
{
    addEffect(std::make_unique<zqSparkleEffect>(position));
}

void zqAbstractGameVisualizer::addSmoke(const zqVec2& position)
{
    addEffect(std::make_unique<zqSmokeEffect>(position));
}

void zqAbstractGameVisualizer::addEffect(std::unique_ptr<zqGameObject> effect)
{
    const Lock lock(this);
    m_effects.push_back(std::move(effect));
}
