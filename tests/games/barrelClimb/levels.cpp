#include "zqBarrelClimbSight.h"

#include <gtest/gtest.h>

#include <deque>
#include <set>
#include <tuple>

using Player = zqBarrelClimbPlayer;

static const zqGrid<char>& maps()
{
    static const zqGrid<char> maps = readMap(":/barrelClimb/levels.txt");
    return maps;
}

TEST(BarrelClimbLevel, RisesFromGirderToGirder)
{
    ASSERT_EQ(zqBarrelClimbLevel::count(maps()), 11);
    const zqBarrelClimbLevel first(maps(), 0);
    EXPECT_EQ(first.platforms().size(), 52u);
    EXPECT_EQ(first.ladders().size(), 3u);
    EXPECT_EQ(first.things().size(), 3u);
    EXPECT_NEAR(first.star().y, 0.605f, 1e-4f);
    EXPECT_NEAR(first.start().y, -0.805f, 1e-4f);
    EXPECT_EQ(first.ladderCorners().size(), 6u) << "two on each other";

    const auto* left = first.platformAt(-0.9f, -1, -0.8f);
    const auto* right = first.platformAt(0.9f, -1, -0.8f);
    ASSERT_TRUE(left && right);
    EXPECT_GT(right->heightAt(0.9f), left->heightAt(-0.9f) + 0.08f);
    EXPECT_EQ(left->roll, -1);
    const auto* second = first.platformAt(-0.9f, -0.8f, 0);
    ASSERT_TRUE(second);
    EXPECT_EQ(second->roll, 1);
    EXPECT_GT(second->leftHeight, second->rightHeight);
}

TEST(BarrelClimbLevel, DropsWhoWalksIntoAHole)
{
    const zqBarrelClimbLevel level(maps(), 3); // its second girder from above has a hole of one tile
    const auto& platforms = level.platforms();
    const auto hole = std::adjacent_find(platforms.begin(), platforms.end(), [](const auto& a, const auto& b) {
        return std::fabs(a.left - b.left) > 1.5f * zqBarrelClimbLevel::Tile
            && std::fabs(a.leftHeight - b.leftHeight) < 0.02f;
    });
    ASSERT_NE(hole, platforms.end());
    for (const int way : {-1, 1}) {
        const auto& from = hole->left * float(way) < hole[1].left * float(way) ? hole[0] : hole[1];
        const float x = from.left + zqBarrelClimbLevel::Tile / 2;
        for (const float lift : {0.0f, 0.1f}) { // also who has landed from a fall
            Player player;
            player.position = {x, from.heightAt(x) + lift};
            for (int step = 0; step < 10; ++step)
                player.move({}, level);
            ASSERT_EQ(player.mode, Player::Grounded);
            for (int step = 0; step < 15; ++step)
                player.move({way}, level);
            EXPECT_LT(player.position.y, from.heightAt(x) - 0.1f) << way << ' ' << lift;
        }
    }
}

TEST(BarrelClimbLevel, LiftsWhoJumpsUpIntoAGirder)
{
    const zqBarrelClimbLevel level(maps(), 0);
    const auto* girder = level.platformAt(0, -0.6f, 0);
    ASSERT_TRUE(girder);
    Player player;
    player.position = {0, girder->heightAt(0) - 0.08f};
    player.velocity.y = 0.03f;
    player.move({}, level);
    EXPECT_FLOAT_EQ(player.position.y, girder->heightAt(0));
    player.move({}, level);
    EXPECT_GT(player.position.y, girder->heightAt(0) + 0.02f) << "and leaps on";
}

