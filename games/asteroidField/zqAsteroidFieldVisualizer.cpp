#include "zqAsteroidFieldVisualizer.h"

#include "zqColorUtil.h"
#include "zqStreak.h"

using PowerUp = zqAsteroidFieldVisualizer::PowerUp;

// Laser units, steps.
static constexpr float Step = 1.0f / 40; ///< seconds
static constexpr float SecondsBetweenShots = 0.25f;
static constexpr size_t MaxShots = 10;
static constexpr float ShotSpeed = 0.05f;
static constexpr float DoubleShotAngle = zqMaths::Pi / 32;
static constexpr size_t MaxUfoShots = 3;
static constexpr float UfoShotSpeed = 0.02f;
static constexpr float LaserLength = 2;
static constexpr int LaserSteps = 3 * 40;
static constexpr int TimedSteps = 8 * 40; ///< of a shield and a stop of time
static constexpr int BeatSteps = 31;
static constexpr int Sparks = 5; ///< of an explosion
static constexpr float SparkSpeed = 0.08f;
static constexpr float SparkGlide = 0.9f; ///< of the speed is left after a step
static constexpr int SparkSteps = 10;
static constexpr int WreckSteps = 20;
static constexpr int PatientSteps = 80; ///< in which a ship waits for the centre
static constexpr float HullRadius = 0.006f; ///< against rocks and the saucer
static constexpr float ShipRadius = 0.045f; ///< against shots
static constexpr float Margin = 0.02f; ///< round a ship that arrives
static constexpr float ItemReach = 0.1f;
static constexpr float ItemSpeed = 0.01f;
static constexpr float ShieldRadius = 0.2f;
static constexpr int Points[] = {100, 50, 20}; ///< for a rock, by its size

static constexpr unsigned ItemColors[] = {0, 0xFFFFFF, 0xFFBF80, 0x8000FF, 0x00B855, 0x0000FF, 0xFFFF00, 0xFF0000};
static constexpr unsigned StoppedColor = 0x00FFFF;
/// Both ends of three sides of a rock, which take turns round it; by level.
static constexpr unsigned RockColors[][3][2]{
    {{0x00DD00, 0xB8B8B8}, {0x00DD00, 0x966C32}, {0x00DD00, 0x00B855}},
    {{0xFF0000, 0xFF8000}, {0xFF8000, 0xFFFF00}, {0xFFFF00, 0xFF0000}},
    {{0x007AFF, 0xFFFFFF}, {0xFFFFFF, 0x00FFFF}, {0x00FFFF, 0x007AFF}},
    {{0x00FF00, 0xFFBBFF}, {0xFFBBFF, 0xB3FFB3}, {0xB3FFB3, 0x00FF00}},
    {{0xB8B8B8, 0x00ACBB}, {0x00ACBB, 0x0097C9}, {0x0097C9, 0xB8B8B8}},
    {{0xFFFFFF, 0x808080}, {0xFFFFFF, 0x999999}, {0xCCCCCC, 0x808080}},
};

static int random(int from, int to)
{
    return zqRandomGenerator::instance()->generate(from, to);
}

zqAsteroidFieldVisualizer::zqAsteroidFieldVisualizer()
    : zqArcadeEngine(tr("ZURAZIZUV"), Step)
{
    showScoreInPause();
    m_captions.setHeight(zqCaptions::AroundMiddle);
    m_captions.setColors({0x00FFFF, 0xFFFFFF}, {0xFFFFFF, 0x00FFFF});
    addSound(IntroSound, "zurazizuv/introJingle");
    addSound(ArrivalSound, "zurazizuv/hyperspace");
    addSound(ShrinkerSound, "zurazizuv/asteroidShrinker");
    addSound(ImmobilizerSound, "zurazizuv/immobilizerGun");
    addSound(TimeStopSound, "zurazizuv/timeStopping");
    addSound(LargeExplosionSound, "astexplodel");
    addSound(MediumExplosionSound, "astexplodem");
    addSound(SmallExplosionSound, "astexplodes");
    addSound(ShotSound, "astfire");
    addSound(LaserSound, "asthyper");
    addSound(ThrustSound, "astthrust", 0.25f);
    addSound(LowBeatSound, "asttunea", 0.25f);
    addSound(HighBeatSound, "asttuneb", 0.25f);
    addSound(LargeUfoSound, "astufol", 0.25f);
    addSound(SmallUfoSound, "astufos", 0.25f);
}

