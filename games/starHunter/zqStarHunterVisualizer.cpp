#include "zqStarHunterVisualizer.h"

#include "zqColorUtil.h"

#include <QLineF>

// Distances in laser units, speeds a step.
static constexpr float FieldReach = 0.9f; ///< of ship and stars, from the middle
static constexpr float ShotSpeed = 0.07f;
static constexpr float ShotReach = 0.1f;
static constexpr float MothReach = 0.09f;
static constexpr float MothHaste = 0.000004f; ///< more speed with each step, so that every match ends
static constexpr size_t MostMoths = 8;
static constexpr size_t MostStars = 12;
static constexpr int StarPoints = 10;

static constexpr unsigned LineColor = 0x0060FF;

static zqVec2 withinField(const zqVec2& place)
{
    return {std::clamp(place.x, -FieldReach, FieldReach), std::clamp(place.y, -FieldReach, FieldReach)};
}

/// Where two lines cross, if they do.
static std::optional<zqVec2> crossing(const zqVec2& a, const zqVec2& b, const zqVec2& c, const zqVec2& d)
{
    QPointF place;
    const QLineF line(a.x, a.y, b.x, b.y);
    if (line.intersects(QLineF(c.x, c.y, d.x, d.y), &place) != QLineF::BoundedIntersection)
        return {};
    return zqVec2(float(place.x()), float(place.y()));
}

zqStarHunterVisualizer::zqStarHunterVisualizer()
    : zqOpenFieldEngine(tr("ZOVU VUDEDU"), 1.0f / 30, 2)
{
    addSound(FireSound, "shoot");
    addSound(StarSound, "starhunterstar");
    addSound(LoopSound, "starhunterloop");
    addSound(LostSound, "shexplosion");
}

void zqStarHunterVisualizer::startMatch()
{
    m_match = {};
    m_captions.interrupt().countDown(3, tr("SHOOT THE MOTHS"));
}

void zqStarHunterVisualizer::step()
{
    m_match.flare = std::max(0.0f, m_match.flare - 0.04f);
    moveShip();
    moveShots();
    moveMoths();
}

void zqStarHunterVisualizer::moveShip()
{
    zqFieldShip& ship = m_match.ship;
    ship.steer(m_keys);
    ship.position = withinField(ship.position);
    if (!ship.fires(m_keys))
        return;
    m_match.shots.push_back({ship.position, ship.nose() * ShotSpeed});
    m_soundEffects.play(FireSound);
}

/// Shots turn to a moth that they would only just miss.
void zqStarHunterVisualizer::bend(Shot& shot) const
{
    constexpr float Sight = 0.55f;
    float nearest = Sight;
    zqVec2 pull;
    for (const Moth& moth : m_match.moths) {
        const zqVec2 way = moth.position - shot.position;
        const bool isAhead = dot(way, shot.velocity) > 0;
        if (moth.dead || !isAhead || way.magnitude() >= nearest)
            continue;
        nearest = way.magnitude();
        pull = way.normalize() * ShotSpeed;
    }
    if (nearest < Sight)
        shot.velocity = (shot.velocity + pull * 0.4f).normalize() * ShotSpeed;
}

void zqStarHunterVisualizer::moveShots()
{
    for (Shot& shot : m_match.shots) {
        bend(shot);
        shot.position += shot.velocity;
        shot.dead = shot.position.distance(withinField(shot.position)) > 0.1f;
        const auto isHit = [&](const Moth& moth) {
            return moth.position.distance(shot.position) < ShotReach;
        };
        if (Moth* hit = findAlive(m_match.moths, isHit)) {
            shot.dead = hit->dead = true;
            addStar(withinField(hit->position));
        }
    }
    removeDead(m_match.shots);
    removeDead(m_match.moths);
}

/// Of several loops that close at once, the largest flares up.
void zqStarHunterVisualizer::addStar(const zqVec2& place)
{
    std::vector<zqVec2>& stars = m_match.stars;
    m_match.score += StarPoints;
    addSparks(place, 8, 0.7f, 0.4f, {0xFFFFFF, LineColor});
    m_soundEffects.play(StarSound);
    for (size_t i = 0; i + 2 < stars.size(); ++i)
        if (const auto cross = crossing(stars[i], stars[i + 1], stars.back(), place)) {
            std::vector<zqVec2> loop(stars.begin() + std::ptrdiff_t(i) + 1, stars.end());
            loop.push_back(*cross);
            stars.clear();
            flareUp(loop);
            break;
        }
    stars.push_back(place);
    if (stars.size() > MostStars)
        stars.erase(stars.begin());
    if (m_match.score == 3 * StarPoints) // the next one may close the first loop
        m_captions.accompany().show(tr("CROSS THE LINE"), {}, 2);
}

