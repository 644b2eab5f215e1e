#include "zqRiverFlightVisualizer.h"

#include "zqColorUtil.h"
#include "zqDashes.h"

static constexpr int StepsPerSecond = 60;
static constexpr float Step = 1.0f / StepsPerSecond;

// A second
static constexpr float RiverSpeed = 0.5f;
static constexpr float CraftSpeed = 1.2f;
static constexpr float StickSpeed = 1.3f; ///< times that
static constexpr float ShotSpeed = 2;
static constexpr zqVec2 PlaneVelocity(0.75f, -RiverSpeed / 2);
static constexpr float Consumption = 0.025f;

static constexpr float ShotLength = 0.05f;

// Steps
static constexpr int BetweenShots = 21;
static constexpr int BetweenPlanes = 8 * StepsPerSecond;
static constexpr int BetweenHelicopters = 42;
static constexpr int BetweenTanks = 210;
static constexpr int BetweenEnemyShots = StepsPerSecond;
static constexpr int Alarm = 18;

static constexpr float SecondsPerHueTurn = 10;

const zqRiverFlightVisualizer::Kind zqRiverFlightVisualizer::Plane{"plane", 0x00FFFF, 10, MediumExplosionSound};
const zqRiverFlightVisualizer::Kind zqRiverFlightVisualizer::Helicopter{"helicopter", 0xFF7700, 1, SmallExplosionSound};
const zqRiverFlightVisualizer::Kind zqRiverFlightVisualizer::Bridge{"bridge", 0xFF7700, 1, MediumExplosionSound};
const zqRiverFlightVisualizer::Kind zqRiverFlightVisualizer::Tank{"tank", 0x00FF00, -5, LargeExplosionSound};

zqRiverFlightVisualizer::zqRiverFlightVisualizer()
    : zqArcadeEngine(QString(), Step)
{
    m_captions.setHeights(0.6f, 0.03f); // the score at the foot
    addSound(RefuelSound, "astbonusship");
    addSound(LargeExplosionSound, "astexplodel");
    addSound(MediumExplosionSound, "astexplodem");
    addSound(SmallExplosionSound, "astexplodes");
    addSound(ShotSound, "astfire");
}

void zqRiverFlightVisualizer::load()
{
    m_images.load(":/riverFlight/pictures.txt");
}

QString zqRiverFlightVisualizer::scoreText() const
{
    return m_match.steps > 0 ? QString::number(m_match.score) : QString();
}

void zqRiverFlightVisualizer::startMatch()
{
    m_match = {};
    extendRiver();
    m_captions.interrupt().countDown(3);
}

void zqRiverFlightVisualizer::step()
{
    ++m_match.steps;
    m_match.alarm = std::max(m_match.alarm - 1, 0);
    steer();
    moveThings();
    extendRiver();
    refuel();
    hitThings();
    m_match.fuel -= Consumption * Step;
    if (isCraftHit() || m_match.fuel <= 0)
        crash();
    else
        sendTraffic();
}

void zqRiverFlightVisualizer::steer()
{
    zqRect& craft = m_match.craft;
    const float way = m_keys.x() != 0 ? m_keys.x(StickSpeed) : m_keys.latestWay().x;
    const float x = std::clamp(craft.left() + way * CraftSpeed * Step, -1.0f, 1 - craft.width());
    craft = craft.moved({x - craft.left(), 0});

    if (--m_match.untilShot > 0 || !m_keys.isHeld(Qt::Key_Space))
        return;
    m_match.untilShot = BetweenShots;
    const float gun = craft.left() + craft.width() * (m_match.isRightGun ? 0.8f : 0.2f);
    m_match.isRightGun = !m_match.isRightGun;
    m_match.shots.push_back({nullptr, {gun, craft.bottom(), 0, ShotLength}, {0, ShotSpeed}});
    m_soundEffects.play(ShotSound);
}

// What the river brings

void zqRiverFlightVisualizer::moveThings()
{
    m_match.course.flow(RiverSpeed * Step);
    for (std::vector<Thing>* things : {&m_match.things, &m_match.shots, &m_match.enemyShots}) {
        for (Thing& thing : *things) {
            thing.box = thing.box.moved(thing.velocity * Step);
            const bool isPast = thing.velocity.x > 0 ? thing.box.left() > 1
                : thing.velocity.x < 0               ? thing.box.right() < -1
                                                     : false;
            // A shot ends at the edge: nobody hits what can't be seen yet.
            const bool isShotAway = thing.velocity.y > 0 && thing.box.bottom() > 1;
            thing.dead = thing.dead || isPast || isShotAway || thing.box.top() < -1;
        }
        removeDead(*things);
    }
}

void zqRiverFlightVisualizer::extendRiver()
{
    for (const zqRect& bridge : m_match.course.extend())
        m_match.things.push_back({&Bridge, bridge, {0, -RiverSpeed}});
}

void zqRiverFlightVisualizer::sendTraffic()
{
    const auto isTime = [this](int interval) {
        return m_match.steps % interval == 0;
    };
    if (isTime(BetweenPlanes))
        addPlane();
    if (isTime(BetweenHelicopters))
        addAfloat(Helicopter, 0.1f, 0.1f, 1.1f);
    if (isTime(BetweenTanks))
        addAfloat(Tank, 0.2f, 0.05f, 1);
    if (isTime(BetweenEnemyShots))
        firePlane();
}

