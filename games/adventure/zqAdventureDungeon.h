#pragma once

#include "zqGrid.h"

#include <optional>

/// Where a door lies and where somebody walks, looks or shoots: clockwise, so that +2 is the opposite.
enum zqAdventureWay
{
    WayUp,
    WayRight,
    WayDown,
    WayLeft,
    WayCount
};

/// A step that way on the map, whose rows go down.
constexpr zqCell cellOf(int way)
{
    return {way == WayRight ? 1 : way == WayLeft ? -1 : 0, way == WayDown ? 1 : way == WayUp ? -1 : 0};
}
/// The same in the picture.
constexpr zqVec2 vectorOf(int way)
{
    return {float(cellOf(way).x), float(-cellOf(way).y)};
}

/// The map of a level, new every time: rooms joined by doors into a tree. Half of them lie on the way from the start to
/// the one behind the locked door, where the princess waits; the rest branch off.
class zqAdventureDungeon
{
public:
    static constexpr char Wall = '[';
    static constexpr char Floor = '.'; ///< also an open door
    static constexpr char LockedDoor = '+';
    static constexpr int Stride = 4; ///< between two rooms, which share the wall between them
    static constexpr int Monsters = 4; ///< at most, in a room

    zqAdventureDungeon() = default;
    /// From level 5 on all are of the same size.
    explicit zqAdventureDungeon(int level);

    /// How many there are across and down.
    const zqCell& rooms() const { return m_rooms; }
    const zqCell& start() const { return m_start; }

    static zqCell centre(zqCell room) { return room * Stride + zqCell{Stride / 2, Stride / 2}; }
    char at(zqCell cell) const { return m_map.at(cell); }
    /// What stood there is gone for good.
    void clear(zqCell cell) { m_map.set(cell, Floor); }

    char door(zqCell room, int way) const { return m_map.at(doorCell(room, way)); }
    void openDoor(zqCell room, int way) { clear(doorCell(room, way)); }

private:
    enum Mark : char
    {
        Outside,
        Unjoined,
        Joined,
        Locked
    };

    static zqCell doorCell(zqCell room, int way) { return centre(room) + cellOf(way) * (Stride / 2); }
    template <class Visit> void forEachRoom(Visit visit) const;
    std::optional<int> findAdjoiningRoom(zqCell room, Mark mark) const;
    void connectRooms(zqCell room, int way);
    zqCell digToPrincess();
    void digBranches();
    void furnish(zqCell room);
    void placeElementInRandomCornerOfRoom(zqCell room, char symbol);

    zqCell m_rooms;
    zqCell m_start;
    zqGrid<char> m_map;
    zqGrid<Mark> m_marks; ///< of the rooms, while the map is made
};
