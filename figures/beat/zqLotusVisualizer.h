#pragma once

#include "zqGliding.h"

/// A flower of three rings of petals round a coil of stamens, tumbling slowly. On the beat it cups and flattens or
/// bends and straightens, and its rings change their petals and turn against each other.
class zqLotusVisualizer : public zqVantrelVisualizer
{
public:
    zqLotusVisualizer();

    QString visualizerName() const override { return "Lotus"; }
    void draw() override;

protected:
    int chooseStep(int anim, int family, int random) override;
    void setupNextStepForAnimAndFamily(int anim, int family, int step) override;
    float beatsForStep(int step, int anim, int family) const override;
    void onSilenceChanged(bool isSilent) override;

private:
    enum Family
    {
        Moves,
        Sizes,
        Spins
    };

    static constexpr int Rings = 3; ///< from the inside out

    struct Flower
    {
        float flatness = 1; ///< 0: the petals are cupped
        float closing = 0.01f; ///< 0.01 to 0.09: the petals stand round the stamens, which grow
    };
    struct Petals
    {
        float length = 0.8f; ///< 0.6 to 0.8
        float width = 2.7f; ///< 1.4 to 2.7
    };
    void startMove(int move);
    void drawPetal(int ring, int petal);
    void drawStamens();

    zqGliding<Flower> m_flower;
    zqGliding<Petals, Rings> m_petals;
    std::array<zqAnimatedAngle, Rings> m_spins;
    zqAnimatedAngle m_tumble; ///< of the whole flower
    zqAnimatedAngle m_rise; ///< of the stamens, which climb and sink
    int m_lastMove;
};
