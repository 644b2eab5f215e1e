#pragma once

#include <string>
#include <vector>

/// A note of a voice: pitches in hertz, times in seconds.
struct Note
{
    float from = 0;
    float to = 0; ///< where the pitch slides to
    float seconds = 0;
    float volume = 1;
};

/// What a voice sounds like.
struct Voice
{
    enum Wave
    {
        Sine,
        Triangle,
        Square,
        Saw,
        Bell,
        Noise
    };

    const char* name;
    Wave wave;
    float attack; ///< seconds
    float decay; ///< seconds to a third of the volume; 0: as loud as long as it is held
    float release; ///< the same once it is let go
    float bend; ///< semitones above its pitch that it begins
    float bendSeconds;
    float brightness; ///< hertz above which it grows dull
    float thinness; ///< hertz below which it grows quiet
    float usualPitch; ///< of an `x`, in hertz

    /// Null for an unknown name.
    static const Voice* find(const std::string& name);

    /// The note from its start to the end of its tail.
    std::vector<float> play(const Note& note) const;
};
