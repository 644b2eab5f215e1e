#pragma once

#include "zqGliding.h"

/// Three triangles that turn in space. Round each an arc of light runs on its circle, and now and then the circles
/// swing out of their triangles.
class zqInscribedTrianglesVisualizer : public zqVantrelVisualizer
{
public:
    zqInscribedTrianglesVisualizer();

    QString visualizerName() const override { return "Triangles"; }
    void draw() override;

protected:
    void setupNextStepForAnimAndFamily(int anim, int family, int step) override;
    void onSilenceChanged(bool isSilent) override;

private:
    enum Family
    {
        Shapes,
        Turns,
        Colors,
        Swings
    };

    static constexpr int Triangles = 3;

    /// Places on the circle, in turns; the first corner stays at 0.
    struct Corners
    {
        float second = 1.0f / 3;
        float third = 2.0f / 3;
    };
    struct Pose
    {
        zqAnimatedAngle x;
        zqAnimatedAngle y;
        zqAnimatedAngle z;
        float light = 0; ///< where the arc begins, in turns
        unsigned color = 0;
    };
    void chooseCorners(int i, int step);
    void chooseTurns(int step);

    void drawTriangle(int i);
    void drawLight(int i);
    void move(Pose& pose) const;

    zqGliding<Corners, Triangles> m_corners;
    bool m_areSwungOut = false; ///< the circles, of the planes of their triangles
    std::array<Pose, Triangles> m_poses;
};
