#include "zqMidiVisualizer.h"

#include "zqColorUtil.h"

static constexpr int PitchClasses = 12;
static constexpr int NotesFromBottomToTop = 64;
static constexpr float DimmestShade = 0.8f; ///< of the softest stroke
static constexpr float FullVelocity = 1.25f; ///< at which the colour would be pure

zqMidiVisualizer::zqMidiVisualizer(const QString& name)
    : m_name(name)
{
    m_isMusicAware = false;
    m_notes.reserve(zqMidiManager::MaxRecords);
}

void zqMidiVisualizer::draw()
{
    zqMidiManager::getSharedManager()->getNotesPlayed(m_notes);
    drawNotes(m_notes);
}

float zqMidiVisualizer::getX(int note)
{
    return 2 * float(note % PitchClasses) / PitchClasses - 1;
}

float zqMidiVisualizer::getY(int note)
{
    return 2 * float(note % NotesFromBottomToTop) / NotesFromBottomToTop - 1;
}

float zqMidiVisualizer::getHue(int note)
{
    return float(note % PitchClasses) * 360 / PitchClasses;
}

unsigned zqMidiVisualizer::getColor(int note, float velocity)
{
    const unsigned pure = zqColorUtil::colorHSV(getHue(note), 1, 1);
    return zqColorUtil::mix(zqColorUtil::shaded(pure, DimmestShade), pure, velocity / FullVelocity);
}
