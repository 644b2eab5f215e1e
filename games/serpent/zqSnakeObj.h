#pragma once

#include "zqGrid.h"

#include <deque>

class zqRendererOpenlase;

/// The snake of "Serpent B". It moves from cell to cell and glides between them.
class zqSnakeObj
{
public:
    zqSnakeObj() = default;
    zqSnakeObj(zqCell head, zqCell direction)
        : m_head(head)
        , m_direction(direction)
    {
    }

    int speed = 8; ///< cells a second

    /// True when the head arrives in its next cell. A step must not be longer than a cell.
    bool update(float seconds);
    /// Only to the left or to the right of its way; false otherwise.
    bool turn(zqCell direction);

    zqCell head() const { return m_head; }
    zqCell direction() const { return m_direction; }
    /// The cell that the head is entering.
    zqCell nextCell() const { return m_head + m_direction; }
    /// Of the head, between two cells; `seconds` after the last update.
    zqVec2 eye(float seconds = 0) const;
    /// To be asked on arrival: while a snake grows, its tail may wait below the head.
    bool isSelfIntersection() const;

    /// Cells behind the head, the nearest first.
    const std::deque<zqCell>& body() const { return m_body; }
    /// By one cell, up to 50; its tail waits in place for it.
    void increaseLength();
    /// Takes cells from the tail when there are more than that.
    void decreaseLength(size_t count);

    void draw(zqRendererOpenlase* renderer, float seconds) const;

private:
    float progressAfter(float seconds) const;
    void traceBody();

    zqCell m_head;
    zqCell m_direction{1, 0};
    std::deque<zqCell> m_body;
    float m_progress = 0; ///< of the way to the next cell
    zqVectorImage m_outline; ///< of the body
};
