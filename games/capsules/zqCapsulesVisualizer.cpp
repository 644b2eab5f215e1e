#include "zqCapsulesVisualizer.h"

#include "zqStreak.h"

using Bottle = zqCapsulesBottle;

static constexpr int FirstViruses = 4;
static constexpr int VirusesPerLevel = 2;
static constexpr int MostViruses = 44;
static constexpr int MostWholeViruses = 36; ///< in a level's countdown; more take too long to draw
static constexpr int Bonus = 300; ///< for four pieces; doubles with each further four, which it comes on top of

static constexpr float StepSeconds = 0.05f;
static constexpr float Tile = 0.08f;
static constexpr zqTiles Tiles{{-0.32f, -0.72f}, {Tile, Tile}};
static constexpr unsigned Colors[] = {0, 0x609CFF, 0xF6354A, 0xE7B52F};
static constexpr unsigned EyeColors[] = {0, Colors[3], Colors[3], Colors[1]};
static constexpr int BurstSteps = 4; ///< the last ones before a piece is gone
static constexpr int FullDetail = 5;
static constexpr int MostPieces[] = {40, 31, 23, 15, 10}; ///< in the bottle, for details 1 to 5
static constexpr int LitRows = 4; ///< below the capsule; all that lies there shows in full

static zqPaint paint(unsigned first, unsigned second = 0)
{
    return [=](unsigned part, const zqVec2&) {
        return part == 1 ? first : part == 2 ? second : part;
    };
}

zqCapsulesVisualizer::zqCapsulesVisualizer()
    : zqArcadeEngine(tr("DR ROVOVOD"), StepSeconds, 0)
{
    m_keys.setFourWays();
    m_keys.setStickPush(0.225f);
    addSound(IntroSound, "drRovovod/introJingle");
    addSound(LevelBeginSound, "drRovovod/levelBegin");
    addSound(LevelCompleteSound, "drRovovod/levelComplete");
    addSound(GameOverSound, "drRovovod/gameOverJingle");
    addSound(TurnSound, "drRovovod/rotate");
    addSound(FallSound, "drRovovod/moveDownAutomatically", 0.1f);
    addSound(PushSound, "drRovovod/playerMovesDown");
    addSound(LeftSound, "drRovovod/moveLeft");
    addSound(RightSound, "drRovovod/moveRight");
    addSound(LandSound, "drRovovod/stop");
    addSound(PopSound, "drRovovod/pop");
}

zqCell zqCapsulesVisualizer::Capsule::way() const
{
    constexpr zqCell Ways[] = {{1, 0}, {0, -1}, {-1, 0}, {0, 1}};
    return Ways[turns % 4];
}

/// The last match's bottle stays until the next one is filled.
void zqCapsulesVisualizer::startMatch()
{
    Match next;
    next.bottle = m_match.bottle;
    next.glassSteps = m_match.glassSteps;
    m_match = std::move(next);
    m_captions.setColors(0x00FF00, 0x0000FF);
    m_captions.setHeight(zqCaptions::AroundMiddle);
    m_soundEffects.play(IntroSound);
    beginLevel();
}

QString zqCapsulesVisualizer::scoreText() const
{
    return m_match.score > 0 ? QString::number(m_match.score) : QString();
}

void zqCapsulesVisualizer::onGamePlay()
{
    if (state() == ZqGameState::Paused && m_match.hasBottle)
        countDown();
}

void zqCapsulesVisualizer::beginLevel()
{
    m_captions.interrupt().wait(0.75f).show(tr("LVL"), QString::number(m_match.level), 1.5f).then([this] {
        fillBottle();
    });
}

void zqCapsulesVisualizer::fillBottle()
{
    const int viruses = std::min(FirstViruses + VirusesPerLevel * m_match.level, MostViruses);
    removeBottle();
    m_match.hasBottle = true;
    m_match.stage = Steering;
    for (int i = 0; i < viruses; ++i)
        m_match.bottle.addVirus();
    countDown();
}

/// Before a level, and after each pause in it.
void zqCapsulesVisualizer::countDown()
{
    const QString task = tr("Kill %1 viruses.").arg(m_match.bottle.count(true));
    m_captions.interrupt().wait(0.35f).countDown(3, task).then([this] {
        m_soundEffects.play(LevelBeginSound);
        if (m_match.stage == Steering && !m_match.hasCapsule)
            bringCapsule();
    });
}

void zqCapsulesVisualizer::removeBottle()
{
    m_match.hasBottle = false;
    m_match.glassSteps = 0;
    m_match.bottle = {};
}

