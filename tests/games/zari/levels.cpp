#include "zqBodies.h"
#include "zqMaths.h"
#include "zqZariPlayer.h"

#include <gtest/gtest.h>

#include <deque>

using Player = zqZariPlayer;

static zqGrid<char> mapOf(int level)
{
    return readMap(QString(qEnvironmentVariable("ZARI", ":/zari/levels") + "/%1.txt").arg(level));
}

/// A pilot who tries every way through a cave. He keeps clear of all places where an enemy may be, and shoots or bombs
/// what he can, so a cave that he gets through can be won whatever the enemies do.
class Pilot
{
public:
    explicit Pilot(const zqZariCave& cave)
        : m_cave(cave)
    {
    }

    /// Steps until he stands at the target, without the time for bombs; 0 when there is no way.
    int stepsToTarget()
    {
        do {
            if (const int steps = explore())
                return steps;
        } while (clearWay());
        return 0;
    }

private:
    struct Way
    {
        Player player;
        int steps;
    };

    /// Everywhere the enemy may be.
    static zqRect range(const zqZariEnemy& enemy)
    {
        const zqVec2 half = zqZariEnemy::HalfSize + Player::HalfSize / 2;
        const zqVec2 reach = half
            + (enemy.type == 3        ? zqVec2(0, 0.2f)
                    : enemy.type == 4 ? zqVec2(0.25f, 0.15f)
                    : enemy.type == 5 ? zqVec2(0.3f, 0)
                                      : zqVec2());
        return {enemy.origin.x - reach.x, enemy.origin.y - reach.y, 2 * reach.x, 2 * reach.y};
    }

    bool isSafe(const Player& player) const
    {
        for (const zqZariEnemy& enemy : m_cave[size_t(player.screen)].enemies)
            if (range(enemy).contains(player.position))
                return false;
        return true;
    }

    /// Players at about the same place and speed find the same ways.
    static constexpr size_t Places = 48; ///< along each side of a screen
    static constexpr size_t Speeds = 8;
    static constexpr size_t StatesPerScreen = Places * Places * Speeds;
    static size_t stateOf(const Player& player)
    {
        const auto part = [](float x, float size, size_t count) {
            return size_t(std::lround(x / size) + long(count) / 2);
        };
        return ((size_t(player.screen) * Places + part(player.position.x, 0.05f, Places)) * Places
                   + part(player.position.y, 0.05f, Places))
            * Speeds
            + part(player.speed, 0.3f, Speeds);
    }

    int explore()
    {
        constexpr int StepsPerChoice = 3;
        std::vector<bool> seen(m_cave.size() * StatesPerScreen);
        std::deque<Way> ways{{Player(), 0}};
        m_stands.clear();
        for (; !ways.empty(); ways.pop_front())
            for (const Player::Wish wish :
                {Player::Wish{0, false}, {-1, false}, {1, false}, {0, true}, {-1, true}, {1, true}}) {
                Way way = ways.front();
                bool isAlive = true;
                for (int i = 0; i < StepsPerChoice && isAlive; ++i, ++way.steps) {
                    isAlive = !way.player.move(wish, m_cave) && isSafe(way.player);
                    for (const zqVec2& target : m_cave[size_t(way.player.screen)].targets)
                        if (isAlive && target.distance(way.player.position) < 0.2f)
                            return way.steps;
                }
                const Player& player = way.player;
                const size_t state = stateOf(player);
                if (!isAlive || seen[state])
                    continue;
                seen[state] = true;
                ways.push_back(way);
                m_hasCleared |= shoot(player, m_cave[size_t(player.screen)]);
                if (player.isStanding)
                    m_stands.push_back(player);
            }
        return 0;
    }

    /// With bombs, from where he has stood. True when something fell since the last time.
    bool clearWay()
    {
        for (const Player& player : m_stands) {
            if (!canRetreat(player))
                continue;
            zqZariScreen& screen = m_cave[size_t(player.screen)];
            for (int wait = 0; wait < 20; ++wait) { // until who moves comes near
                for (zqZariEnemy& enemy : screen.enemies)
                    enemy.age += 11;
                const zqZariScreen::Blast blast = screen.blast(player.feet());
                m_hasCleared |= !blast.walls.empty() || !blast.enemies.empty();
            }
        }
        return std::exchange(m_hasCleared, false);
    }

    /// Along his row to both sides, up to the next wall. Who moves comes by some time.
    static bool shoot(const Player& player, zqZariScreen& screen)
    {
        const float height = player.position.y + 0.06f;
        const auto isFree = [&](const zqZariEnemy& enemy) {
            for (const zqZariWall& wall : screen.walls)
                if (wall.box.bottom() < height && height < wall.box.top()
                    && (wall.box.center().x - player.position.x) * (wall.box.center().x - enemy.origin.x) < 0)
                    return false;
            return true;
        };
        zqZariEnemy* enemy = findAlive(screen.enemies, [&](const zqZariEnemy& enemy) {
            return std::fabs(range(enemy).center().y - height) < range(enemy).height() / 2 - 0.08f && isFree(enemy);
        });
        if (enemy)
            enemy->dead = true;
        removeDead(screen.enemies);
        return enemy;
    }

    bool canRetreat(const Player& bomber) const
    {
        for (const Player& player : m_stands)
            if (player.screen == bomber.screen && player.position.distance(bomber.feet()) > 0.36f
                && player.position.distance(bomber.position) < 0.8f)
                return true;
        return false;
    }

    zqZariCave m_cave;
    std::vector<Player> m_stands;
    bool m_hasCleared = false;
};

TEST(ZariLevels, LetThePlayerReachEveryTarget)
{
    for (int level = 1; level <= 13; ++level) {
        Pilot pilot(buildZariCave(mapOf(level)));
        const int steps = pilot.stepsToTarget();

        if (qEnvironmentVariableIsSet("ZARI"))
            printf("level %d: %d steps\n", level, steps);
        EXPECT_GT(steps, 0) << "level " << level;
    }
}
