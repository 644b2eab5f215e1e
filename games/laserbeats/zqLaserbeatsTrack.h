#pragma once

#include <QString>

#include <utility>
#include <vector>

/// A song of the game: its title and numbers, known before anything is loaded.
struct zqLaserbeatsSong
{
    const char* title; ///< also the name of its files
    float bpm; ///< as written on the sheet; the song itself keeps to `timePerBeat`
    float timeToStart; ///< seconds; these two tell how long a beat is
    float timeToEnd; ///< seconds after which the game ends
    float speed; ///< how far a note comes in a beat

    constexpr float length() const { return timeToEnd - timeToStart; }
    constexpr int totalBeats() const { return int(length() / 60 * bpm); }
    constexpr float timePerBeat() const { return length() / float(totalBeats()); } ///< seconds
};

/// In the order of the list. The scores lie in resources/sound/laserbeats.
inline constexpr zqLaserbeatsSong LaserbeatsSongs[] = {
    {"Slow Tide", 75, 6.4f, 190, 0.45f},
    {"Last Rampart", 146, 6.8f, 311.5f, 0.55f},
    {"Copper Circuit", 166, 6, 227, 0.55f},
    {"Warm Metal", 128, 7.6f, 225, 0.5f},
    {"Signal Fires", 116, 8.5f, 234, 0.5f},
    {"Loose Change", 145, 7, 262, 0.9f},
    {"Plain Sight", 192, 10.6f, 220, 0.75f},
    {"Seven Moves", 240, 7.8f, 136, 0.6f},
    {"Spring Ebb", 172, 6.5f, 277, 0.65f},
    {"Falling Light", 136, 7.2f, 228, 0.68f},
    {"Night Road", 181, 6, 252, 0.65f},
};

/// Who wrote the music of all of them.
inline constexpr char LaserbeatsAuthor[] = "Ravelin";

/// What a song's player has to do, and what he sees meanwhile. Each list is in the order of time, in beats.
struct zqLaserbeatsNotes
{
    enum TYPE
    {
        NONE,
        BRICK,
        ARROW_UP,
        ARROW_DOWN,
        BAR
    };
    using Pairs = std::vector<std::pair<float, float>>;

    std::vector<std::pair<TYPE, float>> beats; ///< what to press, and when
    Pairs holds; ///< start and end of bars
    Pairs offsets; ///< from this beat on notes lie so far below the middle: -0.5, 0 or 0.5
    Pairs moments; ///< from this beat on another effect shows, 0 the first to 1 the last

    /// From the file that the build makes of the song's score; everything is empty when it can't be read.
    static zqLaserbeatsNotes load(const zqLaserbeatsSong& song);
};

/// The music of a song.
QString laserbeatsMusicFile(const zqLaserbeatsSong& song);
