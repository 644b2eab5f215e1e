#include "zqAdventureVisualizer.h"

// Distances in laser units, speeds a step.
static constexpr float WallLine = 0.9f; ///< from the middle of the room
static constexpr float DoorHalf = 0.2f;
static constexpr float Outside = 2;
static constexpr float Threshold = 0.005f; ///< behind the wall line: he is through
static constexpr float TopEntry = 0.85f; ///< his feet are at his lower end
static constexpr float ElementDistance = 0.5f;

static constexpr float WalkSpeed = 0.02f;
static constexpr int SoundSteps = 8; ///< from one step that is heard to the next
static constexpr float PushStep = 0.001f;
static constexpr int PlayerHurtSteps = 4;
static constexpr int HintSteps = 300;

static constexpr float ShotSeconds = 0.25f;
static constexpr float ShotSpeed = 0.05f;
static constexpr size_t MostShots = 10;
static constexpr int SparkPower = 2;
static constexpr int DeadlyForBlade = 0; ///< hit points at which a monster dies
static constexpr int DeadlyForSpark = -1; ///< sparks have to take one more

static constexpr float TitleSeconds = 1;
static constexpr float ArrivalSeconds = 0.2f;
static constexpr float CompleteSeconds = 3;
static constexpr float DeathSeconds = 5;

static constexpr float BrickLength = 0.3f;
static constexpr float BrickGap = 0.015f; ///< its depth
static constexpr float BrickGapStart = 0.09f; ///< before the end of the brick
static constexpr float TorchReach = 0.75f; ///< each way
static constexpr unsigned LeastLight = 0x80; ///< of a colour's strongest channel

static constexpr float CaptionHeight = 0.6f; ///< 0 bottom to 1 top
static constexpr float LowCaptionHeight = 0.3f;
static constexpr float CaptionFree = -0.1f; ///< who stands higher is in the way
static constexpr unsigned CaptionFoot = 0x00FF00;
static constexpr unsigned CaptionTop = 0xFFFF00;
static constexpr unsigned LockedColor = 0xFFFF00;
static const std::vector<unsigned> ArrivalColors{0xFF0000, 0x00FF00, 0xFFFF00};

static constexpr int PaletteColors = 9;
static constexpr unsigned Palettes[][PaletteColors] = {
    {0x555555, 0xAAAAAA, 0x777777, 0xCCCCCC, 0x666666, 0xBBBBBB, 0x888888, 0xDDDDDD, 0x999999},
    {0xAA3939, 0xDD6F6F, 0xC45252, 0x902424, 0x771313, 0xAA3939, 0xDD6F6F, 0xC45252, 0x902424},
    {0x60617F, 0x8F91BF, 0x75769C, 0x996CB8, 0xACAEE5, 0x60617F, 0x8F91BF, 0x75769C, 0x996CB8},
    {0x0070FF, 0x1588FF, 0x0097FF, 0x00B1FF, 0x00D8FF, 0x0070FF, 0x1588FF, 0x0097FF, 0x00B1FF},
    {0xC1D11F, 0x6EC007, 0x34A203, 0x3D860B, 0x00610E, 0xC1D11F, 0x6EC007, 0x34A203, 0x3D860B},
    {0x00429C, 0x341A94, 0xA21489, 0xCE005C, 0xE80047, 0x00429C, 0x341A94, 0xA21489, 0xCE005C},
    {0xEAD0A8, 0xB69F66, 0x6B5428, 0x76552B, 0x402905, 0xEAD0A8, 0xB69F66, 0x6B5428, 0x76552B},
    {0x00FF00, 0x800000, 0x8000FF, 0xFF00FF, 0xFF0080, 0x800000, 0x8000FF, 0xFF00FF, 0xFF0080},
};
static constexpr int RoomPalettes[5][5]
    = {{0, 1, 2, 3, 4}, {5, 6, 7, 0, 2}, {1, 4, 3, 6, 7}, {5, 7, 2, 0, 5}, {1, 3, 6, 4, 7}};

