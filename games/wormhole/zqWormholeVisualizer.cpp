#include "zqWormholeVisualizer.h"

#include "zqDashes.h"

static constexpr float StepSeconds = 1.0f / 60;
static constexpr float TurnSpeed = 2.8f; ///< of the ship round the tube, radians a second
static constexpr float ShotSpeed = 16; ///< rings a second
static constexpr float ShotReach = 0.3f; ///< to either side, radians
static constexpr float ShipReach = 0.22f;
static constexpr int SafeSteps = 90;
static constexpr int RingsPerIronMine = 8; ///< one less in each level
static constexpr int FewestRingsPerIronMine = 3;
static constexpr unsigned IronColor = 0xFF0000;
static constexpr float MinesSeen = 5.5f; ///< from this depth on
static constexpr int Wires = 8;
static constexpr float WireReach = zqMaths::Pi / Wires; ///< a shot hits a whole sphere anywhere
static constexpr float SphereStop = 5; ///< from this depth on, the sphere only creeps nearer
static constexpr float SphereTouch = 0.8f;

static bool isNear(float a, float b, float reach)
{
    return std::abs(std::remainder(a - b, zqMaths::TwoPi)) < reach;
}

/// As zqTube counts angles: 0 is the foot.
static zqVec2 direction(float angle)
{
    return {std::sin(angle), -std::cos(angle)};
}

/// Where the line from the middle meets the side between two corners.
float zqWormholeVisualizer::Ring::radius(float angle) const
{
    const zqVec2 way = direction(angle);
    for (size_t i = 0; i < corners.size(); ++i) {
        const zqVec2& from = corners[i];
        const zqVec2& to = corners[(i + 1) % corners.size()];
        if (cross(from, way) >= 0 && cross(way, to) > 0)
            return cross(from, to) / cross(way, to - from);
    }
    return 1;
}

float zqWormholeVisualizer::Match::speed() const
{
    return std::min(3.0f + 0.4f * float(level), 6.0f);
}

zqWormholeVisualizer::zqWormholeVisualizer()
    : zqArcadeEngine(tr("GEOSPHERE"), StepSeconds, 2)
{
    addSound(Fire, "wormhole/fire");
    addSound(Burst, "astexplodes");
    addSound(Wire, "wormhole/wire");
    addSound(Open, "wormhole/open");
    addSound(Crash, "shexplosion");
}

void zqWormholeVisualizer::load()
{
    for (int level = 1; level <= 3; ++level)
        m_levels.push_back(readMap(QString(":/wormhole/level%1.txt").arg(level)));
}

QString zqWormholeVisualizer::scoreText() const
{
    return m_match.score ? QString::number(m_match.score) : QString();
}

void zqWormholeVisualizer::startMatch()
{
    m_match = {};
    m_captions.accompany().show(tr("LEVEL 1"), {}, 1.2f);
}

void zqWormholeVisualizer::step()
{
    auto& match = m_match;
    match.safeSteps = std::max(match.safeSteps - 1, 0);
    match.angle += TurnSpeed * StepSeconds * m_keys.x();
    if (m_keys.repeats(Qt::Key_Space, 0.22f)) {
        match.shots.push_back({match.angle, 0.2f});
        m_soundEffects.play(Fire);
    }
    moveShots();
    if (match.rings.approach(match.speed() * StepSeconds)) {
        ++match.passed;
        match.rings.last() = nextRing();
        const Ring& ring = match.rings.first();
        const auto isHit = [&](float mine) {
            return isNear(mine, match.angle, ShipReach);
        };
        if (std::any_of(ring.mines.begin(), ring.mines.end(), isHit) || (ring.ironMine && isHit(*ring.ironMine)))
            crash();
    }
    if (match.sphere.depth > 0)
        moveSphere();
}

/// Behind the last row of a level comes the sphere, in a round tube. From the second level on mines of iron come at the
/// ship, or whoever only fires would never have to move.
zqWormholeVisualizer::Ring zqWormholeVisualizer::nextRing()
{
    const auto& map = m_levels[size_t(m_match.level) % m_levels.size()];
    Ring ring;
    if (m_match.row >= map.rows()) {
        if (m_match.sphere.depth <= 0) {
            m_match.sphere.depth = float(m_match.rings.count());
            for (int wire = 0; wire < Wires; ++wire)
                m_match.sphere.wires.push_back(wire);
        }
        return ring;
    }
    for (int column = 0; column < map.columns(); ++column) {
        const char sign = map.at({column, m_match.row});
        const float angle = zqMaths::TwoPi * float(column) / float(map.columns());
        if (sign == 'x')
            ring.mines.push_back(angle);
        else if (sign >= '0' && sign <= '9')
            ring.corners.push_back(direction(angle) * (0.1f * float(sign - '0' + 1)));
    }
    if (m_match.level > 0 && m_match.row % std::max(RingsPerIronMine - m_match.level, FewestRingsPerIronMine) == 0)
        ring.ironMine = m_match.angle;
    ++m_match.row;
    return ring;
}

