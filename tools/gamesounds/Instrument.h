#pragma once

#include "Song.h"
#include "Stereo.h"

/// A voice of songs: how its waves, its filter and its place in the room sound.
struct Instrument
{
    enum Wave
    {
        Sine,
        Triangle,
        Square,
        Saw,
        Bell, ///< a wave whose phase swings with another
        String, ///< plucked
        Rush, ///< noise that rises as long as it is held
        Drum
    };

    const char* name;
    Wave wave;
    int waves; ///< that sound together
    float detune; ///< cents of the outermost; of a bell, the other wave's pitch against its own
    float width; ///< how far they stand apart, 0 to 1
    float sub; ///< a sine an octave below, against them
    float attack; ///< seconds
    float decay; ///< seconds to a third of the way down
    float sustain; ///< what is left while it is held
    float release; ///< seconds to a third
    float cutoff; ///< hertz above which it grows dull
    float sweep; ///< octaves that the filter opens further at the start
    float sweepSeconds;
    float resonance; ///< 0 to 1
    float vibrato; ///< cents
    float low; ///< hertz of its own pitch; the tones of a chord begin there
    float pan; ///< these three are the usual ones
    float echo;
    float room;
    float duck; ///< how far it steps back for the kick, 0 to 1
    float volume;

    /// Null for an unknown name.
    static const Instrument* find(const std::string& name);

    /// One note from its start to the end of its tail; `seed` varies what is left to chance.
    Stereo play(const SongNote::Pitch& pitch, float seconds, const SongNote& note, unsigned seed) const;
};
