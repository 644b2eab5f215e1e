#include "zqRoadChaseVisualizer.h"

#include "zqColorUtil.h"

static constexpr float StepSeconds = 1.0f / 60;

static constexpr float HarderSeconds = 3;
static constexpr float HarderBy = 0.6f;
static constexpr float TimeAttackDifficulty = 5;
static constexpr float FinishDistance = 20;

static constexpr zqVec2 RacerSize{0.12f, 0.08f};
static constexpr zqVec2 CarSize{0.08f, 0.05f};
static constexpr zqVec2 RingSize{0.12f, 0.12f};
static constexpr float RacerSpeed = 0.75f; ///< across the picture, a second
static constexpr float RacerTop = -0.66f;
static constexpr float RacerBottom = -0.91f;

static constexpr int Gears = 8;
static constexpr int BoostGear = 16;
static constexpr float Acceleration = 0.3f;
static constexpr float BoostAcceleration = 0.9f;
static constexpr float BoostSeconds = 1.5f;
static constexpr float CrashSeconds = 0.6f;

static constexpr float Behind = -0.5f; ///< along the road: nobody sees it any more
static constexpr float PropGap = 0.5f;
static constexpr float LargeGap = 2;
static constexpr int PropGroup = 4;

static constexpr float SkyHeight = 0.77f; ///< of texts
static constexpr zqVec2 ClockPlace{0.39f, SkyHeight}; ///< its left end: centred, it would tremble
static constexpr unsigned ExplosionColor = 0xFF7700;
static constexpr float ExplosionRadius = 0.2f;
static constexpr unsigned CarColors[] = {0xFF0000, 0xFF7700, 0xFFAA00, 0xFF00FF};

zqRoadChaseVisualizer::Drive::Drive(const zqRoadChaseDifficulty& difficulty, float roadWidth)
    : road(roadWidth)
    , untilCurve(difficulty.curveInterval * randRange(0.7f, 1))
    , untilCar(difficulty.enemyInterval)
    , untilBarrier(difficulty.firstObstacleDelay * randRange(0.7f, 1))
    , untilRing(difficulty.powerupInterval * randRange(0.5f, 1))
{
}

zqRoadChaseVisualizer::zqRoadChaseVisualizer()
    : zqArcadeEngine(QString(), StepSeconds)
    , m_clockLabel({}, 0.0625f, ClockPlace)
{
    addSound(PowerUpSound, "roadchase/hcpowerup");
    addSound(Collision, "roadchase/hccollision");
    addSound(GearChange, "roadchase/hcgear");
    addSound(Spawn, "roadchase/hcspawn");
    m_captions.setHeight(SkyHeight);
}

void zqRoadChaseVisualizer::load()
{
    m_images.load(":/roadChase/pictures.txt");
}

void zqRoadChaseVisualizer::setLevelIndex(int index)
{
    if (index != Survival && index != TimeAttack)
        return;
    m_mode = Mode(index);
    reset();
}

void zqRoadChaseVisualizer::startMatch()
{
    m_match = {};
    m_match.difficulty = m_mode == TimeAttack ? TimeAttackDifficulty : 0;
    m_match.untilHarder = HarderSeconds;
    m_match.drive = Drive(difficulty(), difficulty().roadWidth);
    m_captions.setColors(0xFFFFFF, 0xFFFFFF);
}

QString zqRoadChaseVisualizer::clock() const
{
    const int hundredths = int(float(m_match.steps) * StepSeconds * 100);
    return QString("%1:%2").arg(hundredths / 100).arg(hundredths % 100, 2, 10, QChar('0'));
}

bool zqRoadChaseVisualizer::isOut() const
{
    return m_match.drive.crash > 0 || playingState() == ZqGameState::GameOver;
}

void zqRoadChaseVisualizer::endWith(const QString& result)
{
    m_captions.setColors(0xFFFF00, 0xFFFF00);
    endMatch(result);
}