void zqAsteroidFieldVisualizer::load()
{
    m_images.load(":/asteroidField/pictures.txt");
}

QString zqAsteroidFieldVisualizer::scoreText() const
{
    return m_match.score > 0 ? QString::number(m_match.score) : QString();
}

void zqAsteroidFieldVisualizer::startMatch()
{
    m_match = {};
    nextLevel();
    m_match.untilUfo = random(600, 1099);
    m_soundEffects.play(IntroSound);
    m_captions.interrupt().show(tr("ZURAZIZUV"), {}, 1).then([this] { arrive({}); });
}

/// New rocks, none of them near the centre.
void zqAsteroidFieldVisualizer::nextLevel()
{
    Match& match = m_match;
    ++match.level;
    match.isOpening = true;
    match.ship = {};
    match.asteroids.clear();
    match.shots.clear();
    match.ufoShots.clear();
    match.ufo.isActive = false;
    if (match.item)
        dropItem();
    endPowerUp();
    while (match.asteroids.size() < size_t(std::min(match.level + 3, 6))) {
        zqAsteroidFieldAsteroid asteroid(zqAsteroidFieldAsteroid::Large);
        asteroid.position = {randRange(-1, 1), randRange(-1, 1)};
        const float away = std::max(std::abs(asteroid.position.x), std::abs(asteroid.position.y));
        if (away >= 2 * asteroid.radius)
            match.asteroids.push_back(asteroid);
    }
}

void zqAsteroidFieldVisualizer::arrive(const zqVec2& place)
{
    jump(place);
    m_match.canJump = true;
    m_soundEffects.play(ArrivalSound);
}

void zqAsteroidFieldVisualizer::jump(const zqVec2& place)
{
    m_match.ship.arrive(place);
    m_match.canJump = false;
}

void zqAsteroidFieldVisualizer::step()
{
    Match& match = m_match;
    steerShip();
    match.ship.move();
    match.isOpening = match.isOpening && match.ship.stage == zqAsteroidFieldShip::Arriving;
    if (match.isOpening)
        return;

    beat();
    moveShots(match.shots);
    moveShots(match.ufoShots);
    moveSparks();
    moveAsteroids();
    moveUfo();
    moveItem();
    hitAsteroids();
    hitShip();
    hitUfo();
    for (auto* shots : {&match.shots, &match.ufoShots, &match.sparks})
        removeDead(*shots);
    removeDead(match.asteroids);
    returnShip();
    sendItem();

    if (match.asteroids.empty() && match.sparks.empty() && !match.ufo.isActive) {
        nextLevel();
        m_captions.cover().show({}, scoreText(), zqAsteroidFieldShip::StageSteps * Step);
        arrive({});
    }
}

/// Two notes in turn.
void zqAsteroidFieldVisualizer::beat()
{
    if (--m_match.untilBeat > 0)
        return;
    m_match.untilBeat = BeatSteps;
    m_match.isHighBeat = !m_match.isHighBeat;
    m_soundEffects.play(m_match.isHighBeat ? HighBeatSound : LowBeatSound);
}

void zqAsteroidFieldVisualizer::steerShip()
{
    const bool isJumping = m_keys.take(Qt::Key_X);
    const bool isFiring = m_keys.repeats(Qt::Key_Space, SecondsBetweenShots);
    const bool isAlive = m_match.ship.stage == zqAsteroidFieldShip::Alive;
    const bool isThrusting = isAlive && m_keys.isHeld(Qt::Key_Up);
    m_match.isLaserOn = isAlive && m_match.powerUp == PowerUp::Laser && m_keys.isHeld(Qt::Key_Space);
    m_soundEffects.hold(ThrustSound, isThrusting);
    m_soundEffects.hold(LaserSound, m_match.isLaserOn);
    if ((hasClock() || m_match.isLaserOn) && --m_match.powerSteps <= 0)
        endPowerUp();
    if (isAlive) {
        m_match.ship.steer(-m_keys.x(), isThrusting);
        if (isFiring && m_match.powerUp != PowerUp::Laser)
            fire();
    }
    if (isJumping && m_match.canJump && m_match.ship.stage != zqAsteroidFieldShip::Exploding)
        jump({randRange(-1, 1), randRange(-1, 1)});
}

