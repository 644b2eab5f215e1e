#pragma once

#include "zqMaze.h"

class zqRendererOpenlase;

/// The walls of a maze by the light of a torch. A wall that goes on in the dark has no end there.
class zqMazeWalls
{
public:
    /// One of the maze's, in the picture: cells are higher than wide.
    static constexpr zqVec2 Unit{0.99f / 168, 0.99f / 128};
    /// Where it lies in the picture.
    static zqVec2 middleOf(zqCell cell);
    static zqVec2 middleOf(const zqMazeFigure& figure);
    /// Within the torch's light: two cells each way.
    static bool isLit(const zqVec2& place, const zqVec2& torch) { return distance(place, torch) < 1; }

    /// Either red with square corners, or in a rainbow that lies across the maze, with slanted ones.
    void trace(const zqMaze& maze, bool isColorful);
    void draw(zqRendererOpenlase* renderer, const zqVec2& torch) const;
    /// Of a wall there.
    unsigned colorAt(const zqVec2& place) const;

private:
    /// From the torch, along the farther axis; 1 is as far as it reaches.
    static float distance(const zqVec2& place, const zqVec2& torch);
    void drawLit(zqRendererOpenlase* renderer, const zqVectorImage::Polyline& line, const zqVec2& torch) const;

    zqVectorImage m_outline;
    bool m_isColorful = false;
    float m_hue = 0;
};
