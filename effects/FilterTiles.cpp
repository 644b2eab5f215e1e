#include "FilterTiles.h"

#include "zqRandomGenerator.h"

#include <algorithm>
#include <cmath>

static constexpr float TilesBpmC = 75;
static constexpr float BpmD = 115;
static constexpr float BeatsPerRipple = 32;
static constexpr float BpmE = 8;
static constexpr float TilesStrongRhythm = 0.5f;

static constexpr float WaveStart = 0.025f;
static constexpr float WaveMiddle = 0.5f;
static constexpr float StrongWave = 0.75f;

/// Treble, bass, volume and what stands out, 0 to 1; a third in silence.
static float loudness(const zqMusic& music)
{
    constexpr float Outstanding = 0.75f;
    return clamp01((music.mids + music.volume) / 2 + music.energy() / 0.75f + (music.surprise > Outstanding ? 0.25f : 0)
        + (music.fresh > Outstanding ? 0.25f : 0));
}

/// The column or row of a coordinate; what lies beyond the square belongs to the tiles at its edge.
static int tileAt(float coordinate, int tilesPerSide)
{
    return std::min(int(clamp01((coordinate + 1) / 2) * float(tilesPerSide)), tilesPerSide - 1);
}

void FilterTiles::apply(zqVertex& point)
{
    const int column = tileAt(point.x(), m_tilesPerSide);
    const int row = tileAt(point.y(), m_tilesPerSide);
    const Look look = lookAt(column, row, point);
    if (look.light < 1)
        zqFilterMath::VertexColorScale(point, look.light);
    if (look.shrinking <= 0)
        return;

    const auto size = float(m_tilesPerSide);
    const float middleX = float(2 * column + 1) / size - 1;
    const float middleY = float(2 * row + 1) / size - 1;
    const float x = point.x() - middleX;
    const float y = point.y() - middleY;
    // The inner part draws together to half of the way; the rim around it goes dark.
    const float reach = size * std::max(std::fabs(x), std::fabs(y));
    const float beyond = reach - clamp01(1 - look.shrinking);
    const float scale = clamp01(1 - look.shrinking / 2 + std::max(beyond, 0.f));
    point.x() = middleX + x * scale;
    point.y() = middleY + y * scale;
    if (beyond > 0)
        point.clearColor();
}

FilterTiles::Look FilterTiles::appearing(float progress)
{
    return {0, std::sqrt(clamp01(progress))};
}

FilterTiles1::FilterTiles1()
    : FilterTiles(2)
{
    m_pulse.cycleModulo = 4;
}

void FilterTiles1::advance(float seconds, const zqMusic&)
{
    m_pulse.update(seconds);
}

FilterTiles::Look FilterTiles1::lookAt(int column, int row, const zqVertex&) const
{
    static constexpr int Order[] = {0, 1, 3, 2}; // round the middle
    switch ((m_pulse.cycleCount + Order[2 * row + column]) % 4) {
    case 0:
        return appearing(2 * m_pulse.phase);
    case 1:
        return {};
    case 2: {
        const float shrinking = clamp01(2 * m_pulse.phase - 1);
        return {shrinking, std::sqrt(clamp01(1 - 2 * shrinking))};
    }
    default:
        return gone();
    }
}

FilterTiles2::FilterTiles2()
    : FilterTiles(3)
{
    m_pulse.cycleModulo = 4;
    m_pulse.wrapLimit = 2;
}

void FilterTiles2::advance(float seconds, const zqMusic& music)
{
    m_pulse.wrapAtOne = music.rhythm > TilesStrongRhythm;
    m_pulse.update(seconds);
}

FilterTiles::Look FilterTiles2::lookAt(int column, int row, const zqVertex&) const
{
    static constexpr int Order[] = {0, 1, 0, 2, 3, 2, 0, 1, 0};
    const float phase = clamp01(m_pulse.phase);
    switch ((m_pulse.cycleCount + Order[3 * row + column]) % 4) {
    case 0:
        return appearing(phase);
    case 3:
        return {phase, std::sqrt(clamp01(2 - 2 * phase))};
    default:
        return {};
    }
}

FilterTiles3::FilterTiles3()
    : FilterTiles(4)
{
}

void FilterTiles3::advance(float seconds, const zqMusic& music)
{
    for (Tile& tile : m_tiles) {
        const bool rests = tile.cycleCount == 0;
        tile.wrapAtOne = !rests;
        if (rests)
            tile.phase = 1; // so that a start takes effect at once
    }
    const float level = loudness(music);
    if (m_tick.update(seconds, level))
        startSomeTiles(level);
    for (Tile& tile : m_tiles)
        tile.update(seconds);
}

void FilterTiles3::startSomeTiles(float loudness)
{
    const float rate = beatRate(TilesBpmC);
    for (int left = int(clamp01(0.75f * loudness + 0.35f) * 5); left > 0; --left) {
        Tile& tile = m_tiles[size_t(zqRandomGenerator::instance()->generate(0, 15))];
        tile.wrapAtOne = true;
        tile.rate = rate;
    }
}

FilterTiles::Look FilterTiles3::lookAt(int column, int row, const zqVertex&) const
{
    const Tile& tile = m_tiles[size_t(4 * row + column)];
    switch (tile.cycleCount) {
    case 1:
        return {tile.phase, std::sqrt(clamp01(1 - tile.phase))};
    case 2:
        return gone();
    case 3:
        return appearing(tile.phase);
    default:
        return {};
    }
}

FilterTiles4::FilterTiles4()
    : FilterTiles(5)
{
}

void FilterTiles4::advance(float seconds, const zqMusic&)
{
    m_pulse.rate = beatRate(BpmD) / BeatsPerRipple;
    m_pulse.update(seconds);
    m_offset = 2 * zqFilterMath::cosine01(2 * m_pulse.phase);
}

FilterTiles::Look FilterTiles4::lookAt(int column, int row, const zqVertex&) const
{
    const float u = (float(column) + 0.5f) / 5;
    const float v = (float(row) + 0.5f) / 5;
    const float ripple = zqFilterMath::rippleEffect(u, v, 0.75f, m_offset, 2.6f, 3 * m_pulse.phase);
    const float shrinking = clamp01(2 * ripple * ripple - 1);
    return {shrinking, std::sqrt(clamp01(1.5f - 2 * shrinking))};
}

FilterTiles5::FilterTiles5()
    : FilterTiles(5)
{
    m_wave.wrapAtOne = false;
}

void FilterTiles5::advance(float seconds, const zqMusic& music)
{
    const float level = loudness(music);
    const bool isBusy = m_wave.phase > 0 && m_wave.phase < WaveMiddle;
    if (m_tick.update(seconds, isBusy ? 0 : level)) {
        m_wave.phase = WaveStart;
        m_wave.rate = beatRate(BpmE);
        m_isStrong = !m_isStrong || level > StrongWave;
    }
    if (m_wave.phase > 0)
        m_wave.update(seconds);
}

/// The ring in which the tiles shrink runs outwards.
FilterTiles::Look FilterTiles5::lookAt(int, int, const zqVertex& point) const
{
    const float distance = std::hypot(point.x(), point.y());
    const float passed = clamp01((2 * m_wave.phase - 0.5f * distance) * 2.5f);
    const float wholeness = zqFilterMath::cosine01(passed);
    const float shrinking = 1 - wholeness * wholeness;
    return {m_isStrong ? shrinking : shrinking / 2, 1};
}