void zqAsteroidFieldVisualizer::fire()
{
    const zqAsteroidFieldShip& ship = m_match.ship;
    const bool isDouble = m_match.powerUp == PowerUp::DoubleShot;
    std::vector<Shot>& shots = m_match.shots;
    for (const float side : {-1, 1})
        if (isDouble || side > 0)
            shots.push_back({ship.position, polar(ship.angle + (isDouble ? side * DoubleShotAngle : 0), ShotSpeed)});
    if (shots.size() > MaxShots)
        shots.erase(shots.begin(), shots.end() - MaxShots);
    m_soundEffects.play(m_match.powerUp == PowerUp::Immobilizer ? ImmobilizerSound : ShotSound);
}

/// It ends after its time, whatever the player does.
bool zqAsteroidFieldVisualizer::hasClock() const
{
    return m_match.powerUp == PowerUp::Shield || m_match.powerUp == PowerUp::TimeStop;
}

void zqAsteroidFieldVisualizer::endPowerUp()
{
    m_match.powerUp = PowerUp::None;
    m_match.powerSteps = 0;
    m_match.isLaserOn = false;
}

void zqAsteroidFieldVisualizer::moveShots(std::vector<Shot>& shots)
{
    for (Shot& shot : shots) {
        shot.position += shot.velocity;
        shot.dead = std::max(std::abs(shot.position.x), std::abs(shot.position.y)) >= 1;
        ++shot.steps;
    }
}

void zqAsteroidFieldVisualizer::moveSparks()
{
    moveShots(m_match.sparks);
    for (Shot& spark : m_match.sparks) {
        spark.velocity *= SparkGlide;
        spark.dead = spark.dead || spark.steps > SparkSteps;
    }
}

void zqAsteroidFieldVisualizer::moveAsteroids()
{
    if (m_match.powerUp != PowerUp::TimeStop)
        for (zqAsteroidFieldAsteroid& asteroid : m_match.asteroids)
            asteroid.move();
}

/// One at a time, from the left, the sooner the higher the level.
void zqAsteroidFieldVisualizer::moveUfo()
{
    zqAsteroidFieldUFO& ufo = m_match.ufo;
    if (ufo.isActive) {
        ufo.move();
        if (ufo.isFiring)
            fireUfo();
        ufo.isActive = ufo.position.x <= 1.05f;
    } else if (--m_match.untilUfo <= 0) {
        const int least = 600 - int(90 * difficulty());
        m_match.untilUfo = random(least, least + 499 - int(76 * difficulty()));
        ufo.begin();
    }
    m_soundEffects.hold(LargeUfoSound, ufo.isActive && ufo.isLarge);
    m_soundEffects.hold(SmallUfoSound, ufo.isActive && !ufo.isLarge);
}

/// A burst ends when there are enough shots on the way. Only the small saucer aims.
void zqAsteroidFieldVisualizer::fireUfo()
{
    const zqAsteroidFieldShip& ship = m_match.ship;
    const bool isAiming = !m_match.ufo.isLarge && ship.stage == zqAsteroidFieldShip::Alive;
    const float angle = isAiming ? (ship.position - m_match.ufo.position).toRadians() : randRange(0, zqMaths::TwoPi);
    std::vector<Shot>& shots = m_match.ufoShots;
    shots.push_back({m_match.ufo.position, polar(angle, UfoShotSpeed)});
    m_soundEffects.play(ShotSound);
    if (shots.size() > MaxUfoShots) {
        shots.erase(shots.begin());
        m_match.ufo.isFiring = false;
    }
}

static zqVec2 driftingLeft()
{
    const float rise = ItemSpeed / 2 * randRange(0, 1);
    return {rise - ItemSpeed, rise};
}

static PowerUp anyPowerUp()
{
    return PowerUp(random(int(PowerUp::Shield), int(PowerUp::SmartBomb)));
}

/// From level 7 on it comes towards the ship.
void zqAsteroidFieldVisualizer::moveItem()
{
    if (!m_match.item)
        return;
    Item& item = *m_match.item;
    if (m_match.level >= 7)
        item.velocity.y = std::copysign(0.0025f, m_match.ship.position.y - item.position.y);
    item.position += item.velocity;
    const bool isTaken
        = m_match.ship.stage == zqAsteroidFieldShip::Alive && item.position.distance(m_match.ship.position) < ItemReach;
    if (isTaken)
        takePowerUp(item.powerUp);
    if (isTaken || item.position.x < -1)
        dropItem();
}

