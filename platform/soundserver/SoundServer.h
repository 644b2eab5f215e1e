#pragma once

#include <map>
#include <string>

struct SoundServerInput
{
    std::string description; ///< in words for people
    unsigned number = 0; ///< another one each time the input is plugged in
};

/// The sound server's inputs by their technical names. Empty without a server, or when it doesn't answer at once.
std::map<std::string, SoundServerInput> soundServerInputs();
