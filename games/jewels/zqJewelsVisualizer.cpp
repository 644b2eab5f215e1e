#include "zqJewelsVisualizer.h"

#include "zqBurst.h"
#include "zqRing.h"

using Board = zqJewelsBoard;

static constexpr int StepPoints = 50; ///< times the level, for the first three jewels of a match; more for the next
static constexpr int BlastedPoints = 10;
static constexpr int SwapSteps = 5;

static constexpr float Tile = 0.15f;
static constexpr zqTiles Tiles{{-0.3f, -0.6f}, {Tile, Tile}};
static constexpr unsigned Colors[] = {0, 0xFF0000, 0x00FF00, 0x0000FF, 0xFFFF00};
static constexpr unsigned FootColors[] = {0, 0xFF2900, 0x00FF4C, 0x3D00FF, 0xFFB34C};
static constexpr float Radius = 0.04f;
static constexpr int RingPoints = 18;
static constexpr float BurstSeconds = 0.6f;
static constexpr float GameOverSeconds = 1.5f;

zqJewelsVisualizer::zqJewelsVisualizer()
    : zqArcadeEngine(tr("REZAVEDAR"), 0.015f, 3, 0.45f)
{
    m_keys.setFourWays();
    m_keys.setStickPush(0.225f);
    m_keys.setHeldKeysWait();
    addSound(MusicSound, "rezavedar/music");
    addSound(FireCreatedSound, "rezavedar/fireJewelCreated");
    addSound(FireExplodedSound, "rezavedar/fireJewelExploded");
    addSound(MatchSound, "rezavedar/jewelMatch");
    addSound(MoveSound, "rezavedar/jewelMove");
    for (int i = 0; i < LevelClearSound - SelectedSound; ++i)
        addSound(SelectedSound + i, QString("rezavedar/jewelSelected_%1").arg(i + 1));
    addSound(LevelClearSound, "rezavedar/levelClear");
    addSound(GameOverSound, "rezavedar/gameOver");
    addSound(StarCreatedSound, "rezavedar/starJewelCreated");
    addSound(StarExplodedSound, "rezavedar/starJewelExploded");
}

QString zqJewelsVisualizer::scoreText() const
{
    return playingState() == ZqGameState::GameOver ? QString::number(m_match.score) : QString();
}

void zqJewelsVisualizer::startMatch()
{
    m_match = {};
    m_soundEffects.holdMusic(MusicSound, true);
    m_captions.setColors(0xFF00FF, 0x00FFFF);
    m_captions.setHeight(zqCaptions::AroundMiddle);
    m_captions.interrupt().wait(0.3f);
    announceLevel();
}

void zqJewelsVisualizer::announceLevel()
{
    m_captions.show(tr("LVL"), QString::number(m_match.level), 0.6f);
    m_captions.then([this] { beginLevel(); }).wait(0.15f).countDown(3, {}, 0.4f);
}

/// The jewels wait above the board until play goes on.
void zqJewelsVisualizer::beginLevel()
{
    m_match.hasJewels = true;
    m_match.board.refill();
    m_match.stage = Falling;
    m_match.wave.restart();
    m_match.runs = 0;
}

/// Special jewels go on into the next level.
void zqJewelsVisualizer::endLevel()
{
    ++m_match.level;
    m_match.hasJewels = false;
    m_soundEffects.play(LevelClearSound);
    m_captions.interrupt().wait(0.15f).show(tr("SCORE"), QString::number(m_match.score), 0.6f).wait(0.3f);
    announceLevel();
}

void zqJewelsVisualizer::step()
{
    m_match.hasCursor = true;
    m_match.wave.step();
    moveCursor();
    if (m_match.stage == Swapping || m_match.stage == SwappingBack) {
        if (--m_match.untilSwapped == 0)
            finishSwap();
        return; // a press is for what comes then
    }
    const bool selects = m_keys.take(Qt::Key_Space);
    if (m_match.stage == Bursting)
        burst();
    else if (m_match.stage == Falling && !m_match.board.fall())
        land();
    else if (m_match.stage == Choosing && selects)
        select();
}

void zqJewelsVisualizer::moveCursor()
{
    constexpr std::pair<Qt::Key, zqCell> Ways[]
        = {{Qt::Key_Left, {-1, 0}}, {Qt::Key_Right, {1, 0}}, {Qt::Key_Up, {0, 1}}, {Qt::Key_Down, {0, -1}}};
    for (const auto& [key, way] : Ways)
        if (m_keys.take(key) && m_match.board.contains(m_match.cursor + way))
            m_match.cursor += way;
}