zqAdventureVisualizer::zqAdventureVisualizer()
    : zqArcadeEngine(tr("CORVANE DUNGEON"))
{
    addSound(IntroJingle, "corvaneDungeon/introJingle");
    addSound(Step, "corvaneDungeon/step");
    addSound(PlayerAttack, "corvaneDungeon/playerAttack");
    addSound(PlayerHurt, "corvaneDungeon/playerHurt");
    addSound(PlayerShoot, "corvaneDungeon/playerShoot");
    addSound(PickUp, "corvaneDungeon/pickup");
    addSound(MonsterHurt, "corvaneDungeon/monsterHurt");
    addSound(MonsterDie, "corvaneDungeon/monsterDie");
    addSound(FoundPrincess, "corvaneDungeon/foundPrincess");
    addSound(OhThankYou, "corvaneDungeon/ohThankYou");
    addSound(Win, "corvaneDungeon/win2");
    addSound(PlayerDie, "corvaneDungeon/playerDie");
    m_captions.setColors(CaptionFoot, CaptionTop);
}

void zqAdventureVisualizer::load()
{
    m_images.load(":/adventure/pictures.txt");
}

void zqAdventureVisualizer::startMatch()
{
    m_soundEffects.play(IntroJingle);
    m_match = {};
    setUpLevel();
    m_match.stage = Stage::Arriving;
    m_captions.interrupt()
        .show(tr("CORVANE DUNGEON"), {}, TitleSeconds)
        .then([this] { addArrival(m_match.player.position, ArrivalSeconds, ArrivalColors); })
        .wait(ArrivalSeconds)
        .then([this] { m_match.stage = Stage::Exploring; });
}

/// A new dungeon, and the hero as he came.
void zqAdventureVisualizer::setUpLevel()
{
    m_captions.setHeight(CaptionHeight);
    m_match.stage = Stage::Exploring;
    m_match.player = {};
    m_match.dungeon = zqAdventureDungeon(m_match.level);
    m_match.room = m_match.dungeon.start();
    setUpCurrentRoom();
}

// The room

/// A place by a wall: how far along it, clockwise, and how far out.
static zqVec2 placeAt(int side, float along, float out)
{
    return vectorOf((side + 1) % WayCount) * along + vectorOf(side) * out;
}

/// The same colour, light enough for a beam.
static unsigned lit(unsigned color)
{
    const unsigned strongest = std::max({color >> 16, color >> 8 & 0xFF, color & 0xFF});
    if (strongest >= LeastLight)
        return color;
    const auto channel = [&](int shift) {
        return ((color >> shift & 0xFF) * LeastLight / strongest) << shift;
    };
    return channel(16) | channel(8) | channel(0);
}

/// Goes on to a place in bricks, each with a gap near its end, on the left.
static void addWall(zqVectorImage& wall, const unsigned (&palette)[PaletteColors], const zqVec2& to)
{
    const zqVectorImage::Point& last = wall.polylines.back().back();
    const zqVec2 from(last.x, last.y);
    const float length = to.distance(from);
    const zqVec2 along = (to - from) / length;
    const zqVec2 out(-along.y, along.x);
    const int bricks = std::max(1, int(std::ceil(length / BrickLength - 0.01f))); // rounding adds none
    for (int brick = 0; brick < bricks; ++brick) {
        const auto add = [&](float place, float depth) {
            const zqVec2 point = from + along * place + out * depth;
            wall.add(point.x, point.y, lit(pick(palette)));
        };
        const float start = float(brick) * BrickLength;
        const float end = std::min(start + BrickLength, length);
        const float gapStart = end - BrickGapStart;
        const float gapEnd = gapStart + randRange(0.035f, 0.055f);
        add(gapStart, 0);
        add(gapStart, BrickGap);
        add(gapEnd, BrickGap);
        add(gapEnd, 0);
        add(end, 0);
    }
}

