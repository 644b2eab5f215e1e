#pragma once

#include <istream>
#include <string>
#include <vector>

struct Instrument;

/// A value that changes evenly over a time.
struct Glide
{
    float from = 1;
    float to = 1;
    float at(float part) const { return from + (to - from) * part; }
};

/// What a voice plays at one moment. Times in beats.
struct SongNote
{
    struct Pitch
    {
        float from; ///< hertz
        float to;
    };

    double beat = 0;
    double length = 0;
    std::vector<Pitch> pitches; ///< several for a chord
    Glide volume; ///< over the note's length
    Glide brightness; ///< times that of the voice
    float pan = 0; ///< -1 left to 1 right
    float echo = 0; ///< how much of it the echo repeats
    float room = 0; ///< how much of it fills the room
    bool isPlayers = false; ///< a game lets its player hit this one
};

/// A piece of music: who plays what, and when.
struct Song
{
    struct Section
    {
        std::string name;
        double beat;
        double beats;
    };
    /// From this beat on a game shows another picture, 0 the first to 1 the last.
    struct Moment
    {
        double beat;
        double picture;
    };
    /// The tones that sound together from this beat on.
    struct Chord
    {
        double beat;
        std::vector<int> tones; ///< semitones above c, 0 to 11; none in a section without chords
    };
    struct Part
    {
        std::string name; ///< of the voice, as the score calls it
        const Instrument* instrument;
        std::vector<SongNote> notes; ///< in the order of time
    };

    double tempo = 120; ///< beats a minute
    int beatsPerBar = 4;
    std::vector<Section> sections; ///< in the order in which they are heard
    std::vector<Moment> moments;
    std::vector<Chord> chords;
    std::vector<Part> parts;

    double beats() const { return sections.empty() ? 0 : sections.back().beat + sections.back().beats; }
    double seconds() const { return beats() * 60 / tempo; }
};

/// Reads a score. README.md explains how one is written. Throws ScoreError.
Song readSong(std::istream& score);

/// The song's moments as a Lua table, for scripts that draw to it.
std::string toLua(const Song& song);
