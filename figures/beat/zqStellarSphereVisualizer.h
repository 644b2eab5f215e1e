#pragma once

#include "zqGliding.h"

/// Three spheres of meridians, one in the other, of which the front is lit. On the beat they fold into fans and shells,
/// take poses or spin freely.
class zqStellarSphereVisualizer : public zqVantrelVisualizer
{
public:
    zqStellarSphereVisualizer();

    QString visualizerName() const override { return "Stellar Sphere"; }
    void draw() override;

protected:
    void setupNextStepForAnimAndFamily(int anim, int family, int step) override;

private:
    enum Family
    {
        Modes,
        ColorSets,
        Turns,
        Shapes,
        GroupTurns
    };

    static constexpr int Spheres = 3;

    struct Look
    {
        int mode = 1; ///< in the table of modes
        unsigned leftColor = 0;
        unsigned rightColor = 0;
    };
    struct Shape
    {
        float radius = 1;
        float innermost = 1; ///< radius of the innermost meridians, by that of the sphere
        float span = 1; ///< of the meridians, in turns
        float fold = 0; ///< 1: half of them are turned over to the other half
    };
    struct Pose
    {
        zqAnimatedAngle spin; ///< about the axis to the viewer
        zqAnimatedAngle turn; ///< about the sphere's own axis
    };
    void chooseColors(int set);
    void chooseShapes();
    void startTurn(int sphere, int step);
    void takePoses();
    void move(int sphere);
    float longitudeOf(int meridian, int sphere, const Shape& shape) const;
    float crowd() const;
    void drawSphere(int i, float oddLight);

    zqGliding<Look> m_look;
    zqGliding<Shape, Spheres> m_shapes;
    std::array<Pose, Spheres> m_poses;
    Pose m_group; ///< of all spheres together
};
