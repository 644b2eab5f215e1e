#include "../support/StagedEngine.h"
#include "zqAdventureVisualizer.h"

#include <gtest/gtest.h>

#include <queue>

using Dungeon = zqAdventureDungeon;
using Player = zqAdventurePlayer;

/// Ways to all cells of a grid from one of them; -1 where none leads.
template <class CanGo> static zqGrid<int> waysFrom(zqCell start, zqCell size, CanGo canGo)
{
    zqGrid<int> ways(size.x, size.y, -1);
    std::queue<zqCell> next;
    next.push(start);
    ways.set(start, WayCount);
    for (; !next.empty(); next.pop())
        for (int way = 0; way < WayCount; ++way) {
            const zqCell to = next.front() + cellOf(way);
            if (!ways.contains(to) || ways.at(to) >= 0 || !canGo(next.front(), way))
                continue;
            ways.set(to, way);
            next.push(to);
        }
    return ways;
}

static zqCell find(const Dungeon& dungeon, char symbol)
{
    for (int y = 0; y <= dungeon.rooms().y * Dungeon::Stride; ++y)
        for (int x = 0; x <= dungeon.rooms().x * Dungeon::Stride; ++x)
            if (dungeon.at({x, y}) == symbol)
                return {x, y};
    return {-1, -1};
}
static zqCell roomOf(zqCell cell)
{
    return {cell.x / Dungeon::Stride, cell.y / Dungeon::Stride};
}

class AdventureEngine : public StagedEngine<zqAdventureVisualizer>
{
public:
    using zqAdventureVisualizer::leaveRoom;
    using zqAdventureVisualizer::m_match;
    using zqAdventureVisualizer::setUpCurrentRoom;
    using zqAdventureVisualizer::setUpLevel;
    using zqAdventureVisualizer::Stage;

    AdventureEngine()
    {
        togglePlay();
        play(1.3);
    }

    Player& player() { return m_match.player; }

    /// The only one in the room.
    zqAdventureGameElement& meet(char symbol, const zqVec2& place)
    {
        m_match.roomElements.clear();
        return m_match.roomElements.emplace_back(*zqAdventureKind::of(symbol), place, zqCell{1, 1});
    }
    /// Into the room where that stands.
    void enterRoomOf(char symbol)
    {
        m_match.room = roomOf(find(m_match.dungeon, symbol));
        setUpCurrentRoom();
    }
};

/// Knows the dungeon and goes straight for the key, the princess and the stairs.
class Guide
{
public:
    explicit Guide(AdventureEngine& game)
        : m_game(game)
    {
    }

    void step()
    {
        const auto& match = m_game.m_match;
        const zqCell key = find(match.dungeon, 'k');
        const zqCell princess = find(match.dungeon, 'q');
        const zqCell goal = key.x >= 0 ? key : princess.x >= 0 ? princess : find(match.dungeon, '^');
        const int way = wayInRoom(placeOf(goal));
        static constexpr Qt::Key Keys[] = {Qt::Key_Up, Qt::Key_Right, Qt::Key_Down, Qt::Key_Left};
        for (int i = 0; i < WayCount; ++i)
            m_game.pressKey(Keys[i], i == way);
        m_game.playSteps();
    }

private:
    static constexpr float Tile = 0.04f;
    static constexpr int Tiles = 53;

    /// In the room, or in the doorway that leads there.
    zqVec2 placeOf(zqCell goal) const
    {
        const auto& match = m_game.m_match;
        const zqCell target = roomOf(goal);
        if (target == match.room) {
            const zqCell inRoom = goal - Dungeon::centre(target);
            return {float(inRoom.x) * 0.5f, float(-inRoom.y) * 0.5f};
        }
        const zqGrid<int> ways = waysFrom(target, match.dungeon.rooms(), [&](zqCell room, int way) {
            const char door = match.dungeon.door(room, way);
            return door == Dungeon::Floor || (door == Dungeon::LockedDoor && match.player.hasKey);
        });
        const int way = (ways.at(match.room) + 2) % WayCount;
        return vectorOf(way) * 1.04f - zqVec2(0, way == WayLeft || way == WayRight ? 0.04f : 0);
    }

