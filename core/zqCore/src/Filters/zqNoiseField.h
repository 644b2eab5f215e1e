#pragma once

#include <vector>

/// A small grid of values in [-1, 1] that drift by themselves, read smoothly.
class zqNoiseField
{
public:
    zqNoiseField() { set(10, 10, 1, false, 2); }
    zqNoiseField(int columns, int rows, float speed, bool smooth, float spread)
    {
        set(columns, rows, speed, smooth, spread);
    }

    /// Smooth cells swing like sines at rates up to `spread` times apart; others walk at random.
    void set(int columns, int rows, float speed, bool smooth, float spread);
    void update(float seconds);
    /// u and v from 0 to 1 over the grid.
    float get(float u, float v) const;

private:
    struct Cell
    {
        float value = 0;
        float phase = 0; ///< radians
        float rate = 0; ///< radians a second
    };

    int m_columns = 0;
    int m_rows = 0;
    float m_speed = 1;
    bool m_smooth = false;
    std::vector<Cell> m_cells;
};