TEST(BarrelClimbSight, SeesTheGirderUnderThePlayerBest)
{
    const zqBarrelClimbLevel level(maps(), 0);
    zqBarrelClimbSight sight;
    for (int column = 0; column < zqBarrelClimbLevel::Size; ++column) {
        const auto& girder = level.platforms()[size_t(column)];
        Player player;
        player.position = girder.corner() + zqVec2(zqBarrelClimbLevel::Tile / 2, 0);
        sight.lookFrom(player);
        EXPECT_EQ(sight.detailOf(zqBarrelClimbSight::Girder, girder.corner()), 5) << column;
    }
}

TEST(BarrelClimbSight, ShowsLessWithDistance)
{
    using Sight = zqBarrelClimbSight;
    const struct
    {
        Sight::Kind kind;
        int columns;
        int rows;
        int detail;
    } cases[] = {
        {Sight::Girder, 0, 0, 5},
        {Sight::Girder, -1, 0, 4},
        {Sight::Girder, 2, 1, 2},
        {Sight::Girder, 9, -2, 1},
        {Sight::Girder, 0, 3, 0},
        {Sight::Ladder, 9, 1, 1},
        {Sight::Ladder, 0, 2, 0},
        {Sight::Roamer, 12, -2, 5},
        {Sight::Roamer, 0, 4, 3},
        {Sight::Roamer, 0, 5, 0},
        {Sight::Star, 12, 3, 5},
        {Sight::Star, 0, 6, 4},
        {Sight::Star, 0, 7, 0},
        {Sight::PowerUp, 4, 1, 5},
        {Sight::PowerUp, 8, 0, 1},
        {Sight::PowerUp, 10, 0, 0},
        {Sight::PowerUp, 10, 2, 1},
    };
    const auto at = [](int column, int row) {
        return zqVec2(float(column), float(row)) * zqBarrelClimbLevel::Tile;
    };
    Sight sight;
    EXPECT_EQ(sight.detailOf(Sight::Girder, {}), 0) << "nobody has looked round";
    Player player;
    sight.lookFrom(player);
    for (const auto& c : cases)
        EXPECT_EQ(sight.detailOf(c.kind, at(c.columns, c.rows)), c.detail)
            << c.kind << ' ' << c.columns << ' ' << c.rows;

    player.position = at(0, 3);
    player.mode = Player::Climbing;
    sight.lookFrom(player);
    EXPECT_EQ(sight.detailOf(Sight::Girder, {}), 5) << "as from the ladder's foot";
    EXPECT_EQ(sight.detailOf(Sight::Ladder, {}), 0);
    player.position = at(0, 9);
    player.mode = Player::Flying;
    sight.lookFrom(player);
    EXPECT_EQ(sight.detailOf(Sight::Ladder, at(0, 3)), 5);
    EXPECT_EQ(sight.detailOf(Sight::Star, at(0, 9)), 5);
}

TEST(BarrelClimbLevel, LetsWhoStandsAtTheFootOfALadderClimb)
{
    int hanging = 0;
    for (int i = 0; i < zqBarrelClimbLevel::count(maps()); ++i) {
        const zqBarrelClimbLevel level(maps(), i);
        for (const zqRect& ladder : level.ladders()) {
            Player player;
            player.position = {ladder.center().x, ladder.bottom() + 0.03f};
            for (int step = 0; step < 30; ++step)
                player.move({}, level);
            player.move({0, 1}, level);
            hanging += player.mode != Player::Climbing;
        }
    }
    EXPECT_EQ(hanging, 3) << "so high that they are meant for a jump";
}

TEST(BarrelClimbLevel, LetsWhoHoldsUpStandStillAtTheTopOfEachLadder)
{
    for (int i = 0; i < zqBarrelClimbLevel::count(maps()); ++i) {
        const zqBarrelClimbLevel level(maps(), i);
        for (const zqRect& ladder : level.ladders()) {
            Player player;
            player.position = {ladder.center().x, ladder.top() - 0.1f};
            for (int step = 0; step < 60; ++step)
                player.move({0, 1}, level);
            const float height = player.position.y;
            EXPECT_GT(height, ladder.top() - 0.07f) << i + 1;
            for (int step = 0; step < 60; ++step) {
                player.move({0, 1}, level);
                ASSERT_EQ(player.position.y, height) << i + 1;
            }
        }
    }
}

