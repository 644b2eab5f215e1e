#include "zqLaserRacerVisualizer.h"

#include "zqColorUtil.h"
#include "zqDashes.h"
#include "zqGameCamera.h"
#include "zqStreak.h"

#include <array>

using zqTavrin::zqBody;

static constexpr int StepsPerSecond = 30;
static constexpr int TournamentRaces = 4;
static constexpr int TitleSteps = StepsPerSecond;
static constexpr int CountSteps = 3 * StepsPerSecond;
static constexpr int PreviewSteps = 10 * StepsPerSecond;
static constexpr float PreviewZoom = 0.6f;
static constexpr int TableSteps = 5 * StepsPerSecond; ///< each table, and the verdict before them
static constexpr int TablesPerRace = 3;

static constexpr float TitleScale = 0.003f;
static constexpr float TextScale = 0.002f;
static constexpr float CountScale = 0.008f;
static const std::array<unsigned, zqRace::Cars> CarColours{0x0000FF, 0xFFFF00, 0xFF00FF, 0x00FF00};

static constexpr float HardCrash = 0.8f; ///< speed lost, a second
static constexpr float Scrape = 0.02f;
static constexpr float Earshot = 1.5f;
static constexpr int BurningSteps = 32;
static constexpr int FreezingSteps = 16;
static constexpr float FadePerStep = 1.0f / 64; ///< of fire, ice and the jolts

static constexpr size_t MostPuffs = 50;
static constexpr float PuffSpeed = 0.5f; ///< a second
static constexpr float PuffPush = 0.2f; ///< of the stick, beyond which the exhaust puffs
static constexpr int StepsPerPuff = 3;

static constexpr int PlacesPerRainbow = 100;
static constexpr int PlacesPerDash = 10;

enum MenuEntry
{
    SingleRace,
    Tournament,
    TurningCamera
};

zqLaserRacerVisualizer::zqLaserRacerVisualizer()
    : zqArcadeEngine(QString(), zqRace::StepSeconds)
    , m_rainbow({0xB300FF, 0x9300FF, 0x0000FF, 0x00FF00, 0xFFFF00, 0xFF7F00, 0xFF0000})
    , m_fire({0xFF0000, 0xFFFF00, 0xFF7F00, 0xFFFF00, 0xFF7F00, 0xFFFF00, 0xFFFF00, 0xFF0000})
    , m_ice({0x0000FF, 0x00FFFF, 0x007FFF, 0x00FFFF, 0x007FFF, 0x00FFFF, 0x0000FF})
{
    m_keys.setStickPush(0.4f, 0.2f); // in the menu
    addSound(Revving, "laserracer/REVVING1");
    for (int i = 0; i < 3; ++i) {
        addSound(Accelerate1 + i, QString("laserracer/ACCELERATE%1").arg(i + 1));
        addSound(Crash1 + i, QString("laserracer/CRASH%1").arg(i + 1));
        addSound(Skid1 + i, QString("laserracer/SKID%1").arg(i + 1));
    }
    addSound(Count, "laserracer/Countdown1");
    addSound(Go, "laserracer/Countdown2");
}

void zqLaserRacerVisualizer::load()
{
    m_images.load(":/laserRacer/pictures.txt");
    m_captions.setHeight(0.75f); // the road lies in the middle
    m_captions.setColors(0xFFFF00, 0xFFFF00);
}

void zqLaserRacerVisualizer::startMatch()
{
    m_match = {};
    m_match.menu = zqMenu({{tr("Single Race")}, {tr("Tournament")}, {tr("Auto Rot Cam"), zqMenu::On}});
}

void zqLaserRacerVisualizer::enter(Stage stage)
{
    m_match.stage = stage;
    m_match.steps = 0;
}

zqLaserRacerVisualizer::Presses zqLaserRacerVisualizer::takePresses()
{
    Presses presses;
    while (const int key = m_keys.takeNext()) {
        presses.down += key == Qt::Key_Down ? 1 : key == Qt::Key_Up ? -1 : 0;
        presses.select |= key == Qt::Key_Return;
        presses.menu |= key == Qt::Key_Backspace || key == Qt::Key_Escape;
    }
    return presses;
}

