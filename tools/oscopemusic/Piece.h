#pragma once

#include "Score.h"

#include <functional>
#include <vector>

/// Where the beam stands at each moment, which is also what is heard: x on the left, y on the right.
using Beam = std::function<Point(const Moment&)>;

/// One piece of music that draws while it sounds. A note's pitch is how often its figure is drawn in a second, so
/// clean intervals make still figures. The beam manages a way of 700 units a second: large circles sing low, high notes
/// are small.
struct Piece
{
    const char* title;
    double beatsPerMinute;
    int beats;
    Beam (*start)();
};

/// Curves that grow out of intervals and chords.
std::vector<Piece> harmonies();
/// Things drawn with one line, at the pitch of the bass.
std::vector<Piece> drawings();
