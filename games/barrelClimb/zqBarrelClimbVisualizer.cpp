#include "zqBarrelClimbVisualizer.h"

#include "zqColorUtil.h"

static constexpr float CaptionSeconds = 1.5f;
// In steps
static constexpr int HitFlash = 100;
static constexpr int ShieldTime = 200;
static constexpr int DriftTime = 300;
static constexpr int ReverseTime = 300;
static constexpr int FlightTime = 100;

static constexpr zqVec2 Corner{-0.93f, -0.82f}; ///< where the player comes back
static constexpr zqVec2 AbovePicture{0, 1.1f}; ///< where beaten flames come from
static constexpr zqVec2 StarMiddle{0, 0.08f}; ///< above its feet
static constexpr zqVec2 PowerUpMiddle{0, 0.07f};

zqBarrelClimbVisualizer::zqBarrelClimbVisualizer()
    : zqArcadeEngine(tr("ZODE VAVIVE"), 0.015f)
{
    m_keys.setStickPush(0.2f);
    addSound(AntiGravitySound, "starRescue/antigrav");
    addSound(BarrelBreaksSound, "starRescue/barrelDestroy");
    addSound(DieSound, "starRescue/die");
    addSound(FlameHitsSound, "starRescue/fireElementCollision");
    addSound(FlameFleesSound, "starRescue/fireElementDestroy");
    addSound(FlightSound, "starRescue/flying");
    addSound(BarrelHitsSound, "starRescue/hurt");
    addSound(IntroSound, "starRescue/introJingle");
    addSound(JumpSound, "starRescue/jump");
    addSound(LadderSound, "starRescue/ladder", 0.1f);
    addSound(LevelBeginSound, "starRescue/levelBegin");
    addSound(ShieldSound, "starRescue/shield");
    addSound(StarSound, "starRescue/starCollision");
    addSound(StepSound, "starRescue/step", 0.1f);
    addSound(TimeReverseSound, "starRescue/timeReverse");
}

void zqBarrelClimbVisualizer::load()
{
    m_images.load(":/barrelClimb/pictures.txt");
    m_maps = readMap(":/barrelClimb/levels.txt");
}

void zqBarrelClimbVisualizer::startMatch()
{
    m_soundEffects.play(IntroSound);
    m_match = {};
    m_captions.setColors(0x00FFFF, 0xFF0000);
    m_captions.setHeight(zqCaptions::AroundMiddle);
    beginLevel();
}

QString zqBarrelClimbVisualizer::scoreText() const
{
    if (m_match.rescued == 0)
        return {};
    return QString("%1/%2").arg(m_match.rescued).arg(zqBarrelClimbLevel::count(m_maps));
}

/// A shield goes on into the next level.
void zqBarrelClimbVisualizer::beginLevel()
{
    Match next;
    next.level = zqBarrelClimbLevel(m_maps, m_level);
    next.scene = next.level.picture();
    next.player.position = next.level.start();
    next.player.shieldSteps = m_match.player.shieldSteps;
    next.rescued = m_match.rescued;
    for (const auto& [kind, place] : next.level.things()) {
        if (kind == 'B')
            next.barrels.push_back({place});
        else if (kind == 'f' || kind == 'F' || kind == 'E')
            next.flames.push_back({kind, place, zqBarrelClimbFlame::randomSpeed()});
        else
            next.powerUp = {kind, place};
    }
    m_match = std::move(next);
    m_captions.interrupt()
        .then([this] { m_soundEffects.play(LevelBeginSound); })
        .show(tr("LVL"), QString::number(m_level + 1), CaptionSeconds);
}

