#include "zqArenaVisualizer.h"

#include "zqColorUtil.h"

// Distances in laser units, speeds a step.
static constexpr float FenceRadius = 0.83f; ///< to the middle of a side
static constexpr float FenceTurn = 0.0015f;
static constexpr float ShipRadius = 0.05f;
static constexpr float ShotSpeed = 0.07f;
static constexpr float Detour = 0.012f; ///< past a hunter, from end to end of a line that burns it
static constexpr float HunterHaste = 0.00001f; ///< more speed with each step, so that every match ends
static constexpr float Push = 0.35f; ///< part of a shot's speed that hunters take over
static constexpr float HunterReach = 0.09f;
static constexpr size_t MostHunters = 7;

static constexpr unsigned FenceColor = 0x4000FF;
/// Of a shot after so many bounces; the last one spends it.
static constexpr std::array<unsigned, 4> ShotColors{0x0080FF, 0xFFFF00, 0xFF8000, 0xFF0000};

zqArenaVisualizer::zqArenaVisualizer()
    : zqOpenFieldEngine(tr("ARENA"), 1.0f / 30, 2)
{
    addSound(FireSound, "shoot");
    addSound(BounceSound, "arenabounce");
    addSound(HitSound, "arenahit");
    addSound(LostSound, "shexplosion");
}

void zqArenaVisualizer::startMatch()
{
    m_match = {};
    m_captions.interrupt().countDown(3, tr("BOUNCE TO HIT"));
}

void zqArenaVisualizer::step()
{
    turnFence();
    moveShip();
    for (Shot& shot : m_match.shots)
        moveShot(shot);
    removeDead(m_match.shots);
    removeDead(m_match.hunters);
    moveHunters();
}

/// From the middle of the field to that of a side.
zqVec2 zqArenaVisualizer::outward(int side) const
{
    const float angle = m_match.turn + zqMaths::TwoPi * float(side) / FenceSides;
    return polar(angle);
}

void zqArenaVisualizer::turnFence()
{
    m_match.turn += FenceTurn;
    for (float& glow : m_match.glow)
        glow = std::max(0.0f, glow - 0.08f);
}

void zqArenaVisualizer::moveShip()
{
    zqFieldShip& ship = m_match.ship;
    ship.steer(m_keys);
    for (int side = 0; side < FenceSides; ++side) {
        const float beyond = dot(ship.position, outward(side)) + ShipRadius - FenceRadius;
        ship.position -= outward(side) * std::max(0.0f, beyond);
    }
    if (!ship.fires(m_keys))
        return;
    m_match.shots.push_back({ship.position, ship.nose() * ShotSpeed, {ship.position}});
    m_soundEffects.play(FireSound);
}

void zqArenaVisualizer::moveShot(Shot& shot)
{
    if (shot.isSpent) {
        shot.trail -= ShotSpeed;
        shot.dead = shot.trail <= 0;
    } else {
        shot.position += shot.velocity;
        if (shot.bounces() == 0)
            pushHunters(shot);
        bounce(shot);
    }
    burnHunters(shot);
}

/// Back to the fence, where the shot meets them again as it bounces.
void zqArenaVisualizer::pushHunters(const Shot& shot)
{
    for (Hunter& hunter : m_match.hunters) {
        if (hunter.position.distance(shot.position) >= HunterReach)
            continue;
        hunter.velocity = shot.velocity * Push;
        addSparks(hunter.position, 2, 0.8f, 0.2f, {ShotColors[0]});
    }
}

void zqArenaVisualizer::bounce(Shot& shot)
{
    for (int side = 0; side < FenceSides; ++side) {
        const zqVec2 out = outward(side);
        const float beyond = dot(shot.position, out) - FenceRadius;
        const float speed = dot(shot.velocity, out);
        if (beyond < 0 || speed <= 0)
            continue;
        // In a corner it may run nearly along the second side: what it went too far is never more than its last step.
        const zqVec2 corner = shot.position - shot.velocity * std::min(1.0f, beyond / speed);
        m_match.glow[size_t(side)] = 1;
        shot.isSpent = shot.bounces() + 1 == ShotColors.size();
        if (shot.isSpent) {
            shot.position = corner;
            return;
        }
        shot.corners.push_back(corner);
        shot.velocity -= out * (2 * speed);
        shot.position -= out * (2 * beyond);
        m_soundEffects.play(BounceSound);
    }
}

