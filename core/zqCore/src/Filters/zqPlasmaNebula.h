#pragma once

#include <vector>

/// A periodic grid filled by a random walk: clouds of 0 to 1.
class zqPlasmaField
{
public:
    void set(int width, int height, float amount, float steps);
    float get(float u, float v) const;

private:
    int m_width = 0;
    int m_height = 0;
    std::vector<float> m_cells;
};

/// Clouds in several layers that come closer and scroll by.
class zqPlasmaNebula
{
public:
    void set(int width, int height, float amount, float steps, int layers, float drift, float zoom);
    /// Both in turns; the run of the depth brings the layers closer.
    void moveTo(float depth, float scroll);
    float get(float u, float v) const;

private:
    struct Layer
    {
        zqPlasmaField field;
        float density = 0; ///< 0 for a layer that is too far or too near to be seen
        float scale = 1;
    };

    std::vector<Layer> m_layers;
    float m_drift = 0;
    float m_zoom = 0;
    float m_scroll = 0; ///< in heights of a field
};
