#include "zqHardwareFilter.h"

#include "zqClamp.h"
#include "zqRendererOpenlase.h"
#include "zqSafeOutput.h"

#include <algorithm>
#include <array>
#include <cmath>

zqHardwareFilter::zqHardwareFilter(const zqScaleFilter* globalScale, QObject* parent)
    : QObject(parent)
    , m_shift({&m_scale, globalScale})
{
    m_colorCurve.enabled = true;
    m_colorCurve.red.maximum = RedMaximum / 255.0f;
    m_colorCurve.green.maximum = GreenMaximum / 255.0f;
    m_colorCurve.blue.maximum = BlueMaximum / 255.0f;
}

void zqHardwareFilter::setOffset(int points)
{
    m_offset = std::clamp(points, -zqSafeOutput::MaxColorOffset, zqSafeOutput::MaxColorOffset);
}

template <typename Filter> static void run(Filter& filter, zqVertexFrame& frame, bool isNeeded = true)
{
    if (!isNeeded)
        return;
    for (zqVertex& point : frame)
        filter.Filter::process(point);
}

/// An input that knows only on and off takes the rest of a dimmed channel for full light, or for none.
static void fillChannels(zqVertexFrame& frame)
{
    for (zqVertex& point : frame)
        point = {point.x(), point.y(), float(point.r() > 0), float(point.g() > 0), float(point.b() > 0)};
}

/// Whatever lies beyond the border is dark and waits on it; a non-number rests in the middle. Colours beyond
/// full would outlast the dimming that follows.
static void keepInside(zqVertexFrame& frame)
{
    for (zqVertex& point : frame) {
        if (std::abs(point.x()) <= 1 && std::abs(point.y()) <= 1) {
            point = {point.x(), point.y(), clamp01(point.r()), clamp01(point.g()), clamp01(point.b())};
            continue;
        }
        const auto inside = [](float v) {
            return std::isnan(v) ? 0 : std::clamp(v, -1.0f, 1.0f);
        };
        point = {inside(point.x()), inside(point.y())};
    }
}

/// Where many lines meet, or an effect presses a picture together, it would glare.
static void dimKnots(zqVertexFrame& frame)
{
    constexpr float HalfSpot = 0.015f; // laser units
    constexpr float MostLight = 0.07f; // in a spot, of the beam's time
    constexpr size_t ShortestFrame = 500; // points; a shorter one is but a part
    constexpr int Cells = int(2 / HalfSpot) + 3; // half a spot wide, with an empty one on each side

    std::array<float, Cells * Cells> light{};
    const auto cellOf = [&light](const zqVertex& point) {
        const auto index = [](float v) {
            return size_t((v + 1) / HalfSpot) + 1;
        };
        return &light[index(point.y()) * Cells + index(point.x())];
    };
    for (const zqVertex& point : frame)
        *cellOf(point) += std::max({point.r(), point.g(), point.b()});

    const float most = MostLight * float(std::max(frame.size(), ShortestFrame));
    for (zqVertex& point : frame) {
        // Of the four spots around a cell the brightest counts: a knot that moves doesn't flicker on its borders.
        float spot = 0;
        for (const int corner : {-Cells - 1, -Cells, -1, 0}) {
            const float* cell = cellOf(point) + corner;
            spot = std::max(spot, cell[0] + cell[1] + cell[Cells] + cell[Cells + 1]);
        }
        if (spot > most) {
            const float part = most / spot;
            point = {point.x(), point.y(), point.r() * part, point.g() * part, point.b() * part};
        }
    }
}

void zqHardwareFilter::processFrame(zqVertexFrame& frame, int frameModes, zqSafeOutput& device)
{
    const bool hasGeometry = !(frameModes & zqRendererOpenlase::SkipGeometry);
    const bool hasColour = !(frameModes & zqRendererOpenlase::SkipColour);

    run(m_flip, frame, hasGeometry && (m_flip.x || m_flip.y));
    run(m_scale, frame, hasGeometry && m_scale.enabled());
    run(m_shift, frame, hasGeometry && !m_shift.isNull());
    const bool isTtl = m_ttl.enabled;
    run(m_ttl, frame, isTtl);
    run(m_colorCurve, frame, hasColour && m_colorCurve.enabled);
    run(m_color, frame, hasColour && m_color.enabled);
    if (isTtl)
        fillChannels(frame);
    run(m_keystone, frame, hasGeometry && !m_keystone.isNull());
    keepInside(frame);
    if (!(frameModes & zqRendererOpenlase::SkipStillDimming))
        dimKnots(frame);
    run(m_power, frame, hasColour);
    guard(frame, frameModes, device, isTtl);
}

void zqHardwareFilter::processSafety(zqVertexFrame& frame, int frameModes, zqSafeOutput& device)
{
    const bool isTtl = m_ttl.enabled;
    run(m_ttl, frame, isTtl);
    keepInside(frame);
    guard(frame, frameModes, device, isTtl);
}

void zqHardwareFilter::guard(zqVertexFrame& frame, int frameModes, zqSafeOutput& device, bool isTtl) const
{
    m_deadzone.process(frame, isTtl);
    device.process(frame, frameModes, m_offset, &m_deadzone, isTtl);
}