void zqLaserRacerVisualizer::step()
{
    const Presses presses = takePresses();
    ++m_match.steps;
    ++m_match.quietSteps;
    switch (m_match.stage) {
    case Title:
        if (m_match.steps >= TitleSteps)
            enter(Menu);
        break;
    case Menu:
        stepMenu(presses);
        break;
    case Intro:
        if (m_match.steps >= (m_match.isTournament ? 2 : 1) * StepsPerSecond)
            previewRace();
        break;
    case Preview:
        if (m_match.steps >= PreviewSteps)
            enter(Countdown);
        break;
    case Countdown:
        if (presses.menu)
            openMenu();
        else
            countDown();
        break;
    case Racing:
        if (presses.menu)
            openMenu();
        else
            drive();
        break;
    case Tables:
        if (m_match.steps >= TableSteps * (TablesPerRace + int(hasVerdict())))
            goOnAfterTables();
        break;
    }
}

void zqLaserRacerVisualizer::stepMenu(const Presses& presses)
{
    m_match.menu.update(zqRace::StepSeconds);
    if (presses.menu && m_match.race)
        return enter(m_match.waiting);
    if (presses.down != 0)
        m_match.menu.move(presses.down > 0 ? 1 : -1);
    const int entry = presses.select ? m_match.menu.select() : -1;
    if (entry == TurningCamera) {
        m_match.isCameraTurning = !m_match.isCameraTurning;
        m_match.menu.setKind(entry, m_match.isCameraTurning ? zqMenu::On : zqMenu::Off);
    } else if (entry >= 0 && m_match.race) {
        enter(m_match.waiting);
    } else if (entry >= 0) {
        startRaces(entry == Tournament);
    }
}

void zqLaserRacerVisualizer::openMenu()
{
    m_match.waiting = m_match.stage;
    enter(Menu);
}

void zqLaserRacerVisualizer::startRaces(bool isTournament)
{
    m_match.isTournament = isTournament;
    m_match.results.clear();
    prepareRace(0);
    enter(Intro);
}

/// Laying a course out can take a tenth of a second on a busy machine: it is done aside, while a card or the tables
/// show, for the window and the beam would wait for it.
void zqLaserRacerVisualizer::prepareRace(float difficulty)
{
    m_nextRace = std::async(std::launch::async, [difficulty] { return std::make_unique<zqRace>(difficulty); });
}

void zqLaserRacerVisualizer::previewRace()
{
    m_match.race = m_nextRace.get();
    m_match.raceSteps = 0;
    enter(Preview);
}

/// The engines rev while the numbers run; at "Go" the cars may move.
void zqLaserRacerVisualizer::countDown()
{
    if (m_match.raceSteps % StepsPerSecond == 0)
        play(Count);
    else if (m_match.raceSteps % StepsPerSecond == StepsPerSecond / 2)
        play(Revving);
    puffExhaust(controls());
    if (++m_match.raceSteps < CountSteps)
        return;
    play(Go);
    enter(Racing);
}

/// Who holds both accelerates against the brake.
zqRace::Controls zqLaserRacerVisualizer::controls() const
{
    const bool areBoth = m_keys.isHeld(Qt::Key_Up) && m_keys.isHeld(Qt::Key_Down);
    return {-m_keys.turn(), areBoth ? 1 : std::max(0.0f, m_keys.y()), areBoth ? 1 : std::max(0.0f, -m_keys.y())};
}

void zqLaserRacerVisualizer::drive()
{
    const zqRace::Controls controls = this->controls();
    const float speed = m_match.race->car(0).velocity().magnitude();
    if (controls.accelerate > 0 && speed < 0.6f && m_match.quietSteps > 2 * StepsPerSecond) {
        m_match.freezing = FreezingSteps;
        playAny(Accelerate1, 0);
    }
    if (controls.brake > 0 && speed > 2)
        playAny(Skid1, StepsPerSecond / 2);
    puffExhaust(controls);

    ++m_match.raceSteps;
    m_match.race->step(controls);
    showBumps();
    m_match.burning = std::max(m_match.burning - 1, 0);
    m_match.freezing = std::max(m_match.freezing - 1, 0);
    if (m_match.race->isOver())
        endRace();
}

/// Who scrapes along a wall throws sparks; a crash sets the road on fire.
void zqLaserRacerVisualizer::showBumps()
{
    const zqVec2 player = m_match.race->car(0).position();
    for (int i = 0; i < zqRace::Cars; ++i) {
        const zqBody& car = m_match.race->car(i);
        if (car.speedLostToWall() < Scrape || car.position().distance(player) > Earshot)
            continue;
        addPuffs(car, true);
        if (car.speedLostToWall() < HardCrash)
            continue;
        playAny(Crash1, StepsPerSecond / 2);
        if (i == 0)
            m_match.burning = BurningSteps;
    }
}

