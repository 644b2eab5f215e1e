#include "zqPegsVisualizer.h"

#include "zqBurst.h"
#include "zqColorUtil.h"
#include "zqRing.h"

#include <cmath>

using Peg = zqPegsGameElement;

static constexpr int NoteCount = 20;
static constexpr int FirstNotes = 5; ///< a shot begins with one of the lowest
static constexpr int BonusHits = 3; ///< a shot
static constexpr int BonusPoints = 700;
static constexpr int BrightColor = 18; ///< from here on plain pegs are worth a bonus, too

static constexpr float Gravity = 0.00125f; ///< a step, each step
static constexpr float Wall = 0.9f;
static constexpr float Foot = -1.05f;
static constexpr float Reach = 0.04f + 0.025f; ///< of peg and ball
static constexpr int RingSteps = 10;
static constexpr int RemovalSteps = 4; ///< from peg to peg

static constexpr int BurstSteps = 40;
static constexpr float BurstSeconds = 1.2f;
static constexpr float CaptionSeconds = 2.4f; ///< five of them stand between two levels
static constexpr float GapSeconds = 0.6f;

zqPegsVisualizer::zqPegsVisualizer()
    : zqArcadeEngine(tr("VORUD ERU"), 0.03f, 0)
{
    m_keys.setHeldKeysWait();
    addSound(IntroSound, "laserPeg/introJingle");
    addSound(LevelBeginSound, "laserPeg/levelBegin");
    addSound(LevelClearSound, "laserPeg/levelClear");
    addSound(ShootSound, "laserPeg/ballshoot");
    addSound(DestroySound, "laserPeg/pegDestroy");
    addSound(ChimesSound, "laserPeg/chimes");
    for (int i = 0; i < NoteCount; ++i)
        addSound(NoteSound + i, QString("laserPeg/note%1").arg(i));
}

void zqPegsVisualizer::load()
{
    m_images.load(":/pegs/pictures.txt");
}

QString zqPegsVisualizer::scoreText() const
{
    return m_match.score > 0 ? QString::number(m_match.score) : QString();
}

/// The cannon keeps its angle.
void zqPegsVisualizer::startMatch()
{
    const zqCannon cannon = m_match.cannon;
    m_match = {};
    m_match.cannon = cannon;
    m_captions.setColors({0x00FFF2, 0xFF0000}, {0x88FF00, 0x8000FF});
    m_captions.setHeight(zqCaptions::AroundMiddle);
    m_soundEffects.stop(IntroSound);
    m_soundEffects.play(IntroSound);
    m_captions.interrupt();
    announceLevel();
}

/// The pegs show up when the captions are over.
void zqPegsVisualizer::announceLevel()
{
    const std::vector<Peg> pegs = setUpLevel(m_match.level);
    const auto reds = std::count_if(pegs.begin(), pegs.end(), [](const Peg& peg) { return peg.isRed(); });
    m_captions.wait(GapSeconds)
        .show(tr("LVL"), QString::number(m_match.level), CaptionSeconds)
        .wait(GapSeconds)
        .show(tr("HIT %1").arg(reds), reds == 1 ? tr("RED PEG") : tr("RED PEGS"), CaptionSeconds)
        .then([this, pegs] {
            m_match.pegs = pegs;
            chooseDetail();
            m_match.wave.restart();
            m_match.destroyed = 0;
            m_soundEffects.play(LevelBeginSound);
        });
}

void zqPegsVisualizer::onGamePlay()
{
    if (state() == ZqGameState::Paused && !m_captions.isInterrupting())
        m_soundEffects.play(LevelBeginSound);
}

void zqPegsVisualizer::endLevel()
{
    m_match.pegs.clear();
    m_match.isFlying = false;
    ++m_match.level;
    m_soundEffects.play(LevelClearSound);
    const int destroyed = m_match.destroyed;
    m_captions.interrupt()
        .wait(GapSeconds)
        .show(tr("LEVEL"), tr("CLEAR"), CaptionSeconds)
        .wait(GapSeconds)
        .show(destroyed == 1 ? tr("1 PEG") : tr("%1 PEGS").arg(destroyed), tr("HIT"), CaptionSeconds)
        .wait(GapSeconds)
        .show(tr("SCORE"), QString::number(m_match.score), CaptionSeconds);
    announceLevel();
}

void zqPegsVisualizer::step()
{
    m_match.cannon.step(m_keys);
    m_match.wave.step();
    if (m_match.cannon.takeShot() && !m_match.isFlying)
        shoot();
    removePegs();
    if (m_match.isFlying)
        fly();
    const auto& pegs = m_match.pegs;
    m_match.burstSteps = std::max(m_match.burstSteps - 1, 0);
    if (m_match.burstSteps == 0
        && std::none_of(pegs.begin(), pegs.end(), [](const Peg& peg) { return peg.isRed() || peg.untilRemoval > 0; }))
        endLevel();
}

void zqPegsVisualizer::shoot()
{
    constexpr float Speed = 0.03f;
    constexpr float MostFall = 0.01f; // a steep shot gathers speed by and by
    m_match.bonusHits = BonusHits;
    m_match.note = NoteCount - 1 - zqRandomGenerator::instance()->generate(0, FirstNotes - 1);
    m_match.ball = {m_match.cannon.pose().position, m_match.cannon.aim(Speed)};
    m_match.ball.velocity.y = std::max(m_match.ball.velocity.y, -MostFall);
    m_match.isFlying = true;
    m_soundEffects.play(ShootSound);
}

