#include "zqMazeChaseVisualizer.h"

static constexpr int StepsPerSecond = 30;
static constexpr int ShieldSteps = 12 * StepsPerSecond;
static constexpr int ShieldWarning = 4 * StepsPerSecond;
static constexpr int FearSteps = 250; ///< on the first levels
static constexpr int FirstGhostPoints = 200;
static constexpr int PointsPerLife = 10000;

static constexpr float DyingSeconds = 2;
static constexpr float ClearSeconds = 3;
static constexpr float EndSeconds = 3.2f;
static constexpr float ScoreSeconds = 1.6f;
static constexpr int ScoreDigits = 5;

static constexpr float DoorWidth = 0.1f;
static constexpr int BlinkSteps = 4;
static constexpr float BlinkSeconds = float(BlinkSteps) / StepsPerSecond;
static constexpr int GhostColumns[] = {8, 9, 11, 12};
static constexpr unsigned PreyColor = 0x0000FF;
static constexpr unsigned RunnerColor = 0x00FF00;
static constexpr unsigned ShieldColor = 0xAA00FF;
static constexpr int StrideSteps = 4; ///< until the runner lifts his other leg
static constexpr int WingSteps = 6; ///< that a ghost's wings are up
static constexpr int FlapSteps = 13;

zqMazeChaseVisualizer::zqMazeChaseVisualizer(const zqMazeChaseRules& rules)
    : zqArcadeEngine(tr("READY"), 1.0f / StepsPerSecond)
    , m_rules(rules)
    , m_scoreLabel(0.9f)
{
    m_keys.setFourWays();
    m_keys.setTurnsWait();
    const auto add = [this](Sound sound, const char* name) {
        if (name)
            addSound(sound, name);
    };
    add(DieSound, rules.dieSound);
    add(DotSound, rules.dotSound);
    add(PowerDotSound, rules.powerDotSound);
    add(GhostSound, rules.ghostSound);
    add(ExtraLifeSound, "mazechase/mazeextralife");
    add(IntroSound, rules.introSound);
    if (zqQSound* often = m_soundEffects[DotSound]) {
        often->setForce(!rules.stopsToEat);
        often->setVolumeCoeff(0.15f);
    }
}

void zqMazeChaseVisualizer::load()
{
    m_images.load(":/mazeChase/pictures.txt");
    for (int i = 1; i <= m_rules.mazes; ++i)
        m_maps.push_back(readMap(QString(":/mazeChase/%1%2.txt").arg(m_rules.name).arg(i)));
    m_captions.setHeight(m_rules.captionHeight);
    m_captions.setColors(m_rules.captionColor, m_rules.captionColor);
}

void zqMazeChaseVisualizer::onGameShow()
{
    m_soundEffects.play(IntroSound);
}

void zqMazeChaseVisualizer::startMatch()
{
    m_match = {};
    m_scoreLabel.showScore(0, ScoreDigits);
    enterMaze();
    m_captions.interrupt().countDown(3);
}

/// Who pauses at a cleared maze goes on with the next one at once.
void zqMazeChaseVisualizer::onGamePlay()
{
    if (state() != ZqGameState::Paused || m_match.maze.dotsLeft() > 0)
        return;
    m_match.scoreSeconds = 0;
    enterNextMaze();
    m_captions.interrupt().countDown(3);
}

void zqMazeChaseVisualizer::enterNextMaze()
{
    ++m_match.level;
    enterMaze();
}

void zqMazeChaseVisualizer::enterMaze()
{
    m_match.maze = zqMaze(m_maps[size_t(m_match.level - 1) % m_maps.size()]);
    m_walls.trace(m_match.maze, m_rules.mazes > 1);
    placeFigures();
}

/// The runner faces a wall and stands until the player wishes to go somewhere.
void zqMazeChaseVisualizer::placeFigures()
{
    m_match.runner = {{m_rules.start * zqMaze::CellUnits, {0, -1}}};
    m_match.wish = {};
    m_match.shieldSteps = 0;
    m_match.ghosts.clear();
    for (const int column : GhostColumns)
        m_match.ghosts.emplace_back(zqCell{column, m_rules.ghostRow});
}

void zqMazeChaseVisualizer::step()
{
    ++m_match.steps;
    m_match.shieldSteps = std::max(m_match.shieldSteps - 1, 0);
    for (zqMazeGhost& ghost : m_match.ghosts)
        ghost.move(m_match.maze, m_match.runner);
    const zqMaze::Thing eaten = m_match.runner.move(m_match.maze, wishedWay(), m_rules.stopsToEat);
    eat(eaten);
    if (eaten == zqMaze::Trap && m_match.shieldSteps == 0)
        loseLife();
    else if (m_match.maze.dotsLeft() == 0)
        clearMaze();
    else
        meetGhosts();
}

