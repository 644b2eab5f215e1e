#pragma once

#include "SoundFont.h"

/// A bright ensemble: five saw waves that drift against each other.
std::vector<Sample> ensembleTones();
/// A struck tone whose overtones flash by from high to low, then ring.
std::vector<Sample> laserTones();
