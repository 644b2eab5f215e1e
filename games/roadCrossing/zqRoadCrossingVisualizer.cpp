#include "zqRoadCrossingVisualizer.h"

using Thing = zqRoadCrossingThing;

static constexpr float StepsPerSecond = 30;
static constexpr int LastColumn = 12;
static constexpr int Homes = 5;
static constexpr float FrogLeft = 0.025f; ///< of what touches other things
static constexpr float FrogRight = 0.11f;

static constexpr int RowPoints = 10;
static constexpr int HomePoints = 50;
static constexpr int LevelPoints = 1000;

static constexpr int EffectSteps = 199;
static constexpr float Slowness = 0.25f;
static constexpr float RoadHurry = 1.25f; ///< in level 1, for each frog at home
static constexpr float RiverHurry = 1.1f;
static constexpr float ReturnSeconds = 19 / StepsPerSecond;

static constexpr int FullDetail = 6;
static constexpr int GrassRows[] = {0, 5, Thing::MedianRow};

static const std::vector<Thing::Colors> VehicleColors{
    {0x0000FF, 0xFF00FF, 0xFF7FFF, 0xFFFFFF, 0x0080FF},
    {0xFFFFFF, 0xFF0000, 0xFF7F7F, 0xFFFFFF, 0x0000FF},
    {0xFF0000, 0x008000, 0x7FBF00, 0xFFFF00, 0x00FFFF},
    {0x00FF00, 0xFFFFFF, 0xFF7F7F, 0xFF0000, 0xD5D5FF},
    {0x97FF00, 0xCC8000, 0x808080, 0x337FFF, 0xFF0040},
};
/// One for all logs of a level.
static const std::vector<Thing::Colors> BarkColors{
    {0x808080, 0xAAAAAA, 0x808080, 0xCCCCCC, 0x808080, 0xBBBBBB, 0x888888, 0xDDDDDD, 0x999999},
    {0xAA3939, 0xDD6F6F, 0xC45252, 0x902424, 0x801414, 0xAA3939, 0xDD6F6F, 0xC45252, 0x902424},
    {0x616280, 0x8F91BF, 0x75769C, 0x996CB8, 0xACAEE5, 0x616280, 0x8F91BF, 0x75769C, 0x996CB8},
    {0x0070FF, 0x1588FF, 0x0097FF, 0x00B1FF, 0x00D8FF, 0x0070FF, 0x1588FF, 0x0097FF, 0x00B1FF},
    {0xC1D11F, 0x6EC007, 0x34A203, 0x3D860B, 0x008012, 0xC1D11F, 0x6EC007, 0x34A203, 0x3D860B},
    {0x00429C, 0x341A94, 0xA21489, 0xCE005C, 0xE80047, 0x00429C, 0x341A94, 0xA21489, 0xCE005C},
    {0xEAD0A8, 0xB69F66, 0x806430, 0x805C2F, 0x80520A, 0xEAD0A8, 0xB69F66, 0x806430, 0x805C2F},
    {0x00FF00, 0x800000, 0x8000FF, 0xFF00FF, 0xFF0080, 0x800000, 0x8000FF, 0xFF00FF, 0xFF0080},
};

/// 0 to `last`.
static int random(int last)
{
    return zqRandomGenerator::instance()->generate(0, last);
}

/// As far as the frog gets to the sides.
static float inField(float x)
{
    return std::clamp(x, Thing::placeOf(0), Thing::placeOf(LastColumn));
}

zqRoadCrossingVisualizer::zqRoadCrossingVisualizer()
    : zqArcadeEngine(tr("DOZID AZOZ"), 1 / StepsPerSecond, 2)
{
    showScoreInPause();
    m_keys.setFourWays();
    m_keys.setStickPush(0.6f);
    addSound(IntroSound, "laserFrog/introJingle");
    addSound(HopSound, "laserFrog/hop");
    addSound(RescueSound, "laserFrog/rescue");
    addSound(ExtraLifeSound, "laserFrog/extraLife");
    addSound(InvincibleSound, "laserFrog/invincible");
    addSound(DrownSound, "laserFrog/drown");
    addSound(DieSound, "laserFrog/die");
}

void zqRoadCrossingVisualizer::load()
{
    m_images.load(":/roadCrossing/pictures.txt");
    m_levels = readRoadCrossingLevels(":/roadCrossing/lanes.txt");
}

void zqRoadCrossingVisualizer::startMatch()
{
    m_match = {};
    m_captions.setColors(0x8000FF, 0x00FF00);
    m_soundEffects.play(IntroSound);
    beginLevel();
}

QString zqRoadCrossingVisualizer::scoreText() const
{
    return state() == ZqGameState::Paused ? tr("Score %1").arg(m_match.score) : QString();
}