/// Steps until a player who knows the way stands at the star; 0 when there is none.
static int stepsToStar(const zqBarrelClimbLevel& level)
{
    constexpr int StepsPerChoice = 4;
    struct Way
    {
        Player player;
        int steps;
    };
    std::set<std::tuple<int, int, int, int>> seen;
    Player start;
    start.position = level.start();
    std::deque<Way> ways{{start, 0}};
    for (; !ways.empty(); ways.pop_front()) {
        for (const Player::Wish wish : {Player::Wish{-1, 0}, {1, 0}, {0, 1}, {0, -1}, {-1, 0, true}, {1, 0, true}}) {
            Way way = ways.front();
            for (int i = 0; i < StepsPerChoice; ++i, ++way.steps) {
                way.player.move({wish.x, wish.y, wish.jumps && i == 0}, level);
                const zqVec2 rest = level.star() - way.player.position;
                if (std::fabs(rest.x) < 0.09f && std::fabs(rest.y) < 0.05f)
                    return way.steps;
            }
            const auto& [position, velocity, mode]
                = std::tie(way.player.position, way.player.velocity, way.player.mode);
            const auto place = [](float x) {
                return int(std::lround(x / 0.02f));
            };
            if (seen.insert({place(position.x), place(position.y), int(std::lround(velocity.y / 0.01f)), mode}).second)
                ways.push_back(way);
        }
    }
    return 0;
}

TEST(BarrelClimbLevel, LetsThePlayerReachEveryStar)
{
    for (int i = 0; i < zqBarrelClimbLevel::count(maps()); ++i) {
        const float seconds = float(stepsToStar({maps(), i})) * 0.015f;
        EXPECT_GT(seconds, 2) << "level " << i + 1;
        EXPECT_LT(seconds, 10) << "level " << i + 1;
    }
}

/// Steps until it comes back at the top; 0 when it doesn't within a minute.
static int stepsRound(zqBarrelClimbBarrel& barrel, const zqBarrelClimbLevel& level)
{
    for (int step = 1; step < 4000; ++step) {
        const float before = barrel.position.y;
        barrel.move(1, level);
        EXPECT_LE(std::fabs(barrel.position.x), 0.95f);
        if (barrel.position.y > before + 1)
            return step;
    }
    return 0;
}

TEST(BarrelClimbLevel, SendsBarrelsRoundForEver)
{
    for (int i = 0; i < zqBarrelClimbLevel::count(maps()); ++i) {
        const zqBarrelClimbLevel level(maps(), i);
        for (const auto& [kind, place] : level.things()) {
            if (kind != 'B')
                continue;
            zqBarrelClimbBarrel barrel{place};
            EXPECT_TRUE(stepsRound(barrel, level)) << "level " << i + 1;
            const int steps = stepsRound(barrel, level);
            EXPECT_TRUE(steps) << "level " << i + 1;
            for (int step = 0; step < 300 + steps / 2; ++step)
                barrel.move(step < steps / 2 ? 1 : -1, level);
            EXPECT_TRUE(stepsRound(barrel, level)) << "after time ran backwards in level " << i + 1;
        }
    }
}

TEST(BarrelClimbBarrel, RollsDownAllGirdersOfTheFirstLevel)
{
    const zqBarrelClimbLevel level(maps(), 0);
    zqBarrelClimbBarrel barrel{{0, 0.9f}};
    std::string rolls;
    while (barrel.position.y < 1) {
        const float before = barrel.velocity.x;
        barrel.move(1, level);
        if (barrel.velocity.x != before && barrel.velocity.x != 0)
            rolls += barrel.velocity.x < 0 ? '<' : '>';
    }
    EXPECT_EQ(rolls, "><><");
}
