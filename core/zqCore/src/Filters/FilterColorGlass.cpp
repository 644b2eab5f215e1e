#include "FilterColorGlass.h"

#include "zqClamp.h"
#include "zqFilterMath.h"
#include "zqMaths.h"

#include <algorithm>
#include <cmath>

using zqFilterMath::cycle01;
using zqFilterMath::rand01;

static constexpr zqRgb WindowColors[] = {zqRgb(0xFF0A28), zqRgb(0x0032FF), zqRgb(0x00C850), zqRgb(0xFFA000),
    zqRgb(0x9600FF), zqRgb(0x00C8FF), zqRgb(0xFFF0B4)};
static constexpr float GlassDriftPerSecond = 0.02f;
static constexpr float Notch = 1 / 18.0f; ///< turns a beat
static constexpr float NotchSpeed = 9; ///< share of the way left, a second
static constexpr float LeadWidth = 0.03f; ///< laser units
static constexpr float Outside = 1.42f; ///< radius of the corners

FilterColorGlass::FilterColorGlass(bool mosaic)
    : m_isMosaic(mosaic)
{
    const std::vector<int> panesOfRings = mosaic ? std::vector<int>{4, 9, 13, 17, 21} : std::vector<int>{9};
    for (const int panes : panesOfRings)
        m_rings.push_back(cutRing(panes));
    relay(1);
}

/// Uneven pieces of a ring, none narrower than two fifths of an even one.
FilterColorGlass::Ring FilterColorGlass::cutRing(int panes)
{
    Ring ring(static_cast<size_t>(panes));
    for (int i = 0; i + 1 < panes; ++i)
        ring[size_t(i)].end = (float(i) + 0.7f + 0.6f * rand01()) / float(panes);
    return ring;
}

zqRgb FilterColorGlass::drawColor() const
{
    if (m_isMosaic)
        return hsv(rand01(), 0.7f + 0.3f * rand01(), 0.5f + 0.5f * rand01());
    return WindowColors[int(rand01() * std::size(WindowColors))];
}

void FilterColorGlass::relay(float share)
{
    for (Ring& ring : m_rings) {
        for (Pane& pane : ring) {
            if (rand01() < share)
                pane.color = drawColor();
        }
    }
}

void FilterColorGlass::advance(float seconds, const zqMusic& music, bool onBeat)
{
    if (onBeat) {
        m_notches += Notch;
        relay(0.15f + 0.3f * music.volume);
    }
    const float step = m_notches * std::min(NotchSpeed * seconds, 1.0f);
    m_notches -= step;
    m_turn = cycle01(m_turn + step + GlassDriftPerSecond * seconds);
}

void FilterColorGlass::paint(zqVertex& point, float light)
{
    const float radius = zqMaths::hypothenuse(point.x(), point.y());
    const auto number = std::min(size_t(clamp01(radius / Outside) * float(m_rings.size())), m_rings.size() - 1);
    const Ring& ring = m_rings[number];
    const float turns = std::atan2(point.y(), point.x()) / zqMaths::TwoPi;
    const float place = cycle01(turns + (number % 2 ? -m_turn : m_turn));

    size_t pane = 0;
    while (pane + 1 < ring.size() && place >= ring[pane].end)
        ++pane;
    if (m_isMosaic) {
        setColor(point, ring[pane].color * light);
        return;
    }
    const float start = pane > 0 ? ring[pane - 1].end : 0;
    const float toLead = std::min(place - start, ring[pane].end - place) * zqMaths::TwoPi * radius;
    const float shine = toLead < LeadWidth ? 0.06f : 0.6f + 0.4f * clamp01(radius);
    setColor(point, ring[pane].color * (shine * light));
}
