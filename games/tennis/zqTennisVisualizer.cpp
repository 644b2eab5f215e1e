#include "zqTennisVisualizer.h"

#include "zqColorUtil.h"

// Distances in laser units, speeds a step.
static constexpr float PaddleLength = 0.5f;
static constexpr float Edge = 0.99f;
static constexpr float Reach = 0.97f; ///< where the ball meets walls and paddles
static constexpr float SteepestReturn = 7 * zqMaths::Pi / 16;
static constexpr float PlayerSpeed = 0.05f;
static constexpr float StickSpeed = 1.5f; ///< times that
static constexpr float ComputerSpeed = 0.1f; ///< part of the way to the ball, when it is near
static constexpr float ComputerSight = 2.5f; ///< the higher, the nearer the ball must be
static constexpr float HitFade = 2.4f; ///< a second
static constexpr float LostFade = 5.1f;
static constexpr float GameOverSeconds = 20.0f / 3;

zqTennisVisualizer::zqTennisVisualizer()
    : zqArcadeEngine(QString())
    , m_scoreLabel(0.9f)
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

void zqTennisVisualizer::startMatch()
{
    m_match = {};
    showScore();
    m_captions.interrupt().countDown(3);
}

/// The ball keeps its direction to the side, but half as steep and the other way up.
void zqTennisVisualizer::serve()
{
    m_match.ball = {};
    m_match.left.y = m_match.right.y = -PaddleLength / 2;
    zqVec2& velocity = m_match.velocity;
    const float speed = velocity.magnitude();
    const float angle = std::atan2(std::abs(velocity.y), std::abs(velocity.x)) / 2;
    velocity
        = {std::copysign(speed * std::cos(angle), velocity.x), -std::copysign(speed * std::sin(angle), velocity.y)};
    m_captions.interrupt().countDown(3);
}

void zqTennisVisualizer::showScore()
{
    m_scoreLabel.setText(QString("%1 : %2").arg(m_match.left.points).arg(m_match.right.points));
}

void zqTennisVisualizer::step()
{
    m_match.ball += m_match.velocity;
    m_match.left.move(PlayerSpeed * m_keys.y(StickSpeed));
    moveComputer();
    bounceBall();
}

/// The paddle makes for the ball, the faster the nearer it is.
void zqTennisVisualizer::moveComputer()
{
    const float nearness = std::max(0.0f, (1 + m_match.ball.x) / 2);
    const float way = m_match.ball.y - (m_match.right.y + PaddleLength / 2);
    m_match.right.move(ComputerSpeed * std::pow(nearness, ComputerSight) * way);
}

void zqTennisVisualizer::bounceBall()
{
    auto& [ball, velocity, lostBall, left, right] = m_match;
    if (std::abs(ball.y) >= Reach && ball.y * velocity.y > 0) {
        velocity.y = -velocity.y;
        m_soundEffects.play(WallSound);
    }

    const bool isRight = ball.x > 0;
    Side& side = isRight ? right : left;
    if (std::abs(ball.x) >= Reach && ball.x * velocity.x > 0 && side.covers(ball.y)) {
        returnBall(side);
        m_soundEffects.play(isRight ? ComputerReturnSound : PlayerReturnSound);
    } else if (std::abs(ball.x) >= 1) {
        losePoint(side, isRight ? left : right);
        m_soundEffects.play(isRight ? WinSound : LoseSound);
    }
}

/// The upper half of a paddle sends the ball up, its middle straight.
void zqTennisVisualizer::returnBall(Side& side)
{
    const float offset = (m_match.ball.y - side.y) / PaddleLength * 2 - 1;
    const float angle = offset * SteepestReturn;
    const float speed = m_match.velocity.magnitude();
    m_match.velocity = {std::copysign(speed * std::cos(angle), -side.x), speed * std::sin(angle)};
    side.hitFlash = 1;
}

void zqTennisVisualizer::losePoint(Side& loser, Side& winner)
{
    loser.lostFlash = 1;
    m_match.lostBall = m_match.ball;
    ++winner.points;
    showScore();
    if (winner.points < PointsToWin)
        serve();
    else
        m_captions.interrupt().show(tr("GAME OVER"), {}, GameOverSeconds).then([this] { startMatch(); });
}

void zqTennisVisualizer::drawField(float)
{
    const float seconds = m_renderer->getLastFrameDeltaSeconds(); // flashes also fade in a pause
    const float hueStep = zqRainbow::step();
    const zqVec2 ball = m_match.ball + m_match.velocity * ahead();
    zqRainbow::drawEdge(m_renderer, true);
    m_scoreLabel.innerDraw(m_renderer);
    drawSide(m_match.left, hueStep, seconds);
    m_renderer->drawPoints(ball.x, ball.y, 0xFFFFFF, 16, 0.01f);
    drawSide(m_match.right, hueStep + 0.5f, seconds);
    zqRainbow::drawEdge(m_renderer, false);
}

void zqTennisVisualizer::drawSide(Side& side, float hueStep, float seconds)
{
    const int hue = int(zqColorUtil::colorForStep(hueStep, 0));
    const auto color
        = unsigned(zqColorUtil::lerpInt(hue, 0xFFFFFF, side.hitFlash > 0 ? side.hitFlash : side.lostFlash));
    m_renderer->line(side.x, side.y, side.x, side.y + PaddleLength, color);
    if (side.lostFlash > 0)
        drawLostRing(side, color);
    side.hitFlash = std::max(0.0f, side.hitFlash - HitFade * seconds);
    side.lostFlash = std::max(0.0f, side.lostFlash - LostFade * seconds);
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
        const zqVec2 point = m_match.lostBall + polar(angle, radius);
        if (zqMaths::isValidLaserPoint(point))
            m_renderer->vertex(point.x, point.y, shown);
    }
    m_renderer->end();
}