void zqBarrelClimbVisualizer::step()
{
    m_match.reverseSteps = std::max(0, m_match.reverseSteps - 1);
    movePlayer();
    if (m_match.isWon)
        return;
    const zqBarrelClimbPlayer& player = m_match.player;
    for (zqBarrelClimbBarrel& barrel : m_match.barrels)
        barrel.move(direction(), m_match.level);
    for (zqBarrelClimbFlame& flame : m_match.flames)
        flame.move(direction(), player.position);

    const auto isAt = [&player](const zqVec2& place, float width, float height) {
        return std::fabs(place.x - player.position.x) < width && std::fabs(place.y - player.position.y) < height;
    };
    if (isAt(m_match.level.star(), 0.09f, 0.05f))
        return rescueStar();
    meetBarrels();
    meetFlames();
    const PowerUp& powerUp = m_match.powerUp;
    if (powerUp.kind != 0 && !powerUp.isTaken && player.mode != zqBarrelClimbPlayer::Flying
        && isAt(powerUp.place, 0.075f, 0.1f))
        takePowerUp();
}

void zqBarrelClimbVisualizer::movePlayer()
{
    zqBarrelClimbPlayer& player = m_match.player;
    const zqBarrelClimbPlayer before = player;
    const auto way = [this](Qt::Key negative, Qt::Key positive) {
        return int(m_keys.isHeld(positive)) - int(m_keys.isHeld(negative));
    };
    player.move(
        {way(Qt::Key_Left, Qt::Key_Right), way(Qt::Key_Down, Qt::Key_Up), m_keys.take(Qt::Key_Space)}, m_match.level);
    if (before.mode == zqBarrelClimbPlayer::Grounded && player.velocity.y > 0)
        m_soundEffects.play(JumpSound);
    if (player.mode != before.mode || player.stride() == before.stride())
        return;
    if (player.mode == zqBarrelClimbPlayer::Grounded)
        m_soundEffects.play(StepSound);
    else if (player.mode == zqBarrelClimbPlayer::Climbing)
        m_soundEffects.play(LadderSound);
}

void zqBarrelClimbVisualizer::rescueStar()
{
    m_soundEffects.play(StarSound);
    ++m_match.rescued;
    if (++m_level < zqBarrelClimbLevel::count(m_maps)) {
        m_captions.interrupt().show(tr("RESCUED"), scoreText(), CaptionSeconds).then([this] { beginLevel(); });
        return;
    }
    winMatch();
}

/// The player falls into an empty field and may walk there until a new match begins.
void zqBarrelClimbVisualizer::winMatch()
{
    const int rescued = m_match.rescued;
    m_match = {};
    m_match.rescued = rescued;
    m_match.isWon = true;
    m_level = 0;
    m_captions.accompany().show(tr("YOU WIN!"), scoreText(), 0);
}

void zqBarrelClimbVisualizer::meetBarrels()
{
    for (zqBarrelClimbBarrel& barrel : m_match.barrels) {
        if (!barrel.isActive || !m_match.player.touches(barrel.box()))
            continue;
        if (m_match.player.shieldSteps > 0) {
            barrel.isActive = false;
            m_soundEffects.play(BarrelBreaksSound);
        } else {
            hurt(BarrelHitsSound);
        }
    }
}

void zqBarrelClimbVisualizer::meetFlames()
{
    for (zqBarrelClimbFlame& flame : m_match.flames) {
        if (!m_match.player.touches(flame.box()))
            continue;
        if (m_match.player.shieldSteps > 0) {
            m_soundEffects.play(FlameFleesSound);
            flame.position = AbovePicture;
        } else {
            hurt(FlameHitsSound);
        }
    }
}

/// Each step of a contact is a hit. One that finds none left sends the player back, and brings back the power-up.
void zqBarrelClimbVisualizer::hurt(Sound sound)
{
    zqBarrelClimbPlayer& player = m_match.player;
    if (player.isSafe())
        return;
    m_soundEffects.play(sound);
    if (player.hitsLeft-- == 0) {
        m_soundEffects.play(DieSound);
        player = {};
        player.position = Corner;
        m_match.powerUp.isTaken = false;
    }
    player.hitSteps = HitFlash;
}

