#include "zqMidiStaffVisualizer.h"

#include "zqColorUtil.h"
#include "zqMaths.h"
#include "zqSvgReader.h"
#include "zqTools.h"

#include <algorithm>
#include <cmath>

static constexpr float Step = 0.05f; ///< from a line to the space above it
static constexpr float StaffEnd = 0.9f; ///< right end, mirrored on the left
static constexpr float HeadStart = StaffEnd - 3 * Step;
static constexpr float HeadRadius = 1.33f * Step; ///< of the hardest stroke
static constexpr float FadeWay = 3 * Step; ///< at the end of a head's way
static constexpr float Highest = 0.85f; ///< of a head that is seen
static constexpr int Lines = 5;

static constexpr zqVec2 ClefPlace{-0.75f, -0.0125f};
static constexpr float ClefScale = 0.35f;

zqMidiStaffVisualizer::zqMidiStaffVisualizer(Kind kind)
    : zqMidiVisualizer(kind == Staff ? "Staff" : "Notes")
    , m_hasStaff(kind == Staff)
    , m_seconds(m_hasStaff ? 0.75f : 1.25f)
    , m_maxNotes(m_hasStaff ? 18 : 25)
{
    m_fps = m_scan.slowestFps = 40;
    m_scan.startWait = 5;
    m_scan.cornerDwell = 0;
    m_scan.isOrdered = false;
}

void zqMidiStaffVisualizer::prepare()
{
    if (m_hasStaff && m_clef.frames().empty())
        m_clef.setFrames(
            {zqSvgReader::loadSvg(zqTools::resourceDir() + "/svg/test/trebleclef.svg", zqSvgReader::FitDrawing)
                    .data()});
}

void zqMidiStaffVisualizer::drawNotes(const std::vector<zqMidiNoteRecord>& newestFirst)
{
    if (m_hasStaff)
        drawClef();
    for (size_t i = 0; i < std::min(newestFirst.size(), m_maxNotes); ++i)
        drawHead(newestFirst[i]);
    if (m_hasStaff)
        drawLines();
}

void zqMidiStaffVisualizer::drawClef()
{
    m_renderer->pushMatrix();
    m_renderer->translate(ClefPlace.x, ClefPlace.y);
    m_renderer->scale(ClefScale, ClefScale);
    m_clef.drawFrame(m_renderer, 0);
    m_renderer->popMatrix();
}

/// A black key stands on the place of the white one below it; the middle line is at 0.
static float heightOf(int note)
{
    constexpr int Places[] = {0, 0, 1, 1, 2, 3, 3, 4, 4, 5, 5, 6};
    constexpr int MiddleLine = 41; ///< the B above middle C
    const int place = note / 12 * 7 + Places[note % 12];
    return float(place - MiddleLine) * Step;
}

void zqMidiStaffVisualizer::drawHead(const zqMidiNoteRecord& note)
{
    const float y = heightOf(note.note);
    const float way = note.age / m_seconds;
    if (std::fabs(y) >= Highest || way >= 1)
        return;
    const float end = (m_hasStaff ? -0.65f : -StaffEnd) + 3 * Step;
    const float x = HeadStart + way * (end - HeadStart);
    const float light = std::min((x - end) / FadeWay, 1.0f);
    const unsigned color = zqColorUtil::colorHSV(getHue(note.note), 1, light);
    const float radius = HeadRadius * note.velocity;
    drawLine(16, [&](float part) {
        const float angle = (part + 0.75f) * zqMaths::TwoPi;
        return Vertex{{x + radius * std::cos(angle), y + radius * std::sin(angle), 0}, color};
    });
}

/// To and fro, so that the beam has short ways.
void zqMidiStaffVisualizer::drawLines()
{
    for (int line = 0; line < Lines; ++line) {
        const int place = 2 * line - (Lines - 1);
        const float y = float(place) * Step;
        const float start = line % 2 ? -StaffEnd : StaffEnd;
        m_renderer->line(start, y, -start, y, 0xFFFFFF);
    }
}