void zqAsteroidFieldVisualizer::dropItem()
{
    m_match.item.reset();
    m_match.untilItem = 400 - int(52 * difficulty());
}

/// The next one comes when the last has lost its power.
void zqAsteroidFieldVisualizer::sendItem()
{
    if (m_match.powerUp != PowerUp::None || m_match.item || --m_match.untilItem > 0)
        return;
    const float side = random(0, 1) ? 1 : -1;
    const zqVec2 velocity = driftingLeft();
    m_match.item = Item{anyPowerUp(), {1, -side * randRange(0, 1)}, {velocity.x, side * velocity.y}};
}

void zqAsteroidFieldVisualizer::takePowerUp(PowerUp powerUp)
{
    endPowerUp();
    m_match.powerUp = powerUp;
    m_match.powerSteps = powerUp == PowerUp::Laser ? LaserSteps : TimedSteps;
    if (powerUp == PowerUp::TimeStop) {
        m_soundEffects.play(TimeStopSound);
    } else if (powerUp == PowerUp::Shrinker) {
        for (zqAsteroidFieldAsteroid& asteroid : m_match.asteroids)
            asteroid.shrink();
        m_soundEffects.play(ShrinkerSound);
        endPowerUp();
    } else if (powerUp == PowerUp::SmartBomb) {
        for (size_t i = 0; i < m_match.asteroids.size(); ++i)
            hitAsteroid(i, false, false);
        m_soundEffects.play(LargeExplosionSound);
        endPowerUp();
    }
}

/// Whether no rock comes there while a ship arrives.
bool zqAsteroidFieldVisualizer::isFree(const zqVec2& place) const
{
    return std::none_of(m_match.asteroids.begin(), m_match.asteroids.end(), [&](const auto& asteroid) {
        const zqVec2 end = asteroid.position + asteroid.velocity * zqAsteroidFieldShip::StageSteps;
        return distanceToLine(place, asteroid.position, end) < asteroid.radius + Margin;
    });
}

/// To the centre, or elsewhere when rocks stay there.
void zqAsteroidFieldVisualizer::returnShip()
{
    const zqAsteroidFieldShip& ship = m_match.ship;
    if (!ship.isGone())
        return;
    const bool isPatient = ship.steps < zqAsteroidFieldShip::StageSteps + PatientSteps;
    const zqVec2 place = isPatient ? zqVec2() : zqVec2(randRange(-0.8f, 0.8f), randRange(-0.8f, 0.8f));
    if (isFree(place))
        arrive(place);
}

bool zqAsteroidFieldVisualizer::isLaserOn(const zqVec2& place, float radius) const
{
    const zqAsteroidFieldShip& ship = m_match.ship;
    return m_match.isLaserOn
        && distanceToLine(place, ship.position, ship.position + ship.nose() * LaserLength) < radius;
}

/// What splits off joins the list behind those that are tested.
void zqAsteroidFieldVisualizer::hitAsteroids()
{
    const size_t count = m_match.asteroids.size();
    for (size_t i = 0; i < count; ++i)
        if (!m_match.asteroids[i].dead && isHit(m_match.asteroids[i]))
            hitAsteroid(i, true, true);
        else if (m_match.ufo.isActive
            && m_match.ufo.position.distance(m_match.asteroids[i].position)
                < m_match.ufo.radius + m_match.asteroids[i].radius) {
            destroyUfo();
            hitAsteroid(i, false, true);
        }
}

/// By the ship, one of its shots or its laser.
bool zqAsteroidFieldVisualizer::isHit(const zqAsteroidFieldAsteroid& asteroid)
{
    const zqAsteroidFieldShip& ship = m_match.ship;
    if (ship.stage == zqAsteroidFieldShip::Alive && m_match.powerUp != PowerUp::Shield
        && ship.position.distance(asteroid.position) < asteroid.radius + HullRadius) {
        destroyShip();
        return true;
    }
    Shot* shot = findAlive(
        m_match.shots, [&](const Shot& shot) { return shot.position.distance(asteroid.position) < asteroid.radius; });
    if (shot)
        shot->dead = true;
    return shot || isLaserOn(asteroid.position, asteroid.radius);
}

