#pragma once

#include "zqFigure.h"
#include "zqSelector.h"

/// Twelve upright lines that follow each other round. Style and beat of the music choose how they go, how fast, and
/// whether every other one pulses in white.
class zqHypnoticLinesVisualizer : public zqFigure
{
public:
    zqHypnoticLinesVisualizer();

    QString visualizerName() const override { return "Hypnotic Lines"; }
    void onUpdate(zqSoundData* sound, float seconds) override;
    void draw() override;

private:
    struct Line
    {
        zqVec3 place;
        float angle = 0; ///< radians
        float length = 0.5f; ///< from the middle to an end
    };

    void choosePattern(float loudness, float rate);
    Line lineOf(int pattern, float part) const;
    unsigned colorOf(int line) const;

    zqSelector m_pattern;
    zqSelector m_speed; ///< 0 slow, 1 with the beat
    zqSelector m_colors; ///< 0 all in colour, 1 every other one white
    float m_clock = 0; ///< 0 to 80 pi
    float m_hue = 0; ///< steps of the colour wheel
};
