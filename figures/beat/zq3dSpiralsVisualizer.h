#pragma once

#include "zqGliding.h"

/// Two pairs of spirals on a sphere, their axes at right angles. In each pair one lies round the pole and the other
/// farther down; on the beat they change places.
class zq3dSpiralsVisualizer : public zqVantrelVisualizer
{
public:
    zq3dSpiralsVisualizer();

    QString visualizerName() const override { return "Spirals"; }
    void draw() override;

protected:
    void setupNextStepForAnimAndFamily(int anim, int family, int step) override;
    float beatsForStep(int step, int anim, int family) const override;
    void onSilenceChanged(bool isSilent) override;

private:
    enum Family
    {
        Turns,
        Bands,
        Windings,
        Shapes,
        Palettes
    };

    static constexpr int Pairs = 2;
    static constexpr int Spirals = 2 * Pairs;

    struct Pair
    {
        float band = 0; ///< of the first spiral: 0 at the pole, 1 farther down; the second one lies opposite
        float speedX = 0; ///< radians a frame
        float speedY = 0;
        float speedZ = 0;
    };
    struct Spiral
    {
        float winding = 12.7f; ///< radians round the axis
        float span = 0.105f; ///< from end to end down the sphere, half turns
        float start = 0.75f; ///< of the band farther down, 0.5 to 1
        unsigned firstColor = 0;
        unsigned lastColor = 0;
    };
    void reset();
    void choosePalette(int palette);
    void startTurn(int pair, int axis);
    void chooseShape(int spiral, int step);
    void drawSpiral(int i, const Pair& pair);

    zqGliding<Pair, Pairs> m_pairs;
    zqGliding<Spiral, Spirals> m_spirals;
    std::array<std::array<zqAnimatedAngle, 3>, Pairs> m_poses; ///< about x, y and z
    int m_palette = 0;
};