void zqLaserRacerVisualizer::puffExhaust(const zqRace::Controls& controls)
{
    if (controls.accelerate > PuffPush && m_match.raceSteps % StepsPerPuff == 0)
        addPuffs(m_match.race->car(0), false);
}

/// A picture that takes long gets no more of them.
void zqLaserRacerVisualizer::addPuffs(const zqBody& car, bool areSparks)
{
    constexpr float Tolerance = 1e-3f; // seconds
    if (m_renderer->getLastFrameDeltaSeconds() > zqRace::StepSeconds + Tolerance)
        return;
    const int count
        = areSparks ? zqRandomGenerator::instance()->generate(5, 9) : zqRandomGenerator::instance()->generate(2, 3);
    const float spread = zqMaths::Pi / (areSparks ? 6 : 10);
    for (int i = 0; i < count && m_match.puffs.size() < MostPuffs; ++i) {
        Puff puff;
        puff.isSpark = areSparks;
        puff.position = car.position() + polar(randRange(0, 2 * zqMaths::Pi), randRange(0, areSparks ? 0.1f : 0.05f));
        puff.velocity = -polar(car.angle() + randRange(-spread, spread), PuffSpeed);
        puff.lifetime = areSparks ? randRange(0.5f, 2) : randRange(0.2f, 0.8f);
        m_match.puffs.push_back(puff);
    }
}

/// They fly on and fade whatever else stands still.
void zqLaserRacerVisualizer::movePuffs(float seconds)
{
    for (Puff& puff : m_match.puffs) {
        puff.position += puff.velocity * seconds;
        puff.age += seconds;
        puff.dead = puff.age > puff.lifetime;
    }
    removeDead(m_match.puffs);
}

void zqLaserRacerVisualizer::play(Sound sound)
{
    m_soundEffects.play(sound);
    m_match.quietSteps = 0;
}

/// One of three sounds, the first twice as often as the others, unless another one was heard just before.
void zqLaserRacerVisualizer::playAny(Sound first, int quietSteps)
{
    if (m_match.quietSteps >= quietSteps)
        play(Sound(first + zqRandomGenerator::instance()->generate(0, 3) % 3));
}

void zqLaserRacerVisualizer::endRace()
{
    m_match.results.push_back(m_match.race->results());
    m_match.race.reset();
    m_match.puffs.clear();
    enter(Tables);
    if (!hasVerdict())
        prepareRace(0.25f * float(m_match.results.size() + 1));
}

/// Whether the player has driven all races.
bool zqLaserRacerVisualizer::hasVerdict() const
{
    return !m_match.isTournament || m_match.results.size() == TournamentRaces;
}

/// Whoever comes in first most often and last least: the sum of the places counts.
bool zqLaserRacerVisualizer::hasWon() const
{
    std::array<int, zqRace::Cars> sums{};
    for (const zqRace::Results& results : m_match.results)
        for (size_t car = 0; car < sums.size(); ++car)
            sums[car] += results[car].placing;
    return *std::min_element(sums.begin(), sums.end()) == sums[0];
}

void zqLaserRacerVisualizer::goOnAfterTables()
{
    if (hasVerdict())
        enter(Menu);
    else
        previewRace();
}

void zqLaserRacerVisualizer::drawField(float)
{
    movePuffs(m_renderer->getLastFrameDeltaSeconds());
    // "PAUSE" stands where menu and tables do.
    if (state() == ZqGameState::Paused && (m_match.stage == Menu || m_match.stage == Tables))
        return;
    switch (m_match.stage) {
    case Title:
        drawCard(tr("Dovar Evero"), TitleScale);
        break;
    case Menu:
        m_match.menu.draw(m_renderer);
        break;
    case Intro:
        drawCard(m_match.isTournament ? tr("Race 1") : tr("Single Race"), TextScale);
        break;
    case Preview:
        drawCourse();
        break;
    case Countdown:
    case Racing:
        drawRace();
        break;
    case Tables:
        drawTables();
        break;
    }
}

/// The whole course, in an even flight.
void zqLaserRacerVisualizer::drawCourse()
{
    const float time = std::min((float(m_match.steps) + ahead()) / PreviewSteps, 1.0f);
    const zqVec2 centre = m_match.race->track().pos(time * zqLaserRacerTrack::Places);
    const View view{centre, PreviewZoom};
    const zqGameCamera camera(m_renderer, centre, PreviewZoom);
    drawRoad(view);
    drawScenery(view);
}

