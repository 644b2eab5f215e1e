#pragma once

#include "zqFigure.h"
#include "zqMusicReactor.h"
#include "zqSelector.h"
#include "zqTrail.h"
#include "zqTurn.h"

#include <array>

/// Ten walkers that light up the edges of a lattice in a cube, each on a way of its own. Six leave trails round the
/// outside. Four more flash the edge that they walk, or two marks jump from corner to corner in their place. The style
/// of the music chooses colours and distance, and swells the cube to a ball.
class zqStructureVisualizer : public zqFigure
{
public:
    zqStructureVisualizer();

    QString visualizerName() const override { return "Lattice"; }
    void onUpdate(zqSoundData* sound, float seconds) override;
    void draw() override;

private:
    static constexpr int Size = 7; ///< lattice points in a row

    /// Walks from lattice point to lattice point, never twice along the same axis.
    class Walker
    {
    public:
        explicit Walker(bool staysOutside = true);

        /// From 0 to 1 on the way to the next point; a smaller value than the last one begins another step.
        void update(float progress);
        float progress() const { return m_progress; }
        bool isOdd() const { return m_isOdd; } ///< its step
        /// Where it was so many steps ago, -1 to 1 on each axis.
        zqVec3 at(float steps) const;

    private:
        using Point = std::array<int, 3>;
        void move();
        Point neighbour() const;

        bool m_staysOutside;
        zqTrail<Point, 12> m_points; ///< the newest is where it goes
        int m_lastAxis = -1;
        bool m_isOdd = false;
        float m_progress = 0;
    };

    void chooseLooks();
    void hearBeats(float seconds);
    void walk();
    void spin();

    zqVec3 placed(const zqVec3& point) const;
    Vertex lit(const zqVec3& place, float hue, float saturation, float light) const;
    void drawTrail(const Walker& walker, float length, float hue);
    void drawStep(const Walker& walker, float light);
    void drawCorner(int corner, float light);

    std::array<Walker, 4> m_longWalks; ///< every other one shows in turn
    std::array<Walker, 2> m_fastWalks;
    std::array<Walker, 4> m_flashes{Walker(false), Walker(false), Walker(false), Walker(false)};
    float m_longWalk = 0; ///< progress of the step
    float m_idleWalk = 0; ///< the same before any music
    bool m_showsOddWalks = false;
    std::array<int, 2> m_corners{1, 2}; ///< with marks; a bit for each axis

    zqSelector m_bulge; ///< 0 cube to 1 ball
    zqSelector m_distance;
    zqSelector m_marks; ///< 0 flashes to 1 corners
    zqSelector m_longHue;
    zqSelector m_fastHue;

    zqMusicReactor m_spinner;
    float m_lastSweep = 0;
    float m_spin = 0; ///< radians
    float m_spinDirection = 1;
    float m_sinceFlip = 0; ///< seconds
    zqTurn m_view;
};
