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
    static constexpr int Rings = 12; ///< that a bolt crosses
    static constexpr int Fork = 5; ///< the ring where its branch begins
    using Way = std::array<float, Rings + 1>; ///< where it crosses each ring, radians
    struct Bolt
    {
        Way trunk{};
        Way branch{};
        float progress = 1; ///< its light starts at 0, reaches the outer ring at 0.5 and has left at 1
        float speed = 0; ///< a sound block
    };
    static void shape(Bolt& bolt);
    void drawRing(float radius);
    void drawWay(const Way& way, int firstRing, float progress);

    FilterColorize m_wheel;
    std::array<Bolt, Bolts> m_bolts;
    float m_inner = 0.1f; ///< radii
    float m_outer = 0.8f;
    zqAnimatedAngle m_spin{0, 0.01f, 1};
};
