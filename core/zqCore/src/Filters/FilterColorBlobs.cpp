#include "FilterColorBlobs.h"

#include "zqClamp.h"
#include "zqMaths.h"

#include <algorithm>
#include <cmath>

static constexpr float Period = 60; ///< seconds; every ring turns a whole number of times in it
static constexpr float FadingPerSecond = 1.5f; ///< of a light's size after a hit
static constexpr float RestingSize = 0.25f;
static constexpr std::array<zqRgb, 3> Primaries = {{{1, 0, 0}, {0, 1, 0}, {0, 0, 1}}};

FilterColorBlobs::FilterColorBlobs(int kind)
    : m_kind(kind == 0  ? Soft
            : kind == 1 ? Cells
                        : Reactive)
    , m_count(m_kind == Soft    ? 3
              : m_kind == Cells ? 7
                                : 5)
{
}

QString FilterColorBlobs::name() const
{
    return m_kind == Soft ? tr("Color Blobs A") : m_kind == Cells ? tr("Color Blobs B") : tr("Color Blobs C");
}

void FilterColorBlobs::advance(float seconds, const zqMusic& music, bool)
{
    m_time = std::fmod(m_time + seconds, Period);
    const float turn = m_time / Period * zqMaths::TwoPi;
    const float bands[] = {music.reactor1.output, music.reactor2.output, music.reactor3.output, music.reactor4.output,
        music.reactor5.output};
    for (int i = 0; i < m_count; ++i) {
        Blob& blob = m_blobs[i];
        const float angle = turn * float(i % 2 ? -4 : 5) + float(i) / float(m_count) * zqMaths::TwoPi;
        const float radius = 0.55f + 0.3f * std::sin(turn * float(7 + i) + float(i));
        blob.x = radius * std::cos(angle);
        blob.y = radius * std::sin(angle);
        if (m_kind == Reactive)
            blob.size = std::max(RestingSize + bands[i], blob.size - FadingPerSecond * seconds);
    }
}

void FilterColorBlobs::paint(zqVertex& point, float light)
{
    const zqRgb color = m_kind == Cells ? cell(point.x(), point.y()) : blend(point.x(), point.y());
    setColor(point, (m_kind == Reactive ? throughPalette(color) : color) * light);
}

/// The lights add up, brought to full brightness.
zqRgb FilterColorBlobs::blend(float x, float y) const
{
    zqRgb sum;
    for (int i = 0; i < m_count; ++i) {
        const Blob& blob = m_blobs[i];
        const float dx = (x - blob.x) / blob.size;
        const float dy = (y - blob.y) / blob.size;
        const float falloff = 1 / (0.1f + dx * dx + dy * dy);
        sum = sum + Primaries[i % 3] * (falloff * falloff);
    }
    return sum * (1 / sum.strongest());
}

/// The nearest light rules, the dark border lies where the next one is as near.
zqRgb FilterColorBlobs::cell(float x, float y) const
{
    int nearest = 0;
    float first = 100;
    float second = 100;
    for (int i = 0; i < m_count; ++i) {
        const float dx = x - m_blobs[i].x;
        const float dy = y - m_blobs[i].y;
        const float distance = dx * dx + dy * dy;
        if (distance < first) {
            second = first;
            first = distance;
            nearest = i;
        } else {
            second = std::min(second, distance);
        }
    }
    const float border = clamp01((second - first) * 5 + 0.1f);
    return hsv(float(nearest) / float(m_count), clamp01(first * 30), border);
}
