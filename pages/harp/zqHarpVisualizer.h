#pragma once

#include "zqVisualizerBeam.h"

#include <vector>

/// The strings of the harp: a row of beams that stand still in the air.
class zqHarpVisualizer : public zqVisualizerBeam
{
public:
    enum Style
    {
        Default, ///< white
        Colorized, ///< green, and blue where a hand is
        ClassicalHarp, ///< every C red, every F blue
        GreenAndWhite, ///< half tones green
        Spectrum
    };

    QString visualizerName() const override { return QStringLiteral("Harp"); }
    int targetFPS() const override { return 60; }
    void onShouldStart() override;
    void draw() override;

    /// @name Any thread
    void setStyle(Style style);
    void setHorizontal(bool isHorizontal);
    void setMajorScale(bool isMajorScale);
    /// One flag a string, set where a hand is in the beam.
    void recvNotes(const std::vector<bool>& broken);

private:
    struct Look
    {
        Style style = Default;
        bool isHorizontal = false;
        bool isMajorScale = false;
        std::vector<bool> broken;
    };
    static unsigned colorOf(const Look& look, int string);

    Look m_look;
};
