#include "zqBricksVisualizer.h"

#include "zqColorUtil.h"

// Distances in laser units, speeds a step.
static constexpr float Edge = 0.99f;
static constexpr float BallSize = 0.02f; ///< half
static constexpr float Reach = Edge - BallSize; ///< where the ball meets walls and bat
static constexpr float BatHalf = 0.15f;
static constexpr float BatSpeed = 0.05f;
static constexpr float StickSpeed = 1.5f; ///< times that
static constexpr float SteepestReturn = 7 * zqMaths::Pi / 16;
static constexpr float LongestMove = 0.03f; ///< shorter than a brick is high, so that the ball jumps over none
static constexpr float SpeedUp = 1.05f;
static constexpr zqVec2 BallStart{0, 0.32f};
static constexpr zqVec2 StartVelocity{-0.03f, -0.02f};
static constexpr zqTiles Tiles{{-0.882f, 0.46f}, {0.196f, 0.08f}};

static constexpr int BrickScore = 10;
static constexpr int LastBrickScore = 110;
static constexpr int ServeSeconds = 3;
static constexpr float CaptionHeight = 0.1f; ///< above the bat
static constexpr float ScoreHeight = 0.93f; ///< above the bricks
static constexpr int ScoreDigits = 5;
static constexpr float HitFade = 2.4f; ///< a second
static constexpr float LostFade = 5.1f;

static constexpr unsigned Red = 0xFF0000, Yellow = 0xFFFF00, Green = 0x00FF00, Cyan = 0x00FFFF, Blue = 0x0000FF,
                          Magenta = 0xFF00FF;

namespace {
struct Row
{
    unsigned middle, sides; ///< colours; 0 where the row has no bricks
};
} // namespace

/// The walls that follow each other, each from the bottom up.
static constexpr Row Patterns[][zqBricksVisualizer::Rows] = {
    {{Red, Red}, {Blue, Blue}, {Green, Green}},
    {{Yellow, Yellow}, {}, {Magenta, Magenta}, {}, {Cyan, Cyan}},
    {{Red, Red}, {Green, Green}, {}, {Blue, Blue}, {Yellow, Yellow}},
    {{Blue, Blue}, {Magenta, Magenta}, {Green, Green}, {Yellow, Yellow}},
    {{Blue, 0}, {0, Yellow}, {Green, 0}, {0, Cyan}, {Red, 0}},
    {{Blue, Blue}, {Green, Green}, {Cyan, Cyan}, {Red, Red}, {Magenta, Magenta}},
};

zqBricksVisualizer::zqBricksVisualizer()
    : zqArcadeEngine(tr("READY"), 1.0f / 30, ServeSeconds)
    , m_scoreLabel(ScoreHeight)
{
    m_captions.setHeight(CaptionHeight);
    m_captions.setColors(Green, Green);
    addSound(WallSound, "bricks/breakwall");
    addSound(BatSound, "bricks/breakbat");
    addSound(BrickSound, "bricks/breakbrick");
    addSound(ClearedSound, "bricks/breakcomplete");
    addSound(LostSound, "bricks/breakdie");
}

void zqBricksVisualizer::startMatch()
{
    m_match = {};
    addScore(0);
    buildWall();
    serve();
}

void zqBricksVisualizer::addScore(int points)
{
    m_match.score += points;
    m_scoreLabel.showScore(m_match.score, ScoreDigits);
}

void zqBricksVisualizer::buildWall()
{
    const auto& pattern = Patterns[size_t(m_wall) % std::size(Patterns)];
    m_match.bricksLeft = 0;
    for (int y = 0; y < Rows; ++y) {
        for (int x = 0; x < Columns; ++x) {
            const bool isMiddle = x >= 2 && x < Columns - 2;
            const unsigned color = isMiddle ? pattern[y].middle : pattern[y].sides;
            m_match.bricks.set({x, y}, color);
            m_match.bricksLeft += color != 0;
        }
    }
    traceWall();
}

void zqBricksVisualizer::serve()
{
    m_match.bat = 0;
    launchBall();
    m_captions.interrupt().countDown(ServeSeconds);
}

void zqBricksVisualizer::launchBall()
{
    m_match.ball = BallStart;
    m_match.velocity = StartVelocity;
}

void zqBricksVisualizer::step()
{
    m_match.bat = std::clamp(m_match.bat + BatSpeed * m_keys.x(StickSpeed), BatHalf - Edge, Edge - BatHalf);
    moveBall();
}

/// A fast ball takes several short moves.
void zqBricksVisualizer::moveBall()
{
    const int moves = int(std::ceil(m_match.velocity.magnitude() / LongestMove));
    for (int i = 0; i < moves && isInPlay(); ++i) {
        m_match.ball += m_match.velocity / float(moves);
        bounceOffWalls();
        bounceOffBat();
        breakBrick();
        if (m_match.ball.y <= -1)
            loseBall();
    }
}

void zqBricksVisualizer::bounceOffWalls()
{
    auto& [x, y] = m_match.velocity;
    const bool isAtSide = std::abs(m_match.ball.x) >= Reach && m_match.ball.x * x > 0;
    const bool isAtTop = m_match.ball.y >= Reach && y > 0;
    if (isAtSide) {
        (x < 0 ? m_match.leftFlash : m_match.rightFlash) = 1;
        x = -x;
    }
    if (isAtTop) {
        m_match.topFlash = 1;
        y = -y;
    }
    if (isAtSide || isAtTop)
        m_soundEffects.play(WallSound);
}

