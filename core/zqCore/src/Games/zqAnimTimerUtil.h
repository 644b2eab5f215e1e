#pragma once

#include <vector>

/// A grid of one-shot timers, by animation and step family, for visualizers that move in steps.
class zqAnimTimerUtil
{
public:
    /// Makes a new grid, every timer available.
    void initWithAnimsAndStepFamilies(int anims, int families);
    /// Sets every duration to 0.1 s and nothing else.
    void reinit();
    void update(float seconds);

    /// A duration of 0 or less counts as 1 s.
    void startTimer(int anim, int family, float seconds);
    /// Whether the timer rests; false outside the grid.
    bool isAnimAvailable(int anim, int family) const;
    /// How far the timer has come, 0 to 1; 1 outside the grid.
    float gradientForAnimAndFamily(int anim, int family) const;

private:
    struct Cell
    {
        bool available = true;
        float elapsed = 0; ///< seconds
        float duration = 0; ///< seconds
        float progress = 0; ///< 0 to 1
    };
    Cell* find(int anim, int family);
    const Cell* find(int anim, int family) const;

    int m_anims = 0;
    int m_families = 0;
    std::vector<Cell> m_cells; ///< by animation, then family
};