void zqWormholeVisualizer::moveShots()
{
    for (Shot& shot : m_match.shots) {
        shot.depth += ShotSpeed * StepSeconds;
        shot.dead = shot.depth > float(m_match.rings.count()) || hitMine(shot);
        if (!shot.dead && m_match.sphere.depth > 0 && shot.depth >= m_match.sphere.depth) {
            shot.dead = true;
            hitSphere(shot);
        }
    }
    removeDead(m_match.shots);
    if (m_match.sphere.depth > 0 && m_match.sphere.wires.empty())
        openSphere();
}

bool zqWormholeVisualizer::hitMine(const Shot& shot)
{
    const auto isHit = [&shot](float mine) {
        return isNear(mine, shot.angle, ShotReach);
    };
    for (int i = 1; i < m_match.rings.count(); ++i) {
        if (std::abs(m_match.rings.depth(i) - shot.depth) > 0.3f)
            continue;
        const auto& iron = m_match.rings[i].ironMine;
        if (iron && isHit(*iron)) {
            addSparks(placeOnWall(*iron, shot.depth), 4, 0.4f, 0.3f, {IronColor});
            return true;
        }
        auto& mines = m_match.rings[i].mines;
        const auto mine = std::find_if(mines.begin(), mines.end(), isHit);
        if (mine == mines.end())
            continue;
        addSparks(placeOnWall(*mine, shot.depth), 8, 0.6f, 0.4f);
        mines.erase(mine);
        m_match.score += 10;
        m_soundEffects.play(Burst);
        return true;
    }
    return false;
}

float zqWormholeVisualizer::wireAngle(const Sphere& sphere, int wire)
{
    return sphere.turn + zqMaths::TwoPi * float(wire) / Wires;
}

void zqWormholeVisualizer::hitSphere(const Shot& shot)
{
    auto& wires = m_match.sphere.wires;
    const auto wire = std::find_if(wires.begin(), wires.end(),
        [&](int place) { return isNear(wireAngle(m_match.sphere, place), shot.angle, WireReach); });
    if (wire == wires.end())
        return;
    wires.erase(wire);
    m_match.score += 20;
    addSparks(m_tube.place(shot.angle, shot.depth, 0.3f), 10, 0.8f, 0.4f);
    m_soundEffects.play(Wire);
}

void zqWormholeVisualizer::moveSphere()
{
    auto& sphere = m_match.sphere;
    const float creep = 0.3f + 0.05f * float(std::min(m_match.level, 6));
    sphere.depth -= StepSeconds * (sphere.depth > SphereStop ? m_match.speed() : creep);
    sphere.turn += 1.2f * StepSeconds;
    if (sphere.depth > SphereTouch)
        return;
    sphere.depth = SphereStop;
    crash();
}

void zqWormholeVisualizer::openSphere()
{
    addSparks(m_tube.place(0, m_match.sphere.depth, 1), 24, 1.6f, 0.9f);
    m_match.sphere = {};
    m_match.row = 0;
    ++m_match.level;
    m_match.score += 100;
    m_captions.accompany().show(tr("LEVEL %1").arg(m_match.level + 1), QString::number(m_match.score), 1.5f);
    m_soundEffects.play(Open);
}

void zqWormholeVisualizer::crash()
{
    if (m_match.safeSteps > 0)
        return;
    m_match.safeSteps = SafeSteps;
    shake(0.4f, 0.05f);
    addSparks(placeOnWall(m_match.angle, 0, 0.1f), 16, 1.2f, 0.7f);
    m_soundEffects.play(Crash);
    if (--m_match.lives == 0)
        endMatch(tr("GAME OVER"));
    else
        m_captions.accompany().show(tr("LIVES %1").arg(m_match.lives), {}, 1.2f);
}

/// The tube's radius between two rings, as it turns from one shape into the next.
float zqWormholeVisualizer::wall(float angle, float depth) const
{
    const auto& rings = m_match.rings;
    const float place = std::clamp(depth - rings.depth(0), 0.0f, float(rings.count() - 1));
    const int index = std::min(int(place), rings.count() - 2);
    const float near = rings[index].radius(angle);
    return near + (rings[index + 1].radius(angle) - near) * (place - float(index));
}

zqVec2 zqWormholeVisualizer::placeOnWall(float angle, float depth, float height) const
{
    return m_tube.place(angle, depth, 1 - wall(angle, depth) + height);
}

