#include "zqMazeGhost.h"

#include "zqRandomGenerator.h"

#include <vector>

static constexpr int StepsPerRest = 8; ///< it moves in the others
static constexpr int FlashSteps = 16;

static bool leadsTowards(zqCell way, zqCell distance)
{
    return way.x * distance.x + way.y * distance.y > 0;
}

zqMazeGhost::zqMazeGhost(zqCell cell)
    : zqMazeFigure{cell * zqMaze::CellUnits, {0, 1}}
{
}

void zqMazeGhost::move(const zqMaze& maze, const zqMazeFigure& runner)
{
    if (isHeldBack())
        return;
    if (isOnCell())
        chooseWay(maze, runner);
    // Two units at a time would miss every cell from an odd place.
    const bool isBetweenSteps = (place.x + place.y) % 2 != 0;
    place += way * (m_state == Returning && !isBetweenSteps ? 2 : 1);
}

/// Fear lets it move in every second step only.
bool zqMazeGhost::isHeldBack()
{
    if (m_state == Fleeing) {
        if (--m_fearSteps == 0)
            m_state = Hunting;
        else if (m_fearSteps % 2 != 0)
            return true;
    }
    const int stride = m_strides++;
    return stride > 0 && stride % StepsPerRest == 0;
}

void zqMazeGhost::chooseWay(const zqMaze& maze, const zqMazeFigure& runner)
{
    const bool mayPassDoor = m_state == Caged || m_state == Returning;
    std::vector<zqCell> chances;
    for (const zqCell next : zqMaze::Ways) {
        const zqCell ahead = cell() + next;
        if (next != -way && (maze.isOpen(ahead) || (mayPassDoor && maze.at(ahead) == zqMaze::Door)))
            chances.insert(chances.end(), size_t(weight(next, maze, runner)), next);
    }
    if (chances.empty())
        return;
    way = pick(chances);
    if (maze.at(cell() + way) == zqMaze::Door)
        m_state = m_state == Caged ? Hunting : Caged;
}

int zqMazeGhost::weight(zqCell next, const zqMaze& maze, const zqMazeFigure& runner) const
{
    const int sameWay = way == runner.way ? 2 : 0;
    switch (m_state) {
    case Hunting:
        return 1 + sameWay + (leadsTowards(next, runner.place - place) ? 10 : 0);
    case Fleeing:
        return 1 + sameWay + (leadsTowards(next, place - runner.place) ? 10 : 0);
    case Returning:
        return 1 + (leadsTowards(next, maze.door() * zqMaze::CellUnits - place) ? 10 : 0);
    default:
        return 1;
    }
}

void zqMazeGhost::frighten(const zqMaze& maze, int steps)
{
    if (m_state != Hunting && m_state != Fleeing)
        return;
    m_state = Fleeing;
    m_fearSteps = m_fearTotal = steps;
    // In the doorway it goes on: back in the cage, nothing would let it out again.
    const bool isInDoorway
        = way.x == 0 && (maze.at(cell()) == zqMaze::Door || maze.at(cell() + zqCell{0, 1}) == zqMaze::Door);
    if (!isOnCell() && !isInDoorway)
        way = -way;
}

bool zqMazeGhost::isFlashing() const
{
    return m_state == Fleeing && m_fearSteps <= m_fearTotal / 3 && m_fearSteps % (2 * FlashSteps) < FlashSteps;
}
