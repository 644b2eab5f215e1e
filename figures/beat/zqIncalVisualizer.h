#pragma once

#include "zqGliding.h"

/// A crystal of two pyramids. On the beat its faces open like leaves, fold into one, and the halves drift through each
/// other.
class zqIncalVisualizer : public zqVantrelVisualizer
{
public:
    zqIncalVisualizer();

    QString visualizerName() const override { return "Incal"; }
    void draw() override;

protected:
    int chooseStep(int anim, int family, int random) override;
    void setupNextStepForAnimAndFamily(int anim, int family, int step) override;
    float beatsForStep(int step, int anim, int family) const override;

private:
    enum Family
    {
        Moves,
        Turns,
        Palettes,
        Spreads
    };

    static constexpr int Halves = 2;

    struct Crystal
    {
        float size = 0; ///< from the middle of a face to its corners
        float closed = 0; ///< 0: the faces lie open, 1: they meet at the tip
        float shift = 0; ///< of each half towards the other
        float spread = 0; ///< 0: the four faces of a half lie one upon the other, 1: they stand round the axis
    };
    struct Colors
    {
        unsigned left = 0;
        unsigned right = 0;
        unsigned front = 0;
    };
    void startMove(int move);
    void chooseColors(int half, int first);
    void startTurn(int step);
    void drawFace(int half, int face, const Crystal& crystal);

    zqGliding<Crystal> m_crystal;
    std::array<Colors, Halves> m_colors;
    int m_lastMove;
    int m_lastSpread = 0;
    std::array<zqAnimatedAngle, Halves> m_spins; ///< about the axis of the pyramids
    zqAnimatedAngle m_turn{1.5707964f, 0.02f, 1}; ///< about y
    zqAnimatedAngle m_roll{1.5707964f, 0.02f, 1}; ///< about x
};
