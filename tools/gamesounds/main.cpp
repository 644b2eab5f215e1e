#include "SoundScore.h"

#include <filesystem>
#include <fstream>
#include <iostream>

/// makesounds folder scores...: writes every sound of the scores below the folder.
int main(int argc, char** argv)
{
    for (int i = 2; i < argc; ++i) {
        std::ifstream score(argv[i]);
        try {
            for (const GameSound& sound : playScore(score)) {
                const auto path = std::filesystem::path(argv[1]) / (sound.name + ".wav");
                std::filesystem::create_directories(path.parent_path());
                const std::string bytes = toWav(sound);
                if (!std::ofstream(path, std::ios::binary).write(bytes.data(), std::streamsize(bytes.size()))) {
                    std::cerr << "Can't write " << path << std::endl;
                    return 1;
                }
            }
        } catch (const ScoreError& error) {
            std::cerr << argv[i] << ": " << error.what() << std::endl;
            return 1;
        }
    }
}
