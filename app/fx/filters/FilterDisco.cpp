#include "FilterDisco.h"

#include "zqFilterMath.h"
#include "zqHybridFlash.h"
#include "zqMusicManager.h"

static constexpr float LitFrom = 0.005f;
static constexpr int TilesA = 9;
static constexpr int TilesB = 16;
static constexpr int MostLitB = 12;

void FilterDisco::onMusic(const zqMusic&)
{
    const zqMusicManager* manager = musicManager();
    if (!manager)
        return;
    const int tiles = m_isB ? TilesB : TilesA;
    for (int i = 0; i < tiles; ++i)
        m_colors[i] = manager->m_hybridFlash->getColor(i, tiles, m_isB ? MostLitB : TilesA);
}

void FilterDisco::process(zqVertex& point)
{
    hear();
    const float light = zqFilterMath::vertColorMax(point);
    if (light < LitFrom)
        return;
    const auto place = [this](float v) {
        return m_isB ? (v > -0.5f) + (v > 0) + (v > 0.5f) : (v > -0.33f) + (v > 0.33f);
    };
    const int color = m_colors[place(point.x()) + (m_isB ? 4 : 3) * place(point.y())];
    if (!m_isB && color == 0)
        return;
    zqFilterMath::VertexColorSet(point, unsigned(color));
    zqFilterMath::VertexColorScale(point, light);
}
