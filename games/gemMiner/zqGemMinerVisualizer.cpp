#include "zqGemMinerVisualizer.h"

#include "zqColorUtil.h"
#include "zqGameCamera.h"

static constexpr float Step = 1.0f / 60; ///< seconds
static constexpr int MatchSteps = 60 * 60;
static const zqVec2 World{4, 3};
static const zqVec2 ShipSize{0.12f, 0.18f};
static const zqVec2 ShipBelowMiddle{0, 0.09f}; ///< of the picture
static constexpr int Stars = 25;

static constexpr size_t Gems = 10;
static constexpr float GemSize = 0.06f;
static constexpr int PointsPerGem = 50;

static constexpr int Mines = 8;
static constexpr float MineSize = 0.08f;
static constexpr float MostDrift = 0.3f; ///< a second
static constexpr float ChaserSpeed = 0.5f;
static constexpr float ChaserReach = 1;
static constexpr size_t FirstChasers = 2;
static constexpr float ChaserStart = 1.9f; ///< from the ship, at least
static constexpr int StepsPerChaser = 5 * 60;

static constexpr float MagnetSize = 0.1f;
static constexpr int LatestMagnet = 30 * 60;
static constexpr int MagnetSteps = 12 * 60;
static constexpr float MagnetReach = 0.5f;
static constexpr float MagnetPull = 1.2f; ///< a second

static constexpr int StepsPerWakePoint = 2;
static constexpr size_t WakePoints = 24;

/// Where the wake and the flame begin.
static zqVec2 tailOf(const zqThrustShip& ship, const zqVec2& place)
{
    return place - ship.nose() * (ShipSize.y / 2);
}

static zqVec2 anywhere()
{
    return {randRange(-World.x / 2, World.x / 2), randRange(-World.y / 2, World.y / 2)};
}

static float anySpin()
{
    return randRange(-2 * zqMaths::TwoPi, 2 * zqMaths::TwoPi);
}

static int anyWorth()
{
    const float chance = randRange(0, 1);
    return chance < 0.05f ? 20 : chance < 0.2f ? 5 : 1;
}

/// Whether the boxes of two things around their middles meet.
static bool touches(const zqVec2& way, const zqVec2& oneSize, float otherSize)
{
    return std::abs(way.x) < (oneSize.x + otherSize) / 2 && std::abs(way.y) < (oneSize.y + otherSize) / 2;
}

void zqGemMinerVisualizer::Mine::head(float angle)
{
    velocity = polar(angle, speed);
}

zqGemMinerVisualizer::zqGemMinerVisualizer()
    : zqArcadeEngine(tr("DEZ UDAVO"), Step)
{
    addSound(GemSound, "gemminer/dpgem");
    addSound(MagnetSound, "gemminer/dppowerup");
    addSound(ExplosionSound, "gemminer/dpexplosion");
    addSound(ThrustSound, "gemminer/dpfly", 0.25f);
}

void zqGemMinerVisualizer::load()
{
    m_images.load(":/gemMiner/pictures.txt");
    m_captions.setHeight(0.75f);
}

QString zqGemMinerVisualizer::scoreText() const
{
    return m_match.steps > 0 ? tr("Score: %1").arg(m_match.score) : QString();
}

void zqGemMinerVisualizer::startMatch()
{
    m_match = {};
    m_match.ship.angle = zqMaths::Pi / 2;
    m_match.stars = zqStarField(Stars, {0, 0, World.x, World.y});
    while (m_match.mines.size() < Mines) {
        Mine mine;
        mine.position = anywhere();
        mine.speed = randRange(0, MostDrift);
        mine.spin = anySpin();
        mine.head(randRange(0, zqMaths::TwoPi));
        // The first ones will be chasers: nobody shall meet them before he has found the thrust.
        if (mine.position.magnitude() >= (m_match.mines.size() < FirstChasers ? ChaserStart : ChaserReach))
            m_match.mines.push_back(mine);
    }
    for (size_t i = 0; i < FirstChasers; ++i)
        addChaser();
    m_match.magnet = anywhere();
    m_match.untilMagnet = int(randRange(0, LatestMagnet));
    m_captions.accompany().show(tr("Collect the gems!"), {}, 1);
}

void zqGemMinerVisualizer::step()
{
    if (++m_match.steps >= MatchSteps)
        return endMatch(tr("Finish!"));
    flyShip();
    moveGems();
    moveMagnet();
    moveMines();
}

void zqGemMinerVisualizer::flyShip()
{
    Match& match = m_match;
    match.isThrusting = m_keys.isHeld(Qt::Key_Up);
    m_soundEffects.hold(ThrustSound, match.isThrusting);
    match.ship.turn(-m_keys.turn(), Step);
    match.ship.fly(match.isThrusting, Step);
    match.ship.heading = match.ship.angle;
    match.place += match.ship.velocity() * Step;

    if (match.steps % StepsPerWakePoint != 0)
        return;
    if (match.ship.speed > 0)
        match.wake.push_back(tailOf(match.ship, match.place));
    if (!match.wake.empty() && (match.ship.speed <= 0 || match.wake.size() > WakePoints))
        match.wake.pop_front();
}

