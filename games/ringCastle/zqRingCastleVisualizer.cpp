#include "zqRingCastleVisualizer.h"

#include "zqColorUtil.h"
#include "zqDashes.h"

// Distances in laser units, speeds a step.
static constexpr float KeepRadius = 0.1f;
static constexpr float RaiderTurn = 0.011f; ///< they ride round the castle, into the line of fire
static constexpr float RaiderSize = 0.06f;
static constexpr float ShotSpeed = 0.07f;
static constexpr float FireSpeed = 0.045f;
static constexpr int ReloadSteps = 5;

static constexpr unsigned KeepColor = 0xFFFFFF;
static constexpr unsigned ShotColor = 0xFFFF00;
static constexpr unsigned FireColor = 0xFF2000;

static float wallRadius(size_t index)
{
    return 0.3f + 0.12f * float(index);
}

zqRingCastleVisualizer::zqRingCastleVisualizer()
    : zqArcadeEngine(tr("CASTLE"), 1.0f / 30, 2)
{
    m_captions.setHeight(0.2f);
    addSound(FireSound, "shoot");
    addSound(StoneSound, "castlestone");
    addSound(ClosedSound, "castleclosed");
    addSound(ThrowSound, "castlethrow");
    addSound(BreakSound, "castlebreak");
    addSound(KeepSound, "shexplosion");
}

bool zqRingCastleVisualizer::Wall::isClosed() const
{
    return std::all_of(stones.begin(), stones.end(), [](const Stone& stone) { return stone.stands(); });
}

float zqRingCastleVisualizer::Wall::placeAt(float angle) const
{
    const float turns = (angle - turn) / zqMaths::TwoPi;
    return std::min((turns - std::floor(turns)) * StonesInWall, StonesInWall - 0.001f);
}

float zqRingCastleVisualizer::Wall::angleOf(float place) const
{
    return turn + place * zqMaths::TwoPi / StonesInWall;
}

/// The first wall lacks a single stone: the first hit closes it, and all is said.
void zqRingCastleVisualizer::startMatch()
{
    m_match = {};
    Wall wall{wallRadius(0)};
    for (int i = 1; i < StonesInWall; ++i)
        wall.stones[size_t(i)].color = zqRainbow::Colors[size_t(i) * 2];
    m_match.walls.push_back(wall);
    m_captions.interrupt().countDown(3);
}

void zqRingCastleVisualizer::step()
{
    m_match.cannon.turn(m_keys.x());
    if (--m_match.reload <= 0 && m_keys.isHeld(Qt::Key_Space))
        fire();
    if (m_keys.take(Qt::Key_Up))
        throwWall();
    for (const float angle : m_match.raid.advance())
        m_match.raiders.push_back(
            {angle, zqRaid::edge(angle), pick(zqRainbow::Colors), m_match.raid.way() * RaiderTurn});

    moveShots();
    moveWalls();
    spreadFires();
    moveRaiders();
    removeDead(m_match.shots);
    removeDead(m_match.fires);
    removeDead(m_match.raiders);
}

void zqRingCastleVisualizer::fire()
{
    m_match.reload = ReloadSteps;
    m_match.shots.push_back({m_match.cannon.muzzle(), polar(m_match.cannon.angle(), ShotSpeed)});
    m_soundEffects.play(FireSound);
}

void zqRingCastleVisualizer::moveShots()
{
    for (Shot& shot : m_match.shots) {
        shot.position += shot.velocity;
        Raider* hit = findAlive(m_match.raiders, [&](const Raider& raider) {
            return polar(raider.angle, raider.distance).distance(shot.position) < 1.6f * RaiderSize;
        });
        shot.dead = hit || !zqMaths::isValidLaserPoint(shot.position);
        if (!hit)
            continue;
        hit->dead = true;
        m_match.score += 10;
        layStone(*hit);
    }
}

