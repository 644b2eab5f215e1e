#include "zqMaze.h"

#include "zqRandomGenerator.h"

#include <cstdlib>

static constexpr float TrapChance = 0.33f;
static constexpr int Reach = 2; ///< units
static constexpr int RunnerStep = 2; ///< units

static zqMaze::Thing thingFor(char letter)
{
    switch (letter) {
    case '=':
        return zqMaze::Wall;
    case '-':
        return zqMaze::Door;
    case '.':
        return zqMaze::Dot;
    case '*':
        return zqMaze::PowerDot;
    case 'X':
        return zqRandomGenerator::instance()->rand01() < TrapChance ? zqMaze::Trap : zqMaze::Dot;
    default:
        return zqMaze::Nothing;
    }
}

zqMaze::zqMaze(const zqGrid<char>& map)
    : m_things(map.columns(), map.rows())
{
    for (int y = 0; y < rows(); ++y)
        for (int x = 0; x < columns(); ++x) {
            const Thing thing = thingFor(map.at({x, y}));
            m_things.set({x, y}, thing);
            m_dotsLeft += thing == Dot;
            if (thing == Door)
                m_door = {x, y};
        }
}

zqMaze::Thing zqMaze::eat(zqCell cell)
{
    const Thing thing = at(cell);
    if (thing == Dot || thing == PowerDot)
        m_things.set(cell, Nothing);
    m_dotsLeft -= thing == Dot;
    return thing;
}

bool zqMazeFigure::touches(const zqMazeFigure& other) const
{
    return std::abs(place.x - other.place.x) <= Reach && std::abs(place.y - other.place.y) <= Reach;
}

zqMaze::Thing zqMazeRunner::move(zqMaze& maze, zqCell wish, bool stopsToEat)
{
    if (isOnCell() ? maze.isOpen(cell() + wish) : wish == -way)
        way = wish;
    zqMaze::Thing eaten = zqMaze::Nothing;
    if (isOnCell()) {
        eaten = maze.eat(cell());
        if (!maze.isOpen(cell() + way) || (eaten == zqMaze::Dot && stopsToEat))
            return eaten;
    }
    place += way * RunnerStep;
    return eaten;
}