    int wayInRoom(const zqVec2& place) const
    {
        const auto& match = m_game.m_match;
        const auto tileOf = [](const zqVec2& p) {
            return zqCell{int(std::lround(p.x / Tile)) + Tiles / 2, int(std::lround(p.y / Tile)) + Tiles / 2};
        };
        const bool hasStairs = Dungeon::centre(match.room) == find(match.dungeon, '^') && place.magnitude() > 0.1f;
        const auto isFree = [&](zqCell tile) {
            const zqVec2 p(float(tile.x - Tiles / 2) * Tile, float(tile.y - Tiles / 2) * Tile);
            const bool isInside = std::fabs(p.x) < 0.85f && p.y > -0.91f && p.y < 0.71f;
            const bool isInDoorway = std::fabs(p.x) < 0.13f || (p.y > -0.17f && p.y < 0.07f);
            const zqRect body(p.x - 0.08f, p.y - 0.04f, 0.16f, 0.28f);
            return (isInside || isInDoorway) && !(hasStairs && body.overlaps({-0.15f, 0, 0.3f, 0.28f}));
        };
        const zqCell here = tileOf(match.player.position);
        const zqGrid<int> ways = waysFrom(tileOf(place), {Tiles, Tiles},
            [&](zqCell tile, int way) { return tile + cellOf(way) == here || isFree(tile + cellOf(way)); });
        const int back = ways.at(here); // rows of tiles go up
        return back < 0 || back == WayCount ? -1 : back == WayUp || back == WayDown ? back : (back + 2) % WayCount;
    }

    AdventureEngine& m_game;
};

TEST(Adventure, EveryDungeonCanBeWon)
{
    for (int i = 0; i < 300; ++i) {
        const int level = i % 6 + 1;
        const Dungeon dungeon(level);
        const zqCell rooms = dungeon.rooms();
        EXPECT_EQ(rooms.x + rooms.y, std::min(level, 5) + 5);
        const auto waysWith = [&](bool hasKey) {
            return waysFrom(dungeon.start(), rooms, [&](zqCell room, int way) {
                const char door = dungeon.door(room, way);
                return door == Dungeon::Floor || (hasKey && door == Dungeon::LockedDoor);
            });
        };
        const zqCell locked = roomOf(find(dungeon, 'q'));
        const zqGrid<int> before = waysWith(false);
        const zqGrid<int> after = waysWith(true);
        for (int y = 0; y < rooms.y; ++y)
            for (int x = 0; x < rooms.x; ++x) {
                EXPECT_EQ(before.at({x, y}) >= 0, zqCell({x, y}) != locked) << "level " << level;
                EXPECT_GE(after.at({x, y}), 0);
            }
        EXPECT_NE(roomOf(find(dungeon, 'k')), locked);
        EXPECT_NE(find(dungeon, '^').x, -1);
    }
}

TEST(Adventure, LeadsThePrincessOut)
{
    AdventureEngine game;
    Guide guide(game);
    for (int level = 1; level <= 3; ++level) {
        for (int i = 0; i < 6000 && game.m_match.stage == AdventureEngine::Stage::Exploring; ++i) {
            for (zqAdventureGameElement& element : game.m_match.roomElements)
                element.dead = element.isMonster();
            guide.step();
        }
        EXPECT_EQ(game.caption(), "LEVEL " + std::to_string(level) + " COMPLETE");
        game.getReady();
        EXPECT_EQ(game.m_match.level, level + 1);
        EXPECT_FALSE(game.player().hasPrincess);
    }
}

TEST(Adventure, OpensTheLockedDoorOnceWithTheKey)
{
    AdventureEngine game;
    game.enterRoomOf('q');
    int way = 0;
    while (game.m_match.dungeon.door(game.m_match.room, way) != Dungeon::LockedDoor)
        ++way;
    static constexpr Qt::Key Keys[] = {Qt::Key_Up, Qt::Key_Right, Qt::Key_Down, Qt::Key_Left};
    const zqCell locked = game.m_match.room;
    const auto walk = [&] {
        game.m_match.roomElements.clear();
        game.player().position = vectorOf(way) * 0.7f;
        game.press(Keys[way], 1);
    };
    walk();
    EXPECT_EQ(game.m_match.room, locked);
    game.player().hasKey = true;
    walk();
    EXPECT_EQ(game.m_match.room, locked + cellOf(way));
    EXPECT_FALSE(game.player().hasKey);
    game.m_match.room = locked;
    walk();
    EXPECT_EQ(game.m_match.room, locked + cellOf(way)) << "it stays open";
}

TEST(Adventure, WalksOnTheSpotBetweenTwoOppositeKeys)
{
    AdventureEngine game;
    game.m_match.roomElements.clear();
    const std::tuple<Qt::Key, Qt::Key, int> pairs[]
        = {{Qt::Key_Right, Qt::Key_Left, WayRight}, {Qt::Key_Down, Qt::Key_Up, WayDown}};
    for (const auto& [one, other, way] : pairs) {
        game.player().position = {};
        game.pressKey(one, true);
        game.pressKey(other, true);
        const int before = game.player().stepCounter;
        game.playSteps(4);
        EXPECT_EQ(game.player().stepCounter, before + 4);
        EXPECT_EQ(game.player().facing, way);
        EXPECT_EQ(game.player().position.magnitude(), 0);
        game.pressKey(one, false);
        game.pressKey(other, false);
        game.playSteps();
    }
}

