#pragma once

#include "zqVec3.h"

#include <array>

/// Fourteen colours from red round to red, as several figures step through them.
constexpr std::array<unsigned, 14> FourteenColors = {0xFF0000, 0xFF6600, 0xFF9900, 0xFFFF00, 0x66FF00, 0x00FF00,
    0x00FF66, 0x00FFFF, 0x0066FF, 0x0099FF, 0x6600FF, 0x9900FF, 0xFF00FF, 0xFF0000};

/// The colour of a point of a figure round the middle: at a depth of -1 as it is, at 1 darker by `shade`.
unsigned shadedByDepth(unsigned color, float depth, float shade = 0.7f);

/// Cuts a line into so many pieces of which every other one is a dash, and tells whether a place of 0 to 1 lies on one.
/// `length` is that of a dash by that of a piece; dashes longer than 1 reach into the gap behind them.
bool isOnDash(float place, int pieces, float length);
