#pragma once

#include <vector>

class zqVisualizer;

/// Makes each visualizer of the visualizers page, once.
std::vector<zqVisualizer*> createVisualizers();
