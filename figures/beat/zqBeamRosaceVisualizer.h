#pragma once

#include "zqGliding.h"

/// Seven waves cross in the middle and turn as a rosette, cut into dashes that the beat counts anew.
class zqBeamRosaceVisualizer : public zqVantrelVisualizer
{
public:
    zqBeamRosaceVisualizer();

    QString visualizerName() const override { return "Rosace"; }
    void draw() override;

protected:
    void setupNextStepForAnimAndFamily(int anim, int family, int step) override;
    void onSilenceChanged(bool isSilent) override;

private:
    enum Family
    {
        Shapes,
        Waves,
        Colors,
        Turns
    };

    static constexpr zqAnimatedAngle FirstWave{0, 0.02f, 1};
    static constexpr zqAnimatedAngle FirstTurn{0, 0.005f, 1};
    static constexpr int FirstPieces = 5;

    struct Rosette
    {
        float waves = 0.5f; ///< along a stroke
        float dash = 0.5f; ///< length by that of a piece
        float oddTurns = 1; ///< of every second stroke while the others make one
    };
    void drawStroke(int i, const Rosette& rosette);

    zqGliding<Rosette> m_rosette;
    zqAnimatedAngle m_wave = FirstWave;
    zqAnimatedAngle m_turn = FirstTurn;
    int m_pieces = FirstPieces; ///< that a stroke is cut into
    int m_firstColor = 0;
};
