#include "Mixer.h"
#include "Mp3File.h"
#include "SoundScore.h"

#include <filesystem>
#include <fstream>
#include <iostream>

/// makesong score music.mp3 [moments.lua]: plays a song into a file, and tells what it plays when.
int main(int argc, char** argv)
{
    if (argc < 3) {
        std::cerr << "makesong score music.mp3 [moments.lua]" << std::endl;
        return 1;
    }
    try {
        std::ifstream score(argv[1]);
        const Song song = readSong(score);
        for (int i = 2; i < argc; ++i)
            std::filesystem::create_directories(std::filesystem::absolute(argv[i]).parent_path());
        if (argc > 3 && !(std::ofstream(argv[3]) << toLua(song)).flush()) {
            std::cerr << "Can't write " << argv[3] << std::endl;
            return 1;
        }
        if (!writeMp3(argv[2], mixSong(song))) {
            std::cerr << "Can't write " << argv[2] << std::endl;
            return 1;
        }
    } catch (const ScoreError& error) {
        std::cerr << argv[1] << ": " << error.what() << std::endl;
        return 1;
    }
}
