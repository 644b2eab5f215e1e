#pragma once

#include <QString>

/// The speed of a turning angle, as its slider gives it. The same rule moves the figure and writes the slider's text.
struct zqVASpeed
{
    int value = 0; ///< of the slider, in the coarser steps that the figure uses
    int divider = 1; ///< without the beat: 100 times this value is a radian a frame
    bool isBeat = false; ///< turns with the beat; every 20 of the value double the speed
    bool isHome = false; ///< the angle rests at 0
    int halvings = 0; ///< for slow angles: how often all of this is halved

    /// Radians a frame; `beatStep` is the way of a frame at the speed of the beat.
    float step(float beatStep) const;
    /// As in "00.15", "0.015" for a slow one, or "bpm x1/2".
    QString text() const;

private:
    float fraction() const;
    int doublings() const;
};
