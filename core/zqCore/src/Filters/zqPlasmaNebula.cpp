#include "zqPlasmaNebula.h"

#include "zqClamp.h"
#include "zqFilterMath.h"
#include "zqMaths.h"
#include "zqRandomGenerator.h"

#include <algorithm>
#include <cmath>

using zqFilterMath::cycle01;

void zqPlasmaField::set(int width, int height, float amount, float steps)
{
    m_width = std::max(width, 1);
    m_height = std::max(height, 1);
    m_cells.assign(size_t(m_width * m_height), 0.f);

    auto* random = zqRandomGenerator::instance();
    int x = random->generate(0, m_width - 1);
    int y = random->generate(0, m_height - 1);
    for (int i = 0; i < int(steps); ++i) {
        float& cell = m_cells[size_t(y * m_width + x)];
        cell = clamp01(cell + amount);
        x = (x + random->generate(-1, 1) + m_width) % m_width;
        y = (y + random->generate(-1, 1) + m_height) % m_height;
    }
}

float zqPlasmaField::get(float u, float v) const
{
    const float x = cycle01(u) * float(m_width);
    const float y = cycle01(v) * float(m_height);
    const int column = int(x) % m_width;
    const int right = (column + 1) % m_width;
    const int row = int(y) % m_height;
    const auto alongRow = [&](int r) {
        const float* cells = &m_cells[size_t(r * m_width)];
        return cells[column] + (cells[right] - cells[column]) * (x - std::floor(x));
    };
    const float below = alongRow(row);
    return below + (alongRow((row + 1) % m_height) - below) * (y - std::floor(y));
}

void zqPlasmaNebula::set(int width, int height, float amount, float steps, int layers, float drift, float zoom)
{
    constexpr float LeastVariation = 0.66f;
    constexpr float MostVariation = 1.5f;
    m_drift = drift;
    m_zoom = zoom;
    depthPhase = scrollPhase = 0;
    m_layers.resize(size_t(std::max(layers, 1)));
    for (zqPlasmaField& layer : m_layers)
        layer.set(width, height, amount * randRange(LeastVariation, MostVariation),
            steps * randRange(LeastVariation, MostVariation));
}

float zqPlasmaNebula::get(float u, float v) const
{
    const auto count = float(m_layers.size());
    float sum = 0;
    for (size_t i = 0; i < m_layers.size(); ++i) {
        // A layer appears far away, is densest in the middle of its way and fades when it is near.
        const float depth = cycle01((float(i) + 0.5f) / count + depthPhase) - 0.5f;
        const float density = clamp01((1 - 2 * std::fabs(depth)) * 2 - 1);
        if (density <= 0.01f)
            continue;
        const float scale = 1 - depth * m_zoom;
        const float scrolled = cycle01(v - m_drift * scrollPhase);
        const float sample = m_layers[i].get((u - 0.5f) * scale + 0.5f, (scrolled - 0.5f) * scale + 0.5f);
        sum += density * sample * scale;
    }
    return count > 0 ? clamp01(sum * 4 / count) : 0;
}
