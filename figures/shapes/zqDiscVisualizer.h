#pragma once

#include "FilterColorize.h"
#include "zqFigure.h"

#include <array>

/// Lightning between two rings: on the beat, light runs out along new bolts. The bass opens the inner ring.
class zqDiscVisualizer : public zqFigure
{
public:
    zqDiscVisualizer();

    QString visualizerName() const override { return "Disc"; }
    void onUpdate(zqSoundData* sound, float seconds) override;
    void draw() override;

private:
    static constexpr int Bolts = 4;
    static constexpr int Spokes = 24; ///< and rings of the net along which bolts run
    static constexpr int Rings = 8;
    static constexpr float Struck = 0.5f; ///< the progress at which the light reaches the outer ring and is gone
    struct Bolt
    {
        std::array<int, Rings> spokes{}; ///< on which it crosses from each ring to the next
        float progress = 1; ///< 0 to 1
        float speed = 0; ///< a second
    };
    static void strike(Bolt& bolt, float speed);
    void drawRing(float radius);
    void drawBolt(const Bolt& bolt);

    FilterColorize m_wheel;
    std::array<Bolt, Bolts> m_bolts;
    float m_inner = 0.1f; ///< radii
    float m_outer = 0.8f;
};
