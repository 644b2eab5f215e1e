#pragma once

#include "Stereo.h"

#include <string>

/// Writes an MP3 whose header says what to skip, so that players begin with the first sample. False when it can't.
bool writeMp3(const std::string& path, const Stereo& sound);