void zqRoadChaseVisualizer::step()
{
    Drive& drive = m_match.drive;
    ++m_match.steps;
    shiftGears();
    if (m_mode == Survival)
        getHarder();
    if (drive.crash > 0) {
        drive.crash -= StepSeconds;
        if (drive.crash <= 0)
            drive = Drive(difficulty(), drive.road.width());
        return;
    }
    addThings();
    moveThings();
    if (!isOut())
        moveRacer();
    if (isOut())
        return;
    accelerate();
    addProps();
    moveProps();
    bendRoad();
}

// The road

/// It glides to its new width: a racer beside the edge can follow.
void zqRoadChaseVisualizer::getHarder()
{
    m_match.untilHarder -= StepSeconds;
    if (m_match.untilHarder > 0)
        return;
    m_match.untilHarder += HarderSeconds;
    m_match.difficulty += HarderBy;
    m_match.drive.road.passWidth(difficulty().roadWidth);
}

void zqRoadChaseVisualizer::bendRoad()
{
    const zqRoadChaseDifficulty now = difficulty();
    Drive& drive = m_match.drive;
    drive.untilCurve -= drive.speed / now.topSpeed * StepSeconds;
    if (drive.untilCurve <= 0) {
        drive.untilCurve = now.curveInterval * randRange(0.7f, 1);
        drive.road.bend(now);
    }
    drive.road.glide(now.curveRate * StepSeconds);
}

/// Groups of four of a kind, two on the left, then two on the right, and sometimes a gap.
void zqRoadChaseVisualizer::addProps()
{
    static constexpr const char* Pictures[] = {"palm", "rock", "arch", "pole"};
    if (m_mode == TimeAttack && m_match.distance >= FinishDistance) {
        if (!m_match.hasFinish)
            m_match.props.insert(m_match.props.end(), {{"flag", true}, {"flag", false}});
        m_match.hasFinish = true;
        return;
    }
    if (m_match.distance <= m_match.propDistance + PropGap)
        return;
    int& count = m_match.propCount;
    if (count % PropGroup == 0)
        m_match.nextProp = pick(Pictures);
    m_match.props.push_back({m_match.nextProp, count % (4 * PropGroup) < 2 * PropGroup});
    m_match.propDistance = m_match.distance;
    if (++count % PropGroup == 0 && randRange(0, 1) < 0.3f)
        m_match.propDistance += LargeGap;
}

void zqRoadChaseVisualizer::moveProps()
{
    for (Prop& prop : m_match.props) {
        prop.along -= m_match.drive.speed * StepSeconds;
        prop.dead = prop.along <= Behind;
    }
    removeDead(m_match.props);
    if (m_match.hasFinish && m_match.props.back().along <= 0)
        endWith(tr("Time %1").arg(clock()));
}

// The others

void zqRoadChaseVisualizer::addThings()
{
    const zqRoadChaseDifficulty now = difficulty();
    Drive& drive = m_match.drive;
    const float seconds = drive.speed / now.topSpeed * StepSeconds;
    if ((drive.untilRing -= StepSeconds) <= 0) {
        drive.untilRing = now.powerupInterval * randRange(0.5f, 1);
        if (Thing* old = findAlive(drive.things, [](const Thing& thing) { return thing.kind == Thing::Ring; }))
            old->dead = true;
        add(Thing::Ring);
    }
    if ((drive.untilCar -= seconds) <= 0) {
        drive.untilCar = now.enemyInterval * randRange(0.5f, 1);
        add(Thing::Car);
        drive.things.back().variation = std::max(-0.95f, randRange(-now.enemySpeedRange, now.enemySpeedRange));
    }
    if ((drive.untilBarrier -= seconds) <= 0) {
        drive.untilBarrier = now.enemyInterval * randRange(0.5f, 1);
        add(Thing::Barrier);
    }
}

