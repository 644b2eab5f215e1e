#include "zqArtilleryMultiVisualizer.h"

#include "zqColorUtil.h"

// Distances in laser units, speeds a step.
static constexpr float Gravity = 0.0018f;
static constexpr float SlowestShot = 0.018f;
static constexpr float FastestShot = 0.068f; ///< beyond the edge, unless it is aimed high
static constexpr int FullForceSteps = 60; ///< then the force sinks again
static constexpr float TurnSpeed = 0.025f; ///< radians
static constexpr float LowestAim = 0.7f;
static constexpr float HighestAim = 1.5f;
static constexpr int AnswerSteps = 78; ///< how long the other cannon's shells fly
static constexpr float BelowGround = 0.005f; ///< where they are aimed, so that the last step ends in the ground
static constexpr float FirstMiss = 0.8f;
static constexpr float GroundHeight = -0.75f;
static constexpr float HillWidth = 0.2f;
static constexpr float CannonRadius = 0.065f;
static constexpr float BarrelLength = 0.17f;

static constexpr unsigned PlayerColor = 0x00FFFF;
static constexpr unsigned OtherColor = 0xFF8000;
static constexpr unsigned GroundColor = 0x00C030;
static constexpr unsigned DangerColor = 0xFF0000;

zqArtilleryMultiVisualizer::zqArtilleryMultiVisualizer()
    : zqArcadeEngine(tr("RARA RIDI-ZUZA 2"), 1.0f / 30, 2)
{
    addSound(ShotSound, "artillery/shot");
    addSound(AnswerSound, "artillery/answer");
    addSound(StrikeSound, "artillery/strike");
    addSound(HitSound, "shexplosion");
}

zqVec2 zqArtilleryMultiVisualizer::Cannon::muzzle() const
{
    return place + polar(angle) * BarrelLength;
}

void zqArtilleryMultiVisualizer::Cannon::fire(const zqVec2& shellVelocity)
{
    velocity = shellVelocity;
    shell = muzzle();
    arc = {shell};
    isFlying = true;
}

void zqArtilleryMultiVisualizer::startMatch()
{
    m_match = {};
    beginRound();
    m_captions.interrupt().countDown(3, tr("HOLD TO FIRE FAR"));
}

QString zqArtilleryMultiVisualizer::scoreText() const
{
    return QString::number(m_match.player.points);
}

/// New places and a new hill. With each point of the player the other cannon begins nearer.
void zqArtilleryMultiVisualizer::beginRound()
{
    const Match last = m_match;
    m_match = {};
    m_match.hill = {randRange(-0.15f, 0.15f), GroundHeight + randRange(0.3f, 0.6f)};
    for (Cannon* cannon : {&m_match.player, &m_match.other}) {
        const float side = cannon == &m_match.player ? -1 : 1;
        cannon->place.x = side * randRange(0.65f, 0.85f);
        cannon->place.y = groundAt(cannon->place.x);
    }
    m_match.player.points = last.player.points;
    m_match.other.points = last.other.points;
    m_match.untilShot = ReloadSteps / 2;
    m_match.miss = FirstMiss / float(1 + last.player.points);
    m_match.lastStrike = 2 * m_match.miss;
}

float zqArtilleryMultiVisualizer::groundAt(float x) const
{
    const float away = (x - m_match.hill.x) / HillWidth;
    return GroundHeight + (m_match.hill.y - GroundHeight) * std::exp(-away * away / 2);
}

void zqArtilleryMultiVisualizer::step()
{
    aimAndCharge();
    runOtherCannon();
    fly(m_match.player, m_match.other);
    if (isInPlay())
        fly(m_match.other, m_match.player);
}

/// The force rises and sinks while Space is held; letting go fires. One shell at a time is in the air.
void zqArtilleryMultiVisualizer::aimAndCharge()
{
    auto& [player, other, hill, force, lastForce, isCharging, chargeSteps, untilShot, miss, lastStrike] = m_match;
    player.angle = std::clamp(player.angle - TurnSpeed * m_keys.x(), LowestAim, HighestAim);
    const bool isHeld = m_keys.isHeld(Qt::Key_Space);
    if (player.isFlying)
        return;
    if (isHeld) {
        chargeSteps = isCharging ? chargeSteps + 1 : 0;
        force = 1 - std::abs(1 - float(chargeSteps % (2 * FullForceSteps)) / FullForceSteps);
    } else if (isCharging) {
        player.fire(polar(player.angle) * zqColorUtil::lerpF(SlowestShot, FastestShot, force));
        lastForce = force;
        m_soundEffects.play(ShotSound);
    }
    isCharging = isHeld;
}

void zqArtilleryMultiVisualizer::runOtherCannon()
{
    Cannon& cannon = m_match.other;
    const float targetX = m_match.player.place.x + m_match.miss;
    const zqVec2 aim = velocityTo(targetX);
    if (!cannon.isFlying)
        cannon.angle += 0.1f * (std::atan2(aim.y, aim.x) - cannon.angle);
    if (--m_match.untilShot > 0)
        return;
    m_match.untilShot = ReloadSteps;
    cannon.fire(velocityTo(targetX));
    m_match.miss /= 2;
    m_soundEffects.play(AnswerSound);
}

/// Which shot of the other cannon comes down there.
zqVec2 zqArtilleryMultiVisualizer::velocityTo(float x) const
{
    const zqVec2 way = zqVec2(x, groundAt(x) - BelowGround) - m_match.other.muzzle();
    return {way.x / AnswerSteps, way.y / AnswerSteps + Gravity * (AnswerSteps + 1) / 2};
}

