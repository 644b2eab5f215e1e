#pragma once

#include "zqFigure.h"

#include <array>

/// A ball of dark glass in which bolts writhe from its core to the rim. On a strong beat they all strike at one spot.
class zqPlasmaBallVisualizer : public zqFigure
{
public:
    zqPlasmaBallVisualizer();

    QString visualizerName() const override { return "Plasma Ball"; }
    void onUpdate(zqSoundData* sound, float seconds) override;
    void draw() override;

private:
    static constexpr int Bolts = 5;
    static constexpr int Pieces = 8; ///< of a bolt, a power of two
    using Jags = std::array<zqVec3, Pieces + 1>; ///< how far the bolt leaves the straight line, by its strength

    struct Bolt
    {
        float place = 0; ///< on the rim, turns
        float age = 0; ///< seconds at this place
        Jags jags;
        Jags nextJags; ///< on the way to them
    };
    void strike(float beat);
    void writhe(Bolt& bolt);
    void drawBolt(const Bolt& bolt, float size);

    std::array<Bolt, Bolts> m_bolts;
    bool m_isArmed = true; ///< for the next strong beat
    bool m_isStriking = false; ///< all bolts stay at one place
    float m_sinceJags = 0; ///< seconds
    float m_strength = 0; ///< laser units
    float m_hue = 0; ///< steps of the colour wheel
};
