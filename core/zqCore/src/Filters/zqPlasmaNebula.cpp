#include "zqPlasmaNebula.h"

#include "zqClamp.h"
#include "zqFilterMath.h"
#include "zqMaths.h"
#include "zqPeriodicGrid.h"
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
        cell = clamp01(cell + (random->generate(0, 1) ? amount : -amount));
        x = (x + random->generate(-1, 1) + m_width) % m_width;
        y = (y + random->generate(-1, 1) + m_height) % m_height;
    }
}

float zqPlasmaField::get(float u, float v) const
{
    return readPeriodicGrid(m_cells.data(), m_width, m_height, u, v);
}

void zqPlasmaNebula::set(int width, int height, float amount, float steps, int layers, float drift, float zoom)
{
    constexpr float LeastVariation = 0.66f;
    constexpr float MostVariation = 1.5f;
    m_drift = drift;
    m_zoom = zoom;
    m_layers.resize(size_t(std::max(layers, 1)));
    for (Layer& layer : m_layers)
        layer.field.set(width, height, amount * randRange(LeastVariation, MostVariation),
            steps * randRange(LeastVariation, MostVariation));
    moveTo(0, 0);
}

void zqPlasmaNebula::moveTo(float depth, float scroll)
{
    m_scroll = m_drift * scroll;
    const auto count = float(m_layers.size());
    float place = 0.5f;
    for (Layer& layer : m_layers) {
        // A layer appears far away, is densest in the middle of its way and fades when it is near.
        const float nearness = cycle01(place++ / count + depth) - 0.5f;
        const float density = clamp01(1 - 4 * std::fabs(nearness));
        layer.scale = 1 - nearness * m_zoom;
        layer.density = density > 0.01f ? density * layer.scale * 4 / count : 0;
    }
}

float zqPlasmaNebula::get(float u, float v) const
{
    const float x = u - 0.5f;
    const float y = cycle01(v - m_scroll) - 0.5f;
    float sum = 0;
    for (const Layer& layer : m_layers)
        if (layer.density != 0)
            sum += layer.density * layer.field.get(x * layer.scale + 0.5f, y * layer.scale + 0.5f);
    return clamp01(sum);
}
