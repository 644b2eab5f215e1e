#pragma once

#include <array>

class zqRendererOpenlase;

/// The last 12 seconds of a value, drawn as a line by the laser; for looking at an analyser while it is tuned.
class zqLineGraph
{
public:
    /// The name must outlive the graph.
    explicit zqLineGraph(const char* name);

    void add(float x);
    void draw(zqRendererOpenlase* renderer);

    const char* name;
    bool visible = false;
    unsigned color; ///< 0xRRGGBB, a random hue
    float zoom = 0; ///< 0 shows an eighth of the history, 1 all of it

private:
    std::array<float, 719> m_values{};
    int m_newest = 0;
};
