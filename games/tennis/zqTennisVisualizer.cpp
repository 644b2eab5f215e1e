#include "zqTennisVisualizer.h"

#include "zqColorUtil.h"
#include "zqMaths.h"
#include "zqRainbow.h"
#include "zqRendererOpenlase.h"

#include <algorithm>
#include <cmath>

// Distances in laser units, times in seconds.
static constexpr float PaddleLength = 0.5f;
static constexpr float Edge = 0.99f;
static constexpr float Reach = 0.97f; ///< where the ball meets walls and paddles
static constexpr float SteepestReturn = 7 * zqMaths::Pi / 16;
static constexpr float KeySpeed = 1.5f;
static constexpr float StickSpeed = 2.25f;
static constexpr float ComputerSpeed = 3; ///< part of the way to the ball in a second, when it is near
static constexpr float ComputerSight = 2.5f; ///< the higher, the nearer the ball must be
static constexpr float HitFade = 2.4f;
static constexpr float LostFade = 5.1f;
static constexpr float GameOverSeconds = 20.0f / 3;
static constexpr float LongestStep = 1.0f / 60;
static const zqVec2 FirstVelocity{0.6f, 0.9f};

namespace {
enum Sound
{
    ComputerReturnSound,
    WallSound,
    PlayerReturnSound,
    LoseSound,
    WinSound
};
} // namespace

zqTennisVisualizer::zqTennisVisualizer()
    : m_scoreLabel(0.9f)
    , m_statusLabel(0.6f)
{
    addSound(ComputerReturnSound, "tennisbata");
    addSound(WallSound, "tennisbatb");
    addSound(PlayerReturnSound, "tenniswall");
    addSound(LoseSound, "tennislose");
    addSound(WinSound, "tenniswin");
}

bool zqTennisVisualizer::Side::covers(float height) const
{
    return height >= y && height <= y + PaddleLength;
}

void zqTennisVisualizer::Side::move(float distance)
{
    y = std::clamp(y + distance, -Edge, Edge - PaddleLength);
}

void zqTennisVisualizer::moveUp(bool keyPress)
{
    const Lock lock(this);
    m_isUpPressed = keyPress;
}

void zqTennisVisualizer::moveDown(bool keyPress)
{
    const Lock lock(this);
    m_isDownPressed = keyPress;
}

void zqTennisVisualizer::moveY(double y)
{
    const Lock lock(this);
    m_stickY = float(y);
}

void zqTennisVisualizer::onGameReset()
{
    stopCountdown();
    m_statusLabel.clear();
    startMatch();
}

void zqTennisVisualizer::onGamePlay()
{
    if (m_gameOverSeconds > 0)
        startMatch();
    startCountdown();
}

void zqTennisVisualizer::onGamePause()
{
    stopCountdown();
    m_statusLabel.setText(tr("PAUSE"));
}

void zqTennisVisualizer::onCountdown(int seconds)
{
    m_statusLabel.showCountdown(seconds);
}

void zqTennisVisualizer::startMatch()
{
    prepareServe();
    m_velocity = FirstVelocity;
    m_left.points = m_right.points = 0;
    m_gameOverSeconds = 0;
    showScore();
}

void zqTennisVisualizer::prepareServe()
{
    m_ball = {};
    m_left.y = m_right.y = -PaddleLength / 2;
}

/// The ball keeps its direction to the side, but half as steep and the other way up.
void zqTennisVisualizer::serve()
{
    prepareServe();
    const float speed = m_velocity.magnitude();
    const float angle = std::atan2(std::abs(m_velocity.y), std::abs(m_velocity.x)) / 2;
    m_velocity
        = {std::copysign(speed * std::cos(angle), m_velocity.x), -std::copysign(speed * std::sin(angle), m_velocity.y)};
    startCountdown();
}

void zqTennisVisualizer::showScore()
{
    m_scoreLabel.setText(QString("%1 : %2").arg(m_left.points).arg(m_right.points));
}

bool zqTennisVisualizer::isBallMoving() const
{
    return state() == ZqGameState::Playing && countdown() <= 0 && m_gameOverSeconds <= 0;
}

void zqTennisVisualizer::advance(float seconds)
{
    for (Side* side : {&m_left, &m_right}) {
        side->hitFlash = std::max(0.0f, side->hitFlash - HitFade * seconds);
        side->lostFlash = std::max(0.0f, side->lostFlash - LostFade * seconds);
    }
    if (state() == ZqGameState::Paused)
        return;
    moveComputer(seconds);
    if (isBallMoving()) {
        movePlayer(seconds);
        moveBall(seconds);
    } else if (m_gameOverSeconds > 0) {
        m_gameOverSeconds -= seconds;
        if (m_gameOverSeconds <= 0) {
            startMatch();
            startCountdown();
        }
    }
}