void zqRoadCrossingVisualizer::beginLevel()
{
    m_match.things = m_levels[std::min(size_t(m_match.level), m_levels.size()) - 1];
    const Thing::Colors& bark = pick(BarkColors);
    for (Thing& thing : m_match.things) {
        thing.colors = thing.isOnRoad() ? pick(VehicleColors) : bark;
        if (!thing.isOnRoad())
            std::rotate(thing.colors.begin(), thing.colors.begin() + random(int(bark.size()) - 1), thing.colors.end());
    }
    m_match.homesFilled = 0;
    bringFrog();
    bringFly();
}

void zqRoadCrossingVisualizer::endLevel()
{
    constexpr float TuneAfter = 13 / StepsPerSecond;
    constexpr float Seconds = 99 / StepsPerSecond;
    m_match.score += LevelPoints;
    m_match.things.clear();
    const QString text = tr("Level Clear");
    const QString score = tr("Score %1").arg(m_match.score);
    m_captions.interrupt()
        .show(text, score, TuneAfter)
        .then([this] { m_soundEffects.play(ExtraLifeSound); })
        .show(text, score, Seconds - TuneAfter)
        .then([this] {
            ++m_match.level;
            m_soundEffects.play(IntroSound);
            beginLevel();
            m_captions.interrupt().countDown(3, tr("LVL %1").arg(m_match.level));
        });
}

void zqRoadCrossingVisualizer::bringFrog()
{
    m_match.frog = {};
    placeCaptions();
    if (m_match.homesFilled == Homes)
        endLevel();
}

/// The lines make way for a frog in the row behind them, or nobody would find it after a pause.
void zqRoadCrossingVisualizer::placeCaptions()
{
    constexpr int UpperRow = 8;
    constexpr int LowerRow = 5;
    const int row = m_match.frog.row;
    m_captions.setHeights(row == UpperRow ? 0.7f : 0.6f, row == LowerRow ? 0.3f : 0.4f);
}

void zqRoadCrossingVisualizer::bringFly()
{
    m_match.effectSteps = 0;
    m_match.fly.x = Thing::placeOf(random(LastColumn));
    m_match.fly.row = random(Thing::HomesRow - 1);
    m_match.fly.effect = random(1) == 0 ? Invincibility : m_match.fly.row < Thing::MedianRow ? SlowRoad : SlowRiver;
}

void zqRoadCrossingVisualizer::step()
{
    Frog& frog = m_match.frog;
    for (Thing& thing : m_match.things)
        thing.move(speedOf(thing));
    frog.x = inField(frog.x + frog.ride);
    while (const int key = m_keys.takeNext())
        hop(key);

    if (m_match.effectSteps > 0 && --m_match.effectSteps == 0)
        bringFly();
    if (frog.stage != Frog::Alive)
        return;
    m_match.score += RowPoints * std::max(0, frog.row - frog.highestRow);
    frog.highestRow = std::max(frog.highestRow, frog.row);
    eatFly();
    meetThings();
}

/// A hop against the edge of the field leads onto it, without a sound.
void zqRoadCrossingVisualizer::hop(int key)
{
    Frog& frog = m_match.frog;
    if (frog.stage != Frog::Alive)
        return;
    const int across = int(key == Qt::Key_Right) - int(key == Qt::Key_Left);
    const int up = int(key == Qt::Key_Up) - int(key == Qt::Key_Down);
    const float x = frog.x + Thing::Tile * float(across);
    const int row = frog.row + up;
    frog.x = inField(x);
    frog.row = std::clamp(row, 0, Thing::HomesRow);
    placeCaptions();
    constexpr float Tolerance = 1e-4f;
    if ((across != 0 || up != 0) && std::abs(frog.x - x) < Tolerance && frog.row == row)
        m_soundEffects.play(HopSound);
}

void zqRoadCrossingVisualizer::eatFly()
{
    const Frog& frog = m_match.frog;
    const Fly& fly = m_match.fly;
    if (m_match.effectSteps > 0 || fly.row != frog.row || fly.x > frog.x + FrogRight
        || fly.x + Thing::Tile < frog.x + FrogLeft)
        return;
    m_match.effectSteps = EffectSteps;
    m_soundEffects.play(InvincibleSound);
}

void zqRoadCrossingVisualizer::meetThings()
{
    Frog& frog = m_match.frog;
    frog.ride = 0;
    bool isCarried = false;
    for (Thing& thing : m_match.things) {
        if (thing.row != frog.row || !thing.touches(frog.x + FrogLeft, frog.x + FrogRight))
            continue;
        if (thing.kind->role == Thing::Home)
            return rescue(thing);
        if (thing.kind->role == Thing::Killer && !has(Invincibility))
            return die(DieSound);
        if (thing.kind->role == Thing::Carrier) {
            isCarried = true;
            frog.ride = speedOf(thing);
        }
    }
    if (frog.row > Thing::MedianRow && !isCarried && !has(Invincibility))
        die(DrownSound);
}

void zqRoadCrossingVisualizer::rescue(Thing& home)
{
    home.letFrogIn();
    ++m_match.homesFilled;
    m_match.score += HomePoints;
    m_match.frog.stage = Frog::AtHome;
    m_soundEffects.play(RescueSound);
    m_captions.accompany().show({}, tr("+%1!").arg(HomePoints), ReturnSeconds).then([this] { bringFrog(); });
}