/// Each further moth in a loop counts more.
void zqStarHunterVisualizer::flareUp(const std::vector<zqVec2>& loop)
{
    m_match.loop = loop;
    m_match.flare = 1;
    m_match.score += 10 * int(loop.size());
    int caught = 0;
    for (Moth& moth : m_match.moths)
        if (!moth.dead && zqMaths::isPointInPolygon(loop, moth.position)) {
            moth.dead = true;
            m_match.score += 50 * ++caught;
            addSparks(moth.position, 14, 1.1f, 0.6f, {0xFF0000, 0xFFFF00});
        }
    shake(0.3f, 0.02f);
    m_soundEffects.play(LoopSound);
}

/// They come in pairs that part and circle in on the ship, so that a line can be drawn round them.
void zqStarHunterVisualizer::moveMoths()
{
    const std::optional<zqVec2> place = m_match.intruders.advance(m_match.ship.position);
    if (place && m_match.moths.size() < MostMoths)
        for (const float side : {-1.0f, 1.0f})
            m_match.moths.push_back({*place, {}, side});

    m_match.mothSpeed += MothHaste;
    bool isCaught = false;
    for (Moth& moth : m_match.moths) {
        const zqVec2 way = m_match.ship.position - moth.position;
        const bool isClose = way.magnitude() < 0.4f; // then it goes straight for the ship, or it would circle for ever
        const zqVec2 aside = leftOf(way) * (isClose ? 0 : moth.side);
        moth.velocity += ((way + aside).normalize() * m_match.mothSpeed - moth.velocity) * 0.08f;
        moth.position += moth.velocity;
        isCaught = isCaught || way.magnitude() < MothReach;
    }
    if (isCaught)
        loseShip();
}

/// The stars stay for the next one.
void zqStarHunterVisualizer::loseShip()
{
    burstShip(m_match.ship.position, LostSound, --m_match.lives);
    m_match.moths.clear();
    m_match.shots.clear();
    m_match.ship = {};
}

void zqStarHunterVisualizer::drawField(float seconds)
{
    m_seconds += seconds;
    drawStars();
    drawFlare();
    for (const Shot& shot : m_match.shots) {
        const zqVec2 head = shot.position + shot.velocity * ahead();
        const zqVec2 tail = head - shot.velocity;
        m_renderer->begin(OL_LINESTRIP);
        m_renderer->vertex(tail.x, tail.y, 0x00FF40);
        m_renderer->vertex(head.x, head.y, 0xFFFFFF);
        m_renderer->end();
    }
    for (const Moth& moth : m_match.moths)
        m_images.image("moth").draw(m_renderer, {moth.position + moth.velocity * ahead(), 3 * m_seconds * moth.side});
    const zqFieldShip& ship = m_match.ship;
    if (isShipThere())
        m_images.image("ship").draw(m_renderer, {ship.position + ship.velocity * ahead(), ship.angle});
}

/// One line from star to star, white only close to each; the newest has a ring, from where the line goes on.
void zqStarHunterVisualizer::drawStars()
{
    const std::vector<zqVec2>& stars = m_match.stars;
    if (stars.empty())
        return;
    const auto addPoint = [this](const zqVec2& place, unsigned color) {
        m_renderer->vertex(place.x, place.y, color);
    };
    m_renderer->begin(OL_LINESTRIP);
    for (size_t i = 0; i + 1 < stars.size(); ++i) {
        const zqVec2 way = stars[i + 1] - stars[i];
        const zqVec2 glow = way * std::min(0.4f, 0.06f / std::max(0.01f, way.magnitude()));
        addPoint(stars[i], 0xFFFFFF);
        addPoint(stars[i] + glow, LineColor);
        addPoint(stars[i + 1] - glow, LineColor);
    }
    addPoint(stars.back(), 0xFFFFFF);
    m_renderer->end();
    m_renderer->drawCircle(stars.back().x, stars.back().y, 0.03f, 0xFFFFFF);
}

/// The loop and its echoes fall into its middle, from white to red.
void zqStarHunterVisualizer::drawFlare()
{
    if (m_match.flare <= 0)
        return;
    zqVec2 middle;
    for (const zqVec2& corner : m_match.loop)
        middle += corner * (1.0f / float(m_match.loop.size()));
    for (const float echo : {1.0f, 0.7f, 0.4f}) {
        const unsigned color = zqColorUtil::mix(0xFF0000, 0xFFFF80, m_match.flare * echo);
        m_renderer->begin(OL_LINESTRIP);
        for (size_t i = 0; i <= m_match.loop.size(); ++i) {
            const zqVec2 corner = middle + (m_match.loop[i % m_match.loop.size()] - middle) * (m_match.flare * echo);
            m_renderer->vertex(corner.x, corner.y, color);
        }
        m_renderer->end();
    }
}