void zqBarrelClimbVisualizer::takePowerUp()
{
    zqBarrelClimbPlayer& player = m_match.player;
    m_match.powerUp.isTaken = true;
    switch (m_match.powerUp.kind) {
    case 'S':
        m_soundEffects.play(ShieldSound);
        player.shieldSteps = ShieldTime;
        player.hitSteps = 0;
        break;
    case 'G':
        m_soundEffects.play(AntiGravitySound);
        for (zqBarrelClimbBarrel& barrel : m_match.barrels)
            barrel.drift(DriftTime);
        for (zqBarrelClimbFlame& flame : m_match.flames)
            flame.drift(DriftTime);
        break;
    case 'T':
        m_soundEffects.play(TimeReverseSound);
        m_match.reverseSteps = ReverseTime;
        break;
    default:
        m_soundEffects.play(FlightSound);
        player.position.y = m_match.powerUp.place.y + 0.07f;
        player.mode = zqBarrelClimbPlayer::Flying;
        player.flightSteps = FlightTime;
    }
}

void zqBarrelClimbVisualizer::drawField(float seconds)
{
    m_seconds += seconds;
    if (m_match.isWon)
        return drawPlayer();
    m_match.scene.draw(m_renderer, {});
    for (const zqBarrelClimbBarrel& barrel : m_match.barrels)
        if (barrel.isActive)
            m_images.image("barrel").draw(
                m_renderer, {barrel.centre() + barrel.velocity * (float(direction()) * ahead()), barrel.angle});
    for (const zqBarrelClimbFlame& flame : m_match.flames)
        drawFlame(flame);
    m_images.image("star").draw(m_renderer, {m_match.level.star() + StarMiddle});
    if (const PowerUp& powerUp = m_match.powerUp; powerUp.kind != 0 && !powerUp.isTaken) {
        const char* name = powerUp.kind == 'S' ? "shield"
            : powerUp.kind == 'G'              ? "antiGravity"
            : powerUp.kind == 'T'              ? "timeReverse"
                                               : "rocketBoosters";
        m_images.image(name).draw(m_renderer, {powerUp.place + PowerUpMiddle});
    }
    drawPlayer();
}

zqPaint zqBarrelClimbVisualizer::playerPaint() const
{
    const zqBarrelClimbPlayer& player = m_match.player;
    const float hit = float(player.hitSteps) / HitFlash;
    const float hue = m_seconds;
    if (hit > 0 || player.shieldSteps == 0)
        return [=](unsigned color, const zqVec2&) {
            return zqColorUtil::mix(color, 0xFF0000, hit);
        };
    return [=](unsigned, const zqVec2& place) {
        return zqColorUtil::colorForStep(0, hue + 5 * place.y);
    };
}

void zqBarrelClimbVisualizer::drawPlayer()
{
    const zqBarrelClimbPlayer& player = m_match.player;
    const bool isOddStride = player.stride() % 2 != 0;
    const bool isInAir = player.mode == zqBarrelClimbPlayer::Airborne;
    const bool isWalking = player.mode == zqBarrelClimbPlayer::Grounded && player.velocity.x != 0;
    zqPose pose{player.position + player.velocity * ahead()};
    const char* name = "toward";
    if (player.facing.x != 0) {
        name = isInAir || (isWalking && isOddStride) ? "rightStep" : "right";
        pose.scale.x = float(player.facing.x);
    } else if (player.facing.y > 0) {
        name = "away";
        pose.scale.x = isOddStride ? -1 : 1;
    }
    m_images.image(name).draw(m_renderer, pose, playerPaint());
    if (player.mode != zqBarrelClimbPlayer::Flying)
        return;
    for (const float side : {-0.02f, 0.02f}) {
        const float flame = 1 + 0.4f * std::sin(40 * m_seconds + 60 * side);
        m_images.image("booster").draw(m_renderer, {pose.position + zqVec2(side, 0), 0, {1, flame}});
    }
}

/// Its tips sway, each in its own time.
void zqBarrelClimbVisualizer::drawFlame(const zqBarrelClimbFlame& flame)
{
    constexpr float Tips = 0.02f, Sway = 0.025f;
    zqVectorImage image = m_images.image("flame");
    for (zqVectorImage::Polyline& line : image.polylines)
        for (zqVectorImage::Point& point : line)
            if (point.y > Tips)
                point.y += Sway * (1 + std::sin(9 * m_seconds + 90 * point.x + 7 * flame.speed));
    image.draw(m_renderer, {flame.position});
}
