#include "zq3dCornersVisualizer.h"

#include "SceneCamera.h"
#include "zqLineColors.h"
#include "zqMaths.h"
#include "zqTurn.h"

#include <cmath>

namespace {

/// How the corners come together.
struct Fold
{
    float distance;
    float edge;
    float twist; ///< of the one half against the other, radians about the diagonal
};
constexpr Fold Pyramids = {0.71f, 1.23f, zqMaths::Pi / 3};
constexpr Fold Cube = {0.909f, 1.05f, 0};
constexpr Fold SmallCube = {0.779f, 0.9f, 0};
constexpr Fold Star = {0, 1, 0};

struct Kind
{
    unsigned stripeColor;
    unsigned threadColor;
    int stripes; ///< that a thread has room for
    int everyStripe; ///< one of so many is bright, too; 0 for the first one alone
    const Fold* fold; ///< none: as it was
    float otherEdge; ///< by 1.2 times the edge and a little more
    bool isOneWay; ///< the stripe runs outwards only
    bool twistsBack = false; ///< both halves, in place of rolling
};
constexpr Kind AllKinds[] = {
    {0xFFFF00, 0x0066FF, 20, 0, &Pyramids, 1, false},
    {0xFF9933, 0x00CCFF, 20, 0, &Pyramids, 0.1f, true},
    {0xFFCC00, 0x0066EE, 8, 10, &Pyramids, 1, false},
    {0xFF6600, 0x00EEFF, 8, 0, &Cube, 0.2f, true},
    {0xFF0066, 0x00EEFF, 8, 0, &SmallCube, 1, true},
    {0xFFFFCC, 0xCC00FF, 20, 5, &Star, 0.08f, true},
    {0xFFFF00, 0xCC0066, 20, 0, nullptr, 1, false, true},
    {0xFFFF00, 0x9900FF, 10, 0, nullptr, 0.3f, false, true},
    {0xFFFF00, 0x0066FF, 20, 0, nullptr, 1, false},
    {0xFFFF00, 0x00DDFF, 20, 0, nullptr, 1, false},
    {0xFFCC00, 0x0066EE, 8, 0, &Pyramids, 0.1f, true},
};

constexpr int Threads = 4; ///< a corner
constexpr int CornersPieces = 40; ///< a thread

/// Three corners at each end of the diagonal: the axes that their edges run along.
struct Corner
{
    zqVec3 edge;
    zqVec3 otherEdge;
    float side;
};
constexpr Corner Corners[] = {{{0, 1, 0}, {1, 0, 0}, -1}, {{1, 0, 0}, {0, 0, 1}, -1}, {{0, 0, 1}, {0, 1, 0}, -1},
    {{-1, 0, 0}, {0, -1, 0}, 1}, {{0, -1, 0}, {0, 0, -1}, 1}, {{0, 0, -1}, {-1, 0, 0}, 1}};
constexpr zqVec3 Diagonal = {0.57735f, 0.57735f, 0.57735f};
constexpr zqVec3 Across = {0.70711f, -0.70711f, 0};
constexpr zqVec3 ThirdAxis = {-0.40825f, -0.40825f, 0.8165f};

} // namespace

zq3dCornersVisualizer::zq3dCornersVisualizer()
    : m_figure(this,
        {{&Figure::kind, Kinds}, {&Figure::stripeColor, Kinds}, {&Figure::threadColor, Kinds},
            {&Figure::stripe, Stripes}, {&Figure::distance, Folds}, {&Figure::edge, Folds},
            {&Figure::otherEdge, Edges}})
{
    m_is3d = true;
    m_scan.startWait = 4;
    m_scan.isOrdered = false;
    chooseKind(0);
    fold();
    stretch();
    m_figure.set(m_figure.target());
    setTriggers({{0, Kinds, 2}, {0, Turns}, {0, Folds}, {0, Edges}, {0, Stripes}});
    setSteps({{int(std::size(AllKinds)), 2}, {3, 1}, {1, 1}, {1, 1}, {1, 1}});
}

void zq3dCornersVisualizer::onSilenceChanged(bool isSilent)
{
    m_tilt.speed = isSilent ? 0 : 0.02f;
    m_lean.speed = m_roll.speed = isSilent ? 0 : 0.01f;
    for (Half& half : m_halves)
        half.twist.speed = m_roll.speed;
}

