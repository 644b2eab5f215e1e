#include "zqMoonLanderVisualizer.h"

#include "zqColorUtil.h"
#include "zqGameCamera.h"

static constexpr float Step = 1.0f / 60;
static constexpr float Upright = zqMaths::Pi / 2;
static constexpr float Size = 0.15f; ///< of the lander
static constexpr float EnemySize = 0.14f;
static constexpr zqVec2 PlaceInPicture{0.075f, 0.075f}; ///< of the lander's middle

// A second
static constexpr float Gravity = 0.1f;
static constexpr float Thrust = 0.6f;
static constexpr float TopSpeed = 1.2f; ///< under thrust
static constexpr zqThrustShip::Swing Swing{zqMaths::Pi, 4 * zqMaths::Pi, 8 * zqMaths::Pi};

static constexpr float SoftSpeed = 0.4f;
static constexpr float SoftTilt = zqMaths::Pi / 8;

static constexpr float DustHeight = 0.3f;
static constexpr int StepsBetweenDust = 6;

static constexpr unsigned PadColor = 0x00FF00;
static constexpr unsigned FlameColor = 0x33FFCC;

zqMoonLanderVisualizer::zqMoonLanderVisualizer()
    : zqArcadeEngine(QString(), Step)
{
    addSound(EngineSound, "moonlander/llfly");
    addSound(CrashSound, "moonlander/llexplosion");
    addSound(LandingSound, "moonlander/llwin");
}

void zqMoonLanderVisualizer::load()
{
    m_images.load(":/moonLander/pictures.txt");
    m_captions.setHeights(0.6f, 0.412f); // the lander hangs between them
}

QString zqMoonLanderVisualizer::scoreText() const
{
    return m_match.level + m_match.steps > 0 ? tr("Score: %1").arg(int(m_match.score)) : QString();
}

void zqMoonLanderVisualizer::startMatch()
{
    beginLevel(0, 0);
}

void zqMoonLanderVisualizer::beginLevel(int level, float score)
{
    m_match = {};
    m_match.level = level;
    m_match.score = score;
    m_match.world = zqMoonLanderWorld(level);
    m_match.ship.angle = Upright;
    m_captions.interrupt().show(tr("Get ready!"), {}, 2);
}

void zqMoonLanderVisualizer::step()
{
    ++m_match.steps;
    fly();
    if (meetsEnemy())
        return crash();
    if (clearance() <= 0)
        return touchDown();
    blowDust();
}

void zqMoonLanderVisualizer::fly()
{
    Match& match = m_match;
    match.place += match.velocity * Step;
    match.place.x = zqMaths::periodIntervalKeeper(match.place.x, -match.world.width() / 2, match.world.width() / 2);
    if (match.place.y > zqMoonLanderWorld::Height / 2) {
        match.place.y = zqMoonLanderWorld::Height / 2;
        match.velocity.y = 0;
    }

    const bool isLeftStronger = m_keys.turn() == 0 && m_keys.isHeld(Qt::Key_Left);
    match.ship.turn(isLeftStronger ? 1 : -m_keys.turn(), Step, Swing);
    match.velocity.y -= Gravity * Step;
    m_soundEffects.hold(EngineSound, m_keys.isHeld(Qt::Key_Up));
    if (isThrusting()) {
        match.velocity += match.ship.nose() * (Thrust * Step);
        match.velocity *= std::min(TopSpeed / std::max(match.velocity.magnitude(), TopSpeed), 1.0f);
    }
    // From the second level on it leaks, whether the engine runs or not.
    const float leak = 0.04f * float(std::min(match.level, 3)) / 3 + 0.01f * float(std::max(match.level - 4, 0));
    match.fuel = std::max(match.fuel - leak * Step, 0.0f);
}

bool zqMoonLanderVisualizer::meetsEnemy() const
{
    const std::vector<zqVec2>& enemies = m_match.world.enemies();
    return std::any_of(enemies.begin(), enemies.end(), [this](const zqVec2& enemy) {
        const zqVec2 offset = nearestPlace(enemy, m_match.place, {m_match.world.width(), 0}) - m_match.place;
        return std::max(std::abs(offset.x), std::abs(offset.y)) < (Size + EnemySize) / 2;
    });
}

