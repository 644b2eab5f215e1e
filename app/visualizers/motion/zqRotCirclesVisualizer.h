#pragma once

#include "zqFigure.h"
#include "zqLoudness.h"
#include "zqTurn.h"

/// Thirteen rings that go through seventeen dances, one after the other. Loudness sizes them, the beat ripples them.
class zqRotCirclesVisualizer : public zqFigure
{
public:
    zqRotCirclesVisualizer();

    QString visualizerName() const override { return "Rotating Circles"; }
    void onUpdate(zqSoundData* sound, float seconds) override;
    void draw() override;

private:
    /// Where a ring is, and how it lies there.
    struct Pose
    {
        zqVec3 place;
        zqTurn turn;
        float radius = 0;
    };
    /// A dance: turns and moves, one within the other. The inner ones come first.
    struct Moves
    {
        float radius = 0;
        zqVec3 turn3, move3, turn2, move2, turn1, move1;
    };

    Moves movesOf(int dance, float round) const;
    static Pose poseOf(const Moves& moves);
    /// The sine's angle after so many turns of the clock.
    float clock(double speed) const;
    void drawRing(int ring);

    double m_clock = 0; ///< radians of the slowest movement; a float would get coarse
    int m_dance = 0;
    float m_sinceChange = 0; ///< frames
    zqSwellingLevel m_loudness;
};
