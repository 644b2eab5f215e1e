#pragma once

#include <vector>

class zqClockVisualizer;

/// Makes each clock of the page Clock, once.
std::vector<zqClockVisualizer*> createClocks();