float zqMoonLanderVisualizer::clearance() const
{
    float floor = m_match.world.floorAt(m_match.place.x);
    for (const float side : {-Size / 2, Size / 2})
        floor = std::max(floor, m_match.world.floorAt(m_match.place.x + side));
    return m_match.place.y - Size / 2 - floor;
}

/// Where the flame meets the ground.
void zqMoonLanderVisualizer::blowDust()
{
    if (!isThrusting() || clearance() > DustHeight || m_match.steps % StepsBetweenDust != 0)
        return;
    const float x = m_match.place.x - 0.2f * m_match.ship.nose().x + randRange(-0.04f, 0.04f);
    addSmoke({x, m_match.world.floorAt(x)});
}

void zqMoonLanderVisualizer::touchDown()
{
    Match& match = m_match;
    const bool isUpright = match.ship.nose().y >= std::cos(SoftTilt);
    if (!match.world.isPad(match.place.x) || !isUpright || match.velocity.magnitude() > SoftSpeed)
        return crash();

    match.place.y -= clearance();
    match.velocity = {};
    match.ship = {};
    match.ship.angle = Upright;
    match.score += match.fuel * 1000;
    m_soundEffects.hold(EngineSound, false);
    m_soundEffects.play(LandingSound);
    m_captions.interrupt().show(scoreText(), {}, 2).then([this] { beginLevel(m_match.level + 1, m_match.score); });
}

void zqMoonLanderVisualizer::crash()
{
    m_match.isCrashed = true;
    m_soundEffects.play(CrashSound);
    addExplosion(m_match.place, 0xFF7700, 0.2f);
    endMatch(tr("Game over!"));
}

void zqMoonLanderVisualizer::drawField(float)
{
    const zqMoonLanderWorld& world = m_match.world;
    const zqVec2 worldSize(world.width(), 0);
    const zqVec2 place = m_match.place + m_match.velocity * (Step * ahead());
    const zqVec2 middle = place - PlaceInPicture;
    const zqGameCamera camera(m_renderer, middle);
    if (!m_match.isCrashed)
        drawLander(place);
    if (state() == ZqGameState::Ready)
        return;
    drawGround(middle.x - 1, middle.x + 1);
    for (const zqVec2& enemy : world.enemies())
        m_images.image("enemy").draw(m_renderer, {nearestPlace(enemy, middle, worldSize)});
    world.stars().draw(m_renderer, middle, worldSize);
    drawEffects();
}

/// The flame has three tips, which grow shorter with the fuel.
void zqMoonLanderVisualizer::drawLander(const zqVec2& place)
{
    const zqThrustShip& ship = m_match.ship;
    m_images.image("lander").draw(m_renderer, {place, ship.angle + ship.spin * Step * ahead()});
    if (!isInPlay() || !isThrusting())
        return;
    const zqVec2 tail = place - ship.nose() * (Size / 2);
    drawFlame(m_renderer, tail, ship.nose(), 0.6f * Size, 0.2f * m_match.fuel, FlameColor);
}

/// As one stroke, whose pieces have the colour of their right end.
void zqMoonLanderVisualizer::drawGround(float left, float right)
{
    constexpr float Distance = zqMoonLanderWorld::PointDistance;
    const zqMoonLanderWorld& world = m_match.world;
    const unsigned rock
        = zqColorUtil::colorForStep(0.4f + 0.02f * std::cos(4 * zqMaths::TwoPi * m_match.place.x / world.width()), 0);
    const auto add = [&](float x, float from) {
        m_renderer->vertex(x, world.floorAt(x), world.isPad((from + x) / 2) ? PadColor : rock);
    };
    m_renderer->begin(OL_LINESTRIP);
    add(left, left);
    float last = left;
    for (int i = int(std::floor(left / Distance)) + 1; float(i) * Distance < right; ++i) {
        add(float(i) * Distance, last);
        last = float(i) * Distance;
    }
    add(right, last);
    m_renderer->end();
}