/// Into the innermost wall with a gap, where it is nearest. Walls that are all closed carry another one, up to a limit.
void zqRingCastleVisualizer::layStone(const Raider& raider)
{
    const zqVec2 from = polar(raider.angle, raider.distance);
    addSparks(from, 8, 0.8f, 0.4f, {raider.color});
    m_soundEffects.play(StoneSound);

    auto& walls = m_match.walls;
    const auto hasGap = [](const Wall& wall) {
        return std::any_of(wall.stones.begin(), wall.stones.end(), [](const Stone& stone) { return !stone.color; });
    };
    auto wall = std::find_if(walls.begin(), walls.end(), hasGap);
    if (wall == walls.end()) {
        if (walls.size() == MostWalls)
            return;
        wall = walls.insert(wall, Wall{wallRadius(walls.size())});
    }
    const int place = int(wall->placeAt(raider.angle));
    for (int i = 0; i < StonesInWall; ++i) { // 0, 1, -1, 2, -2 ... away
        const int away = i % 2 ? (i + 1) / 2 : -i / 2;
        Stone& stone = wall->stones[size_t((place + away + StonesInWall) % StonesInWall)];
        if (stone.color)
            continue;
        stone = {raider.color, from, 0};
        return;
    }
}

/// They turn against each other, and move up where one was thrown.
void zqRingCastleVisualizer::moveWalls()
{
    for (size_t i = 0; i < m_match.walls.size(); ++i) {
        Wall& wall = m_match.walls[i];
        wall.radius += (wallRadius(i) - wall.radius) * 0.2f;
        wall.turn += i % 2 ? -0.008f : 0.008f;
        wall.flash = std::max(0.0f, wall.flash - 0.06f);
        const bool wasClosed = wall.isClosed();
        for (Stone& stone : wall.stones)
            stone.flight = std::min(1.0f, stone.flight + 0.08f);
        if (wasClosed || !wall.isClosed())
            continue;
        wall.flash = 1;
        m_soundEffects.play(ClosedSound);
        if (!m_match.hasThrown)
            m_captions.accompany().show(tr("UP THROWS IT"), {}, 2);
    }
}

void zqRingCastleVisualizer::throwWall()
{
    auto& walls = m_match.walls;
    const auto outermost = std::find_if(walls.rbegin(), walls.rend(), [](const Wall& wall) { return wall.isClosed(); });
    if (outermost == walls.rend())
        return;
    m_match.fires.push_back({outermost->radius});
    walls.erase(std::next(outermost).base());
    m_match.hasThrown = true;
    m_soundEffects.play(ThrowSound);
}

/// Each raider that a ring of fire meets counts more than the one before.
void zqRingCastleVisualizer::spreadFires()
{
    for (Fire& fire : m_match.fires) {
        fire.radius += FireSpeed;
        fire.dead = fire.radius > 1.5f;
        for (Raider& raider : m_match.raiders) {
            if (raider.dead || std::fabs(raider.distance - fire.radius) > FireSpeed)
                continue;
            raider.dead = true;
            m_match.score += 10 * ++fire.burnt;
            addSparks(polar(raider.angle, raider.distance), 14, 1.2f, 0.6f, {FireColor, ShotColor});
            m_soundEffects.play(BreakSound);
        }
    }
}

void zqRingCastleVisualizer::moveRaiders()
{
    for (Raider& raider : m_match.raiders) {
        if (raider.dead)
            continue;
        raider.distance -= m_match.raiderSpeed();
        raider.angle += raider.turn;
        if (breaksStone(raider))
            raider.dead = true;
        else if (raider.distance < KeepRadius + RaiderSize)
            hitKeep(raider);
        if (!isInPlay())
            return;
    }
}

bool zqRingCastleVisualizer::breaksStone(const Raider& raider)
{
    for (Wall& wall : m_match.walls) {
        Stone& stone = wall.stones[size_t(wall.placeAt(raider.angle))];
        if (!stone.stands() || std::fabs(raider.distance - RaiderSize - wall.radius) > 1.5f * m_match.raiderSpeed())
            continue;
        addSparks(polar(raider.angle, wall.radius), 10, 0.7f, 0.5f, {stone.color, raider.color});
        m_soundEffects.play(BreakSound);
        stone = {};
        return true;
    }
    return false;
}