void zq3dCornersVisualizer::setupNextStepForAnimAndFamily(int, int family, int step)
{
    if (family == Kinds) {
        twist();
        chooseKind(step);
    } else if (family == Turns)
        startTurn(step);
    else if (family == Folds)
        fold();
    else if (family == Edges)
        stretch();
    else
        slideStripe();
}

void zq3dCornersVisualizer::chooseKind(int kind)
{
    m_figure.target().kind = kind;
    m_figure.target().stripeColor = AllKinds[kind].stripeColor;
    m_figure.target().threadColor = AllKinds[kind].threadColor;
}

void zq3dCornersVisualizer::twist()
{
    const Fold* fold = AllKinds[m_figure.now().kind].fold;
    if (!fold)
        return;
    m_halves[1].goal = fold->twist;
    constexpr float Near = 0.1f; ///< one that is there keeps its direction for the next reversal
    for (Half& half : m_halves) {
        const float way = half.goal - half.twist.value;
        if (std::fabs(way) > Near)
            half.twist = {half.twist.value, speedForTurns(1, 16), way < 0 ? -1.0f : 1.0f};
    }
}

void zq3dCornersVisualizer::startTurn(int step)
{
    if (isSilent())
        return;
    const float speed = speedForTurns(4, 16);
    if (step == 0) {
        reverse(m_tilt, speed);
        m_lean.speed = 0;
    } else if (step == 1) {
        reverse(m_lean, speed);
        for (Half& half : m_halves)
            half.twist.speed = 0;
    } else if (AllKinds[m_figure.now().kind].twistsBack) {
        for (Half& half : m_halves)
            reverse(half.twist, speed);
    } else {
        reverse(m_roll, speed);
    }
}

void zq3dCornersVisualizer::fold()
{
    if (const Fold* fold = AllKinds[m_figure.now().kind].fold) {
        m_figure.target().distance = fold->distance;
        m_figure.target().edge = fold->edge;
    }
}

void zq3dCornersVisualizer::stretch()
{
    const float reach = std::hypot(1.0f / Threads, m_figure.target().edge);
    m_figure.target().otherEdge = AllKinds[m_figure.now().kind].otherEdge * 1.2f * reach;
}

void zq3dCornersVisualizer::slideStripe()
{
    if (AllKinds[m_figure.now().kind].isOneWay)
        m_figure.now().stripe = 0;
    m_figure.target().stripe = m_figure.now().stripe == 0 ? 1 : 0;
}

void zq3dCornersVisualizer::draw()
{
    const SceneCamera camera(m_renderer);
    const Figure figure = m_figure.shown();
    for (int i = 0; i < int(std::size(Corners)); ++i)
        drawCorner(i, figure);
    for (zqAnimatedAngle* angle : {&m_tilt, &m_lean, &m_roll})
        turn(*angle);
    for (Half& half : m_halves) {
        turn(half.twist);
        stopNearGoal(half);
    }
}

/// Past a whole turn the goal isn't near: a twist that sets out backwards goes all the way round.
void zq3dCornersVisualizer::stopNearGoal(Half& half) const
{
    constexpr float NearSteps = 4.5f;
    if (std::fabs(half.goal - half.twist.value) < NearSteps * half.twist.speed * pace())
        half.twist = {half.goal, 0, half.twist.direction};
}

/// Every other thread is drawn backwards, so that the beam goes on where it is.
void zq3dCornersVisualizer::drawCorner(int i, const Figure& figure)
{
    const Corner& corner = Corners[i];
    const Kind& kind = AllKinds[figure.kind];
    const float twist = m_halves[corner.side > 0 ? 1 : 0].twist.value;
    const zqTurn turned
        = zqTurn().turned(Diagonal, twist + m_roll.value).turned(Across, m_tilt.value).turned(ThirdAxis, m_lean.value);
    for (int thread = 0; thread < Threads; ++thread) {
        const float part = float(thread) / Threads;
        drawLine(CornersPieces, [&](float way) {
            const float along = thread % 2 == 0 ? way : 1 - way;
            const float x = along * (1 - part) * figure.edge;
            const float y = (1 - along) * part * figure.otherEdge;
            const zqVec3 place
                = turned(corner.edge * x + corner.otherEdge * y + Diagonal * (corner.side * figure.distance));
            const int stripe = int(std::fabs((x + y) / figure.edge - figure.stripe) * float(kind.stripes));
            const bool isBright = stripe == 0 || (kind.everyStripe > 0 && stripe % kind.everyStripe == 0);
            return Vertex{place, shadedByDepth(isBright ? figure.stripeColor : figure.threadColor, -place.z, 0.85f)};
        });
    }
}
