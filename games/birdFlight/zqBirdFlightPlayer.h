#pragma once

#include "zqRect.h"

/// The bird: how it flies, what it endures, and the power that it has for a while. It stays where it is across; the
/// pipes come to it.
class zqBirdFlightPlayer
{
public:
    static constexpr float X = -0.75f;
    static constexpr float Radius = 0.09f;
    static constexpr float TimeScale = 30.0f / 33; ///< of all that flies: speeds are made for steps of 33 ms

    enum Power
    {
        None,
        Invincibility,
        Jet, ///< flies lightly, and hovers while a key is held
        Widening, ///< of the gaps
        Laser,
        Sonar, ///< a wave for each pair of pipes that is passed
        Energy ///< at once
    };

    zqVec2 position() const { return {X, m_height}; }
    float rise() const { return m_rise; }
    float wingAngle() const;
    zqRect box() const;

    void step(bool flaps, bool isKeyHeld);

    /// 0 to 1.
    float energy() const;
    void refresh();
    /// Costs energy; false when there was none left.
    bool endure();

    Power power() const { return m_power; }
    /// How much of it is left, 1 to 0.
    float powerPart() const;
    void give(Power power);
    void losePower() { m_power = None; }

private:
    static constexpr int MostEnergy = 30;

    float m_height = 0;
    float m_rise = 0; ///< a step
    float m_wingPhase = 0;
    int m_hoverSteps = 0; ///< since a key is held with the jet
    int m_energy = MostEnergy;
    Power m_power = None;
    int m_powerSteps = 0; ///< left
    int m_powerDuration = 1; ///< steps
};
