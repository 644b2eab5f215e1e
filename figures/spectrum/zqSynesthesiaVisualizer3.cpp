#include "zqSynesthesiaVisualizer3.h"

#include "zqMaths.h"
#include "zqSoundData.h"

#include <algorithm>
#include <cmath>

static constexpr int Slices = 26; ///< of the spectrum
/// The lower one of the two slices that push a radius.
static constexpr std::array<int, 12> SliceOfRadius = {1, 19, 21, 7, 9, 11, 13, 15, 17, 3, 5, 23};
static constexpr float SynesthesiaFreshness = 0.9f; ///< share of the newest sound block in a radius
static constexpr int Corners = 24;
/// By outline: in silence all light would stand in the middle.
static constexpr std::array<float, 3> SmallestRadius = {0.12f, 0.19f, 0.26f};
static constexpr float IdleBreath = 0.3f;

zqSynesthesiaVisualizer3::zqSynesthesiaVisualizer3()
{
    m_fps = 45;
    setPixelShader(&m_wheel);
}

void zqSynesthesiaVisualizer3::onUpdate(zqSoundData* sound, float)
{
    for (size_t i = 0; i < m_levels.size(); ++i) {
        const int slice = SliceOfRadius[i];
        const float level = (sound->powerAt(slice, Slices) + sound->powerAt(slice + 1, Slices)) / 2;
        m_levels[i] += SynesthesiaFreshness * (level - m_levels[i]);
    }
}

void zqSynesthesiaVisualizer3::draw()
{
    turn(m_breath);
    for (int outline = 0; outline < Outlines; ++outline)
        drawLine(Corners, [&](float way) {
            // Each begins elsewhere: the beam leaves a spot where an outline closes.
            const int corner = (int(std::lround(way * Corners)) + outline * Corners / Outlines) % Corners;
            const int eighth = corner / 3;
            const float angle = float(eighth) * zqMaths::Pi / 4 + float(corner % 3) * zqMaths::Pi / 16;
            const float radius = radiusAt(outline, corner);
            return Vertex{{radius * std::cos(angle), radius * std::sin(angle), 0}, 0xFFFFFF};
        });
}

/// The levels go 0 1 2 3 2 1 and so on round the middle.
float zqSynesthesiaVisualizer3::radiusAt(int outline, int corner) const
{
    const int step = corner % 6;
    const int i = step > 3 ? 6 - step : step;
    const float breath = 0.5f + 0.5f * std::sin(m_breath.value + zqMaths::Pi * float(i + outline));
    return std::min(1.0f,
        std::max(SmallestRadius[outline], m_levels[size_t(outline * RadiiOfOutline + i)])
            + idle() * IdleBreath * breath);
}
