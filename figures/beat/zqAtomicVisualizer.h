#pragma once

#include "zqGliding.h"

/// Seven electrons that run round a nucleus like comets. The beat changes their colours, tails and orbits, which now
/// and then line up.
class zqAtomicVisualizer : public zqVantrelVisualizer
{
public:
    zqAtomicVisualizer();

    QString visualizerName() const override { return "Atomic"; }
    void draw() override;

protected:
    void setupNextStepForAnimAndFamily(int anim, int family, int step) override;

private:
    enum Family
    {
        Layouts,
        Poses,
        Tails
    };

    static constexpr int Orbits = 7;

    /// How the orbits lie to each other.
    enum Layout
    {
        Nested, ///< one inside the other
        Fan,
        Star,
        Free ///< and beyond: each for itself
    };
    struct Orbit
    {
        int layout = Star; ///< that of the first orbit counts
        unsigned color = 0;
        float width = 0.1f; ///< radii
        float height = 0.9f;
        float tail = 0.9f; ///< by the orbit
    };
    struct Motion
    {
        zqAnimatedAngle electron; ///< on its orbit
        zqAnimatedAngle tilt;
        zqAnimatedAngle secondTilt;
        float restingTilt = 0; ///< in line with the other orbits, radians
        float secondRestingTilt = 0;
        float lean = 0; ///< of its own, that parts nested orbits
        zqAnimatedAngle spin; ///< beside the tilts
        zqAnimatedAngle secondSpin;
    };
    void chooseOrbit(int orbit, int step);
    void chooseRadii(int orbit, Layout layout);
    void lineUp(int orbit, Layout layout);
    static void hold(zqAnimatedAngle& tilt, float target);
    void drawElectron(int i);

    zqGliding<Orbit, Orbits> m_orbits;
    int m_color = 0; ///< of the first orbit
    std::array<Motion, Orbits> m_motions;
};
