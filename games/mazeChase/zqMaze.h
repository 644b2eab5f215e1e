#pragma once

#include "zqGrid.h"

/// A maze, and what lies in it to be eaten. Figures stand in it at whole units, 16 to a cell; rows and units go down.
class zqMaze
{
public:
    enum Thing : char
    {
        Nothing,
        Wall,
        Door, ///< of the cage
        Dot,
        Trap,
        PowerDot
    };
    static constexpr int CellUnits = 16;
    /// In the order in which ghosts look about: right, up, left, down.
    static constexpr zqCell Ways[] = {{1, 0}, {0, -1}, {-1, 0}, {0, 1}};

    zqMaze() = default;
    /// Of the places marked as traps only a third are some, and the others dots: a maze is never quite the same.
    explicit zqMaze(const zqGrid<char>& map);

    Thing at(zqCell cell) const { return m_things.at(cell); }
    bool isOpen(zqCell cell) const { return at(cell) != Wall && at(cell) != Door; }
    int columns() const { return m_things.columns(); }
    int rows() const { return m_things.rows(); }
    zqCell door() const { return m_door; }

    /// Takes a dot away and says what lies here. A trap stays.
    Thing eat(zqCell cell);
    /// Power dots don't count.
    int dotsLeft() const { return m_dotsLeft; }

private:
    zqGrid<Thing> m_things;
    zqCell m_door;
    int m_dotsLeft = 0;
};

/// Whoever walks through a maze.
struct zqMazeFigure
{
    zqCell place; ///< in units, of its upper left corner
    zqCell way;

    bool isOnCell() const { return place.x % zqMaze::CellUnits == 0 && place.y % zqMaze::CellUnits == 0; }
    zqCell cell() const { return {place.x / zqMaze::CellUnits, place.y / zqMaze::CellUnits}; }
    /// As good as in the same place.
    bool touches(const zqMazeFigure& other) const;
};

/// The one that the player steers.
struct zqMazeRunner : zqMazeFigure
{
    /// A step towards where the player wishes to go, or on, as long as there is no way. Returns what was eaten.
    zqMaze::Thing move(zqMaze& maze, zqCell wish, bool stopsToEat);
};
