#include "Measure.h"
#include "Mixer.h"
#include "Mp3File.h"
#include "PlayerNotes.h"
#include "SoundScore.h"

#include <filesystem>
#include <fstream>
#include <iostream>

/// makesong score music.mp3 [moments.lua] [notes.beats]: plays a song into a file, and tells what it plays when, and
/// what a player has to hit.
int main(int argc, char** argv)
{
    if (argc < 3) {
        std::cerr << "makesong score music.mp3 [moments.lua] [notes.beats]\nmakesong --measure score" << std::endl;
        return 1;
    }
    const bool isMeasured = std::string(argv[1]) == "--measure";
    const char* const path = argv[isMeasured ? 2 : 1];
    try {
        std::ifstream score(path);
        const Song song = readSong(score);
        if (isMeasured) {
            std::cout << measure(song);
            return 0;
        }
        for (int i = 2; i < argc; ++i)
            std::filesystem::create_directories(std::filesystem::absolute(argv[i]).parent_path());
        for (int i = 3; i < argc; ++i) {
            const bool isForPlayer = std::filesystem::path(argv[i]).extension() == ".beats";
            if (!(std::ofstream(argv[i]) << (isForPlayer ? toBeats(song) : toLua(song))).flush()) {
                std::cerr << "Can't write " << argv[i] << std::endl;
                return 1;
            }
        }
        if (!writeMp3(argv[2], mixSong(song))) {
            std::cerr << "Can't write " << argv[2] << std::endl;
            return 1;
        }
    } catch (const ScoreError& error) {
        std::cerr << path << ": " << error.what() << std::endl;
        return 1;
    }
}