void zqAdventureVisualizer::setUpCurrentRoom()
{
    const zqCell room = m_match.room;
    const zqAdventureDungeon& dungeon = m_match.dungeon;
    m_match.hintTimer = 0;
    m_match.playerBullets.clear();
    m_match.monsterBullets.clear();

    // Clockwise from a door to the next one.
    const unsigned(&palette)[PaletteColors] = Palettes[RoomPalettes[room.y][room.x]];
    const auto hasDoor = [&](int side) {
        return dungeon.door(room, side) != zqAdventureDungeon::Wall;
    };
    zqVectorImage& walls = m_match.walls;
    walls.clear();
    int first = 0;
    while (first < WayLeft && !hasDoor(first))
        ++first;
    for (int i = 0; i <= WayCount; ++i) {
        const int side = (first + i) % WayCount;
        if (i > 0 && hasDoor(side)) {
            addWall(walls, palette, placeAt(side, -DoorHalf, WallLine));
            addWall(walls, palette, placeAt(side, -DoorHalf, 1));
        }
        if (i == WayCount)
            break;
        if (hasDoor(side)) {
            const zqVec2 jamb = placeAt(side, DoorHalf, 1);
            walls.begin();
            walls.add(jamb.x, jamb.y, lit(pick(palette)));
            addWall(walls, palette, placeAt(side, DoorHalf, WallLine));
        }
        addWall(walls, palette, placeAt(side, WallLine, WallLine));
    }

    m_match.roomElements.clear();
    for (int y = -1; y <= 1; ++y)
        for (int x = -1; x <= 1; ++x) {
            const zqCell cell = zqAdventureDungeon::centre(room) + zqCell{x, y};
            if (const zqAdventureKind* kind = zqAdventureKind::of(dungeon.at(cell)))
                m_match.roomElements.emplace_back(*kind, zqVec2(float(x), float(-y)) * ElementDistance, cell);
        }
}

/// What stops the hero: the walls, a locked door without its key, and the edge of the picture.
std::vector<zqRect> zqAdventureVisualizer::wallBoxes() const
{
    std::vector<zqRect> boxes;
    for (int side = 0; side < WayCount; ++side) {
        const auto add = [&](float from, float to, float out) {
            boxes.push_back(zqRect::fromCorners(placeAt(side, from, out), placeAt(side, to, Outside)));
        };
        const char door = m_match.dungeon.door(m_match.room, side);
        const bool isOpen
            = door == zqAdventureDungeon::Floor || (door == zqAdventureDungeon::LockedDoor && m_match.player.hasKey);
        add(-Outside, isOpen ? -DoorHalf : Outside, WallLine);
        if (isOpen)
            add(DoorHalf, Outside, WallLine);
        add(-Outside, Outside, 1);
    }
    return boxes;
}

void zqAdventureVisualizer::leaveRoom(int way)
{
    zqAdventurePlayer& player = m_match.player;
    if (m_match.dungeon.door(m_match.room, way) == zqAdventureDungeon::LockedDoor) {
        m_match.dungeon.openDoor(m_match.room, way);
        player.hasKey = false;
        m_soundEffects.play(FoundPrincess);
    }
    m_match.room += cellOf(way);
    const float entry = way == WayDown ? TopEntry : WallLine;
    (way == WayUp || way == WayDown ? player.position.y : player.position.x) = 0;
    player.position += -vectorOf(way) * entry;
    setUpCurrentRoom();
}

// The rules

void zqAdventureVisualizer::step()
{
    m_match.hintTimer = std::max(0, m_match.hintTimer - 1);
    // Above or below the hero, who stays in the picture; "PAUSE", too.
    m_captions.setHeight(m_match.player.position.y > CaptionFree ? LowCaptionHeight : CaptionHeight);
    m_match.player.previousPosition = m_match.player.position;
    movePlayer();
    attack();
    moveBullets();
    m_match.player.hurtTimer = std::max(0, m_match.player.hurtTimer - 1);
    moveElements();

    for (zqAdventureGameElement& element : m_match.roomElements)
        if (element.box().overlaps(m_match.player.box()))
            touch(element);
    useWeapons();
    for (const zqAdventureBullet& bullet : m_match.monsterBullets)
        if (m_match.player.box().contains(bullet.position))
            hurtPlayer(1);
    removeDead(m_match.roomElements);
}

void zqAdventureVisualizer::movePlayer()
{
    zqAdventurePlayer& player = m_match.player;
    const zqVec2 walk = m_keys.way();
    zqCell wanted{int(walk.x), -int(walk.y)};
    // Between two opposite keys he walks on the spot, and looks to the right or down.
    const auto isBetween = [this](Qt::Key one, Qt::Key other) {
        return m_keys.isHeld(one) && m_keys.isHeld(other);
    };
    if (wanted.x == 0 && isBetween(Qt::Key_Left, Qt::Key_Right))
        wanted.x = 1;
    if (wanted.y == 0 && isBetween(Qt::Key_Up, Qt::Key_Down))
        wanted.y = 1;
    if (wanted == zqCell{})
        return;
    if (player.stepCounter++ % SoundSteps == 0)
        m_soundEffects.play(Step);
    player.position += slide(player.feet(), walk * WalkSpeed, wallBoxes());

    const zqRect feet = player.feet();
    const float ends[] = {feet.top(), feet.right(), -feet.bottom(), -feet.left()};
    for (const int way : {WayLeft, WayRight, WayUp, WayDown}) {
        const zqCell cell = cellOf(way);
        if (cell.x * wanted.x + cell.y * wanted.y <= 0)
            continue;
        player.facing = way;
        if (ends[way] > WallLine + Threshold) {
            leaveRoom(way);
            return;
        }
    }
}

