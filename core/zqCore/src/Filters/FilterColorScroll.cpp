#include "FilterColorScroll.h"

#include <algorithm>
#include <cmath>

using zqFilterMath::cycle01;

static constexpr float RainbowPerSecond = 1 / 6.0f;
static constexpr float StripeDrift = 0.15f; ///< bands a second between the beats
static constexpr float JumpSpeed = 10; ///< share of the way left, a second
static constexpr float HueDrift = 1 / 40.0f; ///< turns a second
static constexpr float SurpriseTurnsRound = 0.75f;
static constexpr float BandsFollow = 3; ///< share of the difference, a second
static constexpr zqColorMap ScrollCurtains{0xFF0050, 0xFF7800, 0x7800FF, 0x0050FF};

QString FilterColorScroll::name() const
{
    return m_kind == Curtain ? tr("Colorize Scroll C")
        : m_kind == Stripes  ? tr("Colorize Scroll B")
                             : tr("Colorize Scroll A");
}

void FilterColorScroll::advance(float seconds, const zqMusic& music, bool onBeat)
{
    float speed = RainbowPerSecond;
    if (m_kind == Stripes) {
        if (onBeat)
            m_jump += 0.5f; // the two colours change places
        const float step = m_jump * std::min(JumpSpeed * seconds, 1.0f);
        m_jump -= step;
        m_scroll += step;
        speed = StripeDrift;
        m_hue = cycle01(m_hue + HueDrift * seconds);
    } else if (m_kind == Curtain) {
        if (onBeat && music.surprise > SurpriseTurnsRound)
            m_direction = -m_direction;
        speed = m_direction * beatRate(30);
        m_bands += (1 + 2 * music.bass - m_bands) * BandsFollow * seconds;
    }
    m_scroll = cycle01(m_scroll + speed * seconds);
}

void FilterColorScroll::paint(zqVertex& point, float light)
{
    if (m_kind == Stripes)
        setColor(point, stripe(cycle01(point.x() + 0.6f * point.y() - m_scroll)) * light);
    else if (m_kind == Curtain)
        setColor(point, ScrollCurtains.around(m_bands * std::fabs(point.y()) - m_scroll) * light);
    else
        setColor(point, hsv(0.4f * point.x() - m_scroll, 1, light));
}

/// Half a band in each colour, the edge between them white.
zqRgb FilterColorScroll::stripe(float place) const
{
    constexpr float Seam = 0.05f;
    if (cycle01(2 * place) < 2 * Seam)
        return {1, 1, 1};
    return hsv(place < 0.5f ? m_hue : m_hue + 0.42f, 1, 1);
}