/// The faster the player, the more he sees. After a crash the picture jumps towards him, less and less.
void zqLaserRacerVisualizer::drawRace()
{
    const float seconds = m_match.stage == Racing ? ahead() * zqRace::StepSeconds : 0;
    const zqBody& player = m_match.race->car(0);
    const zqVec2 centre = player.position() + player.velocity() * seconds;
    const bool isRacing = m_match.stage == Racing && isInPlay();
    const float jolt = isRacing ? 0.2f * FadePerStep * float(m_match.burning) : 0;
    const float zoom = 1 - std::min(4.0f, player.velocity().magnitude() / 1.8f) / 5 + randRange(0, jolt);
    const float turn
        = m_match.isCameraTurning ? zqMaths::Pi / 2 - player.angle() - player.angularVelocity() * seconds : 0;
    const View view{centre, zoom, turn};
    {
        const zqGameCamera camera(m_renderer, centre, zoom, turn);
        const bool isCounting = m_match.stage == Countdown && isInPlay();
        if (isCounting)
            m_renderer->shaders().pushPixelShader(&m_clearing);
        drawRoad(view);
        if (isCounting)
            m_renderer->shaders().popPixelShader();
        drawScenery(view);
        drawPuffs();
        const int detail = zoom > 0.81f ? 2 : zoom > 0.67f ? 1 : 0;
        for (int i = 0; i < zqRace::Cars; ++i) {
            const zqBody& car = m_match.race->car(i);
            m_images.image("car", detail)
                .draw(m_renderer,
                    {car.position() + car.velocity() * seconds, car.angle() + car.angularVelocity() * seconds},
                    CarColours[size_t(i)]);
        }
    }
    drawLapAndCount();
}

void zqLaserRacerVisualizer::Clearing::ShaderFunc(float* x, float* y, unsigned* color)
{
    constexpr float HalfWidth = 0.17f, HalfHeight = 0.25f;
    if (std::abs(*x) < HalfWidth && std::abs(*y) < HalfHeight)
        *color = 0;
}

void zqLaserRacerVisualizer::drawLapAndCount() const
{
    static constexpr std::array<unsigned, 4> CountColours{0x7FFF00, 0xFF7F00, 0xFFFF00, 0xFFFFFF};
    zqTavrin::zqLaserFont(TextScale).draw(m_renderer, {-0.2f, 0.88f}, tr("Lap:%1").arg(m_match.race->lap()), 0x00FFFF);
    const int steps = m_match.raceSteps;
    if (!isInPlay() || steps >= CountSteps + StepsPerSecond)
        return;
    const int count = (CountSteps + StepsPerSecond - 1 - steps) / StepsPerSecond;
    zqTavrin::zqLaserFont(CountScale)
        .drawCentred(m_renderer, {}, count > 0 ? QString::number(count) : tr("Go"), CountColours[size_t(count)]);
}

void zqLaserRacerVisualizer::drawRoad(const View& view) const
{
    const zqLaserRacerTrack& track = m_match.race->track();
    drawEdge(track.leftEdge(), view);
    drawEdge(track.rightEdge(), view);

    zqDashes dashes(m_renderer);
    for (int place = 0; place < zqLaserRacerTrack::Places; place += PlacesPerDash) {
        const zqVec2 position = track.pos(place);
        const zqVec2 way = track.direction(place);
        if (position.distance(view.centre) < view.reach())
            dashes.add(position + way * 0.1f, position + way * 0.2f, roadColour(position, 0xFFFFFF, view));
    }
    const zqVec2 start = track.pos(0);
    if (start.distance(view.centre) > view.reach() + 1)
        return;
    const zqVec2 way = track.direction(0);
    const zqVec2 across = leftOf(way) * zqLaserRacerTrack::HalfWidth;
    for (const zqVec2& line : {start, start + way * 0.1f}) {
        m_renderer->begin(OL_LINESTRIP);
        for (const zqVec2& end : {line - across, line + across})
            m_renderer->vertex(end.x, end.y, roadColour(end, 0xFFFFFF, view));
        m_renderer->end();
    }
}

/// Only what the picture shows: an edge has a thousand points.
void zqLaserRacerVisualizer::drawEdge(const std::vector<zqLaserRacerTrack::EdgePoint>& edge, const View& view) const
{
    bool isDrawing = false;
    for (size_t i = 0; i <= edge.size(); ++i) {
        const auto& point = edge[i % edge.size()];
        const bool isSeen = point.position.distance(view.centre) < view.reach();
        if (isSeen && !isDrawing)
            m_renderer->begin(OL_LINESTRIP);
        if (isSeen)
            m_renderer->vertex(point.position.x, point.position.y,
                roadColour(point.position, m_rainbow.colourAt(float(point.place) / PlacesPerRainbow), view));
        else if (isDrawing)
            m_renderer->end();
        isDrawing = isSeen;
    }
    if (isDrawing)
        m_renderer->end();
}