void zqTennisVisualizer::movePlayer(float seconds)
{
    m_left.move((float(m_isUpPressed) - float(m_isDownPressed)) * KeySpeed * seconds);
    m_left.move(m_stickY * StickSpeed * seconds);
}

/// The paddle makes for the ball, the faster the nearer it is.
void zqTennisVisualizer::moveComputer(float seconds)
{
    const float nearness = std::max(0.0f, (1 + m_ball.x) / 2);
    const float way = m_ball.y - (m_right.y + PaddleLength / 2);
    m_right.move(ComputerSpeed * std::pow(nearness, ComputerSight) * way * seconds);
}

void zqTennisVisualizer::moveBall(float seconds)
{
    m_ball += m_velocity * seconds;
    if (std::abs(m_ball.y) >= Reach && m_ball.y * m_velocity.y > 0) {
        m_velocity.y = -m_velocity.y;
        m_soundEffects.play(WallSound);
    }

    const bool isRight = m_ball.x > 0;
    Side& side = isRight ? m_right : m_left;
    if (std::abs(m_ball.x) >= Reach && m_ball.x * m_velocity.x > 0 && side.covers(m_ball.y)) {
        returnBall(side);
        m_soundEffects.play(isRight ? ComputerReturnSound : PlayerReturnSound);
    } else if (std::abs(m_ball.x) >= 1) {
        losePoint(side, isRight ? m_left : m_right);
        m_soundEffects.play(isRight ? WinSound : LoseSound);
    }
}

/// The upper half of a paddle sends the ball up, its middle straight.
void zqTennisVisualizer::returnBall(Side& side)
{
    const float offset = (m_ball.y - side.y) / PaddleLength * 2 - 1;
    const float angle = offset * SteepestReturn;
    const float speed = m_velocity.magnitude();
    m_velocity = {std::copysign(speed * std::cos(angle), -side.x), speed * std::sin(angle)};
    side.hitFlash = 1;
}

void zqTennisVisualizer::losePoint(Side& loser, Side& winner)
{
    m_lostPosition = m_ball;
    loser.lostFlash = 1;
    ++winner.points;
    showScore();
    if (winner.points < PointsToWin) {
        serve();
        return;
    }
    m_gameOverSeconds = GameOverSeconds;
    m_statusLabel.setText(tr("GAME OVER"));
}

void zqTennisVisualizer::draw()
{
    const Lock lock(this);
    const float seconds = m_renderer->getLastFrameDeltaSeconds();
    const int steps = int(std::ceil(seconds / LongestStep));
    for (int i = 0; i < steps; ++i)
        advance(seconds / float(steps));

    const float hueStep = zqRainbow::step();
    zqRainbow::drawEdge(m_renderer, true);
    m_scoreLabel.innerDraw(m_renderer);
    m_statusLabel.innerDraw(m_renderer);
    drawSide(m_left, colorOf(m_left, hueStep));
    m_renderer->drawPoints(m_ball.x, m_ball.y, 0xFFFFFF, 16, 0.01f);
    drawSide(m_right, colorOf(m_right, hueStep + 0.5f));
    zqRainbow::drawEdge(m_renderer, false);
}

unsigned zqTennisVisualizer::colorOf(const Side& side, float hueStep) const
{
    const int color = int(zqColorUtil::colorForStep(hueStep, 0));
    return unsigned(zqColorUtil::lerpInt(color, 0xFFFFFF, side.hitFlash > 0 ? side.hitFlash : side.lostFlash));
}

void zqTennisVisualizer::drawSide(const Side& side, unsigned color)
{
    constexpr int Segments = 10;
    m_renderer->begin(OL_LINESTRIP);
    for (int i = 0; i <= Segments; ++i)
        m_renderer->vertex(side.x, side.y + PaddleLength * i / Segments, color);
    m_renderer->end();
    if (side.lostFlash > 0)
        drawLostRing(side, color);
}

/// Half a ring that grows out of the place where the ball was lost.
void zqTennisVisualizer::drawLostRing(const Side& side, unsigned color)
{
    constexpr int Segments = 10;
    const float grown = 1 - side.lostFlash;
    const int light = zqColorUtil::lerpInt(0xFFFFFF, int(color), grown);
    const auto shown = unsigned(zqColorUtil::lerpInt(light, 0, side.lostFlash));
    const float radius = std::copysign(grown / 2, -side.x);
    m_renderer->begin(OL_LINESTRIP);
    for (int i = 0; i <= Segments; ++i) {
        const float angle = zqMaths::Pi * (0.5f - float(i) / Segments);
        const zqVec2 point = m_lostPosition + zqVec2(radius * std::cos(angle), radius * std::sin(angle));
        if (zqMaths::isValidLaserPoint(point))
            m_renderer->vertex(point.x, point.y, shown);
    }
    m_renderer->end();
}