void zqRoadChaseVisualizer::add(Thing::Kind kind)
{
    m_match.drive.things.push_back({kind, randRange(0, 1)});
    Thing& thing = m_match.drive.things.back();
    if (kind == Thing::Ring) {
        thing.color = m_mode == Survival ? 0xFFEE22 : 0xFF0000;
        return;
    }
    thing.color = pick(CarColors);
    m_soundEffects.play(Spawn);
}

static zqRect boxAround(const zqVec2& middle, const zqVec2& size)
{
    return {middle.x - size.x / 2, middle.y - size.y / 2, size.x, size.y};
}

void zqRoadChaseVisualizer::moveThings()
{
    Drive& drive = m_match.drive;
    for (Thing& thing : drive.things) {
        thing.along -= (1 + thing.variation) * drive.speed * StepSeconds;
        const zqRect box
            = boxAround(drive.road.place(thing.across, thing.along), thing.kind == Thing::Ring ? RingSize : CarSize);
        if (!thing.dead && !isOut() && box.overlaps(boxAround(drive.racer, RacerSize)))
            meet(thing);
        thing.dead = thing.dead || thing.along < Behind;
    }
    removeDead(drive.things);
}

void zqRoadChaseVisualizer::meet(Thing& thing)
{
    Drive& drive = m_match.drive;
    thing.dead = true;
    if (thing.kind == Thing::Ring) {
        m_soundEffects.play(PowerUpSound);
        drive.powerUp = m_mode == Survival ? Shield : Boost;
        drive.boost = m_mode == Survival ? 0 : BoostSeconds;
        return;
    }
    const bool isAbsorbed = drive.powerUp == Shield || (drive.powerUp == Boost && thing.kind == Thing::Barrier);
    if (!isAbsorbed) {
        crash();
        return;
    }
    drive.powerUp = None;
    m_soundEffects.play(Collision);
    addExplosion(drive.racer, ExplosionColor, ExplosionRadius);
}

// The racer

void zqRoadChaseVisualizer::crash()
{
    m_soundEffects.play(Collision);
    addExplosion(m_match.drive.racer, ExplosionColor, ExplosionRadius);
    if (m_mode == TimeAttack)
        m_match.drive.crash = CrashSeconds;
    else
        endWith(tr("Distance %1").arg(int(m_match.distance * 100)));
}

void zqRoadChaseVisualizer::moveRacer()
{
    Drive& drive = m_match.drive;
    const zqVec2 before = drive.racer;
    drive.racer += zqVec2(m_keys.x(), m_keys.y()) * (RacerSpeed * StepSeconds);
    drive.racer.y = std::clamp(drive.racer.y, RacerBottom, RacerTop);
    drive.velocity = (drive.racer - before) / StepSeconds;

    const float along = zqRoadChaseRoad::alongAt(drive.racer.y);
    const float reach = RacerSize.x / 2 - difficulty().edgeTolerance;
    if (drive.racer.x - reach < drive.road.place(0, along).x || drive.racer.x + reach > drive.road.place(1, along).x)
        crash();
}

void zqRoadChaseVisualizer::shiftGears()
{
    const bool isUp = m_keys.take(Qt::Key_A);
    const bool isDown = m_keys.take(Qt::Key_Z);
    Drive& drive = m_match.drive;
    const int gear = std::clamp(drive.gear + int(isUp) - int(isDown), 1, Gears);
    if (gear == drive.gear || drive.boost > 0 || isOut())
        return;
    drive.gear = gear;
    m_soundEffects.play(GearChange);
}

void zqRoadChaseVisualizer::accelerate()
{
    Drive& drive = m_match.drive;
    if (drive.boost > 0 && (drive.boost -= StepSeconds) <= 0) {
        drive.powerUp = None;
        drive.gear = Gears;
    }
    const bool isBoosted = drive.boost > 0;
    const float target = float(isBoosted ? BoostGear : drive.gear) / Gears * difficulty().topSpeed;
    drive.speed = approach(drive.speed, target, (isBoosted ? BoostAcceleration : Acceleration) * StepSeconds);
    m_match.distance += drive.speed * StepSeconds;
}

