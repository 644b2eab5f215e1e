#pragma once

#include "zqTrail.h"
#include "zqVantrelVisualizer.h"

#include <array>
#include <vector>

/// Pens that write light on a sphere, each swung by three angles; three more turn what it wrote.
class zq3dAutoDrawVisualizer : public zqVantrelVisualizer
{
public:
    enum Kind
    {
        ThreePens, ///< short trails, each pen with speeds of its own
        TwoPens, ///< long trails, one far out and one half way
        OneAngle ///< two pens that swing about one axis at a time, now far out, now near the middle
    };
    explicit zq3dAutoDrawVisualizer(Kind kind);

    void draw() override;

protected:
    void setupNextStepForAnimAndFamily(int anim, int family, int step) override;
    float beatsForStep(int step, int anim, int family) const override;
    void onSilenceChanged(bool isSilent) override;

private:
    static constexpr int LongestTrail = 270; ///< frames
    static constexpr int PointsPerFrame = 3;

    struct Point
    {
        zqVec3 place;
        unsigned color = 0;
    };
    struct Pen
    {
        int color = 0; ///< in the table of colours
        std::array<zqAnimatedAngle, 6> angles; ///< three for the pen, three for its trail
        zqTrail<Point, LongestTrail * PointsPerFrame> trail;
    };
    void reset();
    void swingNextAngle();
    void startSpins(int family, int step, Pen& pen) const;
    void write();
    void write(Pen& pen, float distance);
    void drawTrail(const Pen& pen);

    Kind m_kind;
    std::vector<Pen> m_pens;
    float m_distance = 1; ///< of the pens from the middle
    int m_swinging = 0; ///< the angle that OneAngle swings
};