std::vector<zqArenaVisualizer::Leg> zqArenaVisualizer::Shot::legs(const zqVec2& head) const
{
    std::vector<Leg> legs;
    zqVec2 from = head;
    float left = trail;
    for (size_t i = corners.size(); i-- > 0 && left > 0;) {
        const zqVec2 way = corners[i] - from;
        const zqVec2 to = from + way.normalize() * std::min(left, way.magnitude());
        legs.push_back({from, to, i});
        left -= way.magnitude();
        from = to;
    }
    return legs;
}

void zqArenaVisualizer::burnHunters(Shot& shot)
{
    for (const Leg& leg : shot.legs(shot.position)) {
        const auto isTouched = [&](const Hunter& hunter) {
            const float past = hunter.position.distance(leg.from) + hunter.position.distance(leg.to);
            return leg.bounces > 0 && past < leg.from.distance(leg.to) + Detour;
        };
        while (Hunter* hit = findAlive(m_match.hunters, isTouched)) {
            hit->dead = true;
            m_match.score += 10 * ++shot.hits;
            addSparks(hit->position, 14, 1.1f, 0.6f, {ShotColors[leg.bounces], 0xFF00C0});
            m_soundEffects.play(HitSound);
        }
    }
}

void zqArenaVisualizer::moveHunters()
{
    const std::optional<zqVec2> place = m_match.intruders.advance(m_match.ship.position);
    if (place && m_match.hunters.size() < MostHunters)
        m_match.hunters.push_back({*place, {}});

    m_match.hunterSpeed += HunterHaste;
    bool isCaught = false;
    for (Hunter& hunter : m_match.hunters) {
        const zqVec2 way = m_match.ship.position - hunter.position;
        hunter.velocity += (way.normalize() * m_match.hunterSpeed - hunter.velocity) * 0.06f;
        hunter.position += hunter.velocity;
        isCaught = isCaught || way.magnitude() < HunterReach;
    }
    if (isCaught)
        loseShip();
}

/// The next one begins in an empty field.
void zqArenaVisualizer::loseShip()
{
    burstShip(m_match.ship.position, LostSound, --m_match.lives);
    m_match.hunters.clear();
    m_match.shots.clear();
    m_match.ship = {};
}

void zqArenaVisualizer::drawField(float seconds)
{
    m_seconds += seconds;
    drawFence();
    for (const Shot& shot : m_match.shots)
        drawShot(shot);
    for (const Hunter& hunter : m_match.hunters)
        m_images.image("hunter").draw(m_renderer, {hunter.position + hunter.velocity * ahead(), 3 * m_seconds});
    const zqFieldShip& ship = m_match.ship;
    if (isShipThere())
        m_images.image("ship").draw(m_renderer, {ship.position + ship.velocity * ahead(), ship.angle});
}

/// Its sides light up where shots bounce.
void zqArenaVisualizer::drawFence()
{
    const float cornerRadius = FenceRadius / std::cos(zqMaths::Pi / FenceSides);
    m_renderer->begin(OL_LINESTRIP);
    for (int side = 0; side < FenceSides; ++side)
        for (const float end : {-0.5f, 0.5f}) {
            const float angle = m_match.turn + zqMaths::TwoPi * (float(side) + end) / FenceSides;
            m_renderer->vertex(cornerRadius * std::cos(angle), cornerRadius * std::sin(angle),
                zqColorUtil::mix(FenceColor, 0xFFFFFF, m_match.glow[size_t(side)]));
        }
    m_renderer->end();
}

/// One line, in the colour of each bounce.
void zqArenaVisualizer::drawShot(const Shot& shot)
{
    m_renderer->begin(OL_LINESTRIP);
    for (const Leg& leg : shot.legs(shot.isSpent ? shot.position : shot.position + shot.velocity * ahead()))
        for (const zqVec2& end : {leg.from, leg.to})
            m_renderer->vertex(end.x, end.y, ShotColors[leg.bounces]);
    m_renderer->end();
}
