#include "zqGemMinerVisualizer.h"

#include "zqColorUtil.h"
#include "zqGameCamera.h"

static constexpr float Step = 1.0f / 60; ///< seconds
static constexpr int MatchSteps = 60 * 60;
static const zqVec2 World{4, 3};
static const zqVec2 ShipSize{0.12f, 0.18f};
static const zqVec2 ShipInPicture{0, -0.09f};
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
    : zqArcadeEngine(QString(), Step)
{
    addSound(GemSound, "gemminer/dpgem");
    addSound(MagnetSound, "gemminer/dppowerup");
    addSound(ExplosionSound, "gemminer/dpexplosion");
    addSound(ThrustSound, "gemminer/dpfly", 0.25f);
}

void zqGemMinerVisualizer::load()
{
    m_images.load(":/gemMiner/pictures.txt");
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
    greet();
}

void zqGemMinerVisualizer::greet()
{
    m_captions.accompany().show(tr("Collect the gems!"), {}, 1);
}

void zqGemMinerVisualizer::onGamePlay()
{
    if (state() == ZqGameState::Paused)
        greet();
}

void zqGemMinerVisualizer::step()
{
    m_match.turn = -m_keys.turn();
    m_match.isThrusting = m_keys.isHeld(Qt::Key_Up);
    m_soundEffects.hold(ThrustSound, m_match.isThrusting);
    moveOn();
    if (m_match.steps >= MatchSteps)
        return endMatch(tr("Finish! Score: %1").arg(m_match.score));
    takeGems();
    takeMagnet();
    leadMines();
    hitMine();
}

/// What goes on when the match is over, too.
void zqGemMinerVisualizer::moveOn()
{
    Match& match = m_match;
    ++match.steps;
    flyShip();
    for (Gem& gem : match.gems)
        gem.position = nearestPlace(gem.position, match.place, World);
    for (Mine& mine : match.mines)
        mine.position = nearestPlace(mine.position + mine.velocity * Step, match.place, World);
    match.magnet = nearestPlace(match.magnet, match.place, World);
    match.magnetSteps = std::max(match.magnetSteps - 1, 0);
}

void zqGemMinerVisualizer::flyShip()
{
    Match& match = m_match;
    match.ship.turn(match.turn, Step);
    match.ship.fly(match.isThrusting, Step);
    match.ship.heading = match.ship.angle;
    match.place += match.ship.velocity() * Step;

    if (match.steps % StepsPerWakePoint != 0)
        return;
    if (match.ship.speed > 0)
        match.wake.push_back(match.place);
    if (!match.wake.empty() && (match.ship.speed <= 0 || match.wake.size() > WakePoints))
        match.wake.pop_front();
}

void zqGemMinerVisualizer::takeGems()
{
    Match& match = m_match;
    while (match.gems.size() < Gems)
        match.gems.push_back({nearestPlace(anywhere(), match.place, World), anyWorth(), anySpin()});
    for (Gem& gem : match.gems) {
        const zqVec2 way = match.place - gem.position;
        if (touches(way, ShipSize, GemSize)) {
            gem.dead = true;
            match.score += gem.worth * PointsPerGem;
            addFireworks(ShipInPicture, 5);
            m_soundEffects.play(GemSound);
        } else if (match.magnetSteps > 0 && way.magnitude() <= MagnetReach) {
            gem.position += way.normalize() * (MagnetPull * Step);
        }
    }
    removeDead(match.gems);
}

/// Chasers turn towards a ship in their reach, and drift anywhere when it escapes.
void zqGemMinerVisualizer::leadMines()
{
    if (m_match.steps > m_match.chasers * StepsPerChaser)
        addChaser();
    for (Mine& mine : m_match.mines) {
        const zqVec2 way = m_match.place - mine.position;
        const bool wasChasing = mine.isChasing;
        mine.isChasing = mine.isChaser && way.magnitude() <= ChaserReach;
        if (mine.isChasing)
            mine.head(way.toRadians());
        else if (wasChasing)
            mine.head(randRange(0, zqMaths::TwoPi));
    }
}

/// It ends the match and bursts with the ship.
void zqGemMinerVisualizer::hitMine()
{
    std::vector<Mine>& mines = m_match.mines;
    const auto mine = std::find_if(mines.begin(), mines.end(),
        [this](const Mine& mine) { return touches(m_match.place - mine.position, {}, MineSize); });
    if (mine == mines.end())
        return;
    mines.erase(mine);
    m_match.isDestroyed = true;
    addExplosion(ShipInPicture, 0xFF7700, 0.2f);
    m_soundEffects.play(ExplosionSound);
    endMatch(tr("Score: %1").arg(m_match.score));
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
void zqGemMinerVisualizer::takeMagnet()
{
    Match& match = m_match;
    --match.untilMagnet;
    if (!isMagnetThere() || !touches(match.place - match.magnet, ShipSize, MagnetSize))
        return;
    match.isMagnetTaken = true;
    match.magnetSteps = MagnetSteps;
    m_soundEffects.play(MagnetSound);
}

void zqGemMinerVisualizer::drawField(float seconds)
{
    if (playingState() == ZqGameState::GameOver)
        for (m_match.sinceStep += seconds; m_match.sinceStep > Step / 2; m_match.sinceStep -= Step)
            moveOn();
    const zqVec2 ship = m_match.place + m_match.ship.velocity() * (Step * ahead());
    {
        const zqGameCamera camera(m_renderer, ship - ShipInPicture);
        if (m_match.steps > 0)
            drawWorld(ship);
        if (!m_match.isDestroyed)
            drawShip(ship);
    }
    drawBars();
}

void zqGemMinerVisualizer::drawWorld(const zqVec2& ship)
{
    const float seconds = (float(m_match.steps) + ahead()) * Step;
    m_match.stars.draw(m_renderer, ship - ShipInPicture, World);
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
    if (m_match.wake.size() > 1) {
        std::vector<zqVec2> wake(m_match.wake.begin(), m_match.wake.end());
        wake.push_back(ship);
        zqRainbow::drawLine(m_renderer, wake, -seconds, -1);
    }
    const float angle = m_match.ship.angle + m_match.ship.spin * Step * ahead();
    m_images.image("ship").draw(m_renderer, {ship, angle});
    if (m_match.isThrusting)
        drawFlame(m_renderer, ship - m_match.ship.nose() * (ShipSize.y / 2), m_match.ship.nose(), 0.6f * ShipSize.x,
            0.4f * ShipSize.y, 0xFFAA00, 2.0f / 3);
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
    draw(float(m_match.magnetSteps) / MagnetSteps, -0.94f, 0xAA00AA);
}
