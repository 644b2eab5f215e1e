#pragma once

#include "FilterColorize.h"
#include "zqBandSignals.h"
#include "zqFigure.h"
#include "zqTrail.h"

class zqTurn;

/// A worm of beads on two tracks that crawls about a ball. Treble spreads the tracks, hurries the worm and runs along
/// it as light; bass and mids turn it over.
class zqWormVisualizer : public zqFigure
{
public:
    zqWormVisualizer();

    QString visualizerName() const override { return "Worm"; }
    void onUpdate(zqSoundData* sound, float seconds) override;
    void draw() override;

private:
    static constexpr int Samples = 320;
    /// Where the worm has been: a place on either track.
    struct Sample
    {
        zqVec3 left;
        zqVec3 right;
    };

    void crawl();
    Sample head() const;
    void drawTrack(zqVec3 Sample::*track, bool startsWithGap, const zqTurn& pose);

    zqBandSignals m_bands;
    float m_treble = 0; ///< 0.1 to 0.5
    float m_spread = 0; ///< between the tracks, follows the treble
    float m_hurry = 0; ///< grows from 0 to 1 again and again
    float m_bend = 0; ///< of the ball's small turns, radians
    float m_aboutY = 0; ///< of its large ones
    float m_aboutX = 0;
    zqTrail<Sample, Samples> m_body;
    float m_due = 0; ///< samples
    int m_step = 0; ///< of the head within a bead and a gap
    zqTrail<float, 12> m_light; ///< 0 to 1, runs along the body
    FilterColorize m_wheel;
};
