#pragma once

/// Reads a grid of values smoothly; behind its last column and row it begins anew. u and v count in whole grids, and
/// the first value lies at (0, 0).
float readPeriodicGrid(const float* values, int columns, int rows, float u, float v);