void zqPegsVisualizer::fly()
{
    auto& [position, velocity] = m_match.ball;
    zqVec2 before = position;
    velocity.y -= Gravity;
    position += velocity;
    if (std::fabs(position.x) > Wall) {
        position.x = before.x;
        velocity.x = -velocity.x;
    }
    if (position.y < Foot)
        return endShot();
    for (Peg& peg : m_match.pegs) {
        if (peg.place().distance(position) >= Reach)
            continue;
        bounce(peg, before);
        before = position;
    }
}

/// The ball leaves a peg in about the direction in which it touched it, with a kick from one that pays a bonus.
void zqPegsVisualizer::bounce(Peg& peg, const zqVec2& before)
{
    constexpr int Parts = 10; // of a step, on the way back out of the peg
    constexpr int MostParts = 17;
    constexpr float KickSpeed = 0.05f;
    constexpr float LeastSpeed = 0.005f;
    constexpr float MostRise = 0.02f;
    constexpr float Scatter = 0.08723f; // radians
    auto& [position, velocity] = m_match.ball;

    peg.isHit = true;
    peg.ring = RingSteps;
    const float leastSpeed = scoreHit(peg) ? KickSpeed : LeastSpeed;
    soundNote();

    for (int i = 0; i < MostParts && peg.place().distance(position) < Reach; ++i)
        position -= velocity / Parts;
    if (peg.place().distance(position) < Reach)
        position = before;

    const zqVec2 out = position - peg.place();
    const float angle = std::atan2(out.y, out.x) + Scatter * float(zqRandomGenerator::instance()->generate(-2, 2));
    const float speed = std::max(0.75f * velocity.magnitude(), leastSpeed);
    velocity = polar(angle, speed);
    velocity.y = std::min(velocity.y, MostRise);
}

/// True for one of the shot's bonus hits.
bool zqPegsVisualizer::scoreHit(Peg& peg)
{
    if (!peg.isRed() && peg.color < BrightColor) {
        m_match.score += 10 * peg.color + 5;
        peg.brighten();
        return false;
    }
    if (m_match.bonusHits == 0)
        return false;
    --m_match.bonusHits;
    m_match.score += BonusPoints;
    return true;
}

/// Each hit sounds higher than the one before.
void zqPegsVisualizer::soundNote()
{
    m_soundEffects.play(NoteSound + m_match.note);
    m_match.note = m_match.note > 0 ? m_match.note - 1 : NoteCount - 1;
}

/// The pegs that were hit go one after the other.
void zqPegsVisualizer::endShot()
{
    m_match.isFlying = false;
    m_match.hasChimed = false;
    burst({m_match.ball.position.x, -0.97f});
    int steps = 1;
    for (Peg& peg : m_match.pegs) {
        if (!peg.isHit)
            continue;
        peg.untilRemoval = steps;
        steps += RemovalSteps;
        m_match.hasChimed = m_match.hasChimed || peg.isRed();
    }
    if (m_match.hasChimed)
        m_soundEffects.play(ChimesSound);
}

void zqPegsVisualizer::removePegs()
{
    for (Peg& peg : m_match.pegs) {
        if (peg.untilRemoval == 0)
            peg.ring = std::max(peg.ring - 1, 0);
        if (peg.untilRemoval == 0 || --peg.untilRemoval > 0)
            continue;
        peg.dead = true;
        ++m_match.destroyed;
        burst(peg.place());
        if (!m_match.hasChimed)
            m_soundEffects.play(DestroySound);
    }
    removeDead(m_match.pegs);
    if (!findAlive(m_match.pegs, [](const Peg& peg) { return peg.untilRemoval > 0; }))
        chooseDetail();
}

void zqPegsVisualizer::burst(const zqVec2& place)
{
    addEffect(std::make_unique<zqBurst>(place, BurstSeconds));
    m_match.burstSteps = BurstSteps;
}

/// The fewer pegs there are, the finer all of them can be.
void zqPegsVisualizer::chooseDetail()
{
    const size_t pegs = m_match.pegs.size();
    m_match.detail = pegs <= 13 ? 5 : pegs <= 15 ? 4 : pegs <= 21 ? 3 : pegs <= 24 ? 2 : pegs <= 33 ? 1 : 0;
}

void zqPegsVisualizer::drawField(float)
{
    constexpr int CannonStrokes = 4; // over each other, or nobody would see it
    for (int i = 0; i < CannonStrokes; ++i)
        m_images.image("playerIndicator").draw(m_renderer, m_match.cannon.pose());
    for (const Peg& peg : m_match.pegs)
        drawPeg(peg);
    if (m_match.isFlying)
        m_images.image("ball").draw(m_renderer, {m_match.ball.position + m_match.ball.velocity * ahead()});
}

/// The nearer, the finer.
int zqPegsVisualizer::detailNearBall(const zqVec2& place) const
{
    const float distance = place.distance(m_match.ball.position);
    return !m_match.isFlying || distance >= 0.5f ? 0 : 5 - int(distance / 0.1f);
}

void zqPegsVisualizer::drawPeg(const Peg& peg)
{
    constexpr float Half = 0.035f; // of the largest picture's height
    const zqVec2 place = peg.place();
    const unsigned top = m_match.wave.paint(peg.cell, peg.topColor());
    const unsigned foot = m_match.wave.paint(peg.cell, peg.footColor());
    const int detail = std::max(m_match.detail, detailNearBall(place));
    m_images.image("peg", detail).draw(m_renderer, {place}, [&](unsigned, const zqVec2& point) {
        return zqColorUtil::mix(foot, top, std::clamp((point.y + Half) / Half, 0.0f, 1.0f));
    });
    if (peg.ring > 0)
        drawRing(m_renderer, place, 0.035f + 0.0166f * float(peg.ring),
            zqColorUtil::mix(peg.footColor(), peg.topColor(), 0.5f), peg.footColor(), 16);
}
