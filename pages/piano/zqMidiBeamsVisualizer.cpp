#include "zqMidiBeamsVisualizer.h"

static constexpr int MaxBeams = 30;
static constexpr float Spread = 0.02f; ///< of a beam: one that stood still would be dimmed
static constexpr float Inside = 0.95f; ///< keeps the outer beams whole
static constexpr int Points = 8;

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
        m_renderer->drawPoints(
            Inside * getX(note.note), Inside * getY(note.note), getColor(note.note, note.velocity), Points, Spread);
    }
}
