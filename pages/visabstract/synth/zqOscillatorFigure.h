#pragma once

#include "zqOscillatorModel.h"
#include "zqVAFigure.h"

/// A line in space whose three coordinates are waves. Their phases run, and the whole line turns about all three axes.
class zqOscillatorFigure : public zqVAFigure
{
public:
    using Model = zqOscillatorModel;
    static constexpr const char* Name = "Oscillator";

    zqOscillatorFigure();
    void draw(const zqOscillatorData& data, const zqVAMoment& moment, zqVAPen& pen);

private:
    /// One coordinate along the line.
    struct Wave
    {
        float amplitude = 0;
        float radians = 0; ///< from the line's start to its end
        float phase = 0;

        float angle(float place) const { return radians * place + phase; }
    };
    using Waves = std::array<Wave, 3>;

    /// Turns all angles; returns the mean of those that turn with the beat.
    float turnAngles(const zqOscillatorData& data);
    Waves waves(const zqOscillatorData& data) const;
    static zqVec3 pointAt(const Waves& waves, float place);
    zqTurn pose(int copy) const;
    /// Lets the figure shrink where it would leave the picture.
    void fit(const Waves& waves);

    float m_shrink = 1; ///< the figure is drawn so many times smaller
};
