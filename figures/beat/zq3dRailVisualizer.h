#pragma once

#include "zqTrail.h"
#include "zqVantrelVisualizer.h"

#include <array>

/// A roller coaster: two points run over a sphere, and the sleepers between their ways make a track that turns in
/// space.
class zq3dRailVisualizer : public zqVantrelVisualizer
{
public:
    zq3dRailVisualizer();

    QString visualizerName() const override { return "Rail"; }
    void draw() override;

protected:
    void setupNextStepForAnimAndFamily(int anim, int family, int step) override;
    void onSilenceChanged(bool isSilent) override;

private:
    enum Family
    {
        Run, ///< the points race about one axis
        Slow, ///< and slow down
        Climb, ///< the ways rise and fall
        Tumble, ///< the track turns towards the viewer
        Turn, ///< or aside
        Colors
    };

    static constexpr int LongestTrack = 40; ///< sleepers

    struct Point
    {
        zqVec3 place;
        unsigned color = 0;
    };
    /// One side of the track, written by the point that runs over the sphere.
    struct Rail
    {
        unsigned color = 0;
        zqAnimatedAngle x;
        zqAnimatedAngle y;
        zqAnimatedAngle z;
        zqTrail<Point, LongestTrack> trail;
    };
    void reset();
    void chooseColors(int color);
    void lay(Rail& rail) const;
    void drawSleeper(int age);

    std::array<Rail, 2> m_rails;
    zqAnimatedAngle m_viewX;
    zqAnimatedAngle m_viewY;
    zqAnimatedAngle m_viewZ;
    int m_color = 0; ///< of the first rail, 0 to 23
};
