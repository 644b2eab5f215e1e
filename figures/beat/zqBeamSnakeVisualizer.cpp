#include "zqBeamSnakeVisualizer.h"

#include "zqLineColors.h"
#include "zqMaths.h"
#include "zqRandomGenerator.h"

#include <cmath>

namespace {

struct SnakePalette
{
    unsigned body;
    unsigned light;
};
constexpr SnakePalette SnakePalettes[] = {
    {0x00FF00, 0xFF0000},
    {0x0088FF, 0xFF9900},
    {0x0000FF, 0xFFFF00},
    {0x8800FF, 0xFF9900},
    {0xFF00FF, 0xFF6600},
    {0xFF0000, 0x00FF00},
};

constexpr int SnakePieces = 200; ///< from end to end
constexpr float SnakeStep = 0.004f; ///< between points: a single line is faint with fewer
constexpr float SnakeHalfLength = 1;
constexpr float SnakeBend = 0.5f;
constexpr float Dash = 1.8f; ///< of every two pieces
constexpr float GapShade = 0.9f;
constexpr float LightReach = 0.3f; ///< of the way from end to end

} // namespace

zqBeamSnakeVisualizer::zqBeamSnakeVisualizer()
    : m_snake(this, {{&Snake::light, Lights}})
{
    m_scan.step = SnakeStep;
    setTriggers({{0, Lights}, {0, Dashes}, {0, Colors, 4}, {0, Turns}});
    setSteps({{1, 2}, {1, 1}, {1, 1}, {2, 1}});
}

void zqBeamSnakeVisualizer::setupNextStepForAnimAndFamily(int, int family, int step)
{
    if (family == Lights)
        m_snake.target().light = 1 - m_snake.now().light;
    else if (family == Dashes)
        m_pieces = zqRandomGenerator::instance()->generate(10, 49);
    else if (family == Colors)
        m_palette = zqRandomGenerator::instance()->generate(0, int(std::size(SnakePalettes)) - 1);
    else if (step == 0)
        m_turn = {m_turn.value, speedForTurns(2, 16), -m_turn.direction};
    else
        m_wave = {m_wave.value, speedForTurns(6, 16), -m_wave.direction};
}

void zqBeamSnakeVisualizer::draw()
{
    turn(m_wave);
    turn(m_turn);
    const float light = m_snake.shown().light;
    drawLine(SnakePieces, [&](float place) {
        const float bend = -SnakeBend * std::sin(zqMaths::Pi * place + m_wave.value);
        zqVec2 point((2 * place - 1) * SnakeHalfLength, bend);
        point.rotate(m_turn.value);
        return Vertex{{point.x, point.y, 0}, colorAt(place, light)};
    });
}

/// The light glows far behind itself and little ahead.
float zqBeamSnakeVisualizer::glowAt(float place, float light)
{
    const float distance = std::min(1.0f, std::fabs(place - light) / LightReach);
    return place < light ? 1 - distance * distance : (1 - distance) * (1 - distance);
}

unsigned zqBeamSnakeVisualizer::colorAt(float place, float light) const
{
    const SnakePalette& palette = SnakePalettes[m_palette];
    const unsigned color = zqColorUtil::mix(palette.body, palette.light, glowAt(place, light));
    return isOnDash(place, m_pieces, Dash) ? color : zqColorUtil::shaded(color, GapShade);
}
