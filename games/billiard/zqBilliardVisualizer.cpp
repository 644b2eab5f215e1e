#include "zqBilliardVisualizer.h"

// Distances in laser units, speeds a step.
static constexpr float StepSeconds = 0.015f;
static constexpr float BallRadius = 1.0f / 30;
static constexpr zqVec2 Table{0.78f, 0.39f}; ///< from its middle to the cushions
static constexpr zqVec2 CueBallSpot{0.5f, 0};
static constexpr float PocketReach = 2 * BallRadius; ///< from the cushions to a ball that drops

static constexpr float TurnUp = 40 * StepSeconds * zqMaths::Pi / 180;
static constexpr float TurnDown = TurnUp / 2; ///< slower, for the last touch
static constexpr float FullStrengthSeconds = 2;
static constexpr float DrawnBack = 0.2f; ///< at full strength
static constexpr float CueLength = 0.4f;

static constexpr float FullSpeed = 0.015f;
static constexpr float Friction = 0.005f; ///< part of the speed
static constexpr float RestSpeed = 1e-4f;

static constexpr unsigned CushionColor = 0xADFF00;
static constexpr unsigned CueColor = 0x00B2FF;

zqBilliardVisualizer::zqBilliardVisualizer()
    : zqArcadeEngine({{}, {}}, StepSeconds, 0)
{
}

/// A triangle that points at the ball of the cue.
std::vector<zqBilliardVisualizer::Ball> zqBilliardVisualizer::rack()
{
    return {{CueBallSpot}, {{-0.35f, 0}}, {{-0.415f, -0.035f}}, {{-0.415f, 0.035f}}, {{-0.48f, -0.07f}}, {{-0.48f, 0}},
        {{-0.48f, 0.07f}}};
}

void zqBilliardVisualizer::step()
{
    const bool isPressed = m_keys.take(Qt::Key_A);
    switch (m_match.stage) {
    case Aiming:
        turnCue();
        if (isPressed)
            m_match.stage = DrawingBack;
        break;
    case DrawingBack:
        drawBack();
        break;
    case Rolling:
        rollBalls();
        break;
    }
}

void zqBilliardVisualizer::turnCue()
{
    const float way = m_keys.way().y;
    m_match.aim = std::remainder(m_match.aim + way * (way > 0 ? TurnUp : TurnDown), zqMaths::TwoPi);
}

void zqBilliardVisualizer::drawBack()
{
    if (!m_keys.isHeld(Qt::Key_A))
        return strike();
    m_match.strength = std::min(1.0f, m_match.strength + StepSeconds / FullStrengthSeconds);
    m_match.cueDistance = RestingCue + DrawnBack * m_match.strength;
}

/// A pause lets the key go, but nobody meant to strike.
void zqBilliardVisualizer::onGamePause()
{
    if (m_match.stage != DrawingBack)
        return;
    m_match.stage = Aiming;
    m_match.strength = 0;
    m_match.cueDistance = RestingCue;
}

void zqBilliardVisualizer::strike()
{
    m_match.balls.front().velocity = polar(m_match.aim) * -(FullSpeed * m_match.strength);
    m_match.stage = Rolling;
}

/// Balls of one weight swap what they have of their speed along the line between them.
template <class Ball> static void collide(Ball& a, Ball& b)
{
    const zqVec2 way = b.position - a.position;
    const zqVec2 along = way.normalize();
    const float closing = dot(a.velocity - b.velocity, along);
    if (way.magnitude() > 2 * BallRadius || closing <= 0)
        return;
    a.velocity -= along * closing;
    b.velocity += along * closing;
}

static bool isInPocket(const zqVec2& place)
{
    const float x = std::abs(place.x);
    return std::abs(place.y) >= Table.y - PocketReach && (x >= Table.x - PocketReach || x <= BallRadius);
}

/// Only what flies outwards comes back, or slow balls would rattle along a cushion.
static void bounce(float place, float cushion, float& speed)
{
    if (std::abs(place) >= cushion - BallRadius && place * speed > 0)
        speed = -speed;
}

void zqBilliardVisualizer::Ball::roll()
{
    position += velocity;
    velocity *= 1 - Friction;
    ++rollingSteps;
    if (velocity.magnitude() > RestSpeed)
        return;
    velocity = {};
    rollingSteps = 0;
}

void zqBilliardVisualizer::rollBalls()
{
    std::vector<Ball>& balls = m_match.balls;
    for (size_t i = 1; i < balls.size(); ++i)
        for (size_t j = 0; j < i; ++j)
            collide(balls[j], balls[i]);

    bool isRolling = false;
    for (Ball& ball : balls) {
        if (!ball.isRolling())
            continue;
        isRolling = true;
        if (isInPocket(ball.position)) {
            pocket(ball);
            continue;
        }
        bounce(ball.position.x, Table.x, ball.velocity.x);
        bounce(ball.position.y, Table.y, ball.velocity.y);
        ball.roll();
    }
    removeDead(balls);

    if (balls.size() == 1) {
        m_match = {};
    } else if (!isRolling) {
        Match next;
        next.balls = balls;
        m_match = next;
    }
}

void zqBilliardVisualizer::pocket(Ball& ball)
{
    if (&ball == &m_match.balls.front())
        ball = {freeSpot()};
    else
        ball.dead = true;
}

/// Where the ball of the cue comes back: beside its spot when another one lies there.
zqVec2 zqBilliardVisualizer::freeSpot() const
{
    const std::vector<Ball>& balls = m_match.balls;
    zqVec2 spot = CueBallSpot;
    const auto isTaken = [&spot](const Ball& ball) {
        return !ball.dead && ball.position.distance(spot) <= 2 * BallRadius;
    };
    while (std::any_of(balls.begin() + 1, balls.end(), isTaken))
        spot.x -= BallRadius;
    return spot;
}

void zqBilliardVisualizer::drawField(float)
{
    drawCushions();
    for (const Ball& ball : m_match.balls)
        drawBall(ball);
    if (m_match.stage != Rolling)
        drawCue();
}

/// The gaps between them are the pockets.
void zqBilliardVisualizer::drawCushions()
{
    constexpr float ShortSide = 0.33f; ///< from its middle
    for (const float side : {-1.0f, 1.0f}) {
        const float x = side * Table.x;
        const float y = side * Table.y;
        m_renderer->line(x, -ShortSide, x, ShortSide, CushionColor);
        m_renderer->line(-0.72f, y, -0.06f, y, CushionColor);
        m_renderer->line(0.045f, y, 0.705f, y, CushionColor);
    }
}

void zqBilliardVisualizer::drawBall(const Ball& ball)
{
    constexpr int Segments = 20; // a step turns the rainbow by one
    constexpr int TurningSteps = 51; // then it begins anew
    const zqVec2 centre = ball.position + ball.velocity * ahead();
    std::vector<zqVec2> ring;
    for (int i = 0; i <= Segments; ++i)
        ring.push_back(centre + polar(zqMaths::TwoPi * float(i) / Segments) * BallRadius);
    zqRainbow::drawLine(m_renderer, ring, float(ball.rollingSteps % TurningSteps) / Segments, 1);
}

void zqBilliardVisualizer::drawCue()
{
    constexpr int Dots = 20;
    for (int i = 0; i < Dots; ++i) {
        const float distance = m_match.cueDistance + CueLength * float(i) / Dots;
        const zqVec2 place = m_match.balls.front().position + polar(m_match.aim, distance);
        m_renderer->dot(place.x, place.y, 2, CueColor);
    }
}
