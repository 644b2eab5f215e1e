#pragma once

#include "zqVec2.h"

#include <array>

/// A digit as a few strokes, each a cubic curve: a start, two controls, an end. It lies in a box from about (70, -30)
/// to (405, 505), y down.
struct Numeral
{
    int strokeCount;
    std::array<zqVec2, 24> points;
};

/// The digits 0 to 9 in one hand, so that each can turn into any other one.
struct NumeralScript
{
    bool areStrokesJoined; ///< each starts with the end of the one before
    float size; ///< leaves room between neighbours
    std::array<Numeral, 10> numerals;

    const zqVec2* stroke(int digit, int index) const
    {
        return &numerals[size_t(digit)].points[size_t(index) * (areStrokesJoined ? 3 : 4)];
    }
};

extern const NumeralScript DecimalNumerals;
extern const NumeralScript ChineseNumerals;