void zqRingCastleVisualizer::hitKeep(Raider& raider)
{
    raider.dead = true;
    shake(0.5f, 0.05f);
    addSparks({}, 30, 1.5f, 0.8f, {FireColor, ShotColor, KeepColor});
    m_soundEffects.play(KeepSound);
    if (--m_match.lives == 0)
        endMatch(tr("GAME OVER"));
}

void zqRingCastleVisualizer::drawField(float seconds)
{
    m_seconds += seconds;
    if (m_match.lives > 0) {
        // A corner for each life, and two more.
        m_renderer->drawCircle(0, 0, KeepRadius, KeepColor, m_seconds, m_match.lives + 2, 0, 0);
        m_match.cannon.draw(m_renderer, ahead(), ShotColor);
    }
    for (const Wall& wall : m_match.walls)
        drawWall(wall);
    for (const Fire& fire : m_match.fires)
        drawFire(fire);
    for (const Raider& raider : m_match.raiders)
        drawRaider(raider);
    drawFallingStones();
}

/// One stroke, dark where stones are missing. A closed wall shines in a running rainbow.
void zqRingCastleVisualizer::drawWall(const Wall& wall)
{
    constexpr int PointsInStone = 5;
    const bool isClosed = wall.isClosed();
    m_renderer->begin(OL_LINESTRIP);
    for (int i = 0; i < StonesInWall; ++i) {
        const Stone& stone = wall.stones[size_t(i)];
        for (int k = 0; k <= PointsInStone; ++k) {
            const float part = float(k) / PointsInStone;
            const float place = float(i) + (isClosed ? part : 0.06f + 0.88f * part);
            unsigned color = stone.stands() ? stone.color : 0;
            if (isClosed)
                color = zqColorUtil::mix(
                    zqColorUtil::colorForStep(place / StonesInWall, m_seconds), KeepColor, wall.flash);
            const zqVec2 point = polar(wall.angleOf(place), wall.radius);
            m_renderer->vertex(point.x, point.y, color);
        }
    }
    m_renderer->end();
}

/// They grow to their size on the way.
void zqRingCastleVisualizer::drawFallingStones()
{
    zqDashes dashes(m_renderer);
    for (const Shot& shot : m_match.shots) {
        const zqVec2 head = shot.position + shot.velocity * ahead();
        dashes.add(head - shot.velocity, head, ShotColor);
    }
    for (const Wall& wall : m_match.walls)
        for (int i = 0; i < StonesInWall; ++i) {
            const Stone& stone = wall.stones[size_t(i)];
            if (!stone.color || stone.stands())
                continue;
            const float angle = wall.angleOf(float(i) + 0.5f);
            const zqVec2 place = stone.from + (polar(angle, wall.radius) - stone.from) * stone.flight;
            const zqVec2 half = polar(angle + zqMaths::Pi * (0.5f + 2 * stone.flight), 0.04f + 0.05f * stone.flight);
            dashes.add(place - half, place + half, stone.color);
        }
}

void zqRingCastleVisualizer::drawFire(const Fire& fire)
{
    constexpr int Points = 96;
    constexpr int Flames = 12;
    m_renderer->begin(OL_LINESTRIP);
    for (int i = 0; i <= Points; ++i) {
        const float angle = zqMaths::TwoPi * float(i) / Points;
        const float flame = std::sin(Flames * angle + 20 * m_seconds);
        const zqVec2 point = polar(angle, fire.radius + FireSpeed * ahead() + 0.025f * flame);
        m_renderer->vertex(point.x, point.y, zqColorUtil::mix(FireColor, ShotColor, 0.5f + 0.5f * flame));
    }
    m_renderer->end();
}

/// An arrowhead towards the middle.
void zqRingCastleVisualizer::drawRaider(const Raider& raider)
{
    const float distance = raider.distance - m_match.raiderSpeed() * ahead();
    const zqVec2 middle = polar(raider.angle + raider.turn * ahead(), distance);
    m_renderer->begin(OL_LINESTRIP);
    for (const float side : {2.5f, 0.0f, -2.5f}) {
        const zqVec2 point = middle - polar(raider.angle + side, RaiderSize);
        m_renderer->vertex(point.x, point.y, raider.color);
    }
    m_renderer->end();
}