// The picture

/// Props, cars and barriers have their full size from the middle of the road on.
static float sizeAt(float along)
{
    return std::clamp((1 - along) * 2, 0.0f, 1.0f) * 0.7f + 0.3f;
}

/// Radians, counter-clockwise from up.
static float angleTowards(const zqVec2& way)
{
    return std::atan2(way.y, way.x) - zqMaths::Pi / 2;
}

static std::vector<zqVec2> ring(const zqVec2& middle, float radius)
{
    static constexpr int Corners = 14;
    std::vector<zqVec2> points;
    for (int i = 0; i <= Corners; ++i) {
        const float angle = zqMaths::TwoPi * float(i) / Corners;
        points.push_back(middle + polar(angle, radius));
    }
    return points;
}

float zqRoadChaseVisualizer::alongNow(float along, float variation) const
{
    const float seconds = isOut() ? 0 : ahead() * StepSeconds;
    return along - (1 + variation) * m_match.drive.speed * seconds;
}

void zqRoadChaseVisualizer::drawField(float seconds)
{
    if (!isOut())
        m_seconds = std::fmod(m_seconds + seconds, 60.0f);
    drawRoad();
    drawDashes();
    for (const Prop& prop : m_match.props)
        drawProp(prop);
    for (const Thing& thing : m_match.drive.things)
        drawThing(thing);
    const bool isWrecked = m_match.drive.crash > 0 || (m_mode == Survival && isOut());
    if (!isWrecked)
        drawRacer();
    if (m_mode == TimeAttack && isInPlay()) {
        m_clockLabel.setText(clock());
        m_clockLabel.innerDraw(m_renderer);
    }
}

/// Both edges in one stroke over the horizon. Their colours run towards the racer. Against the clock they follow each
/// other closer in three steps, the faster he is. Who survives earns them, from the horizon on.
void zqRoadChaseVisualizer::drawRoad()
{
    static constexpr int Pieces = 24;
    static constexpr int ColorSteps = 6;
    const zqRoadChaseRoad& road = m_match.drive.road;
    const auto isUpTo = [this](float part) {
        return m_mode == TimeAttack && m_match.drive.speed <= difficulty().topSpeed * part;
    };
    const float turns = isUpTo(0.125f) ? 0.05f : isUpTo(0.25f) ? 0.2f : 0.4f;
    const float hue = m_match.distance * (m_mode == Survival || isUpTo(0.125f) ? 0.1f : 1);
    const int colored = m_mode == TimeAttack ? ColorSteps + 1 : int(m_match.difficulty);
    const auto colorAt = [&](int step) {
        return step < colored ? zqColorUtil::colorForStep(0, turns * float(step) / ColorSteps - hue) : 0xFFFFFF;
    };
    const auto edge = [&](float across, int piece) {
        const zqVec2 point = road.place(across, 1 - float(piece) / Pieces);
        const int step = piece * ColorSteps / Pieces;
        const float part = float(piece * ColorSteps % Pieces) / Pieces;
        m_renderer->vertex(point.x, point.y, zqColorUtil::mix(colorAt(step), colorAt(step + 1), part));
    };
    m_renderer->begin(OL_LINESTRIP);
    for (int i = Pieces; i >= 0; --i)
        edge(0, i);
    for (int i = 0; i <= Pieces; ++i)
        edge(1, i);
    m_renderer->end();

    const unsigned sky = zqColorUtil::colorForStep(0, 0.05f - m_match.distance * 0.1f);
    m_renderer->begin(OL_LINESTRIP);
    m_renderer->vertex(1, zqRoadChaseRoad::Top, sky);
    m_renderer->vertex(-1, zqRoadChaseRoad::Top, sky);
    m_renderer->end();
}