/// The last key counts until another one is pressed; before the first, one that is held since before play.
zqCell zqMazeChaseVisualizer::wishedWay()
{
    static constexpr Qt::Key Keys[] = {Qt::Key_Right, Qt::Key_Up, Qt::Key_Left, Qt::Key_Down};
    const auto wish = [this](auto isMeant) {
        for (size_t i = 0; i < std::size(Keys); ++i)
            if (isMeant(Keys[i]))
                m_match.wish = zqMaze::Ways[i];
    };
    if (m_match.wish == zqCell{})
        wish([this](Qt::Key key) { return m_keys.isHeld(key); });
    while (const int pressed = m_keys.takeNext())
        wish([pressed](Qt::Key key) { return key == pressed; });
    return m_match.wish == zqCell{} ? m_match.runner.way : m_match.wish;
}

void zqMazeChaseVisualizer::eat(zqMaze::Thing thing)
{
    if (thing == zqMaze::Dot) {
        m_soundEffects.play(DotSound);
        addPoints(10 * pointsFactor());
    } else if (thing == zqMaze::PowerDot) {
        m_soundEffects.play(PowerDotSound);
        usePower();
    }
}

void zqMazeChaseVisualizer::usePower()
{
    if (!m_rules.arePowerDotsForHunting) {
        m_match.shieldSteps = ShieldSteps;
        return;
    }
    m_match.ghostPoints = FirstGhostPoints;
    for (zqMazeGhost& ghost : m_match.ghosts)
        ghost.frighten(m_match.maze, FearSteps / pointsFactor());
}

void zqMazeChaseVisualizer::meetGhosts()
{
    for (zqMazeGhost& ghost : m_match.ghosts) {
        if (!ghost.touches(m_match.runner))
            continue;
        if (ghost.state() == zqMazeGhost::Fleeing) {
            ghost.sendHome();
            m_soundEffects.play(GhostSound);
            addPoints(m_match.ghostPoints * pointsFactor());
            m_match.ghostPoints *= 2;
        } else if (ghost.state() == zqMazeGhost::Hunting && m_match.shieldSteps == 0) {
            return loseLife();
        }
    }
}

void zqMazeChaseVisualizer::addPoints(int points)
{
    m_match.score += points;
    for (; m_match.score >= m_match.nextLife; m_match.nextLife += PointsPerLife) {
        ++m_match.lives;
        m_soundEffects.play(ExtraLifeSound);
    }
    m_scoreLabel.showScore(m_match.score, ScoreDigits);
}

void zqMazeChaseVisualizer::clearMaze()
{
    m_match.scoreSeconds = m_rules.hasBreaks ? ClearSeconds : ScoreSeconds;
    if (m_rules.hasBreaks)
        m_captions.interrupt().show(tr("LEVEL CLEAR"), {}, ClearSeconds).then([this] { enterNextMaze(); }).countDown(3);
    else
        enterNextMaze();
}

void zqMazeChaseVisualizer::loseLife()
{
    m_soundEffects.play(DieSound);
    if (!m_rules.hasBreaks)
        m_match.scoreSeconds = ScoreSeconds;
    if (--m_match.lives == 0) {
        loseMatch();
    } else if (m_rules.hasBreaks) {
        m_captions.interrupt().wait(DyingSeconds).then([this] { placeFigures(); }).countDown(2);
    } else {
        placeFigures();
    }
}

/// With breaks, the lost game stays until the player starts anew; without them the next one follows by itself.
void zqMazeChaseVisualizer::loseMatch()
{
    if (m_rules.hasBreaks) {
        m_captions.interrupt().wait(DyingSeconds).then([this] {
            shakeEvenly(EndSeconds, 0.1f);
            endMatch(tr("GAME OVER"));
        });
        return;
    }
    shakeEvenly(EndSeconds, 0.1f);
    m_captions.interrupt().show(tr("GAME OVER"), {}, EndSeconds).then([this] { startMatch(); });
}

bool zqMazeChaseVisualizer::isScoreShown() const
{
    if (m_match.scoreSeconds > 0)
        return true;
    return m_rules.hasBreaks ? state() == ZqGameState::Paused || playingState() == ZqGameState::GameOver
                             : state() == ZqGameState::Ready;
}

void zqMazeChaseVisualizer::drawField(float)
{
    const float seconds = m_renderer->getLastFrameDeltaSeconds(); // also in a pause
    m_match.scoreSeconds -= seconds;
    m_blinkSeconds = std::fmod(m_blinkSeconds + seconds, 2 * BlinkSeconds);
    if (isScoreShown())
        m_scoreLabel.innerDraw(m_renderer);
    const zqVec2 torch = zqMazeWalls::middleOf(m_match.runner.cell());
    m_walls.draw(m_renderer, torch);
    drawThings(torch);
    const zqVec2 door = zqMazeWalls::middleOf(m_match.maze.door());
    if (zqMazeWalls::isLit(door, torch))
        m_renderer->line(door.x - DoorWidth / 2, door.y, door.x + DoorWidth / 2, door.y, m_walls.colorAt(door));
    drawRunner();
    for (size_t i = 0; i < m_match.ghosts.size(); ++i)
        drawGhost(m_match.ghosts[i], m_rules.ghostColors[i]);
}