void zqWormholeVisualizer::drawField(float)
{
    const float way = float(m_match.passed) - m_match.rings.depth(0);
    m_tube.roll = m_match.angle;
    m_tube.bend = {0.6f * std::sin(0.11f * way), 0.6f * std::sin(0.17f * way)};

    for (int i = 0; i < m_match.rings.count(); ++i) {
        const float depth = m_match.rings.depth(i);
        if (depth < zqTube::nearest() || (m_match.sphere.depth > 0 && depth > m_match.sphere.depth))
            continue;
        drawRing(i);
        if (depth < MinesSeen)
            drawMines(i);
    }
    if (m_match.sphere.depth > 0)
        drawSphere();
    if (m_match.safeSteps / 6 % 2 == 0)
        drawShip();
    zqDashes dashes(m_renderer);
    for (const Shot& shot : m_match.shots)
        dashes.add(
            placeOnWall(shot.angle, shot.depth, 0.08f), placeOnWall(shot.angle, shot.depth + 0.7f, 0.08f), 0xFFFFFF);
}

void zqWormholeVisualizer::drawRing(int index)
{
    constexpr int Parts = 36;
    const Ring& ring = m_match.rings[index];
    const float depth = m_match.rings.depth(index);
    const auto& colors = zqRainbow::Colors;
    const unsigned color = colors[size_t(m_match.passed + index) % colors.size()];
    const int count = ring.corners.empty() ? Parts : int(ring.corners.size());
    m_renderer->begin(OL_LINESTRIP);
    for (int i = 0; i <= count; ++i) {
        float angle = zqMaths::TwoPi * float(i) / Parts;
        float radius = 1;
        if (!ring.corners.empty()) {
            const zqVec2& corner = ring.corners[size_t(i % count)];
            angle = std::atan2(corner.x, -corner.y);
            radius = corner.distance({});
        }
        const zqVec2 point = m_tube.place(angle, depth, 1 - radius);
        const bool isBehindText = ring.corners.empty() && shownCaptions().covers(point);
        m_renderer->vertex(point.x, point.y, isBehindText ? 0 : color);
    }
    m_renderer->end();
}

void zqWormholeVisualizer::drawMines(int index)
{
    const Ring& ring = m_match.rings[index];
    const float depth = m_match.rings.depth(index);
    for (const float mine : ring.mines)
        drawMine(ring, depth, mine, 0xFFFFFF);
    if (ring.ironMine)
        drawMine(ring, depth, *ring.ironMine, IronColor);
}

/// A spike that stands on the wall.
void zqWormholeVisualizer::drawMine(const Ring& ring, float depth, float angle, unsigned color)
{
    const float height = 1 - ring.radius(angle);
    m_renderer->begin(OL_LINESTRIP);
    for (const zqVec2& corner : {zqVec2(-0.16f, 0), zqVec2(0, 0.3f), zqVec2(0.16f, 0)}) {
        const zqVec2 point = m_tube.place(angle + corner.x, depth, height + corner.y);
        m_renderer->vertex(point.x, point.y, color);
    }
    m_renderer->end();
}

/// A globe whose pole leans a little, so that its wires bend. The parallel that they hang from stays.
void zqWormholeVisualizer::drawSphere()
{
    constexpr int Parts = 14;
    constexpr int ParallelParts = 36;
    constexpr float Lean = 0.3f;
    const auto& sphere = m_match.sphere;
    const zqVec2 middle = m_tube.place(0, sphere.depth, 1);
    const float radius = 0.95f * zqTube::Radius * zqTube::size(sphere.depth);
    const auto addPoint = [&](const zqVec2& way, float fromPole, unsigned color) {
        const float out = std::sin(fromPole);
        const float y = way.y * out * std::cos(Lean) + std::cos(fromPole) * std::sin(Lean);
        m_renderer->vertex(middle.x + radius * way.x * out, middle.y + radius * y, color);
    };
    m_renderer->drawCircle(middle.x, middle.y, radius, 0x00FFFF);
    m_renderer->begin(OL_LINESTRIP);
    for (int i = 0; i <= ParallelParts; ++i)
        addPoint(direction(zqMaths::TwoPi * float(i) / ParallelParts), 0.25f * zqMaths::Pi, 0x00FFFF);
    m_renderer->end();
    for (const int wire : sphere.wires) {
        const zqVec2 way = direction(wireAngle(sphere, wire) - m_tube.roll);
        m_renderer->begin(OL_LINESTRIP);
        for (int i = 0; i <= Parts; ++i)
            addPoint(way, 0.5f * zqMaths::Pi * float(i) / Parts, 0xFFFFFF);
        m_renderer->end();
    }
}

void zqWormholeVisualizer::drawShip()
{
    const zqVec2 place = placeOnWall(m_match.angle, 0, 0.06f);
    const float tilt = 0.03f * m_keys.x();
    m_renderer->begin(OL_LINESTRIP);
    for (const zqVec2& corner :
        {zqVec2(-0.12f, tilt), zqVec2(0, 0.11f), zqVec2(0.12f, -tilt), zqVec2(0, 0.035f), zqVec2(-0.12f, tilt)})
        m_renderer->vertex(place.x + corner.x, place.y + corner.y, 0xFFFFFF);
    m_renderer->end();
}
