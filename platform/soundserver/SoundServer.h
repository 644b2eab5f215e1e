#pragma once

#include <map>
#include <string>

/// What the sound server calls its inputs, in words for people, by their technical names. Empty without a server, or
/// when it doesn't answer at once.
std::map<std::string, std::string> soundInputDescriptions();
