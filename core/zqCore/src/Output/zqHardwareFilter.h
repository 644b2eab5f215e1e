#pragma once

#include "zqColorFilters.h"
#include "zqDeadzoneFilter.h"
#include "zqGeometryFilters.h"
#include "zqVertexFrame.h"

#include <atomic>

class zqSafeOutput;

/// The correction chain of one place: geometry, colour, keystone, border, glaring spots, power, dead zones. What must
/// stay apart for each device lies in its zqSafeOutput.
class zqHardwareFilter : public QObject
{
    Q_OBJECT
public:
    /// What a typical projector's three lasers get at full drive, of 255, so that together they give white.
    static constexpr int RedMaximum = 232;
    static constexpr int GreenMaximum = 252;
    static constexpr int BlueMaximum = 122;

    /// globalScale is the scale filter of the whole frame; the shift depends on it too.
    explicit zqHardwareFilter(const zqScaleFilter* globalScale, QObject* parent = nullptr);

    zqFlipFilter* flipFilter() { return &m_flip; }
    zqScaleFilter* scaleFilter() { return &m_scale; }
    zqShiftFilter* shiftFilter() { return &m_shift; }
    zqTtlFilter* ttlFilter() { return &m_ttl; }
    zqColorCurveFilter* baseColorCurveFilter() { return &m_colorCurve; }
    zqColorFilter* colorFilter() { return &m_color; }
    zqPowerFilter* powerFilter() { return &m_power; }
    zqDeadzoneFilter* deadzone() { return &m_deadzone; }

    /// -1 to 1 each.
    void setKeystoneX(float pitch) { m_keystone.setPitch(pitch); }
    void setKeystoneY(float yaw) { m_keystone.setYaw(yaw); }
    /// Colours come this many points later (-9 to 9) than their positions.
    void setOffset(int points);
    int offset() const { return m_offset; }

    /// Corrects a whole frame for one device. frameModes are zqRendererOpenlase::FrameMode bits.
    void processFrame(zqVertexFrame& frame, int frameModes, zqSafeOutput& device);
    /// Border, dead zones and safety only, for points that content places by itself.
    void processSafety(zqVertexFrame& frame, int frameModes, zqSafeOutput& device);

private:
    void guard(zqVertexFrame& frame, int frameModes, zqSafeOutput& device, bool isTtl) const;

    zqFlipFilter m_flip;
    zqScaleFilter m_scale;
    zqShiftFilter m_shift;
    zqTtlFilter m_ttl;
    zqColorCurveFilter m_colorCurve;
    zqColorFilter m_color;
    zqKeystoneFilter m_keystone;
    zqPowerFilter m_power;
    zqDeadzoneFilter m_deadzone;
    std::atomic<int> m_offset{4};
};
