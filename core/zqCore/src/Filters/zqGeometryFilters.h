#pragma once

#include "zqFilter.h"
#include "zqFilterMath.h"
#include "zqShared.h"

#include <vector>

/// The plain geometry stages. Settings write their values on the main thread; what is derived from them belongs to
/// the thread that processes.

class zqScaleFilter : public zqFilter
{
    Q_OBJECT
public:
    using zqFilter::zqFilter;
    void process(zqVertex& point) override;

    void setEnabled(bool enabled) { m_enabled = enabled; }
    bool enabled() const { return m_enabled; }
    /// Kept within 0.1 and 1.
    void setXScale(float scale);
    void setYScale(float scale);
    float xScale() const { return m_x; }
    float yScale() const { return m_y; }

private:
    zqShared<bool> m_enabled = true;
    zqShared<float> m_x = 1;
    zqShared<float> m_y = 1;
};

/// Turns the picture clockwise.
class zqRotateFilter : public zqFilter
{
    Q_OBJECT
public:
    using zqFilter::zqFilter;
    void process(zqVertex& point) override;

    void setEnabled(bool enabled) { m_enabled = enabled; }
    bool enabled() const { return m_enabled; }

    zqShared<float> angle = 0; ///< degrees

private:
    zqShared<bool> m_enabled = true;
    zqFilterMath::Rotation m_turn;
};

class zqFlipFilter : public zqFilter
{
    Q_OBJECT
public:
    using zqFilter::zqFilter;
    void process(zqVertex& point) override;

    zqShared<bool> x = false;
    zqShared<bool> y = false;
};

/// Moves the picture within the room that the scale filters leave free.
class zqShiftFilter : public zqFilter
{
    Q_OBJECT
public:
    explicit zqShiftFilter(std::vector<const zqScaleFilter*> scales);
    void process(zqVertex& point) override;
    bool isNull() const { return x == 0 && y == 0; }

    zqShared<float> x = 0; ///< -1 to 1
    zqShared<float> y = 0;

private:
    std::vector<const zqScaleFilter*> m_scales;
};

/// Turns the flat picture in space.
class zq3dRotateFilter : public zqFilter
{
    Q_OBJECT
public:
    using zqFilter::zqFilter;
    void process(zqVertex& point) override;

    /// In half turns, about the vertical and the horizontal axis.
    void setX(float halfTurns);
    void setY(float halfTurns);
    /// Radians.
    float x() const { return m_x; }
    float y() const { return m_y; }

private:
    zqShared<float> m_x = 0;
    zqShared<float> m_y = 0;
    zqFilterMath::Rotation m_turnX;
    zqFilterMath::Rotation m_turnY;
};

/// Straightens a picture that is projected at a slant.
class zqKeystoneFilter : public zqFilter
{
    Q_OBJECT
public:
    using zqFilter::zqFilter;
    void process(zqVertex& point) override;

    /// -1 to 1 each; changes under 0.005 are ignored.
    void setPitch(float pitch);
    void setYaw(float yaw);
    bool isNull() const { return m_pitch == 0 && m_yaw == 0; }

private:
    void project(float& x, float& y) const;
    void update();

    zqShared<float> m_pitch = 0;
    zqShared<float> m_yaw = 0;
    zqFilterMath::Rotation m_turnPitch;
    zqFilterMath::Rotation m_turnYaw;
    float m_fit = 1; ///< scale that brings the tilted picture's corners back to the border
};