void zqCapsulesVisualizer::endLevel()
{
    ++m_match.level;
    removeBottle();
    m_soundEffects.play(LevelCompleteSound);
    m_captions.interrupt()
        .wait(0.4f)
        .show(tr("LEVEL"), tr("CLEAR"), 1.5f)
        .wait(0.35f)
        .show(tr("SCORE"), QString::number(m_match.score), 1.5f)
        .then([this] { beginLevel(); });
}

void zqCapsulesVisualizer::bringCapsule()
{
    m_match.stage = Steering;
    m_match.hasCapsule = true;
    m_match.capsule = {};
    for (int& color : m_match.colors)
        color = zqRandomGenerator::instance()->generate(1, Bottle::ColorCount);
}

/// One after the other, so that a step to the side beside a piece isn't lost when a fall comes with it.
void zqCapsulesVisualizer::step()
{
    const bool turns = int(m_keys.takeKey(Qt::Key_Up)) + m_keys.take(Qt::Key_Space) + m_keys.take(Qt::Key_B) > 0;
    const bool goesLeft = m_keys.take(Qt::Key_Left);
    const bool goesRight = m_keys.take(Qt::Key_Right);
    const bool isPushed = m_keys.take(Qt::Key_Down);
    if (m_match.stage == Settling) {
        if (!m_match.bottle.settle()) {
            m_soundEffects.play(LandSound);
            breakRuns();
        }
        return;
    }
    ++m_match.glassSteps;
    if (m_match.stage == Bursting)
        return burst();

    const Capsule& capsule = m_match.capsule;
    if (turns)
        move({capsule.cell, capsule.turns + 1}, TurnSound);
    if (goesLeft)
        move({capsule.cell + zqCell{-1, 0}, capsule.turns}, LeftSound);
    if (goesRight)
        move({capsule.cell + zqCell{1, 0}, capsule.turns}, RightSound);
    const bool falls = --m_match.untilFall <= 0;
    if (falls)
        m_match.untilFall = Bottle::FallSteps;
    if ((falls || isPushed) && !move({capsule.cell + zqCell{0, -1}, capsule.turns}, falls ? FallSound : PushSound))
        land();
}

bool zqCapsulesVisualizer::move(const Capsule& next, Sound sound)
{
    if (!m_match.bottle.isFree(next.cell) || !m_match.bottle.isFree(next.cell + next.way()))
        return false;
    m_match.capsule = next;
    m_soundEffects.play(sound);
    return true;
}

/// In the neck that is the end, but what the last capsule completes still counts.
void zqCapsulesVisualizer::land()
{
    const zqCell cell = m_match.capsule.cell;
    const zqCell way = m_match.capsule.way();
    m_match.hasCapsule = false;
    m_match.bottle.put(cell, {m_match.colors[0], false, way});
    m_match.bottle.put(cell + way, {m_match.colors[1], false, -way});
    m_soundEffects.play(LandSound);
    breakRuns();
    if (cell.y < Bottle::BellyRows)
        return;
    m_match.hasCapsule = false;
    removeBottle();
    m_soundEffects.play(GameOverSound);
    endMatch(tr("GAME OVER"));
}

void zqCapsulesVisualizer::breakRuns()
{
    const int pieces = m_match.bottle.breakRuns();
    if (pieces == 0)
        return bringCapsule();
    m_match.score += Bonus * ((1 << pieces / 4) - 1);
    m_match.stage = Bursting;
}

void zqCapsulesVisualizer::burst()
{
    for (const zqCell cell : m_match.bottle.burst()) {
        m_soundEffects.play(PopSound);
        scatterSparks(Tiles.place(cell));
    }
    if (m_match.bottle.isBursting())
        return;
    m_match.stage = Settling;
    m_match.bottle.loosen();
    if (m_match.bottle.count(true) == 0)
        endLevel();
}

/// Those of four pieces go round the colour wheel.
void zqCapsulesVisualizer::scatterSparks(const zqVec2& place)
{
    constexpr int Sparks = 5;
    constexpr size_t MostSparks = 10;
    constexpr float Speed = 1.6f, Seconds = 0.5f;
    for (int i = 0; i < Sparks; ++i) {
        const zqVec2 way = polar(randRange(0, zqMaths::TwoPi), Speed);
        m_sparks.push_back({place, {way.x * randRange(0.6f, 1.1f), way.y * randRange(0.6f, 1.1f)},
            zqRainbow::Colors[m_sparkColor++ % zqRainbow::Colors.size()], Seconds});
    }
    while (m_sparks.size() > MostSparks)
        m_sparks.pop_front();
}

/// Behind the title, what was bursting bursts, and the glass's colours run.
void zqCapsulesVisualizer::runOn(float seconds)
{
    for (m_idleSeconds += seconds; m_idleSeconds >= StepSeconds; m_idleSeconds -= StepSeconds) {
        m_match.bottle.burst();
        m_match.glassSteps += int(m_match.glassSteps > 0);
    }
}

