#include "zqHexagonVisualizer.h"

#include "zqColorUtil.h"

// Distances in laser units, speeds a step.
static constexpr int PolygonsPerSide = 50;
static constexpr float PlayerDistance = 0.33f;
static constexpr int RestSteps = 7; ///< from a turn to the next
static constexpr float Outside = 1.2f; ///< where polygons come from
static constexpr float Inside = 0.04f; ///< where they vanish
static constexpr int CountdownSeconds = 3; ///< in which the player may turn
static constexpr int ScoreDigits = 5;

// The picture, in seconds.
static constexpr float WhirlSpeed = 7.5f; ///< radians, in the countdown
static constexpr float CrashFade = 2.5f;
static constexpr float PassFade = 2.4f;
static constexpr float LongestSpokes = 2;
static constexpr float TiltXPeriod = 200.0f / 30;
static constexpr float TiltYPeriod = 40.0f / 30;
static constexpr float PulsePeriod = 32.0f / 30;

static constexpr unsigned FieldColor = 0x0000FF;
static constexpr unsigned PlayerColor = 0xFFFFFF;
static constexpr unsigned PassColor = 0x4444FF;
static constexpr unsigned CrashColor = 0xFF0000;
static constexpr unsigned CaptionColor = 0x00FF00;

zqHexagonVisualizer::zqHexagonVisualizer()
    : zqArcadeEngine(tr("READY"), 1.0f / 30, 0)
    , m_scoreLabel(0.9f)
{
    m_is3d = true;
    m_captions.setHeight(0.05f);
    m_captions.setColors(CaptionColor, CaptionColor);
    m_keys.setStickPush(0.1f);
    addSound(CrashSound, "plygncrash");
    addSound(LevelUpSound, "plygnlevelup");
    addSound(PassSound, "plygnpassa");
    addSound(PassSound + 1, "plygnpassb");
    addSound(PassSound + 2, "plygnpassc");
    addSound(PassSound + 3, "plygnpassd");
    addSound(PassSound + 4, "plygnpasse");
    if (zqQSound* longest = m_soundEffects[PassSound + 4])
        longest->setForce(false);
}

int zqHexagonVisualizer::Match::sides() const
{
    return std::min(FewestSides + (progress + 1) / PolygonsPerSide, MostSides);
}

float zqHexagonVisualizer::Match::pace() const
{
    return 0.0075f + 0.00005f * float(progress);
}

void zqHexagonVisualizer::setLevelIndex(int index)
{
    m_firstSides = FewestSides + index;
    startMatch();
}

void zqHexagonVisualizer::startMatch()
{
    beginAnew();
    m_scoreLabel.showScore(0, ScoreDigits);
}

/// The polygons of before close in unseen, and come back from outside.
void zqHexagonVisualizer::beginAnew()
{
    const auto polygons = m_match.polygons;
    m_match = {1 + PolygonsPerSide * (m_firstSides - FewestSides)};
    for (size_t i = 0; i < polygons.size(); ++i)
        m_match.polygons[i] = {polygons[i].radius, polygons[i].swayStep};
    m_spinWay = -m_spinWay;
    countDown();
}

void zqHexagonVisualizer::countDown()
{
    m_whirlSeconds = CountdownSeconds;
    m_captions.cover().countDown(CountdownSeconds).then([this] { m_match.isAfterCrash = false; });
}

void zqHexagonVisualizer::step()
{
    if (m_match.untilTurn > 0) {
        --m_match.untilTurn;
    } else {
        turn(Qt::Key_Left, -1);
        turn(Qt::Key_Right, 1);
    }
    if (m_captions.secondsLeft() > 0)
        return;

    for (Polygon& polygon : m_match.polygons) {
        polygon.radius -= m_match.pace();
        polygon.sway += polygon.swayStep;
        if (polygon.radius <= Inside)
            renew(polygon);
        if (polygon.stage != Closing || !hasReachedPlayer(polygon))
            continue;
        if (polygon.walls[size_t(m_match.sector)])
            return crash();
        pass(polygon);
    }
}

/// Of the taps since the last turn one counts, or the player would go on turning when the hand has stopped.
void zqHexagonVisualizer::turn(Qt::Key key, int way)
{
    bool isTapped = false;
    while (m_keys.take(key))
        isTapped = true;
    if (!isTapped && !m_keys.isHeld(key))
        return;
    m_match.untilTurn = RestSteps;
    const int sides = m_match.sides();
    m_match.sector = (m_match.sector + way + sides) % sides;
}

/// Brings it back from outside, with at least one gap.
void zqHexagonVisualizer::renew(Polygon& polygon) const
{
    static constexpr unsigned Colors[] = {0xFF8000, 0x00FFFF, 0x00FF00, 0xFFFF00, 0xFF00FF};
    const int band = std::max(0, m_match.progress % PolygonsPerSide - 1) / 10;
    polygon = {Outside, polygon.swayStep};
    polygon.stage = Closing;
    polygon.color = Colors[band];

    zqRandomGenerator* random = zqRandomGenerator::instance();
    const int sides = m_match.sides();
    for (int i = 0; i < sides; ++i)
        polygon.walls[size_t(i)] = random->generate(0, 1) == 1;
    if (std::count(polygon.walls.begin(), polygon.walls.end(), true) == sides)
        polygon.walls[size_t(random->generate(0, sides - 1))] = false;
}

/// The player stands before the middle of a side, which is nearer than the corners.
bool zqHexagonVisualizer::hasReachedPlayer(const Polygon& polygon) const
{
    return polygon.reach() * std::cos(m_match.sectorAngle() / 2) <= PlayerDistance;
}

