#include "zqIncalVisualizer.h"

#include "zqMaths.h"
#include "zqRandomGenerator.h"
#include "zqTurn.h"

#include <cmath>

namespace {

/// What the halves and their faces do, and how it goes on.
enum IncalMove
{
    MeetTips,
    Overlap,
    Join,
    Part,
    Open,
    StayOpen,
    Close,
    Hold,
    HoldLonger,
    HoldLongest,
    AnyOfFirstFour
};
struct Rule
{
    IncalMove next;
    float beats;
    bool mayOpen = false; ///< one time in three the faces open instead
};
constexpr Rule Rules[] = {{Hold, 2}, {HoldLongest, 2, true}, {HoldLongest, 2, true}, {HoldLonger, 2}, {StayOpen, 2},
    {Close, 1}, {AnyOfFirstFour, 2}, {AnyOfFirstFour, 1}, {AnyOfFirstFour, 2}, {AnyOfFirstFour, 4}};

/// The faces of a half fold like a fan or spread again, then hold.
enum Spread
{
    Fold,
    HoldFold
};

constexpr float ClosedSize = 0.6f;
constexpr int Faces = 4; ///< a half
constexpr int PiecesOfEdge = 12;
constexpr float OpenAngle = 0.6154797f; ///< between a face and the ground of its pyramid, radians
constexpr float HeightBySize = 1.2247449f; ///< of a closed pyramid
constexpr float HalfEdgeBySize = 0.8660254f;

constexpr std::array<unsigned, 14> Rainbow = {0xFFFF00, 0x0066FF, 0xFF9900, 0xFFFF00, 0x66FF00, 0x00FF00, 0x00FF66,
    0x00FFFF, 0x0066FF, 0x0099FF, 0x6600FF, 0x9900FF, 0xFF00FF, 0xFF0000};

} // namespace

zqIncalVisualizer::zqIncalVisualizer()
    : m_crystal(this,
        {{&Crystal::size, Moves}, {&Crystal::closed, Moves}, {&Crystal::shift, Moves}, {&Crystal::spread, Spreads}})
    , m_lastMove(Hold)
{
    m_is3d = true;
    m_isFramed = true;
    m_scan.cornerDwell = 6;
    m_crystal.set({ClosedSize, 1, 0, 1});
    for (int half = 0; half < Halves; ++half) {
        m_spins[half] = {zqMaths::Pi / 2, 0.04f, half == 0 ? -1.0f : 1.0f};
        chooseColors(half, 0);
    }
    setTriggers({{0, Moves}, {0, Turns}, {0, Spreads, 2}, {0, Palettes}});
    setSteps({{4, 2}, {3, 1}, {1, 1}, {2, 2}});
}

int zqIncalVisualizer::chooseStep(int, int family, int random)
{
    if (family == Spreads)
        return m_lastSpread = m_lastSpread == Fold ? HoldFold : Fold;
    if (family != Moves)
        return random;
    const Rule& rule = Rules[m_lastMove];
    if (rule.mayOpen && zqRandomGenerator::instance()->generate(0, 2) == 0)
        return m_lastMove = Open;
    return m_lastMove = rule.next == AnyOfFirstFour ? random : rule.next;
}

float zqIncalVisualizer::beatsForStep(int step, int anim, int family) const
{
    if (family == Moves)
        return Rules[step].beats;
    const bool isLong = family == Spreads && step == HoldFold;
    return (isLong ? 2 : 1) * zqVantrelVisualizer::beatsForStep(step, anim, family);
}

void zqIncalVisualizer::setupNextStepForAnimAndFamily(int, int family, int step)
{
    if (family == Moves)
        startMove(step);
    else if (family == Turns)
        startTurn(step);
    else if (family == Spreads && step == Fold)
        m_crystal.target().spread = m_crystal.now().spread < 1 ? 1 : 0;
    else if (family == Palettes)
        for (int half = 0; half < Halves; ++half)
            chooseColors(half, zqRandomGenerator::instance()->generate(0, int(Rainbow.size()) - 3));
}

void zqIncalVisualizer::startMove(int move)
{
    Crystal& target = m_crystal.target();
    const float height = HeightBySize * m_crystal.now().size;
    constexpr float Shifts[] = {1, 0.2f, 0, -0.3f}; // by the height, for the first four moves
    if (move < int(std::size(Shifts)))
        target.shift = Shifts[move] * height;
    else if (move == Open || move == Close) {
        target.size = move == Open ? ClosedSize / 2 : ClosedSize;
        target.closed = move == Open ? 0 : 1;
    }
}

void zqIncalVisualizer::startTurn(int step)
{
    const float speed = speedForTurns(4, 16);
    if (step == 2) {
        for (zqAnimatedAngle& spin : m_spins)
            reverse(spin, speed);
        return;
    }
    reverse(step == 0 ? m_roll : m_turn, speed);
    (step == 0 ? m_turn : m_roll).speed = 0;
}

void zqIncalVisualizer::chooseColors(int half, int first)
{
    m_colors[half] = {Rainbow[first], Rainbow[first + 1], Rainbow[first + 2]};
}

void zqIncalVisualizer::draw()
{
    const Crystal crystal = m_crystal.shown();
    for (int half = 0; half < Halves; ++half)
        for (int face = 0; face < Faces; ++face)
            drawFace(half, face, crystal);
    for (zqAnimatedAngle* angle : {&m_spins[0], &m_spins[1], &m_turn, &m_roll})
        turn(*angle);
}

/// A face stands on an edge of the square between the pyramids and is hinged there.
void zqIncalVisualizer::drawFace(int half, int face, const Crystal& crystal)
{
    const float halfEdge = HalfEdgeBySize * crystal.size;
    const float slope = OpenAngle + crystal.closed * zqMaths::Pi / 2;
    const zqVec3 tip = {halfEdge + 1.5f * crystal.size * std::cos(slope), 0, 1.5f * crystal.size * std::sin(slope)};
    const zqVec3 corners[] = {tip, {halfEdge, halfEdge, 0}, {halfEdge, -halfEdge, 0}, tip};
    const zqTurn placed = zqTurn()
                              .turnedY(half == 0 ? 0 : zqMaths::Pi)
                              .turnedZ(float(face) * crystal.spread * zqMaths::Pi / 2 + m_spins[half].value);
    const zqTurn turned = zqTurn().turnedY(m_turn.value).turnedX(m_roll.value);
    const Colors& colors = m_colors[half];
    drawLine(3 * PiecesOfEdge, [&](float way) {
        const int edge = std::min(int(way * 3), 2);
        const float along = way * 3 - float(edge);
        zqVec3 place = placed(corners[edge] * (1 - along) + corners[edge + 1] * along);
        const float side = (place.x + place.y) / (2 * HeightBySize * crystal.size);
        place.z += half == 0 ? -crystal.shift : crystal.shift;
        place = turned(place);
        const unsigned color = zqColorUtil::mix(colors.left, colors.right, (side + 1) / 2);
        return Vertex{place, zqColorUtil::mix(color, colors.front, (place.z + 1) / 2)};
    });
}