void zqRoadCrossingVisualizer::die(Sound sound)
{
    m_match.frog.stage = Frog::Dead;
    m_match.frog.ride = 0;
    m_soundEffects.play(sound);
    m_captions.accompany().wait(ReturnSeconds).then([this] { bringFrog(); });
}

float zqRoadCrossingVisualizer::speedOf(const Thing& thing) const
{
    const bool isOnRoad = thing.isOnRoad();
    const float hurry
        = m_match.level == 1 ? std::pow(isOnRoad ? RoadHurry : RiverHurry, float(m_match.homesFilled)) : 1;
    return thing.speed * hurry * (has(isOnRoad ? SlowRoad : SlowRiver) ? Slowness : 1);
}

void zqRoadCrossingVisualizer::drawField(float)
{
    m_seconds += m_renderer->getLastFrameDeltaSeconds(); // colours run on in a pause
    if (m_match.things.empty())
        return;
    drawFrog();
    drawFly();
    drawGrass();
    for (const Thing& thing : m_match.things)
        drawThing(thing);
}

void zqRoadCrossingVisualizer::drawFrog()
{
    const Frog& frog = m_match.frog;
    const zqVec2 place(inField(frog.x + frog.ride * ahead()), Thing::placeOf(frog.row));
    if (m_match.effectSteps > 0)
        drawEffectLeft(place);
    if (frog.stage == Frog::AtHome)
        return;
    const zqVectorImage& image = m_images.image(frog.stage == Frog::Dead ? "deadFrog" : "frog");
    if (has(Invincibility)) {
        const unsigned color = zqRainbow::Colors[size_t(m_seconds * StepsPerSecond) % zqRainbow::Colors.size()];
        image.draw(m_renderer, {place}, [color](unsigned own, const zqVec2&) { return own == 0 ? 0 : color; });
    } else {
        image.draw(m_renderer, {place});
    }
}

/// A bar above the frog that shrinks.
void zqRoadCrossingVisualizer::drawEffectLeft(const zqVec2& frog)
{
    constexpr float Above = 0.16f;
    constexpr float Length = 0.16f;
    constexpr unsigned Color = 0x00FFFF;
    const float end = frog.x + Length * float(m_match.effectSteps) / EffectSteps;
    m_renderer->line(frog.x, frog.y + Above, end, frog.y + Above, Color);
}

int zqRoadCrossingVisualizer::columnsTo(float x) const
{
    return int(std::lround(std::abs(x - m_match.frog.x) / Thing::Tile));
}

/// The river is dark but for the rows around the frog, and the homes wait for it to come close.
int zqRoadCrossingVisualizer::detailOf(const Thing& thing, float x) const
{
    const int columns = columnsTo(x);
    const int above = thing.row - m_match.frog.row;
    if (thing.row == Thing::HomesRow)
        return above < 4 ? std::max(0, FullDetail - columns) : 0;
    if (thing.isOnRoad())
        return std::abs(above) <= 2 ? std::max(0, FullDetail - std::abs(above) - columns) : 0;
    if (above < -1 || above > 2)
        return 0;
    if (above == 0)
        return columns <= 4 ? FullDetail : columns <= 6 ? FullDetail - 1 : FullDetail - 2;
    return above == 1 && columns <= 4 ? FullDetail - 1 : FullDetail - 2;
}

void zqRoadCrossingVisualizer::drawThing(const Thing& thing)
{
    const int row = m_match.frog.row;
    if (thing.isOnRoad() ? row > Thing::MedianRow + 1 : row < Thing::MedianRow - 1)
        return;
    const float x = thing.x + speedOf(thing) * ahead();
    for (const float place : {x, x - Thing::LoopLength})
        if (place < 1 && place + Thing::Tile + thing.kind->right > -1)
            thing.draw(m_renderer, m_images.levels(thing.kind->picture), detailOf(thing, place), place);
}

void zqRoadCrossingVisualizer::drawGrass()
{
    for (const int row : GrassRows) {
        const int above = row - m_match.frog.row;
        if (above < -1 || above > 2)
            continue;
        for (int column = 0; column <= LastColumn + 1; ++column) {
            const float x = Thing::placeOf(column);
            const int columns = columnsTo(x);
            if (columns <= 1)
                m_images.image("grass", FullDetail - std::abs(above) - columns)
                    .draw(m_renderer, {{x, Thing::placeOf(row)}});
        }
    }
}

void zqRoadCrossingVisualizer::drawFly()
{
    const Fly& fly = m_match.fly;
    const int detail = FullDetail - std::abs(fly.row - m_match.frog.row) - columnsTo(fly.x);
    if (m_match.effectSteps == 0 && detail > 0)
        m_images.image("fly", detail).draw(m_renderer, {{fly.x, Thing::placeOf(fly.row)}});
}
