#include "zqAbstractGameVisualizer.h"

#include "zqCore.h"
#include "zqMaths.h"
#include "zqRendererOpenlase.h"

#include <algorithm>
#include <cmath>

static constexpr float MessageHeight = 0.6f;
static constexpr float FireworkJitter = 0.2f * zqMaths::Pi;
static constexpr float HorizontalStep = 0.005f; ///< a line that climbs less counts as horizontal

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
    : m_countdownTimer(this, 1000, [this] { stepCountdown(); })
    , m_message(MessageHeight)
{
    // Under the names that the signals use, or they can't cross threads.
    qRegisterMetaType<zqGameState>("zqGameState");
    qRegisterMetaType<zqPlayingState>("zqPlayingState");
    m_isMusicAware = false;
    setPosition({1, 1});
}

zqAbstractGameVisualizer::~zqAbstractGameVisualizer() = default;

void zqAbstractGameVisualizer::togglePlay()
{
    if (m_state == ZqGameState::Playing)
        emit leavingPlay();

    const Lock lock(this);
    if (m_state == ZqGameState::Playing && m_playingState == ZqGameState::InGame) {
        onGamePause();
        setState(ZqGameState::Paused);
        return;
    }
    if (m_playingState == ZqGameState::GameOver)
        startAnew();
    onGamePlay();
    setState(ZqGameState::Playing);
}

void zqAbstractGameVisualizer::reset()
{
    if (m_state == ZqGameState::Playing)
        emit leavingPlay();

    const Lock lock(this);
    startAnew();
}

void zqAbstractGameVisualizer::startAnew()
{
    onGameReset();
    setState(ZqGameState::Ready);
    setPlayingState(ZqGameState::InGame);
}

void zqAbstractGameVisualizer::onShouldStart()
{
    const Lock lock(this);
    onGameShow();
    if (m_state != ZqGameState::Paused)
        startAnew();
}

void zqAbstractGameVisualizer::onShouldStop()
{
    if (m_state == ZqGameState::Playing)
        emit leavingPlay();

    const Lock lock(this);
    if (m_state == ZqGameState::Playing && m_playingState == ZqGameState::InGame) {
        onGamePause();
        setState(ZqGameState::Paused);
    }
    onGameHide();
    m_soundEffects.stopAll();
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
}

void zqAbstractGameVisualizer::setPlayingState(zqPlayingState state)
{
    if (m_playingState.exchange(state) != state)
        m_unsentChanges.push_back({true, state});
}

void zqAbstractGameVisualizer::addSound(int id, const QString& name)
{
    if (const zqCore* core = zqCore::instance())
        m_soundEffects.insert(id, core->resourceDir() + "/sound/" + name + ".wav");
}

void zqAbstractGameVisualizer::setSoundEnabled(bool enabled)
{
    const Lock lock(this);
    m_soundEffects.setSoundEnabled(enabled);
}

void zqAbstractGameVisualizer::setSoundLevel(int level)
{
    const Lock lock(this);
    m_soundEffects.setSoundLevel(level);
}

void zqAbstractGameVisualizer::nextLevel()
{
    stepLevel(1);
}

void zqAbstractGameVisualizer::previousLevel()
{
    stepLevel(-1);
}

void zqAbstractGameVisualizer::stepLevel(int step)
{
    const Lock lock(this);
    const int count = levelList().size();
    if (count > 0)
        setLevelIndex((levelIndex() + step + count) % count);
}

void zqAbstractGameVisualizer::startCountdown(int seconds)
{
    const Lock lock(this);
    m_countdown = seconds;
    if (seconds > 0)
        m_countdownTimer.start();
    else
        m_countdownTimer.stop();
    onCountdown(seconds);
}

void zqAbstractGameVisualizer::stopCountdown()
{
    m_countdownTimer.stop();
}

void zqAbstractGameVisualizer::stepCountdown()
{
    const int seconds = --m_countdown;
    if (seconds <= 0)
        m_countdownTimer.stop();
    onCountdown(seconds);
}

void zqAbstractGameVisualizer::draw()
{
    const Lock lock(this);
    const float seconds = m_renderer->getLastFrameDeltaSeconds();
    if (m_state == ZqGameState::Playing)
        m_playTime += seconds;
    drawEffects(seconds);
    drawMessage(seconds);
}

void zqAbstractGameVisualizer::drawEffects(float seconds)
{
    for (const auto& effect : m_effects) {
        effect->update(seconds);
        effect->draw(m_renderer);
    }
    const auto isDead = [](const auto& effect) {
        return effect->dead;
    };
    m_effects.erase(std::remove_if(m_effects.begin(), m_effects.end(), isDead), m_effects.end());
}

void zqAbstractGameVisualizer::drawMessage(float seconds)
{
    m_message.innerDraw(m_renderer);
    if (m_messageSeconds <= 0)
        return;
    m_messageSeconds -= seconds;
    if (m_messageSeconds <= 0)
        clearMessage();
}

void zqAbstractGameVisualizer::showMessage(const QString& text, float seconds)
{
    const Lock lock(this);
    m_message.setText(text);
    m_messageSeconds = seconds;
}

void zqAbstractGameVisualizer::clearMessage()
{
    showMessage({}, 0);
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

QList<zqAbstractGameVisualizer::Polyline> zqAbstractGameVisualizer::lineListToVertexShapes(
    const QList<zqVec2>& points, float tolerance)
{
    struct Segment
    {
        zqVec2 from, to;
    };
    std::vector<Segment> segments;
    for (int i = 0; i + 1 < points.size(); i += 2)
        segments.push_back({points[i], points[i + 1]});

    const auto meet = [tolerance](const zqVec2& a, const zqVec2& b) {
        return std::abs(a.x - b.x) < tolerance && std::abs(a.y - b.y) < tolerance;
    };

    QList<Polyline> shapes;
    while (!segments.empty()) {
        Polyline shape{segments.front().from, segments.front().to};
        segments.erase(segments.begin());
        for (;;) {
            const zqVec2 end = shape.last();
            const auto next = std::find_if(segments.begin(), segments.end(),
                [&](const Segment& segment) { return meet(segment.from, end) || meet(segment.to, end); });
            if (next == segments.end())
                break;
            shape.append(meet(next->from, end) ? next->to : next->from);
            segments.erase(next);
        }
        shapes.append(shape);
    }
    return shapes;
}

QList<zqAbstractGameVisualizer::Polyline> zqAbstractGameVisualizer::optimizeShapesToLaser(
    const QList<Polyline>& shapes, int n)
{
    const auto isHorizontal = [](const zqVec2& a, const zqVec2& b) {
        return std::abs(b.y - a.y) < HorizontalStep;
    };

    QList<Polyline> result;
    for (const Polyline& shape : shapes) {
        Polyline dwelling;
        for (int i = 0; i < shape.size(); ++i) {
            const bool isEnd = i == 0 || i == shape.size() - 1;
            const bool isCorner
                = !isEnd && isHorizontal(shape[i - 1], shape[i]) != isHorizontal(shape[i], shape[i + 1]);
            const int extra = isEnd ? (n + 1) / 2 : isCorner ? n : 0;
            for (int k = 0; k <= extra; ++k)
                dwelling.append(shape[i]);
        }
        result.append(dwelling);
    }
    return result;
}