void zqHexagonVisualizer::pass(Polygon& polygon)
{
    polygon.stage = Passed;
    polygon.flash = 0.75f;
    ++m_match.score;
    m_soundEffects.play(PassSound + zqRandomGenerator::instance()->generate(0, 4));

    const int sides = m_match.sides();
    ++m_match.progress;
    if (m_match.sides() != sides)
        m_match.sector = 0;
}

/// The next match is there at once; the score stays until it begins.
void zqHexagonVisualizer::crash()
{
    m_crashFlash = 1;
    m_areSpokesShrinking = true;
    m_soundEffects.play(CrashSound);
    m_scoreLabel.showScore(m_match.score, ScoreDigits);
    beginAnew();
    m_match.isAfterCrash = true;
}

/// Evenly to and fro between -1 and 1.
static float swing(float seconds, float period)
{
    return 1 - 4 * std::fabs(std::remainder(seconds / period - 0.25f, 1.0f));
}

/// The field also turns in a pause.
void zqHexagonVisualizer::drawField(float)
{
    const int before = std::exchange(m_drawnSides, m_match.sides());
    if (before != 0 && before != m_drawnSides)
        m_soundEffects.play(LevelUpSound);
    animate(m_renderer->getLastFrameDeltaSeconds());
    if (m_match.isAfterCrash || state() == ZqGameState::Ready)
        m_scoreLabel.innerDraw(m_renderer);
    m_renderer->pushMatrix3();
    m_renderer->loadIdentity3();
    m_renderer->turnScene();
    m_renderer->rotate3X(0.75f + 0.25f * swing(m_seconds, TiltXPeriod));
    m_renderer->rotate3Y(0.1f * swing(m_seconds, TiltYPeriod));
    m_renderer->rotate3Z(m_spin);
    drawSpokes();
    const bool isCountingDown = state() == ZqGameState::Playing && m_captions.secondsLeft() > 0;
    for (const Polygon& polygon : m_match.polygons)
        if (polygon.stage == Closing || (polygon.stage == Passed && !isCountingDown))
            drawPolygon(polygon);
    drawPlayer();
    m_renderer->popMatrix3();
}

void zqHexagonVisualizer::animate(float seconds)
{
    m_seconds += seconds;
    const bool isWhirling = m_whirlSeconds > 0 && state() != ZqGameState::Paused;
    const float speed = isWhirling ? WhirlSpeed : 0.3f + 0.0015f * float(m_match.progress);
    m_whirlSeconds -= seconds;
    m_spin = std::remainder(m_spin + m_spinWay * speed * seconds, zqMaths::TwoPi);

    m_crashFlash = std::max(0.0f, m_crashFlash - CrashFade * seconds);
    for (Polygon& polygon : m_match.polygons)
        polygon.flash = std::max(0.0f, polygon.flash - PassFade * seconds);

    m_spokes = std::clamp(m_spokes + (m_areSpokesShrinking ? -3.0f : 0.6f) * seconds, 0.0f, LongestSpokes);
    m_areSpokesShrinking = m_areSpokesShrinking && m_spokes > 0;
}

zqVec2 zqHexagonVisualizer::corner(int index, float distance) const
{
    const float angle = float(index) * m_match.sectorAngle();
    return polar(angle, distance);
}

void zqHexagonVisualizer::stroke(const std::vector<zqVec2>& points, unsigned color)
{
    m_renderer->begin(OL_LINESTRIP);
    for (const zqVec2& point : points)
        m_renderer->vertex3(point.x, point.y, 0, color);
    m_renderer->end();
}

/// Lines between the sectors, by turns outwards and inwards, and a polygon in the middle that breathes.
void zqHexagonVisualizer::drawSpokes()
{
    const float radius = 0.23f + 0.08f * swing(m_seconds, PulsePeriod);
    std::vector<zqVec2> middle{corner(0, radius)};
    for (int i = 1; i <= m_match.sides(); ++i) {
        middle.push_back(corner(i, radius));
        const zqVec2 tip = corner(i, m_spokes);
        stroke(i % m_match.sides() % 2 == 0 ? std::vector<zqVec2>{{}, tip} : std::vector<zqVec2>{tip, {}}, FieldColor);
    }
    stroke(middle, FieldColor);
}

/// Neighbouring walls are one stroke, which begins behind a gap.
void zqHexagonVisualizer::drawPolygon(const Polygon& polygon)
{
    const int sides = m_match.sides();
    const auto hasWall = [&](int side) {
        return polygon.walls[size_t(side % sides)];
    };
    const unsigned color = zqColorUtil::mix(polygon.color, PassColor, polygon.flash);

    int first = 0;
    while (hasWall(first))
        ++first;
    std::vector<zqVec2> walls;
    for (int side = first; side <= first + sides; ++side) {
        if (hasWall(side)) {
            walls.push_back(corner(side, polygon.reach()));
        } else if (!walls.empty()) {
            walls.push_back(corner(side, polygon.reach()));
            stroke(walls, color);
            walls.clear();
        }
    }
}

/// A scribble, which a crash turns into a large red one for a moment.
void zqHexagonVisualizer::drawPlayer()
{
    constexpr int Corners = 16;
    const float size = 0.02f * (1 + 10 * m_crashFlash);
    const float calm = 1 - std::min(1.0f, 2 * m_crashFlash);
    const unsigned color = zqColorUtil::mix(CrashColor, PlayerColor, calm * calm);
    const zqVec2 place = polar(m_match.playerAngle(), PlayerDistance);
    m_renderer->begin(OL_LINESTRIP);
    for (int i = 0; i < Corners; ++i)
        m_renderer->vertex3(place.x + randRange(-size, size), place.y + randRange(-size, size), 0, color);
    m_renderer->end();
}