/// Anywhere on the water.
void zqRiverFlightVisualizer::addAfloat(const Kind& kind, float width, float height, float y)
{
    zqRect box;
    do
        box = {randRange(-1, 0.98f), y, width, height};
    while (m_match.course.isLand(box));
    m_match.things.push_back({&kind, box, {0, -RiverSpeed}});
}

void zqRiverFlightVisualizer::addPlane()
{
    const bool isFromLeft = randRange(0, 1) < 0.5f;
    const zqRect box(isFromLeft ? -1.15f : 1, 1.07f, 0.15f, 0.07f);
    m_match.things.push_back({&Plane, box, {isFromLeft ? PlaneVelocity.x : -PlaneVelocity.x, PlaneVelocity.y}});
}

/// The oldest one.
void zqRiverFlightVisualizer::firePlane()
{
    const Thing* plane = findAlive(m_match.things, [](const Thing& thing) { return thing.kind == &Plane; });
    if (!plane)
        return;
    const zqRect shot(plane->box.center().x, plane->box.bottom() - ShotLength, 0, ShotLength);
    m_match.enemyShots.push_back({nullptr, shot, {0, -ShotSpeed}});
    m_soundEffects.play(ShotSound);
}

// What is hit

void zqRiverFlightVisualizer::refuel()
{
    Thing* tank = findAlive(m_match.things,
        [this](const Thing& thing) { return thing.kind == &Tank && thing.box.overlaps(m_match.craft); });
    if (!tank)
        return;
    tank->dead = true;
    m_match.fuel = 1;
    m_soundEffects.play(RefuelSound);
}

void zqRiverFlightVisualizer::hitThings()
{
    for (Thing& shot : m_match.shots) {
        Thing* hit = findAlive(m_match.things, [&shot](const Thing& thing) { return thing.box.overlaps(shot.box); });
        if (hit)
            blowUp(*hit);
        shot.dead = hit || m_match.course.isLand(shot.box);
    }
}

void zqRiverFlightVisualizer::blowUp(Thing& thing)
{
    thing.dead = true;
    m_match.score += thing.kind->points;
    m_soundEffects.play(thing.kind->sound);
    if (thing.kind != &Bridge)
        return addExplosion(thing.box.center(), thing.kind->color, 0.2f);
    m_match.alarm = Alarm;
    for (const float part : {0.3f, 0.7f}) {
        const float x = thing.box.left() + part * thing.box.width();
        addExplosion({x, thing.box.center().y}, thing.kind->color, 0.2f);
    }
}

bool zqRiverFlightVisualizer::isCraftHit()
{
    const auto isOnCraft = [this](const Thing& thing) {
        return thing.box.overlaps(m_match.craft);
    };
    return m_match.course.isLand(m_match.craft) || findAlive(m_match.things, isOnCraft)
        || findAlive(m_match.enemyShots, isOnCraft);
}

/// The land stays red.
void zqRiverFlightVisualizer::crash()
{
    m_match.isCrashed = true;
    m_match.alarm = Alarm;
    m_soundEffects.play(LargeExplosionSound);
    addExplosion(m_match.craft.center(), 0xFFFF00, 0.2f);
    endMatch(tr("Game over!"));
}

// What is seen

void zqRiverFlightVisualizer::drawField(float)
{
    if (!m_match.isCrashed)
        m_images.image("craft").draw(m_renderer, {m_match.craft.center()});
    drawThings();
    if (m_match.fuel > 0)
        m_renderer->line(-1, -0.99f, 2 * m_match.fuel - 1, -0.99f, Tank.color);
    drawLand();
}

void zqRiverFlightVisualizer::drawThings()
{
    const auto placeOf = [this](const Thing& thing) {
        return thing.box.center() + thing.velocity * (Step * ahead());
    };
    for (const Thing& thing : m_match.things) {
        if (thing.dead)
            continue;
        const float side = thing.velocity.x < 0 ? -1 : 1;
        m_images.image(thing.kind->picture).draw(m_renderer, {placeOf(thing), 0, {side, 1}});
    }
    zqDashes dashes(m_renderer);
    for (const std::vector<Thing>* shots : {&m_match.shots, &m_match.enemyShots})
        for (const Thing& shot : *shots)
            if (!shot.dead)
                dashes.add(
                    placeOf(shot) - zqVec2(0, ShotLength / 2), placeOf(shot) + zqVec2(0, ShotLength / 2), 0xFFFFFF);
}

/// All in one colour, which goes through the rainbow.
void zqRiverFlightVisualizer::drawLand()
{
    const float flowed = RiverSpeed * Step * ahead();
    const float seconds = float(m_match.steps) * Step;
    const unsigned color = m_match.alarm > 0 ? 0xFF0000 : zqColorUtil::colorForStep(seconds / SecondsPerHueTurn, 0);
    for (const std::vector<zqVec2>& line : m_match.course.outlines()) {
        m_renderer->begin(OL_LINESTRIP);
        for (const zqVec2& place : line)
            m_renderer->vertex(place.x, place.y - flowed, color);
        m_renderer->end();
    }
}
