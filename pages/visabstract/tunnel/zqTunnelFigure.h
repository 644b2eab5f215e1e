#pragma once

#include "zqTunnelModel.h"
#include "zqVAFigure.h"

/// A flight through a bending tube. Its rings come from the far end, spin the faster the nearer they are, and begin
/// anew when they have passed.
class zqTunnelFigure : public zqVAFigure
{
public:
    using Model = zqTunnelModel;
    static constexpr const char* Name = "Tunnel";

    zqTunnelFigure();
    void draw(const zqTunnelData& data, const zqVAMoment& moment, zqVAPen& pen);

private:
    static constexpr int MaxRings = 10;

    struct Ring
    {
        int sides = 0; ///< that the melody gave it
        float angle = 0;
        float depth = -1; ///< place in the tube, 0 at the viewer and 1 at the far end; -1 before it is there
    };

    void fly(const zqTunnelData& data);
    zqVec3 pathAt(float depth) const;
    /// Makes it the line under way.
    void makeRing(const Ring& ring, int sides, float radius, const zqVAColors& colors, float progress);

    std::array<Ring, MaxRings> m_rings;
    int m_ringCount = 0;
    float m_way = 0; ///< that the first ring has flown, in tubes, 0 to 1
    float m_length = 1; ///< of the tube
};
