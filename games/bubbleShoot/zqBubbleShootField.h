#pragma once

#include "zqGrid.h"

/// The bubbles above the cannon. They hang from a ceiling row, each on its neighbours, in rows that are shifted against
/// each other by half a bubble.
///
/// Row 0 is the lowest one; what sinks or falls below it bursts.
class zqBubbleShootField
{
public:
    static constexpr int ColorCount = 5;
    static constexpr float Wall = 0.9f; ///< middles of bubbles lie within
    static constexpr zqTiles Tiles{{-0.825f, -0.9f}, {0.15f, 0.15f}, -0.075f};

    struct Bubble
    {
        zqCell cell; ///< where it rests, or will
        int color = 0; ///< below `ColorCount`
        float height = 0; ///< above its cell, on its way down
        float speed = 0; ///< a step, downwards
        int untilPop = 0; ///< steps; 0: it doesn't
        int untilSink = 0; ///< steps; 0: it rests or is on its way
        bool dead = false;

        zqVec2 place(float ahead = 0) const;
    };
    /// What happened in a step.
    struct Events
    {
        std::vector<zqVec2> popped; ///< after a shot
        std::vector<zqVec2> sunk; ///< below row 0
        int departed = 0; ///< bubbles that began to sink
    };

    static int randomColor();

    const std::vector<Bubble>& bubbles() const { return m_bubbles; }
    bool isTaken(zqCell cell) const;
    void add(zqCell cell, int color);
    void addRow(int row);
    /// Loose ends for a field that isn't full enough: fewer, the more there are, in two rows from this one on.
    void addSmallRows(int row);

    /// Whether a shot sticks there.
    bool isTouched(const zqVec2& place) const;
    zqCell freeCellAt(const zqVec2& place) const;

    /// Lets the group of one colour around a cell pop one by one, if it is one; returns of how many bubbles.
    int breakGroup(zqCell cell);
    /// Lets everything fall that doesn't hang on this row; returns how many bubbles.
    int loosen(int ceiling);
    /// Lets all bubbles sink by two rows, one after the other from the lowest on.
    void sink();

    Events step();
    /// Nothing pops, falls or sinks.
    bool isAtRest() const;

private:
    zqGrid<int> colors() const;

    std::vector<Bubble> m_bubbles;
};
