#include "FilterColorBeatPri.h"

static constexpr float BeatHeight = 4;

FilterColorBeatPri::FilterColorBeatPri(bool variantB)
    : m_isB(variantB)
{
    m_beat.rate = m_isB ? 8 : 3;
    m_beat.factor = m_isB ? 2 : 1;
}

void FilterColorBeatPri::onMusic(const zqMusic& music)
{
    const float strength = clamp01(music.energy() / 1.5f - 0.5f + 0.5f * music.volume);
    const float beat = m_beat.update(SecondsPerReading, BeatHeight * strength);
    m_purity = m_isB ? (1 - beat) * 1.75f + 0.75f : 1 + beat;
}

void FilterColorBeatPri::process(zqVertex& point)
{
    hear();
    zqFilterMath::ColorPurify(point.r(), point.g(), point.b(), m_purity);
}