void zqAdventureVisualizer::attack()
{
    zqAdventurePlayer& player = m_match.player;
    const bool isShot = m_keys.repeats(Qt::Key_Space, ShotSeconds);
    const bool wasAttacking = player.isAttacking;
    player.isAttacking = m_keys.isHeld(Qt::Key_Space) && player.hasBlade();
    if (player.isAttacking && !wasAttacking) {
        player.hitDone = false;
        m_soundEffects.play(PlayerAttack);
    }
    if (!isShot || player.hasKey || player.weapon != zqAdventurePlayer::Wand)
        return;
    static constexpr zqVec2 Tips[] = {{0.08f, 0.13f}, {0.13f, 0.09f}, {-0.08f, 0.03f}, {-0.13f, 0.09f}};
    std::vector<zqAdventureBullet>& shots = m_match.playerBullets;
    shots.push_back({zqAdventureBullet::Spark, player.position + Tips[player.facing], player.facing, ShotSpeed});
    if (shots.size() > MostShots)
        shots.erase(shots.begin());
    m_soundEffects.play(PlayerShoot);
}

void zqAdventureVisualizer::moveBullets()
{
    for (auto* bullets : {&m_match.playerBullets, &m_match.monsterBullets}) {
        for (zqAdventureBullet& bullet : *bullets) {
            bullet.position += vectorOf(bullet.way) * bullet.speed;
            bullet.dead = std::fabs(bullet.position.x) >= 1 || std::fabs(bullet.position.y) >= 1;
        }
        removeDead(*bullets);
    }
}

void zqAdventureVisualizer::moveElements()
{
    for (zqAdventureGameElement& element : m_match.roomElements)
        if (const std::optional<zqAdventureBullet> shot = element.update(m_match.player.position))
            m_match.monsterBullets.push_back(*shot);
}

void zqAdventureVisualizer::touch(zqAdventureGameElement& element)
{
    switch (element.kind->behaviour) {
    case zqAdventureKind::Stairs:
        m_match.player.position = m_match.player.previousPosition;
        if (m_match.player.hasPrincess)
            completeLevel();
        else
            m_match.hintTimer = HintSteps;
        break;
    case zqAdventureKind::Item:
        take(element);
        break;
    default:
        pushApart(element);
        if (element.attacks())
            hurtPlayer(element.kind->damage);
    }
}

void zqAdventureVisualizer::pushApart(zqAdventureGameElement& monster)
{
    zqAdventurePlayer& player = m_match.player;
    const std::vector<zqRect> walls = wallBoxes();
    const zqVec2 way(std::copysign(PushStep, monster.position.x < player.position.x ? -1.0f : 1.0f),
        std::copysign(PushStep, monster.position.y < player.position.y ? -1.0f : 1.0f));
    while (monster.box().overlaps(player.box())) {
        monster.position += way;
        player.position += slide(player.feet(), -way, walls);
    }
}

void zqAdventureVisualizer::take(zqAdventureGameElement& item)
{
    zqAdventurePlayer& player = m_match.player;
    item.dead = true;
    m_match.dungeon.clear(item.mapCell);
    m_soundEffects.play(item.kind->symbol == 'q' ? OhThankYou : PickUp);
    switch (item.kind->symbol) {
    case 'q':
        player.hasPrincess = true;
        break;
    case 'k':
        player.hasKey = true;
        break;
    case '!':
        player.weapon = zqAdventurePlayer::Sword;
        break;
    case '*':
        player.weapon = zqAdventurePlayer::Wand;
        break;
    }
}

