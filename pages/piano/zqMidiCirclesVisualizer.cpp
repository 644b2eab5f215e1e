#include "zqMidiCirclesVisualizer.h"

#include "zqClamp.h"
#include "zqColorUtil.h"
#include "zqMaths.h"

#include <cmath>

static constexpr size_t MaxRings = 16;
static constexpr int Pieces = 64; ///< of a ring
static constexpr zqVec3 Birthplaces{0.65f, 0.5f, 0}; ///< half the size of the area where rings are born ...
static constexpr float BelowMiddle = 0.35f; ///< ... and how low it lies: they need room to rise and grow
static constexpr float Rise = 0.5f;
static constexpr float HalfGrown = 0.33f; ///< seconds
static constexpr float LargestRadius = 0.45f;
static constexpr float FadeSeconds = 0.5f;
static constexpr float LeastLight = 0.25f;
static constexpr float Fraying = 0.05f; ///< distance that the threads of a dim ring stray

zqMidiCirclesVisualizer::zqMidiCirclesVisualizer()
    : zqMidiVisualizer("Midi Visualizer")
{
    m_fps = 60;
    m_scan.startWait = 4;
    m_scan.isOrdered = false;
}

/// 0 when the ring is gone.
static float lightOf(const zqMidiNoteRecord& note)
{
    if (note.held)
        return std::clamp(note.velocity, LeastLight, 1.0f);
    const float left = 1 - note.releaseAge / FadeSeconds;
    return left > 0 ? std::clamp(left * note.velocity, LeastLight, 1.0f) : 0;
}

void zqMidiCirclesVisualizer::drawNotes(const std::vector<zqMidiNoteRecord>& newestFirst)
{
    m_noiseX.update(seconds());
    m_noiseY.update(seconds());
    for (size_t i = 0; i < std::min(newestFirst.size(), MaxRings); ++i)
        if (const float light = lightOf(newestFirst[i]); light > 0)
            drawRing(newestFirst[i], light);
}

void zqMidiCirclesVisualizer::drawRing(const zqMidiNoteRecord& note, float light)
{
    const float growth = 1 - 1 / (note.age / HalfGrown + 1);
    const float radius = growth * LargestRadius;
    const zqVec3 middle{
        Birthplaces.x * getX(note.note), Birthplaces.y * getY(note.note) - BelowMiddle + Rise * growth, 0};
    const float fraying = clamp01((1 - light) * (0.2f + radius)) * Fraying;
    drawLine(Pieces, [&](float part) {
        const float angle = (part + 0.75f) * zqMaths::TwoPi;
        const zqVec3 place = middle + zqVec3(std::cos(angle), std::sin(angle), 0) * radius;
        const float u = (place.x + 1) / 2;
        const float v = (place.y + 1) / 2;
        const zqVec3 noise{m_noiseX.get(u, v), m_noiseY.get(u, v), 0};
        const float shine = clamp01(1 - noise.magnitude() / std::sqrt(2.0f)) * light;
        return Vertex{place + noise * fraying, zqColorUtil::colorHSV(getHue(note.note), 1, shine)};
    });
}
