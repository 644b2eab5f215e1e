#include "zqStreamVisualizer.h"

#include "zqClamp.h"
#include "zqColorUtil.h"
#include "zqMaths.h"
#include "zqMusic.h"

#include <algorithm>
#include <cmath>

static constexpr float StormAmount = 0.09f; ///< laser units
static constexpr float DimmestLight = 0.35f;
static constexpr float Size = 0.85f;

zqStreamVisualizer::zqStreamVisualizer()
{
    m_is3d = true;
    m_fps = 46;
    m_scan.cornerDwell = 0;
    m_scan.isOrdered = false;
    for (auto& ribbon : m_ribbons)
        ribbon.fill({});
}

void zqStreamVisualizer::onUpdate(zqSoundData*, float seconds)
{
    flipSwitches();
    const std::array<const zqMusic::Reactor*, Ribbons> reactors{
        &m_music.reactor1, &m_music.reactor2, &m_music.reactor3, &m_music.reactor4};
    for (int i = 0; i < Ribbons; ++i) {
        const float tempo = reactors[Ribbons - 1 - i]->beats;
        m_ribbons[i].push(
            {std::sin(zqMaths::TwoPi * reactors[i]->spin), clampf(30 * tempo, 0.25f, 2) / 60, reactors[i]->stat});
    }

    m_push += 0.25f * (m_music.tempo117.pulse - m_push);
    m_calm.update(seconds);
    const float gust = seconds * std::pow(m_music.tempo40.phasePulse, 3.0f);
    m_stormAlong.update(gust);
    m_stormAside.update(gust);
}

void zqStreamVisualizer::flipSwitches()
{
    const auto& style = m_music.styles;
    const float signal
        = (m_music.reactor1.signal + m_music.reactor2.signal + m_music.reactor3.signal + m_music.reactor4.signal) / 4;
    const float beat = (m_music.tempo117.bestPhase + m_music.tempo40.bestPhase) / 2;
    const float rhythm = zqColorUtil::lerpF(signal, beat, 0.33f);
    const float tempo = m_music.reactor1.beats;
    m_hues.update(rhythm, tempo / 2, 0.56f, 0.82f, 0.93f, style[6] < 0.5f);
    m_lights.update(signal, tempo, 0.56f, 0.86f, 0.95f, style[1] > 0.25f);
    m_storm.update(rhythm, tempo / 2, 0.83f, 0.97f, 1.11f, style[2] > 0.25f);
    m_wideHead.update(rhythm, tempo / 8, 0.87f, 0.98f, 1.11f, style[0] > 0.25f);
    m_hueOfStyle = 0.6f * style[3];
    m_calmAmount = (1.33f - style[6]) * 0.069f;
}

void zqStreamVisualizer::draw()
{
    drift(m_sway);
    for (int i = 0; i < Ribbons; ++i)
        drawRibbon(i);
}

void zqStreamVisualizer::drawRibbon(int ribbon)
{
    const zqTrail<Record, Blocks>& records = m_ribbons[ribbon];
    m_renderer->begin(OL_LINESTRIP);
    float place = -1; // along the ribbon
    for (int age = 0; age < Blocks && place <= 1; ++age) {
        const Record& record = records[age];
        const float headWidth = m_wideHead.smooth(clamp01((place + 1) / 2), 1);
        const float width = 0.9f * (1 - (1 - headWidth) * (1 - headWidth));
        const zqVec2 point = bent({place, width * record.swing}) * Size;
        const float light = std::min(1.0f, 1 - place) * clamp01(float(Blocks - age) / 55);
        // It hangs: what lies along the ribbon points down.
        m_renderer->vertex3(point.y, -point.x, 0, colorAt(ribbon, record.level, light));
        place += record.length;
    }
    m_renderer->end();
}

zqVec2 zqStreamVisualizer::bent(const zqVec2& point) const
{
    const auto wave = [](float turns) {
        return 0.125f * std::cos(zqMaths::TwoPi * turns);
    };
    const float u = (point.x + 1) / 2;
    const float v = (point.y + 1) / 2;
    const float x = point.x + m_storm.smooth(0, StormAmount * m_stormAlong.get(u, v));
    const float y = point.y + m_storm.smooth(m_calmAmount * m_calm.get(u, v), StormAmount * m_stormAside.get(u, v));
    return {x + m_push * wave(x - m_music.tempo40.phase + 0.75f),
        y + wave(m_music.tempo20.phase + x + 0.25f + m_sway.value / zqMaths::TwoPi)};
}

unsigned zqStreamVisualizer::colorAt(int ribbon, float level, float light) const
{
    const float hue
        = level / m_hues.smooth(5, 3) + (float(ribbon) + 0.5f) / Ribbons / m_hues.smooth(2, 4) + 0.13f + m_hueOfStyle;
    const float value = m_lights.smooth(std::max(DimmestLight, clamp01(2 * level)), 1);
    return zqColorUtil::colorHSV(
        360 * (hue - std::floor(hue)), m_lights.smooth(1 - clamp01(level), 1), clamp01(value * light));
}