TEST(Adventure, IsPushedToTheWallsButNotThrough)
{
    AdventureEngine game;
    for (const zqVec2& from : {zqVec2(0.3f, 0.2f), zqVec2(-0.3f, 0.2f), zqVec2(0, -0.3f), zqVec2(0.05f, 0.3f)}) {
        game.player().position = {0, 0};
        game.meet('J', from);
        for (int i = 0; i < 900; ++i) {
            game.player().health = Player::FullHealth;
            game.playSteps();
        }
        EXPECT_LE(std::fabs(game.player().position.x), 0.94f + 1e-3f);
        EXPECT_LE(game.player().position.y, 0.88f + 1e-3f);
        EXPECT_GE(game.player().position.y, -1 - 1e-3f);
    }
}

TEST(Adventure, EachMonsterHasItsWay)
{
    AdventureEngine game;
    game.player().position = {0, -0.5f}; // 0 is a place like any other
    const auto stepUntil = [&](auto isDone) {
        int steps = 0;
        for (; steps < 600 && !isDone(); ++steps) {
            game.player().health = Player::FullHealth;
            game.playSteps();
        }
        return steps;
    };
    const auto& shots = game.m_match.monsterBullets;
    const auto hasShot = [&] {
        return !shots.empty();
    };

    zqAdventureGameElement* monster = &game.meet('X', {0.3f, 0.5f});
    EXPECT_LT(stepUntil(hasShot), 600);
    EXPECT_NEAR(monster->position.x, 0, 0.02f) << "a skeleton lines up";
    EXPECT_EQ(shots.front().way, WayDown);
    EXPECT_EQ(shots.front().type, zqAdventureBullet::Arrow);
    game.m_match.monsterBullets.clear();

    monster = &game.meet('R', {0.6f, 0.5f});
    EXPECT_LT(stepUntil([&] { return monster->position.distance({0, -0.4f}) < 0.15f; }), 60) << "a rat charges";
    game.player().position = {-0.7f, 0.5f};
    game.playSteps(30);
    EXPECT_LT(monster->position.distance({0, -0.4f}), 0.15f) << "and rests";

    monster = &game.meet('A', {0.5f, -0.5f});
    EXPECT_LT(stepUntil(hasShot), 600);
    EXPECT_EQ(shots.front().type, zqAdventureBullet::Acid);
    game.meet('J', {0.9f, -0.8f});
    EXPECT_LT(stepUntil([&] { return shots.empty(); }), 60) << "shots that leave are gone";
}

TEST(Adventure, FightsWithWhatHeHolds)
{
    AdventureEngine game;
    game.player().facing = WayRight;
    zqAdventureGameElement& slime = game.meet('J', {0.26f, 0.05f});
    const auto stab = [&] {
        slime.position = {0.26f, 0.05f};
        game.player().position = {};
        game.press(Qt::Key_Space, 0.1);
        game.playSteps();
        return slime.hitPoints;
    };
    EXPECT_EQ(stab(), 5) << "once, however long it touches";
    game.player().weapon = Player::Sword;
    EXPECT_EQ(stab(), 3);
    game.player().hasKey = true;
    EXPECT_EQ(stab(), 3) << "not with the key in his hand";
    game.player().hasKey = false;
    game.player().weapon = Player::Wand;
    game.press(Qt::Key_Space, 0.3);
    game.playSteps(10);
    EXPECT_TRUE(game.m_match.roomElements.empty());
    game.playSteps(40);
    EXPECT_TRUE(game.m_match.playerBullets.empty());
}

TEST(Adventure, StartsTheLevelAnewAfterHisDeath)
{
    AdventureEngine game;
    game.m_match.level = 3;
    game.player().health = 1;
    game.player().hasKey = true;
    game.meet('S', {0.05f, 0});
    game.playSteps(2);
    EXPECT_EQ(game.caption(), "YOU DIED :(");
    game.getReady();
    EXPECT_EQ(game.m_match.level, 3);
    EXPECT_EQ(game.player().health, Player::FullHealth);
    EXPECT_FALSE(game.player().hasKey);
    EXPECT_EQ(game.m_match.room, game.m_match.dungeon.start());
}