/// Dots and traps show by the light of the torch, power dots always. All points are one stroke, back and forth through
/// the rows.
void zqMazeChaseVisualizer::drawThings(const zqVec2& torch)
{
    const zqMaze& maze = m_match.maze;
    const unsigned powerColor = m_blinkSeconds < BlinkSeconds ? 0xFFFFFF : 0x00FFFF;
    std::vector<zqVec2> squares;
    m_renderer->begin(OL_POINTS);
    for (int y = 0; y < maze.rows(); ++y)
        for (int i = 0; i < maze.columns(); ++i) {
            const zqCell cell{y % 2 == 0 ? i : maze.columns() - 1 - i, y};
            const zqMaze::Thing thing = maze.at(cell);
            const zqVec2 place = zqMazeWalls::middleOf(cell);
            if (thing == zqMaze::PowerDot && m_rules.arePowerDotsSquare)
                squares.push_back(place);
            else if (thing == zqMaze::PowerDot)
                drawSpot(place, powerColor, 8, {0.02f, 0.02f});
            else if (!zqMazeWalls::isLit(place, torch))
                continue;
            else if (thing == zqMaze::Dot)
                drawSpot(place, m_rules.dotColor, m_rules.dotPoints, m_rules.dotRadius);
            else if (thing == zqMaze::Trap)
                drawSpot(place, 0xFF0000, 8, zqMazeWalls::Unit * 3);
        }
    m_renderer->end();
    for (const zqVec2& place : squares)
        m_images.image("powerSquare").draw(m_renderer, {place, 0, zqMazeWalls::Unit}, powerColor);
}

/// A cloud of points that never stands still.
void zqMazeChaseVisualizer::drawSpot(const zqVec2& place, unsigned color, int points, const zqVec2& radius)
{
    m_renderer->vertex(place.x, place.y, 0, 3);
    for (int i = 0; i < points; ++i)
        m_renderer->vertex(place.x + randRange(-radius.x, radius.x), place.y + randRange(-radius.y, radius.y), color);
}

void zqMazeChaseVisualizer::drawRunner()
{
    const zqMazeRunner& runner = m_match.runner;
    const int shield = m_match.shieldSteps;
    const bool isShielded = shield > ShieldWarning || shield / BlinkSteps % 2 != 0;
    const unsigned color = isShielded ? ShieldColor : RunnerColor;
    if (m_rules.isRunnerRound)
        drawDisc(runner, color);
    else
        drawFigure("Runner", runner, color, m_match.steps / StrideSteps % 2);
}

/// It opens and shuts its mouth to where it goes.
void zqMazeChaseVisualizer::drawDisc(const zqMazeFigure& figure, unsigned color)
{
    constexpr int Corners = 32, BiteSteps = 8;
    const int mouth = std::abs(m_match.steps % BiteSteps - BiteSteps / 2);
    const zqVec2 middle = zqMazeWalls::middleOf(figure);
    const zqVec2 radius = zqMazeWalls::Unit * (zqMaze::CellUnits / 2);
    const float way = zqVec2(float(figure.way.x), float(-figure.way.y)).toRadians();
    m_renderer->begin(OL_LINESTRIP);
    m_renderer->vertex(middle.x, middle.y, color);
    for (int i = mouth; i <= Corners - mouth; ++i) {
        const zqVec2 edge = polar(way + zqMaths::TwoPi * float(i) / Corners);
        m_renderer->vertex(middle.x + edge.x * radius.x, middle.y + edge.y * radius.y, color);
    }
    m_renderer->vertex(middle.x, middle.y, color);
    m_renderer->end();
}

/// Of one that was eaten, only the eyes are left.
void zqMazeChaseVisualizer::drawGhost(const zqMazeGhost& ghost, unsigned color)
{
    const bool isPrey = ghost.state() == zqMazeGhost::Fleeing && !ghost.isFlashing();
    const bool areWingsUp = m_match.steps % FlapSteps < WingSteps;
    drawFigure("Ghost", ghost, ghost.state() == zqMazeGhost::Returning ? 0 : isPrey ? PreyColor : color, areWingsUp);
}

void zqMazeChaseVisualizer::drawFigure(const QString& name, const zqMazeFigure& figure, unsigned color, int position)
{
    const QString picture = m_rules.name + name;
    const zqPose pose{zqMazeWalls::middleOf(figure), 0, zqMazeWalls::Unit};
    if (color != 0)
        m_images.image(picture, position).draw(m_renderer, pose, color);
    m_images.image(picture + "Eyes").draw(m_renderer, pose);
}