void zqGemMinerVisualizer::moveGems()
{
    Match& match = m_match;
    while (match.gems.size() < Gems)
        match.gems.push_back({anywhere(), anyWorth(), anySpin()});
    for (Gem& gem : match.gems) {
        gem.position = nearestPlace(gem.position, match.place, World);
        const zqVec2 way = match.place - gem.position;
        if (touches(way, ShipSize, GemSize)) {
            gem.dead = true;
            match.score += gem.worth * PointsPerGem;
            addFireworks(match.place, 5);
            m_soundEffects.play(GemSound);
        } else if (match.magnetSteps > 0 && way.magnitude() <= MagnetReach) {
            gem.position += way.normalize() * (MagnetPull * Step);
        }
    }
    removeDead(match.gems);
}

/// Chasers turn towards a ship in their reach, and drift anywhere when it escapes.
void zqGemMinerVisualizer::moveMines()
{
    Match& match = m_match;
    if (match.steps > match.chasers * StepsPerChaser)
        addChaser();
    for (Mine& mine : match.mines) {
        mine.position = nearestPlace(mine.position + mine.velocity * Step, match.place, World);
        const zqVec2 way = match.place - mine.position;
        const bool wasChasing = mine.isChasing;
        mine.isChasing = mine.isChaser && way.magnitude() <= ChaserReach;
        if (mine.isChasing)
            mine.head(way.toRadians());
        else if (wasChasing)
            mine.head(randRange(0, zqMaths::TwoPi));
        if (touches(way, {}, MineSize))
            return destroyShip();
    }
}

void zqGemMinerVisualizer::addChaser()
{
    for (Mine& mine : m_match.mines)
        if (!mine.isChaser) {
            mine.isChaser = true;
            mine.speed = ChaserSpeed;
            ++m_match.chasers;
            return;
        }
}

/// Comes once, and pulls gems for a while.
void zqGemMinerVisualizer::moveMagnet()
{
    Match& match = m_match;
    match.magnetSteps = std::max(match.magnetSteps - 1, 0);
    match.magnet = nearestPlace(match.magnet, match.place, World);
    --match.untilMagnet;
    if (!isMagnetThere() || !touches(match.place - match.magnet, ShipSize, MagnetSize))
        return;
    match.isMagnetTaken = true;
    match.magnetSteps = MagnetSteps;
    m_soundEffects.play(MagnetSound);
}

void zqGemMinerVisualizer::destroyShip()
{
    m_match.isDestroyed = true;
    addExplosion(m_match.place, 0xFF7700, 0.2f);
    m_soundEffects.play(ExplosionSound);
    endMatch({});
}

void zqGemMinerVisualizer::drawField(float)
{
    const zqVec2 ship = m_match.place + m_match.ship.velocity() * (Step * ahead());
    {
        const zqGameCamera camera(m_renderer, ship + ShipBelowMiddle);
        drawWorld(ship);
        if (!m_match.isDestroyed)
            drawShip(ship);
        drawEffects();
    }
    drawBars();
}

void zqGemMinerVisualizer::drawWorld(const zqVec2& ship)
{
    const float seconds = (float(m_match.steps) + ahead()) * Step;
    m_match.stars.draw(m_renderer, ship + ShipBelowMiddle, World);
    for (const Gem& gem : m_match.gems) {
        const unsigned color = gem.worth == 20 ? 0xFFFF00 : gem.worth == 5 ? 0x00FF77 : 0xFF00FF;
        m_images.image("gem").draw(m_renderer, {gem.position, gem.spin * seconds}, color);
    }
    for (const Mine& mine : m_match.mines)
        m_images.image("mine").draw(m_renderer, {mine.position + mine.velocity * (Step * ahead()), mine.spin * seconds},
            mine.isChaser ? 0xFF1100 : 0xFF6600);
    if (isMagnetThere()) {
        m_images.image("magnet").draw(m_renderer, {m_match.magnet});
        m_renderer->drawCircle(m_match.magnet.x, m_match.magnet.y, MagnetSize, zqColorUtil::colorForStep(seconds, 0));
    }
}

/// With the rainbow that it leaves behind, and the reach of its magnet.
void zqGemMinerVisualizer::drawShip(const zqVec2& ship)
{
    const float seconds = float(m_match.steps) * Step;
    const zqVec2 tail = tailOf(m_match.ship, ship);
    if (m_match.wake.size() > 1) {
        std::vector<zqVec2> wake(m_match.wake.begin(), m_match.wake.end());
        wake.push_back(tail);
        zqRainbow::drawLine(m_renderer, wake, -seconds, -1);
    }
    const float angle = m_match.ship.angle + m_match.ship.spin * Step * ahead();
    m_images.image("ship").draw(m_renderer, {ship, angle});
    if (m_match.isThrusting)
        drawFlame(m_renderer, tail, m_match.ship.nose(), 0.06f, 0.08f);
    if (m_match.magnetSteps > 0)
        m_renderer->drawCircle(ship.x, ship.y, MagnetReach, 0xFFFFFF);
}

/// The time that is left, and that of the magnet.
void zqGemMinerVisualizer::drawBars()
{
    const auto draw = [this](float part, float height, unsigned color) {
        if (part > 0)
            m_renderer->line(-1, height, 2 * part - 1, height, color);
    };
    draw(1 - float(m_match.steps) / MatchSteps, -0.98f, 0x00FF00);
    draw(float(m_match.magnetSteps) / MagnetSteps, -0.94f, 0xFF00FF);
}