/// The blade hits one monster and then has to leave all of them; sparks hurt as long as they are inside.
void zqAdventureVisualizer::useWeapons()
{
    zqAdventurePlayer& player = m_match.player;
    if (player.hasKey)
        return;
    bool isTouching = false;
    for (zqAdventureGameElement& element : m_match.roomElements) {
        if (!element.isMonster())
            continue;
        if (player.hasBlade() && player.swordBox().overlaps(element.box())) {
            isTouching = true;
            if (!player.hitDone)
                hurt(element, player.weaponPower(), DeadlyForBlade);
            player.hitDone = true;
        }
        for (const zqAdventureBullet& spark : m_match.playerBullets)
            if (!element.dead && element.box().contains(spark.position))
                hurt(element, SparkPower, DeadlyForSpark);
    }
    player.hitDone = isTouching;
}

/// It dies when no more than `deadly` hit points are left.
void zqAdventureVisualizer::hurt(zqAdventureGameElement& monster, int points, int deadly)
{
    if (!monster.isHurt())
        m_soundEffects.play(MonsterHurt);
    monster.hurt(points);
    monster.dead = monster.hitPoints <= deadly;
    if (!monster.dead)
        return;
    m_match.dungeon.clear(monster.mapCell);
    m_soundEffects.play(MonsterDie);
}

void zqAdventureVisualizer::hurtPlayer(int points)
{
    zqAdventurePlayer& player = m_match.player;
    if (m_match.stage != Stage::Exploring)
        return;
    if (player.hurtTimer <= 0)
        m_soundEffects.play(PlayerHurt);
    player.hurtTimer = PlayerHurtSteps;
    player.health -= points;
    if (player.health > 0)
        return;
    m_match.stage = Stage::Dead;
    m_soundEffects.play(PlayerDie);
    announce(tr("YOU DIED :("), DeathSeconds).then([this] { setUpLevel(); });
}

void zqAdventureVisualizer::completeLevel()
{
    m_match.stage = Stage::Complete;
    m_soundEffects.play(Win);
    announce(tr("LEVEL %1 COMPLETE").arg(m_match.level), CompleteSeconds).then([this] {
        ++m_match.level;
        setUpLevel();
    });
}

zqCaptions& zqAdventureVisualizer::announce(const QString& text, float seconds)
{
    return m_captions.interrupt().show(text, {}, seconds);
}

// The picture

void zqAdventureVisualizer::drawField(float)
{
    if (m_match.stage == Stage::Complete)
        return;
    if (m_match.stage != Stage::Arriving)
        m_match.player.draw(m_renderer, m_images);
    if (m_match.stage == Stage::Dead)
        return;
    drawWalls();
    for (const zqAdventureGameElement& element : m_match.roomElements)
        element.draw(m_renderer, m_images);
    for (const auto* bullets : {&m_match.playerBullets, &m_match.monsterBullets})
        for (const zqAdventureBullet& bullet : *bullets)
            bullet.draw(m_renderer, m_images, ahead());
    if (m_match.hintTimer > 0)
        m_images.image("find").draw(m_renderer, {});
}

/// Only what the torch lights: from one corner to the next all or nothing.
void zqAdventureVisualizer::drawWalls()
{
    const zqVec2& torch = m_match.player.position;
    const auto isNear = [&](const zqVectorImage::Point& point) {
        return std::fabs(point.x - torch.x) < TorchReach && std::fabs(point.y - torch.y) < TorchReach;
    };
    for (const zqVectorImage::Polyline& wall : m_match.walls.polylines)
        for (auto from = std::find_if(wall.begin(), wall.end(), isNear); from != wall.end();) {
            const auto to = std::find_if_not(from, wall.end(), isNear);
            if (to - from > 1) {
                m_renderer->begin(OL_LINESTRIP);
                for (; from != to; ++from)
                    m_renderer->vertex(from->x, from->y, from->color);
                m_renderer->end();
            }
            from = std::find_if(to, wall.end(), isNear);
        }

    for (int side = 0; side < WayCount; ++side) {
        if (m_match.dungeon.door(m_match.room, side) != zqAdventureDungeon::LockedDoor)
            continue;
        const zqVec2 from = placeAt(side, -DoorHalf, WallLine + 0.02f);
        const zqVec2 to = placeAt(side, DoorHalf, WallLine + 0.02f);
        m_renderer->line(from.x, from.y, to.x, to.y, LockedColor);
    }
}