void zqRoadChaseVisualizer::drawDashes()
{
    static constexpr int Dashes = 3;
    static constexpr float Reach = 2; ///< from the horizon to where they begin anew, beyond the picture
    static constexpr float RoadLength = zqRoadChaseRoad::Top - zqRoadChaseRoad::Bottom;
    const zqVec2 horizon = m_match.drive.road.vanishingPoint();
    const zqVec2 way = (m_match.drive.road.place(0.5f, 0) - horizon).normalize();
    const float first = std::fmod(m_match.distance / RoadLength, 1.0f / Dashes);
    for (int i = 0; i < Dashes; ++i) {
        const float part = first + float(i) / Dashes;
        const zqVec2 from = horizon + way * (Reach * part);
        const zqVec2 to = from + way * (0.37f * part + 0.03f);
        m_renderer->begin(OL_LINESTRIP);
        m_renderer->vertex(from.x, from.y, 0x00FF00);
        m_renderer->vertex(to.x, to.y, 0x00FF00);
        m_renderer->end();
    }
}

void zqRoadChaseVisualizer::drawProp(const Prop& prop)
{
    const float along = alongNow(prop.along);
    const float size = sizeAt(along);
    m_images.image(prop.picture)
        .draw(m_renderer,
            {m_match.drive.road.place(prop.isLeft ? -0.1f : 1.1f, along), 0, {prop.isLeft ? size : -size, size}});
}

/// Who comes towards the racer shows it. A ring is as large at the horizon as it is near.
void zqRoadChaseVisualizer::drawThing(const Thing& thing)
{
    static constexpr float Oncoming = 0.25f;
    static constexpr float PulseSeconds = 0.2f;
    const float along = alongNow(thing.along, thing.variation);
    const zqVec2 place = m_match.drive.road.place(thing.across, along);
    if (thing.kind == Thing::Ring) {
        const float pulse = 0.7f + 0.3f * std::fmod(m_seconds, PulseSeconds) / PulseSeconds;
        const std::vector<zqVec2> points = ring(place, RingSize.x / 2 * pulse);
        m_renderer->begin(OL_LINESTRIP);
        for (const zqVec2& point : points)
            m_renderer->vertex(point.x, point.y, thing.color);
        m_renderer->end();
        return;
    }
    const float size = sizeAt(along);
    if (thing.kind == Thing::Barrier) {
        m_images.image("barrier").draw(m_renderer, {place, 0, {size, size}}, thing.color);
        return;
    }
    const float angle = angleTowards(m_match.drive.road.vanishingPoint() - place);
    m_images.image("car").draw(
        m_renderer, {place, angle, {size, thing.variation > Oncoming ? -size : size}}, thing.color);
}

/// From blue over white to amber in the last one.
static unsigned colorOfGear(int gear)
{
    const float amber = float(gear) / Gears;
    const float blue = 1 - amber;
    const float light = std::max(amber, blue);
    return zqColorUtil::colorRGBf(amber / light, 0.8f * amber / light, blue / light);
}

void zqRoadChaseVisualizer::drawRacer()
{
    static constexpr unsigned SpentBoostColor = 0xFF9701; ///< it has broken a barrier, and goes on
    const Drive& drive = m_match.drive;
    const zqVec2 place = drive.racer + drive.velocity * (ahead() * StepSeconds);
    const unsigned color = drive.powerUp == Boost ? zqColorUtil::colorForStep(0, m_seconds * 2)
        : drive.boost > 0                         ? SpentBoostColor
                                                  : colorOfGear(drive.gear);
    const float angle = angleTowards(drive.road.vanishingPoint() - place);
    m_images.image("racer").draw(m_renderer, {place, angle}, color);
    if (drive.powerUp == Shield)
        zqRainbow::drawLine(m_renderer, ring(place, RacerSize.x), -m_seconds, -1);
}
