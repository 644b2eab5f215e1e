#pragma once

#include "zqTextLabel.h"

/// A text in perspective that sways about its upright axis, or turns right round.
class zq3dTextLabelOne : public zqTextLabel
{
    Q_OBJECT
public:
    zq3dTextLabelOne(const QString& text, float fontSize);

    /// 1 is the normal speed, 0 stands still.
    void setSpeedCoeff(float factor) { m_speed = factor; }
    void setModeRotate(bool rotate) { m_isRotating = rotate; }

    void innerDraw(zqRendererOpenlase* renderer);

private:
    float m_speed = 1;
    bool m_isRotating = false;
    float m_phase = 0; ///< radians of one sway or turn
};
