#pragma once

#include "zqTrail.h"
#include "zqVec2.h"

/// A head that strides about at random and bounces off the walls of its room, and the way that it took lately.
class zqWanderingTrail
{
public:
    /// Shows the way of so many strides, in a room that reaches so far from the middle. With `countsBounces` a wall
    /// cuts a stride in two, and the trail is the shorter for it.
    explicit zqWanderingTrail(int strides = 9, const zqVec2& room = {1, 0.6f}, bool countsBounces = false);

    /// So many usual frames; `speed` of 0 to 1 lengthens the strides.
    void move(float pace, float speed);
    /// The head is drawn to that place for some time, the less the sooner it ends.
    void attract(const zqVec2& place, float seconds);
    bool isAttracted() const { return m_attraction > 0; }

    /// On the line from the head, 0, to the tail, 1, straight from corner to corner. It is there from the start.
    zqVec2 at(float way) const;
    int lines() const;
    /// How far along the whole trail a part of one of its lines lies, 0 to 1; line 0 ends at the head.
    float wayOn(int line, float part) const;

private:
    /// Where the head set out anew.
    struct Corner
    {
        zqVec2 place;
        float age = 0; ///< usual frames
    };
    void stride(float speed);
    bool bounce();
    float shownAge() const;

    float m_shownAge; ///< of the tail, at most
    int m_shownCorners; ///< at most
    zqVec2 m_room;
    zqTrail<Corner, 32> m_corners; ///< the newest is the head itself
    zqVec2 m_step; ///< of the head, in a usual frame
    float m_sinceStride = 0; ///< usual frames
    zqVec2 m_attractor;
    float m_attraction = 0; ///< seconds
};