/// Where the ball meets the bat tells where it goes: from its middle straight up.
void zqBricksVisualizer::bounceOffBat()
{
    const float offset = (m_match.ball.x - m_match.bat) / BatHalf;
    if (m_match.ball.y > -Reach || m_match.velocity.y >= 0 || std::abs(offset) > 1)
        return;
    const float speed = m_match.velocity.magnitude();
    const float angle = offset * SteepestReturn;
    m_match.velocity = {speed * std::sin(angle), speed * std::cos(angle)};
    m_match.batFlash = 1;
    m_soundEffects.play(BatSound);
}

void zqBricksVisualizer::breakBrick()
{
    const zqCell cell = Tiles.cellAt(m_match.ball);
    if (m_match.bricks.at(cell) == 0)
        return;
    m_match.bricks.set(cell, 0);
    m_match.velocity = zqVec2(m_match.velocity.x, -m_match.velocity.y) * SpeedUp;
    m_soundEffects.play(BrickSound);
    if (--m_match.bricksLeft > 0) {
        addScore(BrickScore);
        traceWall();
        return;
    }
    addScore(LastBrickScore);
    m_soundEffects.play(ClearedSound);
    ++m_wall;
    buildWall();
    launchBall();
}

void zqBricksVisualizer::loseBall()
{
    m_match.lostBall = m_match.ball;
    m_match.lostFlash = 1;
    m_soundEffects.play(LostSound);
    serve();
}

/// One line around all bricks, in the colour of the lowest row that has any.
void zqBricksVisualizer::traceWall()
{
    unsigned first = 0;
    const auto brick = [&](zqCell cell) {
        const unsigned color = m_match.bricks.at(cell);
        if (first == 0)
            first = color;
        return color != 0 ? first : 0;
    };
    m_outline = cellOutline(Columns, Rows, brick, Tiles);
}

void zqBricksVisualizer::drawField(float)
{
    m_outline.draw(m_renderer, {});
    if (isInPlay())
        drawWalls();
    else
        m_scoreLabel.innerDraw(m_renderer);
    drawBat();
    const zqVec2 ball = m_match.ball + m_match.velocity * ahead();
    const float x = std::clamp(ball.x, -Reach, Reach), y = std::clamp(ball.y, -Reach, Reach);
    m_renderer->rect(x - BallSize, y - BallSize, 2 * BallSize, 2 * BallSize, 0xFFFFFF);
    fadeFlashes(m_renderer->getLastFrameDeltaSeconds());
}

/// The sides run through the rainbow; the top is only seen when it is hit.
void zqBricksVisualizer::drawWalls() const
{
    constexpr int Segments = 20;
    const float hueStep = zqRainbow::step();
    for (const float side : {-1.0f, 1.0f}) {
        const float flash = side < 0 ? m_match.leftFlash : m_match.rightFlash;
        m_renderer->begin(OL_LINESTRIP);
        for (int i = 0; i <= Segments; ++i) {
            const float height = side * (1 - 2 * float(i) / Segments); // up on the left, down on the right
            const unsigned color = zqColorUtil::colorForStep(hueStep - side * (height + 1) / 4, 0);
            m_renderer->vertex(side * Edge, height * Edge, zqColorUtil::mix(color, 0xFFFFFF, flash));
        }
        m_renderer->end();
    }
    if (m_match.topFlash > 0) {
        const unsigned color = zqColorUtil::colorForStep(hueStep + 0.5f, 0);
        m_renderer->line(-Edge, Edge, Edge, Edge, zqColorUtil::mix(color, 0xFFFFFF, m_match.topFlash));
    }
}

void zqBricksVisualizer::drawBat() const
{
    const float flash = m_match.batFlash > 0 ? m_match.batFlash : m_match.lostFlash;
    const unsigned color = zqColorUtil::mix(zqColorUtil::colorForStep(zqRainbow::step(), 0), 0xFFFFFF, flash);
    m_renderer->line(m_match.bat - BatHalf, -Edge, m_match.bat + BatHalf, -Edge, color);
    if (m_match.lostFlash > 0)
        drawLostRing(color);
}

/// Half a ring that grows out of the place where the ball was lost.
void zqBricksVisualizer::drawLostRing(unsigned color) const
{
    constexpr float Radius = 0.3f;
    const float grown = 1 - m_match.lostFlash;
    m_renderer->pushColor();
    m_renderer->multColor(zqColorUtil::mix(0, 0xFFFFFF, grown));
    m_renderer->drawCircle(m_match.lostBall.x, -Edge, Radius * grown, color);
    m_renderer->popColor();
}

/// Also in a pause.
void zqBricksVisualizer::fadeFlashes(float seconds)
{
    for (float* flash : {&m_match.batFlash, &m_match.topFlash, &m_match.leftFlash, &m_match.rightFlash})
        *flash = std::max(0.0f, *flash - HitFade * seconds);
    m_match.lostFlash = std::max(0.0f, m_match.lostFlash - LostFade * seconds);
}
