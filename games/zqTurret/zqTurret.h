#pragma once

#include "zqVec2.h"

#include <vector>

class zqRendererOpenlase;

/// A cannon that turns in the middle of the picture.
class zqTurret
{
public:
    /// A step of the rules; `way` runs from -1, counter-clockwise, to 1. It gathers way, so that a tap aims finely.
    void turn(float way);
    /// `ahead` of the next step.
    float angle(float ahead = 0) const { return m_angle + m_speed * ahead; }
    zqVec2 muzzle() const;
    void draw(zqRendererOpenlase* renderer, float ahead, unsigned color) const;

private:
    float m_angle = 1.5707963f; ///< radians
    float m_speed = 0; ///< a step
};

/// Squads that come in from all sides, larger and sooner with time.
class zqRaid
{
public:
    /// A step of the rules; returns the angles at which somebody comes in now.
    std::vector<float> advance();
    /// Squads take turns at riding round: 1 counter-clockwise, -1 clockwise.
    float way() const { return m_squads % 2 ? 1 : -1; }
    /// How much faster than at first they come, so that every match ends.
    float pace() const { return 1 + 0.01f * float(m_squads); }
    /// How far the edge of the picture is away at an angle.
    static float edge(float angle);

private:
    int m_squads = 0; ///< so far
    int m_wait = 0; ///< steps until the next one
};
