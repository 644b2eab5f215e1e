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
    showScoreInPause();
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

void zqBarrelClimbVisualizer::onGameShow()
{
    m_soundEffects.play(IntroSound);
}

void zqBarrelClimbVisualizer::startMatch()
{
    m_match = {};
    m_captions.setColors({0x00FFFF, 0xFF0000}, {0x00FFFF, 0xFF4000});
    m_captions.setHeight(zqCaptions::AroundMiddle);
    buildLevel();
    m_captions.interrupt().then([this] {
        m_soundEffects.play(LevelBeginSound);
        showLevel();
    });
}

/// What stood below a level's text, or below the last one, stays below "PAUSE".
QString zqBarrelClimbVisualizer::scoreText() const
{
    return m_captions.lowerText();
}

/// A shield goes on into the next level.
void zqBarrelClimbVisualizer::buildLevel()
{
    Match next;
    next.level = zqBarrelClimbLevel(m_maps, m_level);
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
}

void zqBarrelClimbVisualizer::showLevel()
{
    m_captions.interrupt().show(tr("LVL"), QString::number(m_level + 1), CaptionSeconds);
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
    m_match.sight.lookFrom(player);

    const auto isAt = [&player](const zqVec2& place, float width, float height) {
        return std::fabs(place.x - player.position.x) < width && std::fabs(place.y - player.position.y) < height;
    };
    if (isAt(m_match.level.star(), zqBarrelClimbLevel::StarReach, 0.05f))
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
    const zqVec2 latest = m_keys.latestWay();
    player.move({int(m_keys.way().x), int(latest.y), m_keys.take(Qt::Key_Space), int(latest.x)}, m_match.level);
    const bool hasLeftGround
        = before.mode == zqBarrelClimbPlayer::Grounded && player.mode == zqBarrelClimbPlayer::Airborne;
    if (hasLeftGround && player.velocity.y > 0)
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
    m_soundEffects.play(LevelBeginSound);
    emit levelReached();
    const int levels = zqBarrelClimbLevel::count(m_maps);
    const QString score = QString("%1/%2").arg(++m_match.rescued).arg(levels);
    if (++m_level == levels) {
        winMatch();
        m_captions.accompany().show(tr("YOU WIN!"), score, 0);
        return;
    }
    m_captions.interrupt().show(tr("RESCUED"), score, CaptionSeconds).then([this] {
        buildLevel();
        showLevel();
    });
}

/// The player falls into an empty field and may walk there until a new match begins.
void zqBarrelClimbVisualizer::winMatch()
{
    m_match = {};
    m_match.isWon = true;
    m_level = 0;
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
    m_soundEffects.play(sound);
    if (player.hitsLeft-- > 0) {
        player.hitSteps = HitFlash;
        return;
    }
    m_soundEffects.play(DieSound);
    player = {};
    player.position = Corner;
    m_match.powerUp.isTaken = false;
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

void zqBarrelClimbVisualizer::drawField(float)
{
    using Sight = zqBarrelClimbSight;
    m_seconds += m_renderer->getLastFrameDeltaSeconds(); // colours run on in a pause
    drawPlayer();
    if (m_match.isWon)
        return;
    for (const auto& platform : m_match.level.platforms())
        seen(Sight::Girder, "girder", platform.corner()).draw(m_renderer, {platform.corner()});
    for (const zqVec2& corner : m_match.level.ladderCorners())
        seen(Sight::Ladder, "ladder", corner).draw(m_renderer, {corner});
    for (const zqBarrelClimbBarrel& barrel : m_match.barrels)
        if (barrel.isActive)
            seen(Sight::Roamer, "barrel", barrel.position)
                .draw(m_renderer, {barrel.centre() + barrel.velocity * (float(direction()) * ahead()), barrel.angle});
    for (const zqBarrelClimbFlame& flame : m_match.flames)
        drawFlame(flame);
    const zqVec2& star = m_match.level.star();
    seen(Sight::Star, "star", star).draw(m_renderer, {star + StarMiddle});
    drawPowerUp();
}

/// As much of a picture as the player sees of what is there.
const zqVectorImage& zqBarrelClimbVisualizer::seen(
    zqBarrelClimbSight::Kind kind, const char* picture, const zqVec2& place) const
{
    return m_images.image(picture, m_match.sight.detailOf(kind, place));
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

/// It looks to the right or away; mirrored, its right foot is the left one.
QString zqBarrelClimbVisualizer::playerPicture() const
{
    const zqBarrelClimbPlayer& player = m_match.player;
    const bool isAside = player.facing.x != 0;
    if (!isAside && player.facing.y < 0)
        return "toward";
    const QString picture = isAside ? "right" : "away";
    const bool isClimbing = player.mode == zqBarrelClimbPlayer::Climbing;
    const bool isOnFoot = isClimbing || player.mode == zqBarrelClimbPlayer::Grounded;
    const float pace = isClimbing ? player.velocity.y : player.velocity.x;
    if (isOnFoot ? pace == 0 : !isAside)
        return picture;
    const bool isRising = player.mode == zqBarrelClimbPlayer::Flying || player.velocity.y >= 0;
    const bool isRightUp = isOnFoot ? player.stride() % 2 == 0 : isRising;
    return picture + (isRightUp ? "RightUp" : "LeftUp");
}

void zqBarrelClimbVisualizer::drawPlayer()
{
    const zqBarrelClimbPlayer& player = m_match.player;
    const zqPose pose{player.placeIn(ahead()), 0, {player.facing.x < 0 ? -1.0f : 1.0f, 1}};
    const zqPaint paint = playerPaint();
    m_images.image(playerPicture()).draw(m_renderer, pose, paint);
    if (player.mode == zqBarrelClimbPlayer::Flying)
        m_images.image(player.facing.x != 0 ? "boostersAside" : "boosters").draw(m_renderer, pose, paint);
}

/// Its tips leap to another height in each frame.
void zqBarrelClimbVisualizer::drawFlame(const zqBarrelClimbFlame& flame)
{
    constexpr float Body = 0.04f, Tips = 0.1f;
    zqVectorImage image = seen(zqBarrelClimbSight::Roamer, "flame", flame.position);
    for (zqVectorImage::Polyline& line : image.polylines)
        for (zqVectorImage::Point& point : line)
            if (point.y > Body)
                point.y = Body + randRange(0, Tips);
    image.draw(m_renderer, {flame.position});
}

void zqBarrelClimbVisualizer::drawPowerUp()
{
    const PowerUp& powerUp = m_match.powerUp;
    if (powerUp.kind == 0 || powerUp.isTaken)
        return;
    const char* name = powerUp.kind == 'S' ? "shield"
        : powerUp.kind == 'G'              ? "antiGravity"
        : powerUp.kind == 'T'              ? "timeReverse"
                                           : "rocketBoosters";
    seen(zqBarrelClimbSight::PowerUp, name, powerUp.place).draw(m_renderer, {powerUp.place + PowerUpMiddle});
}
