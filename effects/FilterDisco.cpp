#include "FilterDisco.h"

#include "zqFilterMath.h"
#include "zqHybridFlash.h"

static constexpr float DiscoLitFrom = 0.005f;

void FilterDisco::onMusic(const zqMusic& music)
{
    if (!music.flashes)
        return;
    const int tiles = int(m_colors.size());
    for (int i = 0; i < tiles; ++i)
        m_colors[i] = music.flashes->getColor(i, tiles, tiles);
}

void FilterDisco::process(zqVertex& point)
{
    hear();
    const float light = zqFilterMath::vertColorMax(point);
    if (light < DiscoLitFrom)
        return;
    const auto place = [](float v) {
        return (v > -0.33f) + (v > 0.33f);
    };
    const int color = m_colors[place(point.x()) + 3 * place(point.y())];
    if (color == 0)
        return;
    zqFilterMath::VertexColorSet(point, unsigned(color));
    zqFilterMath::VertexColorScale(point, light);
}
