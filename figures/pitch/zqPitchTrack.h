#pragma once

#include "dywapitch.h"

class zqSoundData;

/// Names the note that sounds and tells how far it is out of tune, with a needle that moves calmly. Task thread.
class zqPitchTrack
{
public:
    zqPitchTrack();

    /// One sound block and its time in seconds.
    void update(const zqSoundData* soundData, float dt);

    float pitch = 0; ///< Hz, 0 for none
    float confidenceRatio = 0; ///< how steadily the pitch sounded in the last half second, 0 to 5/6
    int note = 0; ///< 0 for A to 11 for G sharp; the last one stays when the sound ends
    float offset = 0; ///< from the note in semitones, -0.5 to 0.5
    float smoothOffset = 0;
    float presence = 0; ///< 0 to 1, how clearly there is a pitch
    float needle = 0; ///< the offset to show; without a pitch it rests at -0.5
    int referencePitch = 440; ///< Hz of note 0

private:
    void listen(const zqSoundData& soundData);
    /// Returns how much the pitch counts, 0 to 1.
    float nameNote();
    void follow(float weight, float dt);

    std::vector<double> m_history; ///< the newest mono samples, oldest first
    float m_lastSmoothOffset = 0;
    dywapitch_state m_detector;
};