void zqCapsulesVisualizer::drawField(float seconds)
{
    if (state() == ZqGameState::Ready)
        runOn(seconds);
    if (m_match.glassSteps > 0)
        drawGlass();
    if (m_match.hasCapsule)
        drawCapsule();
    drawPieces();
    drawSparks();
}

/// The more pieces there are, the less of each one shows. Before the level begins, the player sees what he is up to.
int zqCapsulesVisualizer::usualDetail() const
{
    const int count = m_match.bottle.count(true) + m_match.bottle.count(false);
    if (m_match.glassSteps == 0 && count <= MostWholeViruses)
        return FullDetail;
    return int(
        std::count_if(std::begin(MostPieces), std::end(MostPieces), [count](int most) { return count <= most; }));
}

/// Only what is beside the capsule lights up. The colours run along the glass.
void zqCapsulesVisualizer::drawGlass()
{
    constexpr int StepsPerColor = 3;
    const int detail = usualDetail();
    size_t color = size_t(m_match.glassSteps / StepsPerColor);
    const auto draw = [&](const char* picture, zqCell cell, float side = 1, float up = 1) {
        const zqPaint rainbow = paint(zqRainbow::Colors[color++ % zqRainbow::Colors.size()]);
        if (side < 0)
            cell.x = Bottle::Columns - 1 - cell.x;
        if (std::abs(cell.y - m_match.capsule.cell.y) <= 1)
            m_images.image(picture, detail).draw(m_renderer, {Tiles.place(cell), 0, {side * Tile, up * Tile}}, rainbow);
    };
    for (int y = 0; y < Bottle::BellyRows; ++y)
        for (const float side : {1, -1})
            draw("side", {-1, y}, side);
    for (int x = 0; x < Bottle::Columns; ++x)
        draw("foot", {x, -1});
    for (const float side : {1, -1}) {
        for (int x = 0; x < Bottle::NeckLeft - 1; ++x)
            draw("foot", {x, Bottle::BellyRows}, side, -1);
        draw("neck", {Bottle::NeckLeft - 1, Bottle::BellyRows}, side);
        draw("neck", {Bottle::NeckLeft - 1, Bottle::BellyRows + 1}, side, -1);
    }
}

void zqCapsulesVisualizer::drawCapsule()
{
    const zqPose pose{Tiles.place(m_match.capsule.cell), m_match.capsule.angle(), {Tile, Tile}};
    m_images.image("capsule").draw(m_renderer, pose, paint(Colors[m_match.colors[0]], Colors[m_match.colors[1]]));
}

/// Row by row and back again: short ways for the beam.
void zqCapsulesVisualizer::drawPieces()
{
    const int usual = usualDetail();
    for (int y = 0; y < Bottle::Rows; ++y) {
        const int below = m_match.capsule.cell.y - y;
        const int detail = below > 0 && below <= LitRows ? FullDetail : usual;
        for (int i = 0; i < Bottle::Columns; ++i) {
            const zqCell cell{y % 2 == 0 ? i : Bottle::Columns - 1 - i, y};
            const Bottle::Piece piece = m_match.bottle.at(cell);
            if (piece.color != 0)
                drawPiece(cell, piece, detail);
        }
    }
}

/// They run out in a pause, too.
void zqCapsulesVisualizer::drawSparks()
{
    constexpr zqVec2 HalfSquare{0.005f, 0.005f};
    const float seconds = m_renderer->getLastFrameDeltaSeconds();
    while (!m_sparks.empty() && m_sparks.front().seconds < seconds)
        m_sparks.pop_front();
    m_renderer->begin(OL_POINTS);
    for (Spark& spark : m_sparks) {
        spark.seconds -= seconds;
        spark.place += spark.velocity * seconds;
        addSquare(m_renderer, spark.place - HalfSquare, spark.color);
    }
    m_renderer->end();
}

void zqCapsulesVisualizer::drawPiece(zqCell cell, const Bottle::Piece& piece, int detail)
{
    zqPose pose{Tiles.place(cell), 0, {Tile, Tile}};
    const unsigned color = Colors[piece.color];
    if (piece.untilBurst > 0 && piece.untilBurst <= BurstSteps) {
        m_images.image("burst").draw(m_renderer, pose, paint(color));
        return;
    }
    if (!piece.isVirus)
        pose.angle = std::atan2(float(piece.partner.y), float(piece.partner.x));
    m_images.image(piece.isVirus ? "virus" : "half", piece.untilBurst > 0 ? FullDetail : detail)
        .draw(m_renderer, pose, paint(color, EyeColors[piece.color]));
}
