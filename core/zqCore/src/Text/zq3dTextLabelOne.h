#pragma once

#include "zqTextLabel.h"

/// A text in perspective that sways about its upright axis, or turns right round, with the same words on its back.
/// Until it is given a position it stands in the middle; a text wider than the picture runs through it.
class zq3dTextLabelOne : public zqTextLabel
{
    Q_OBJECT
public:
    zq3dTextLabelOne(const QString& text, float fontSize);

    void setPosition(const zqVec2& position) override;
    /// 1 is the normal speed, 0 stands still.
    void setSpeedCoeff(float factor) { m_speed = factor; }
    void setModeRotate(bool rotate) { m_isRotating = rotate; }

    /// One frame; the motion follows the time that the last one took.
    void innerDraw(zqRendererOpenlase* renderer);

private:
    void advance(float seconds);

    float m_speed = 1;
    bool m_isRotating = false;
    bool m_isPlaced = false;
    float m_phase = 0; ///< radians of one sway or turn
    float m_run = 0; ///< distance that a wide text has run, united units
};
