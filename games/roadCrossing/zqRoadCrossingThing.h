#pragma once

#include "zqVectorImage.h"

#include <QString>

#include <array>
#include <vector>

/// What stands on a lane or moves along it: cars, logs, turtles, homes. Its row is a whole number, and only left and
/// right count when it meets the frog.
class zqRoadCrossingThing
{
public:
    enum Role
    {
        Killer,
        Carrier,
        Home,
        FullHome
    };
    struct Kind
    {
        const char* picture;
        Role role;
        float left, right; ///< of what the frog touches
        char sign; ///< in the file of the lanes
        bool isMirrored = false;
    };
    /// Nine shades along the bark of a log, or those of wheels, front, middle, rear and windows.
    using Colors = std::array<unsigned, 9>;

    static constexpr float Tile = 0.15f; ///< width and height
    static constexpr float FirstPlace = -0.97f; ///< lower left corner of the first tile, across and up
    static constexpr int MedianRow = 6; ///< road below, river above
    static constexpr int HomesRow = 12;
    static constexpr float LoopLength = 2.5f; ///< of a lane, part of it outside the picture

    static constexpr float placeOf(int tile) { return FirstPlace + Tile * float(tile); }

    zqRoadCrossingThing(const Kind& kind, int column, int row, float speed);

    bool isOnRoad() const { return row <= MedianRow; }
    void move(float way);
    /// Also where its front comes in again on the other side.
    bool touches(float left, float right) const;
    void letFrogIn();
    void draw(zqRendererOpenlase* renderer, const std::vector<zqVectorImage>& levels, int level, float atX) const;

    const Kind* kind;
    float x; ///< of its lower left corner
    int row;
    float speed; ///< a step
    Colors colors{};
};

/// The things of each level, as the file shows them.
std::vector<std::vector<zqRoadCrossingThing>> readRoadCrossingLevels(const QString& path);