void zqArtilleryMultiVisualizer::fly(Cannon& cannon, Cannon& target)
{
    if (!cannon.isFlying)
        return;
    cannon.velocity.y -= Gravity;
    cannon.shell += cannon.velocity;
    cannon.arc.push_back(cannon.shell);
    if (cannon.shell.distance(target.place) < BlastRadius)
        return hit(cannon, target);
    cannon.isFlying = std::abs(cannon.shell.x) < 1 && cannon.shell.y > groundAt(cannon.shell.x);
    if (cannon.isFlying)
        return;
    if (&cannon == &m_match.other)
        m_match.lastStrike = cannon.shell.x - target.place.x;
    cannon.shell.y = cannon.arc.back().y = std::max(cannon.shell.y, groundAt(cannon.shell.x));
    addSparks(cannon.shell, 10, 0.5f, 0.5f, {0xFFFFFF, 0xFFC000, 0xFF4000});
    m_soundEffects.play(StrikeSound);
}

void zqArtilleryMultiVisualizer::hit(Cannon& winner, Cannon& loser)
{
    winner.isFlying = loser.isFlying = m_match.isCharging = false;
    loser.isDestroyed = true;
    ++winner.points;
    addSparks(loser.place, 40, 1.4f, 1.2f);
    addExplosion(loser.place, 0xFFFFFF, 0.3f);
    shake(0.6f, 0.03f);
    m_soundEffects.play(HitSound);
    // The arcs would lie across the text.
    m_captions.interrupt().wait(0.7f).then([this] {
        m_match.player.arc.clear();
        m_match.other.arc.clear();
    });
    const int lives = Lives - m_match.other.points;
    if (lives > 0)
        m_captions.show(scoreText(), tr("LIVES %1").arg(lives), 1.3f).then([this] { beginRound(); });
    else
        m_captions.then([this] { endMatch(tr("GAME OVER")); });
}

void zqArtilleryMultiVisualizer::drawField(float)
{
    drawGround();
    drawArc(m_match.player, PlayerColor);
    drawCannon(m_match.player, PlayerColor);
    if (m_match.isCharging)
        drawForce();
    drawCannon(m_match.other, OtherColor);
    drawArc(m_match.other, OtherColor);
}

/// Red from the player to the last strike.
void zqArtilleryMultiVisualizer::drawGround() const
{
    constexpr int Points = 100;
    const float playerX = m_match.player.place.x;
    m_renderer->begin(OL_LINESTRIP);
    for (int i = 0; i <= Points; ++i) {
        const float x = 2 * float(i) / Points - 1;
        const bool isDanger = x > playerX && x < playerX + m_match.lastStrike;
        m_renderer->vertex(x, groundAt(x), isDanger ? DangerColor : GroundColor);
    }
    m_renderer->end();
}

/// A dome out of which the barrel sticks, in one stroke.
void zqArtilleryMultiVisualizer::drawCannon(const Cannon& cannon, unsigned color) const
{
    if (cannon.isDestroyed)
        return;
    constexpr int Segments = 8;
    constexpr float HalfBarrel = 0.2f; ///< radians of the dome
    const auto addDome = [&](float from, float to) {
        for (int i = 0; i <= Segments; ++i) {
            const float angle = zqColorUtil::lerpF(from, to, float(i) / Segments);
            const zqVec2 point = cannon.place + polar(angle) * CannonRadius;
            m_renderer->vertex(point.x, point.y, color);
        }
    };
    const zqVec2 muzzle = cannon.muzzle();
    m_renderer->begin(OL_LINESTRIP);
    addDome(0, cannon.angle - HalfBarrel);
    m_renderer->vertex(muzzle.x, muzzle.y, color, 3);
    addDome(cannon.angle + HalfBarrel, zqMaths::Pi);
    m_renderer->end();
}

/// The shell is the white head of its arc, which stays until the next shot.
void zqArtilleryMultiVisualizer::drawArc(const Cannon& cannon, unsigned color) const
{
    constexpr int HeadPoints = 6;
    if (cannon.arc.empty())
        return;
    const int last = int(cannon.arc.size()) - 1;
    m_renderer->begin(OL_LINESTRIP);
    for (int i = 0; i <= last; ++i) {
        const float light = cannon.isFlying ? std::max(0.0f, 1 - float(last - i) / HeadPoints) : 0;
        const zqVec2& point = cannon.arc[size_t(i)];
        m_renderer->vertex(point.x, point.y, zqColorUtil::mix(color, 0xFFFFFF, light));
    }
    if (cannon.isFlying) {
        const zqVec2 head = cannon.shell + cannon.velocity * ahead();
        m_renderer->vertex(head.x, head.y, 0xFFFFFF, 4);
    }
    m_renderer->end();
}

/// A ray as long as the force, and a mark where the last shot was let go.
void zqArtilleryMultiVisualizer::drawForce() const
{
    constexpr float FullLength = 0.5f;
    const zqVec2 way = polar(m_match.player.angle);
    const zqVec2 from = m_match.player.muzzle();
    const zqVec2 to = from + way * (FullLength * m_match.force);
    m_renderer->line(from.x, from.y, to.x, to.y, zqColorUtil::mix(0xFFFF00, DangerColor, m_match.force));
    if (m_match.lastForce <= 0)
        return;
    const zqVec2 mark = from + way * (FullLength * m_match.lastForce);
    const zqVec2 across = leftOf(way) * 0.03f;
    m_renderer->line(mark.x - across.x, mark.y - across.y, mark.x + across.x, mark.y + across.y, 0xFFFFFF);
}
