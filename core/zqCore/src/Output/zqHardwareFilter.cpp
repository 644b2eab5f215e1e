#include "zqHardwareFilter.h"

#include "zqClamp.h"
#include "zqRendererOpenlase.h"
#include "zqSafeOutput.h"

#include <algorithm>
#include <cmath>

/// Output of a typical projector's three lasers at full drive, so that together they give white.
static constexpr float RedMaximum = 232 / 255.0f;
static constexpr float GreenMaximum = 252 / 255.0f;
static constexpr float BlueMaximum = 122 / 255.0f;

zqHardwareFilter::zqHardwareFilter(const zqScaleFilter* globalScale, QObject* parent)
    : QObject(parent)
    , m_shift({&m_scale, globalScale})
{
    m_colorCurve.enabled = true;
    m_colorCurve.red.maximum = RedMaximum;
    m_colorCurve.green.maximum = GreenMaximum;
    m_colorCurve.blue.maximum = BlueMaximum;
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

void zqHardwareFilter::processFrame(
    zqVertexFrame& frame, int frameModes, zqSafeOutput& device, zqHardwareFilter* limits)
{
    const bool hasGeometry = !(frameModes & zqRendererOpenlase::SkipGeometry);
    const bool hasColour = !(frameModes & zqRendererOpenlase::SkipColour);

    run(m_flip, frame, hasGeometry && (m_flip.x || m_flip.y));
    run(m_scale, frame, hasGeometry && m_scale.enabled());
    run(m_shift, frame, hasGeometry && !m_shift.isNull());
    run(m_ttl, frame, hasColour && m_ttl.enabled);
    run(m_colorCurve, frame, hasColour && m_colorCurve.enabled);
    run(m_color, frame, hasColour && m_color.enabled);
    run(m_keystone, frame, hasGeometry && !m_keystone.isNull());
    run(limits && limits->m_power.factor < m_power.factor ? limits->m_power : m_power, frame, hasColour);
    processSafety(frame, frameModes, device, limits);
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

void zqHardwareFilter::processSafety(
    zqVertexFrame& frame, int frameModes, zqSafeOutput& device, const zqHardwareFilter* limits)
{
    std::vector<const zqDeadzoneFilter*> zones{&m_deadzone};
    if (limits)
        zones.push_back(&limits->m_deadzone);

    keepInside(frame);
    for (const zqDeadzoneFilter* filter : zones)
        filter->process(frame);
    device.process(frame, frameModes, m_offset, zones);
}
