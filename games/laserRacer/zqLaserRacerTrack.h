#pragma once

#include "zqVec2.h"

#include <vector>

/// A closed course, new each time: its road, the walls beside it and what stands behind them.
///
/// Its length is cut into equal pieces, and a place is the number of one; places below 0 and beyond the last go on
/// round.
class zqLaserRacerTrack
{
public:
    static constexpr int Places = 1000;
    static constexpr float HalfWidth = 0.5f; ///< of the road; a car is 0.16 long

    struct EdgePoint
    {
        zqVec2 position;
        int place = 0;
    };
    struct Scenery
    {
        zqVec2 position;
        const char* picture = "";
    };

    /// Difficulty 0 to 1: more and sharper bends.
    explicit zqLaserRacerTrack(float difficulty);

    const zqVec2& pos(int place) const;
    /// Anywhere on the middle of the road.
    zqVec2 pos(float place) const;
    /// The way onwards, of length 1.
    zqVec2 direction(int place) const;
    /// The place nearest to somebody who was at another one just before.
    int nearestPlace(const zqVec2& position, int last) const;
    float length() const { return m_length; }

    /// Seen along the way; both run with it.
    const std::vector<EdgePoint>& leftEdge() const { return m_leftEdge; }
    const std::vector<EdgePoint>& rightEdge() const { return m_rightEdge; }
    const std::vector<Scenery>& scenery() const { return m_scenery; }

private:
    bool layRoad(const std::vector<zqVec2>& bends);
    bool layEdge(float side, std::vector<EdgePoint>& edge) const;
    void startOnStraight();
    void placeScenery();

    std::vector<zqVec2> m_middle; ///< by place
    float m_length = 0;
    std::vector<EdgePoint> m_leftEdge;
    std::vector<EdgePoint> m_rightEdge;
    std::vector<Scenery> m_scenery;
};
