#include "zqStarShipVisualizer.h"

#include "zqColorUtil.h"
#include "zqDashes.h"

// Distances in laser units, speeds a step.
static constexpr float FieldRadius = 0.88f;
static constexpr float ShotSpeed = 0.06f;
static constexpr int ShotSteps = 14;
static constexpr float HitReach = 0.12f;
static constexpr float RaiderReach = 0.085f;
static constexpr float RaiderHaste = 0.000005f; ///< what their speed gains
static constexpr size_t MostRaiders = 7;
static constexpr size_t TrailSteps = 24;
static constexpr size_t SplitSteps = 45; ///< from the player's ship to the way that is repeated

static constexpr unsigned ShipColor = 0xFFFFFF;
/// Of the ships that joined.
static constexpr std::array<unsigned, 5> FleetColors{0x00FFFF, 0x00FF00, 0xFFFF00, 0xFF8000, 0x4060FF};
static constexpr unsigned RaiderColor = 0xFF0060;

zqStarShipVisualizer::zqStarShipVisualizer()
    : zqOpenFieldEngine(tr("VEZIZAZI RODAZE"), 1.0f / 30, 2)
{
    addSound(FireSound, "shoot");
    addSound(JoinSound, "starshipjoin");
    addSound(HitSound, "starshiphit");
    addSound(LostSound, "shexplosion");
}

void zqStarShipVisualizer::startMatch()
{
    m_match = {};
    m_captions.interrupt().countDown(3, tr("SHOOT THEM ALL"));
}

void zqStarShipVisualizer::step()
{
    moveShip();
    for (size_t i = 0; i < m_match.fleet.size(); ++i)
        fire(m_match.fleet[i][m_match.now], FleetColors[i]);
    moveShots();
    moveRaiders();
}

void zqStarShipVisualizer::moveShip()
{
    zqFieldShip& ship = m_match.ship;
    ship.steer(m_keys);
    if (ship.position.magnitude() > FieldRadius)
        ship.position = ship.position.normalize() * FieldRadius;

    m_match.now = (m_match.now + 1) % LapSteps;
    if (m_match.now == 0)
        growFleet();
    Moment& moment = m_match.lap[m_match.now];
    moment = {ship.position, ship.angle, ship.fires(m_keys)};
    fire(moment, ShipColor);
    if (moment.fires)
        m_soundEffects.play(FireSound);
}

/// The new ship begins where the player is, so that its lap closes without a leap.
void zqStarShipVisualizer::growFleet()
{
    Lap lap = m_match.lap;
    const zqVec2 start = lap.back().position;
    for (size_t i = 0; i < SplitSteps; ++i)
        lap[i].position = start + (lap[i].position - start) * (float(i) / SplitSteps);

    if (m_match.fleet.empty())
        m_captions.accompany().show(tr("YOU"), tr("10 SECONDS AGO"), 2);
    if (m_match.fleet.size() == FleetColors.size())
        m_match.fleet.erase(m_match.fleet.begin());
    m_match.fleet.push_back(lap);
    addSparks(start, 16, 0.8f, 0.6f, {FleetColors[m_match.fleet.size() - 1]});
    m_soundEffects.play(JoinSound);
}

void zqStarShipVisualizer::fire(const Moment& moment, unsigned color)
{
    if (moment.fires)
        m_match.shots.push_back({moment.position, polar(moment.angle, ShotSpeed), color});
}

void zqStarShipVisualizer::moveShots()
{
    for (Shot& shot : m_match.shots) {
        shot.position += shot.velocity;
        shot.dead = ++shot.steps > ShotSteps || shot.position.magnitude() > 1;
        Raider* hit = findAlive(
            m_match.raiders, [&](const Raider& raider) { return raider.position.distance(shot.position) < HitReach; });
        if (!hit)
            continue;
        hit->dead = shot.dead = true;
        m_match.score += 10;
        addSparks(hit->position, 14, 1.1f, 0.6f, {shot.color, RaiderColor});
        m_soundEffects.play(HitSound);
    }
    removeDead(m_match.shots);
    removeDead(m_match.raiders);
}

void zqStarShipVisualizer::moveRaiders()
{
    const std::optional<zqVec2> place = m_match.intruders.advance(m_match.ship.position);
    if (place && m_match.raiders.size() < MostRaiders)
        m_match.raiders.push_back({*place, {}});

    m_match.raiderSpeed += RaiderHaste;
    bool isCaught = false;
    for (Raider& raider : m_match.raiders) {
        const zqVec2 way = m_match.ship.position - raider.position;
        raider.velocity += (way.normalize() * m_match.raiderSpeed - raider.velocity) * 0.06f;
        raider.position += raider.velocity;
        isCaught = isCaught || way.magnitude() < RaiderReach;
    }
    if (isCaught)
        loseShip();
}

/// The next one goes on from the same place, and the fleet stays.
void zqStarShipVisualizer::loseShip()
{
    burstShip(m_match.ship.position, LostSound, --m_match.lives);
    m_match.raiders.clear();
    m_match.shots.clear();
    m_match.ship.velocity = {};
}

void zqStarShipVisualizer::drawField(float seconds)
{
    m_seconds += seconds;
    if (isShipThere())
        drawFleet();
    for (const Raider& raider : m_match.raiders)
        drawRaider(raider);
    zqDashes dashes(m_renderer);
    for (const Shot& shot : m_match.shots) {
        const zqVec2 head = shot.position + shot.velocity * ahead();
        dashes.add(head - shot.velocity, head, shot.color);
    }
}

void zqStarShipVisualizer::drawFleet()
{
    for (size_t i = 0; i < m_match.fleet.size(); ++i) {
        const Lap& lap = m_match.fleet[i];
        const zqVec2 position = lap[m_match.now].position;
        const zqVec2 next = lap[(m_match.now + 1) % LapSteps].position;
        drawShip(lap, position + (next - position) * ahead(), FleetColors[i]);
    }
    drawShip(m_match.lap, m_match.ship.position + m_match.ship.velocity * ahead(), ShipColor);
}

/// A dart and the way that it came, in one stroke.
void zqStarShipVisualizer::drawShip(const Lap& lap, const zqVec2& position, unsigned color)
{
    static constexpr std::array<std::array<float, 2>, 5> Dart{
        {{-0.025f, 0}, {-0.055f, 0.045f}, {0.075f, 0}, {-0.055f, -0.045f}, {-0.025f, 0}}};
    m_renderer->begin(OL_LINESTRIP);
    for (const auto& [x, y] : Dart) {
        zqVec2 corner(x, y);
        corner.rotate(lap[m_match.now].angle);
        m_renderer->vertex(position.x + corner.x, position.y + corner.y, color);
    }
    for (size_t back = 3; back <= TrailSteps; back += 3) {
        const zqVec2& past = lap[(m_match.now + LapSteps - back) % LapSteps].position;
        m_renderer->vertex(past.x, past.y, zqColorUtil::mix(color, 0, float(back) / TrailSteps));
    }
    m_renderer->end();
}

void zqStarShipVisualizer::drawRaider(const Raider& raider)
{
    const zqVec2 middle = raider.position + raider.velocity * ahead();
    m_renderer->begin(OL_LINESTRIP);
    for (int i = 0; i <= 3; ++i) {
        zqVec2 corner(0.06f, 0);
        corner.rotate(3 * m_seconds + zqMaths::TwoPi * float(i) / 3);
        m_renderer->vertex(middle.x + corner.x, middle.y + corner.y, RaiderColor);
    }
    m_renderer->end();
}
