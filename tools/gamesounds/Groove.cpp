#include "Groove.h"

#include "Instrument.h"

#include <cmath>

namespace {

constexpr double LeastShift = 0.003, MostShift = 0.008; ///< seconds
constexpr float LeastDifference = 1, MostDifference = 2; ///< decibels between a loud and a soft hit

/// Dice that always fall the same for a name and a beat; 0 to 1.
double chance(const std::string& name, double beat)
{
    unsigned state = unsigned(std::lround(beat * 96)) * 2654435761u;
    for (const char letter : name)
        state = (state ^ unsigned(letter)) * 16777619u;
    state = (state ^ (state >> 15)) * 2246822519u;
    state ^= state >> 13;
    return double(state % 10000) / 10000;
}

} // namespace

Song withGroove(Song song)
{
    for (Song::Part& part : song.parts) {
        for (SongNote& note : part.notes) {
            if (note.isPlayers || (part.instrument->wave != Instrument::Drum && note.pitches.size() < 2))
                continue;
            // All lean to the same side of a beat: two hits further apart would sound like one that stumbles.
            const bool isEarly = note.beat > 0 && chance("band", note.beat) < 0.5;
            const bool isSoft = chance(part.name + " soft", note.beat) < 0.5;
            const double strength = chance(part.name + " strength", note.beat);
            const double shift = LeastShift + (MostShift - LeastShift) * chance(part.name, note.beat);
            note.beat += (isEarly ? -shift : shift) * song.tempo / 60;
            const auto difference = LeastDifference + (MostDifference - LeastDifference) * float(strength);
            const float gain = std::pow(10.0f, (isSoft ? -0.5f : 0.5f) * difference / 20);
            note.volume = {note.volume.from * gain, note.volume.to * gain};
        }
    }
    return song;
}
