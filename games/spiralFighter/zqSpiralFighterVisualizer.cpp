#include "zqSpiralFighterVisualizer.h"

#include "zqColorUtil.h"

// Distances in laser units, speeds a step.
static constexpr size_t MostPetals = 5;
static constexpr int HitsForPetal = 10;
static constexpr int BurstSteps = 8; ///< of the shortest press
static constexpr float ShotSpeed = 0.028f;
static constexpr float KeptTurn = 0.3f; ///< part of the cannon's turn
static constexpr float Reach = 0.85f;
static constexpr float SapToFire = 0.45f; ///< before it fires again
static constexpr float BugSize = 0.055f;
static constexpr float HeartRadius = 0.07f;

static constexpr unsigned CannonColor = 0xFFFFFF;
static constexpr unsigned BugColor = 0xFF3000;

zqSpiralFighterVisualizer::zqSpiralFighterVisualizer()
    : zqArcadeEngine(tr("DEZARE ZADURER"), 1.0f / 30, 2)
{
    m_captions.setHeight(0.2f);
    addSound(FireSound, "shoot");
    addSound(HitSound, "dezarehit");
    addSound(CurlSound, "dezarecurl");
    addSound(GrowSound, "powerup");
    addSound(LoseSound, "shexplosion");
}

zqVec2 zqSpiralFighterVisualizer::Shot::place(float ahead) const
{
    return polar(angle + turn * ahead, distance + ShotSpeed * ahead);
}

void zqSpiralFighterVisualizer::startMatch()
{
    m_match = {};
    m_captions.interrupt().countDown(3, tr("TURN AND FIRE"));
}

void zqSpiralFighterVisualizer::step()
{
    m_match.cannon.turn(m_keys.x());
    const bool isReturn = m_keys.take(Qt::Key_Return);
    if (m_keys.take(Qt::Key_Enter) || isReturn)
        curlBack();
    for (const float angle : m_match.raid.advance())
        m_match.bugs.push_back({angle, zqRaid::edge(angle)});

    moveShots();
    fire();
    moveBugs();
    removeDead(m_match.bugs);
}

/// Whoever holds the key gets one petal after the other, with a breath between them.
void zqSpiralFighterVisualizer::fire()
{
    auto& [hits, burst, sap, turn, wasFiring, cannon, raid, petals, bugs] = m_match;
    turn += ((cannon.angle(1) - cannon.angle()) * KeptTurn - turn) * 0.15f;
    if (m_keys.isHeld(Qt::Key_Space) && (wasFiring || sap > SapToFire))
        burst = BurstSteps;
    const bool isFiring = burst > 0 && sap > 0;
    burst = isFiring ? burst - 1 : 0;
    sap = std::min(1.0f, sap + (isFiring ? -0.03f : 0.03f));
    if (isFiring) {
        if (!wasFiring)
            m_soundEffects.play(FireSound);
        const float apart = zqMaths::TwoPi / float(petals.size());
        for (size_t i = 0; i < petals.size(); ++i)
            petals[i].push_back({cannon.angle() + apart * float(i), cannon.muzzle().magnitude(), turn, !wasFiring});
    }
    wasFiring = isFiring;
}

void zqSpiralFighterVisualizer::curlBack()
{
    for (Petal& petal : m_match.petals)
        for (Shot& shot : petal)
            shot.turn = -shot.turn;
    m_soundEffects.play(CurlSound);
}

void zqSpiralFighterVisualizer::moveShots()
{
    for (Petal& petal : m_match.petals) {
        for (Shot& shot : petal) {
            shot.angle += shot.turn;
            shot.distance += ShotSpeed;
        }
        while (!petal.empty() && petal.front().distance > Reach)
            petal.erase(petal.begin());
    }
}

void zqSpiralFighterVisualizer::moveBugs()
{
    for (Bug& bug : m_match.bugs) {
        bug.distance -= m_match.bugSpeed();
        if (isHit(polar(bug.angle, bug.distance)))
            hit(bug);
        else if (bug.distance < HeartRadius + BugSize)
            return losePetal();
    }
}

/// The shot that hits leaves a gap in its petal.
bool zqSpiralFighterVisualizer::isHit(const zqVec2& bug)
{
    for (Petal& petal : m_match.petals)
        for (size_t i = 1; i < petal.size(); ++i) {
            const Shot& before = petal[i - 1];
            Shot& shot = petal[i];
            if (shot.dead || shot.isFirst || before.dead || distanceToLine(bug, before.place(), shot.place()) > BugSize)
                continue;
            shot.dead = true;
            return true;
        }
    return false;
}

void zqSpiralFighterVisualizer::hit(Bug& bug)
{
    bug.dead = true;
    addSparks(polar(bug.angle, bug.distance), 12, 1, 0.5f);
    m_soundEffects.play(HitSound);
    if (++m_match.hits % HitsForPetal || m_match.petals.size() == MostPetals)
        return;
    m_match.petals.emplace_back();
    m_match.wasFiring = false;
    m_soundEffects.play(GrowSound);
}

/// It takes all bugs with it, so that the next one isn't lost at once.
void zqSpiralFighterVisualizer::losePetal()
{
    m_match.petals.pop_back();
    for (Bug& bug : m_match.bugs) {
        bug.dead = true;
        addSparks(polar(bug.angle, bug.distance), 4, 0.8f, 0.5f, {BugColor, 0xFFFF00});
    }
    shake(0.5f, 0.05f);
    addSparks({}, 30, 1.5f, 0.8f);
    m_soundEffects.play(LoseSound);
    if (m_match.petals.empty())
        endMatch(tr("GAME OVER"));
}

void zqSpiralFighterVisualizer::drawField(float seconds)
{
    m_seconds += seconds;
    for (const Petal& petal : m_match.petals)
        drawPetal(petal);
    for (const Bug& bug : m_match.bugs)
        drawBug(bug);
    // The heart has a small ray for each petal.
    const float apart = zqMaths::TwoPi / float(std::max<size_t>(1, m_match.petals.size()));
    for (size_t i = 0; i < m_match.petals.size(); ++i) {
        const float angle = m_match.cannon.angle(ahead()) + apart * float(i);
        const zqVec2 foot = polar(angle, HeartRadius), tip = polar(angle, m_match.cannon.muzzle().magnitude());
        m_renderer->line(foot.x, foot.y, tip.x, tip.y, CannonColor);
    }
    if (!m_match.petals.empty())
        m_renderer->drawCircle(0, 0, HeartRadius * (0.4f + 0.6f * m_match.sap), CannonColor);
}

/// Lines through shots that were fired one after the other, in colours that run outward.
void zqSpiralFighterVisualizer::drawPetal(const Petal& petal)
{
    m_renderer->begin(OL_LINESTRIP);
    for (const Shot& shot : petal) {
        if (shot.isFirst || shot.dead) {
            m_renderer->end();
            m_renderer->begin(OL_LINESTRIP);
        }
        if (shot.dead)
            continue;
        const zqVec2 place = shot.place(ahead());
        m_renderer->vertex(place.x, place.y, zqColorUtil::colorForStep(0.6f * shot.distance, m_seconds * 0.4f));
    }
    m_renderer->end();
}

/// A spinning triangle.
void zqSpiralFighterVisualizer::drawBug(const Bug& bug)
{
    const zqVec2 place = polar(bug.angle, bug.distance - m_match.bugSpeed() * ahead());
    m_renderer->drawCircle(place.x, place.y, BugSize, BugColor, 4 * m_seconds + bug.angle, 3, 0, 0);
}