void zqAsteroidFieldVisualizer::hitAsteroid(size_t index, bool isScored, bool isLoud)
{
    using Asteroid = zqAsteroidFieldAsteroid;
    Asteroid& asteroid = m_match.asteroids[index];
    explode(asteroid.position);
    if (!asteroid.isShrinking) {
        m_match.score += isScored ? Points[asteroid.size] : 0;
        if (isLoud)
            m_soundEffects.play(asteroid.size == Asteroid::Large ? LargeExplosionSound : SmallExplosionSound);
    }
    if (asteroid.isTiny()) {
        asteroid.dead = true;
        return;
    }

    asteroid.setSize(Asteroid::Size(asteroid.size - 1));
    const bool isSlowed = m_match.powerUp == PowerUp::Immobilizer;
    asteroid.velocity *= isSlowed ? 0.18f : 1.8f;
    Asteroid other(asteroid.size);
    other.position = asteroid.position;
    other.velocity = asteroid.velocity;
    if (!isSlowed && m_match.level >= 3)
        other.velocity = {0.003f * (0.75f * difficulty() + randRange(0, 1)), 0};
    other.velocity.rotate(randRange(0, zqMaths::Pi));
    m_match.asteroids.push_back(other);
}

void zqAsteroidFieldVisualizer::hitShip()
{
    const zqAsteroidFieldShip& ship = m_match.ship;
    if (ship.stage != zqAsteroidFieldShip::Alive || m_match.powerUp == PowerUp::Shield)
        return;
    if (m_match.ufo.isActive && m_match.ufo.position.distance(ship.position) < m_match.ufo.radius + HullRadius) {
        destroyShip();
    } else if (findAlive(m_match.ufoShots,
                   [&](const Shot& shot) { return shot.position.distance(ship.position) < ShipRadius; })) {
        explode(ship.position);
        destroyShip();
    }
}

void zqAsteroidFieldVisualizer::hitUfo()
{
    zqAsteroidFieldUFO& ufo = m_match.ufo;
    if (!ufo.isActive)
        return;
    if (Shot* shot = findAlive(
            m_match.shots, [&](const Shot& shot) { return shot.position.distance(ufo.position) < ufo.radius; })) {
        shot->dead = true;
        m_match.score += ufo.isLarge ? 200 : 1000;
        if (!m_match.item && m_match.level < 7) {
            const zqVec2 velocity = driftingLeft();
            m_match.item = Item{anyPowerUp(), ufo.position, {velocity.x, random(0, 1) ? velocity.y : -velocity.y}};
        }
        explode(ufo.position);
        destroyUfo();
    } else if (isLaserOn(ufo.position, ufo.radius)) {
        explode(ufo.position);
        ufo.isActive = false;
    }
}

void zqAsteroidFieldVisualizer::destroyShip()
{
    m_match.ship.explode();
    endPowerUp();
    m_soundEffects.play(LargeExplosionSound);
}

void zqAsteroidFieldVisualizer::destroyUfo()
{
    m_match.ufo.isActive = false;
    m_soundEffects.play(m_match.ufo.isLarge ? MediumExplosionSound : SmallExplosionSound);
}

void zqAsteroidFieldVisualizer::explode(const zqVec2& place)
{
    for (int i = 0; i < Sparks; ++i) {
        const zqVec2 velocity = polar(randRange(0, zqMaths::TwoPi), SparkSpeed);
        m_match.sparks.push_back({place, {velocity.x * randRange(0.6f, 1.1f), velocity.y * randRange(0.6f, 1.1f)}});
    }
}

void zqAsteroidFieldVisualizer::drawField(float)
{
    m_seconds += m_renderer->getLastFrameDeltaSeconds(); // also in a pause
    drawAsteroids();
    drawShots();
    if (m_match.ship.stage == zqAsteroidFieldShip::Alive)
        drawShip();
    else if (m_match.ship.stage == zqAsteroidFieldShip::Arriving)
        drawArrival();
    else if (m_match.ship.stage == zqAsteroidFieldShip::Exploding)
        drawWreck();
    const zqAsteroidFieldUFO& ufo = m_match.ufo;
    if (ufo.isActive)
        m_images.image(ufo.isLarge ? "largeSaucer" : "smallSaucer")
            .draw(m_renderer, {ufo.position + ufo.velocity * (ufo.isMoving ? ahead() : 0)});
    drawPowerUp();
}

