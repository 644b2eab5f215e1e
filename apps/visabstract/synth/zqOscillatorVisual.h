#pragma once

#include "zqOscillatorModel.h"
#include "zqVec3.h"
#include "zqVisAbstractVisual.h"

/// A line in space whose three coordinates are waves. Their phases run, and the whole line turns about all three axes.
class zqOscillatorVisual : public zqVisAbstractVisualOf<zqOscillatorModel>
{
public:
    zqOscillatorVisual();

    QString visualizerName() const override { return "Oscillator"; }

protected:
    void drawFigure(const zqOscillatorData& data) override;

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

    /// Turns all angles; returns the first that turns with the beat.
    float turnAngles(const zqOscillatorData& data);
    Waves waves(const zqOscillatorData& data) const;
    static zqVec3 pointAt(const Waves& waves, float place);

    void pushPose(float copyAngle);
    /// How far the line comes from the middle of the picture; 1 is the edge.
    float reach(const Waves& waves) const;
    void drawLine(const Waves& waves, const zqVAColors& colors, int copy, int points);

    /// The figure is drawn so many times smaller. It shrinks at once to fit into the picture, and grows slowly.
    float m_shrink = 1;
};
