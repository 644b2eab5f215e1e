#pragma once

#include "zqVertex.h"

#include <vector>

/// One rendered frame.
using zqVertexFrame = std::vector<zqVertex>;