void zqJewelsVisualizer::select()
{
    const zqCell before = m_match.selected;
    const zqCell way = m_match.cursor - before;
    m_match.board.forgetSwap();
    m_match.selected = Nowhere;
    if (way == zqCell{})
        return;
    if (std::abs(way.x) + std::abs(way.y) == 1) {
        m_match.swapped[0] = before;
        m_match.swapped[1] = m_match.cursor;
        m_soundEffects.play(MoveSound);
        return startSwap(Swapping);
    }
    m_match.selected = m_match.cursor;
    m_soundEffects.play(zqRandomGenerator::instance()->generate(SelectedSound, LevelClearSound - 1));
}

void zqJewelsVisualizer::startSwap(Stage stage)
{
    m_match.stage = stage;
    m_match.untilSwapped = SwapSteps;
    m_match.board.swap(m_match.swapped[0], m_match.swapped[1]);
}

void zqJewelsVisualizer::finishSwap()
{
    if (m_match.stage == SwappingBack) {
        m_match.board.forgetSwap();
        m_match.stage = Choosing;
    } else if (!breakRuns()) {
        startSwap(SwappingBack);
    }
}

bool zqJewelsVisualizer::breakRuns()
{
    const Board::Match match = m_match.board.breakRuns();
    if (match.runs == 0)
        return false;
    const int points = StepPoints * m_match.level;
    const int threes = match.bursting / 3;
    m_match.runs += match.runs;
    m_match.score += points * (threes * (threes + 1) / 2 + 2 * match.blasts) + BlastedPoints * match.blasted;
    m_match.stage = Bursting;

    m_soundEffects.play(MatchSound);
    const std::pair<int, Sound> events[] = {{match.newFires, FireCreatedSound}, {match.newStars, StarCreatedSound},
        {match.oldFires, FireExplodedSound}, {match.oldStars, StarExplodedSound}};
    for (const auto& [count, sound] : events)
        if (count > 0)
            m_soundEffects.play(sound);
    return true;
}

void zqJewelsVisualizer::burst()
{
    for (const zqCell cell : m_match.board.burst())
        addEffect(std::make_unique<zqBurst>(Tiles.place(cell), BurstSeconds));
    if (m_match.board.isBursting())
        return;
    m_match.board.closeUp();
    m_match.stage = Falling;
}

/// Falling jewels may make lines by themselves.
void zqJewelsVisualizer::land()
{
    if (breakRuns())
        return;
    m_match.stage = Choosing;
    if (m_match.runs > 3 * m_match.level + 21) {
        endLevel();
    } else if (!m_match.board.hasMove()) {
        m_match.hasJewels = false;
        m_soundEffects.play(GameOverSound);
        m_captions.interrupt().show(tr("GAME"), tr("OVER"), GameOverSeconds).then([this] { endMatch(tr("SCORE")); });
    }
}

void zqJewelsVisualizer::drawField(float)
{
    if (!m_match.hasJewels)
        return;
    if (m_match.hasCursor)
        m_images.image("playerIndicator").draw(m_renderer, {Tiles.place(m_match.cursor)});
    drawJewels();
    if (m_match.selected != Nowhere)
        m_images.image("selectedJewelIndicator").draw(m_renderer, {Tiles.place(m_match.selected)});
}

void zqJewelsVisualizer::drawJewels()
{
    for (int y = 0; y < Board::Size; ++y) {
        for (int x = 0; x < Board::Size; ++x) {
            const zqCell cell{x, y};
            const Board::Jewel jewel = m_match.board.at(cell);
            if (jewel.kind == 0)
                continue;
            const zqVec2 place = placeOf(cell);
            const unsigned color = m_match.wave.paint(cell, Colors[jewel.kind]);
            if (jewel.isFire)
                drawFire(place, color);
            else if (jewel.isStar)
                m_images.image("star").draw(m_renderer, {place}, color);
            else
                drawRing(
                    m_renderer, place, Radius, color, m_match.wave.paint(cell, FootColors[jewel.kind]), RingPoints);
        }
    }
}

/// A small ring, and three tongues that lick at the jewel above.
void zqJewelsVisualizer::drawFire(const zqVec2& place, unsigned color)
{
    drawRing(m_renderer, place, 0.02f, color, color);
    m_renderer->begin(OL_LINESTRIP);
    for (const int tongue : {-1, 0, 1}) {
        const float x = place.x + 0.005f * float(tongue);
        m_renderer->vertex(x, place.y + 0.03f, color);
        m_renderer->vertex(x, place.y + randRange(0, 0.1f), color);
    }
    m_renderer->end();
}

zqVec2 zqJewelsVisualizer::placeOf(zqCell cell) const
{
    const zqVec2 place = Tiles.place(cell);
    if (m_match.stage == Swapping || m_match.stage == SwappingBack) {
        const float left = std::max(0.0f, float(m_match.untilSwapped) - ahead()) / SwapSteps;
        for (int i = 0; i < 2; ++i)
            if (cell == m_match.swapped[i])
                return place + (Tiles.place(m_match.swapped[1 - i]) - place) * left;
    }
    return place + zqVec2(0, Tile * m_match.board.at(cell).height);
}
