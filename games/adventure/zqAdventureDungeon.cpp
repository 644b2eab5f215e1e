#include "zqAdventureDungeon.h"

#include "zqRandomGenerator.h"

#include <algorithm>

static constexpr int MostRooms = 5; ///< across and down
static constexpr int CornerTries = 10; ///< then the corners count as taken
static constexpr char Weapons[] = {'!', '*'};
static constexpr char MonsterSymbols[] = {'J', 'A', 'R', 'B', 'S', 'X'};

static int randomInteger(int min, int max)
{
    return zqRandomGenerator::instance()->generate(min, max);
}

/// From 0 to below `count`, but not `except`.
static int randomIntegerWithException(int count, int except)
{
    const int value = randomInteger(0, count - 2);
    return value < except ? value : value + 1;
}

/// In another row and another column.
static zqCell roomApartFrom(zqCell room, zqCell rooms)
{
    return {randomIntegerWithException(rooms.x, room.x), randomIntegerWithException(rooms.y, room.y)};
}

zqAdventureDungeon::zqAdventureDungeon(int level)
{
    level = std::min(level, MostRooms);
    m_rooms.x = randomInteger(std::max(level, 2), std::min(level + 3, MostRooms));
    m_rooms.y = level + MostRooms - m_rooms.x;
    m_map = zqGrid<char>(m_rooms.x * Stride + 1, m_rooms.y * Stride + 1, Wall);
    m_marks = zqGrid<Mark>(m_rooms.x, m_rooms.y, Unjoined);
    forEachRoom([this](zqCell room) {
        for (int y = -1; y <= 1; ++y)
            for (int x = -1; x <= 1; ++x)
                clear(centre(room) + zqCell{x, y});
    });

    m_start = {randomInteger(0, m_rooms.x - 1), randomInteger(0, m_rooms.y - 1)};
    const zqCell stairs = roomApartFrom(m_start, m_rooms);
    m_map.set(centre(m_start), 'p');
    m_map.set(centre(stairs), '^');
    const zqCell locked = digToPrincess();
    digBranches();
    placeElementInRandomCornerOfRoom(roomApartFrom(locked, m_rooms), 'k');
    forEachRoom([&](zqCell room) {
        if (room != m_start && room != stairs && room != locked)
            furnish(room);
    });
}

template <class Visit> void zqAdventureDungeon::forEachRoom(Visit visit) const
{
    for (int y = 0; y < m_rooms.y; ++y)
        for (int x = 0; x < m_rooms.x; ++x)
            visit(zqCell{x, y});
}

/// Any way to a neighbour of that kind.
std::optional<int> zqAdventureDungeon::findAdjoiningRoom(zqCell room, Mark mark) const
{
    const int first = randomInteger(0, WayCount - 1);
    for (int i = 0; i < WayCount; ++i) {
        const int way = (first + i) % WayCount;
        if (m_marks.at(room + cellOf(way)) == mark)
            return way;
    }
    return {};
}

void zqAdventureDungeon::connectRooms(zqCell room, int way)
{
    openDoor(room, way);
    m_marks.set(room, Joined);
}

/// A walk through half of the rooms, or into a dead end: there she is locked in, across from the only door. Returns the
/// room.
zqCell zqAdventureDungeon::digToPrincess()
{
    const int half = m_rooms.x * m_rooms.y / 2;
    zqCell room = m_start;
    for (int i = 1; i < half; ++i) {
        const std::optional<int> way = findAdjoiningRoom(room, Unjoined);
        if (!way)
            break;
        connectRooms(room, *way);
        room += cellOf(*way);
    }
    m_marks.set(room, Locked);
    for (int way = 0; way < WayCount; ++way) {
        if (door(room, way) != Floor)
            continue;
        m_map.set(doorCell(room, way), LockedDoor);
        m_map.set(centre(room) - cellOf(way), 'q');
    }
    return room;
}

void zqAdventureDungeon::digBranches()
{
    bool isComplete = false;
    while (!isComplete) {
        isComplete = true;
        forEachRoom([&](zqCell room) {
            if (m_marks.at(room) != Unjoined)
                return;
            if (const std::optional<int> way = findAdjoiningRoom(room, Joined))
                connectRooms(room, *way);
            else
                isComplete = false;
        });
    }
}

/// One room in four has a weapon. Monsters without a free corner stay away.
void zqAdventureDungeon::furnish(zqCell room)
{
    if (randomInteger(1, 4) == 1)
        placeElementInRandomCornerOfRoom(room, pick(Weapons));
    for (int i = 0; i < Monsters; ++i)
        placeElementInRandomCornerOfRoom(room, pick(MonsterSymbols));
}

void zqAdventureDungeon::placeElementInRandomCornerOfRoom(zqCell room, char symbol)
{
    for (int i = 0; i < CornerTries; ++i) {
        const zqCell corner = centre(room) + zqCell{randomInteger(0, 1) * 2 - 1, randomInteger(0, 1) * 2 - 1};
        if (at(corner) != Floor)
            continue;
        m_map.set(corner, symbol);
        return;
    }
}