void zqAsteroidFieldVisualizer::drawAsteroids()
{
    constexpr unsigned Pieces = zqAsteroidFieldAsteroid::Pieces;
    const bool isStopped = m_match.powerUp == PowerUp::TimeStop;
    const auto& colors = RockColors[size_t(m_match.level - 1) % std::size(RockColors)];
    const zqPaint paint = [&](unsigned piece, const zqVec2&) {
        if (isStopped || piece == 0)
            return StoppedColor;
        const auto& side = colors[((piece - 1) / Pieces + 1) % std::size(colors)];
        return zqColorUtil::mix(side[0], side[1], float((piece - 1) % Pieces) / (Pieces - 1));
    };
    for (const zqAsteroidFieldAsteroid& asteroid : m_match.asteroids)
        asteroid.outline.draw(m_renderer,
            {asteroid.position + asteroid.velocity * (isStopped ? 0 : ahead()), 0, {asteroid.radius, asteroid.radius}},
            paint);
}

/// Specks that glitter, shots more than sparks: they kill.
void zqAsteroidFieldVisualizer::drawShots()
{
    constexpr int ShotPoints = 8, SparkPoints = 3;
    const auto draw = [this](const std::vector<Shot>& shots, unsigned color, float radius, int points) {
        for (const Shot& shot : shots) {
            const zqVec2 place = shot.position + shot.velocity * ahead();
            const zqVec2 ray = polar(randRange(0, zqMaths::TwoPi), radius);
            addStreak(m_renderer, place - ray, place + ray, color, points);
        }
    };
    m_renderer->begin(OL_POINTS);
    draw(m_match.shots, m_match.powerUp == PowerUp::Immobilizer ? 0x0000FF : 0xFFBF80, 0.005f, ShotPoints);
    draw(m_match.ufoShots, m_match.ufo.isLarge ? 0x00FFFF : 0xFF00FF, 0.005f, ShotPoints);
    draw(m_match.sparks, 0xFFFF00, 0.01f, SparkPoints);
    m_renderer->end();
}

void zqAsteroidFieldVisualizer::drawShip()
{
    const zqAsteroidFieldShip& ship = m_match.ship;
    const zqPose pose{ship.position + ship.velocity * ahead(), ship.angle + ship.turn * ahead()};
    if (m_match.isLaserOn)
        zqRainbow::drawLine(m_renderer, {pose.position, pose.position + polar(pose.angle, LaserLength)}, 0, -1);
    m_images.image("ship").draw(m_renderer, pose);
    if (ship.isThrusting)
        m_images.image("flame").draw(m_renderer, pose, int(m_seconds * 30) % 2 ? 0xFFFF00 : 0xFF0000);
    if (m_match.powerUp == PowerUp::Shield)
        m_renderer->drawCircle(pose.position.x, pose.position.y, ShieldRadius, 0xFFFFFF);
}

void zqAsteroidFieldVisualizer::drawArrival()
{
    const zqAsteroidFieldShip& ship = m_match.ship;
    zqArrivalEffect lines(ship.position, zqAsteroidFieldShip::StageSteps * Step, {0x00FFFF});
    lines.update((float(ship.steps) + ahead()) * Step);
    lines.draw(m_renderer);
}

/// Three lines that spin about the place, each faster than the last.
void zqAsteroidFieldVisualizer::drawWreck()
{
    const float steps = float(m_match.ship.steps) + ahead();
    if (steps > WreckSteps)
        return;
    float angle = 0;
    for (int i = 0; i < 3; ++i) {
        angle += zqMaths::TwoPi / 12 * float(i) + 0.2f * steps;
        const zqVec2 middle = m_match.ship.position + polar(angle, 0.04f);
        const zqVec2 arm = polar(angle + zqMaths::Pi / 2, 0.08f);
        m_renderer->line(middle.x - arm.x, middle.y - arm.y, middle.x + arm.x, middle.y + arm.y,
            (int(steps) + i) % 2 ? 0xFFFF00 : 0xFF0000);
    }
}

/// The one on the way, and how much is left of the last.
void zqAsteroidFieldVisualizer::drawPowerUp()
{
    if (const auto& item = m_match.item)
        m_images.image("powerUp").draw(
            m_renderer, {item->position + item->velocity * ahead()}, ItemColors[int(item->powerUp)]);
    if (hasClock())
        m_renderer->line(-1, -0.99f, 2 * float(m_match.powerSteps) / TimedSteps - 1, -0.99f, 0x00FF00);
}
