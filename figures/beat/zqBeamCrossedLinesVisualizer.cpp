#include "zqBeamCrossedLinesVisualizer.h"

#include "zqMaths.h"
#include "zqRandomGenerator.h"

#include <cmath>

namespace {

/// Lines run from one colour into another.
struct CrossedLinesPalette
{
    unsigned first;
    unsigned second;
    unsigned third;
};
constexpr CrossedLinesPalette CrossedLinesPalettes[] = {
    {0x00FF00, 0xFF9900, 0xFFFF00},
    {0x0066FF, 0x0000FF, 0xFFFF00},
    {0x0000FF, 0x6600FF, 0xFFFF00},
    {0x6600FF, 0xFF00FF, 0xFFFF00},
    {0xFF00FF, 0xFF0000, 0xFF6600},
    {0xFF0000, 0xFFFF00, 0xFF6600},
};

constexpr float ShortestLine = 0.05f;
constexpr float LongestLine = 1; ///< of 2 from edge to edge
constexpr int CrossedLinesPieces = 24;

} // namespace

zqBeamCrossedLinesVisualizer::zqBeamCrossedLinesVisualizer()
    : m_lines(this, {{&Line::side, Sides}, {&Line::length, Lengths}})
{
    m_restsInSilence = true;
    m_scan.startWait = 4;
    m_scan.isOrdered = false;
    std::vector<Trigger> triggers = {{0, Colors}};
    for (int i = 0; i < Lines; ++i) {
        m_lines.set({zqMaths::rndFloatBetween(ShortestLine, LongestLine), i < Lines / 2 ? 1.0f : 0.0f}, i);
        triggers.insert(triggers.end(), {{i, Sides}, {i, Lengths}});
    }
    setTriggers(triggers);
    setSteps({{1}, {1}, {1}});
}

/// Lines that start together arrive one after the other.
float zqBeamCrossedLinesVisualizer::beatsForStep(int, int, int family) const
{
    const auto random = [](int last) {
        return float(zqRandomGenerator::instance()->generate(0, last));
    };
    return 0.5f + (family == Colors ? 0.5f * random(1) : 0.25f * random(family == Sides ? 1 : 3));
}

void zqBeamCrossedLinesVisualizer::setupNextStepForAnimAndFamily(int anim, int family, int)
{
    if (family == Sides)
        m_lines.target(anim).side = 1 - m_lines.now(anim).side;
    else if (family == Lengths)
        m_lines.target(anim).length
            = zqMaths::rndFloatBetweenWithInterval(ShortestLine, LongestLine, m_lines.now(anim).length, 0, 100);
    else
        m_palette = zqRandomGenerator::instance()->generate(0, int(std::size(CrossedLinesPalettes)) - 1);
}

void zqBeamCrossedLinesVisualizer::draw()
{
    turn(m_loom);
    const CrossedLinesPalette& palette = CrossedLinesPalettes[m_palette];
    for (int i = 0; i < Lines; ++i) {
        const Line line = m_lines.shown(i);
        const bool lies = i % 2 == 0;
        const float wave = 0.5f + 0.5f * std::sin(m_loom.value + float(i));
        const float side = zqColorUtil::lerpF(line.side, wave, idle());
        const float start = side * (2 - line.length) - 1;
        const float across = 0.792f * (2 * float(i) / (Lines - 1) - 1) + (lies ? 0.1f : 0);
        const unsigned from = i == 6 ? palette.third : palette.first;
        const unsigned to = i == 1 || i == 3 ? palette.third : palette.second;
        drawLine(CrossedLinesPieces, [&](float way) {
            const float along = start + way * line.length;
            const zqVec3 place = lies ? zqVec3(along, across, 0) : zqVec3(across, along, 0);
            return Vertex{place, zqColorUtil::mix(from, to, way * line.length)};
        });
    }
}
