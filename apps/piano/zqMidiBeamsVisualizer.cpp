#include "zqMidiBeamsVisualizer.h"

#include <cmath>

static constexpr int MaxBeams = 30;
static constexpr float Spread = 0.02f; ///< radius of a beam: one that stood still would be dimmed
static constexpr float Inside = 0.95f; ///< keeps the outer beams whole
static constexpr int LeastPoints = 8;
static constexpr int PointsForForce = 10;
static constexpr int DarkPoints = 3; ///< until the mirrors have arrived

zqMidiBeamsVisualizer::zqMidiBeamsVisualizer()
    : zqMidiVisualizer("Midi beams Visualizer")
{
    m_fps = 60;
    m_scan.isOrdered = false;
}

void zqMidiBeamsVisualizer::drawNotes(const std::vector<zqMidiNoteRecord>& newestFirst)
{
    int beams = 0;
    for (const zqMidiNoteRecord& note : newestFirst) {
        if (!note.held)
            continue;
        if (++beams > MaxBeams)
            return;
        drawBeam(note);
    }
}

/// Points that fill a disc evenly, and in every frame the same ones.
void zqMidiBeamsVisualizer::drawBeam(const zqMidiNoteRecord& note)
{
    constexpr float GoldenAngle = 2.39996f;
    const int points = LeastPoints + int(PointsForForce * note.velocity);
    const float x = Inside * getX(note.note);
    const float y = Inside * getY(note.note);
    const unsigned color = getColor(note.note, note.velocity);
    m_renderer->begin(OL_POINTS);
    m_renderer->vertex(x, y, 0, DarkPoints);
    for (int i = 0; i < points; ++i) {
        const float away = Spread * std::sqrt(float(i + 1) / float(points));
        const float angle = GoldenAngle * float(i);
        m_renderer->vertex(x + away * std::cos(angle), y + away * std::sin(angle), color);
    }
    m_renderer->end();
}
