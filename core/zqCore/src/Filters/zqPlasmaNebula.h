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
    float get(float u, float v) const;

    float depthPhase = 0; ///< turns; its run brings the layers closer
    float scrollPhase = 0; ///< turns

private:
    std::vector<zqPlasmaField> m_layers;
    float m_drift = 0;
    float m_zoom = 0;
};