/// Its own, but for a moment after a crash or a start: then the road flares up like fire or ice, nearly all at once.
unsigned zqLaserRacerVisualizer::roadColour(const zqVec2& place, unsigned own, const View& view) const
{
    if (m_match.burning == 0 && m_match.freezing == 0)
        return own;
    constexpr float FromCentre = 0.7071f; // of the picture, to its upper right
    const zqVec2 origin = view.centre + polar(zqMaths::Pi / 4 - view.turn, FromCentre / view.zoom);
    const float distance = place.distance(origin) * view.zoom;
    return m_match.burning > 0 ? m_fire.colourAt(4 * FadePerStep * float(m_match.burning) - 0.05f * distance)
                               : m_ice.colourAt(4 * FadePerStep * float(m_match.freezing) - 0.2f * distance);
}

/// Trees stand upright, however the camera turns.
void zqLaserRacerVisualizer::drawScenery(const View& view) const
{
    for (const auto& [position, picture] : m_match.race->track().scenery())
        if (position.distance(view.centre) < view.reach())
            m_images.image(picture).draw(m_renderer, {position, -view.turn});
}

void zqLaserRacerVisualizer::drawPuffs() const
{
    m_renderer->begin(OL_POINTS);
    for (const Puff& puff : m_match.puffs) {
        const float age = std::min(puff.age / puff.lifetime, 1.0f);
        const unsigned colour
            = puff.isSpark ? zqColorUtil::mix(0xFF0000, 0xFFFF00, age) : zqColorUtil::mix(0xFFFFFF, 0x808080, age);
        addStreak(m_renderer, puff.position - puff.velocity * 0.06f, puff.position, colour);
    }
    m_renderer->end();
}

void zqLaserRacerVisualizer::drawCard(const QString& text, float scale) const
{
    zqTavrin::zqLaserFont(scale).drawCentred(m_renderer, {}, text, 0xFFFF00);
}

static float rowHeight(int row)
{
    return 0.85f - 0.36f * float(row);
}

void zqLaserRacerVisualizer::drawRow(int row, const QString& text, unsigned colour) const
{
    const zqTavrin::zqLaserFont font(TextScale);
    font.draw(m_renderer, {-font.getStringAABB(text).width() / 2, rowHeight(row)}, text, colour);
}

void zqLaserRacerVisualizer::drawVerdict() const
{
    const bool isWon = hasWon();
    drawRow(0, isWon ? tr("Congratulations!") : tr("Too Bad"), isWon ? 0xFFFFFF : 0xFF0000);
    drawRow(1, isWon ? tr("You Won!") : tr("You Lost"), isWon ? 0xFFFF00 : 0xFF0000);
}

/// Times, best laps and places of the last race in turn. One row after the other is written out.
void zqLaserRacerVisualizer::drawTables() const
{
    const int first = hasVerdict() ? TableSteps : 0;
    if (m_match.steps < first)
        return drawVerdict();
    const int kind = (m_match.steps - first) / TableSteps;
    const size_t race = m_match.results.size();
    const int shown = std::min((m_match.steps - first) % TableSteps / StepsPerSecond, zqRace::Cars - 1);

    const QString title = kind == 0 ? tr("Times") : kind == 1 ? tr("Best") : tr("Place");
    drawRow(0,
        !hasVerdict()              ? tr("Race %1 %2").arg(race).arg(title)
            : m_match.isTournament ? QString("%1 %2").arg(title).arg(race)
                                   : title,
        0xFFFF00);
    for (int car = 0; car < zqRace::Cars; ++car) {
        const zqRace::Result& result = m_match.results.back()[size_t(car)];
        const float seconds = kind == 0 ? result.seconds : result.bestLap;
        const QString value = kind == 2 ? QString::number(result.placing + 1)
            : seconds > 0               ? QString::number(double(seconds), 'f', 2)
                                        : tr("OUT");
        const QString text = QString("P%1:%2").arg(car + 1).arg(value);
        const unsigned colour = CarColours[size_t(car)];
        if (car == shown) {
            drawRow(car + 1, text, colour);
            continue;
        }
        const float half = zqTavrin::zqLaserFont(TextScale).getStringAABB(text).width() / 2;
        const float height = rowHeight(car + 1);
        m_renderer->line(-half, height, hasVerdict() ? 0 : half, height, colour);
    }
}
