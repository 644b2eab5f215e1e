#include "zqTubeShooterVisualizer.h"

#include "zqDashes.h"

static constexpr float StepSeconds = 1.0f / 60;
static constexpr int RingsPerGate = 6;
static constexpr int FoldedSteps = 80;
static constexpr int FoldSteps = 6; ///< of them, while the blade gives way
static constexpr int UnfoldSteps = 20; ///< of them, while it comes back
static constexpr int GateSteps = 24; ///< in which a gate closes
static constexpr int WreckSteps = 60;
static constexpr float TurnSpeed = 3.2f; ///< round the tube, radians a second
static constexpr float ShotSpeed = 24; ///< rings a second
static constexpr float Mercy = 0.1f; ///< so far the ship may touch a blade beside the gap, radians
static constexpr float BladeWidth = zqMaths::TwoPi / 6;
static constexpr float ShipHeight = 0.14f;
static constexpr unsigned ShipColor = 0xFFFFFF;
static constexpr unsigned GateColor = 0xFFFFFF;
static constexpr unsigned ShotColor = 0xFFFF00;
static constexpr unsigned BladeColor = 0x00FFFF;
static constexpr unsigned GapColor = 0x00FF00;
static constexpr unsigned HardColor = 0xFF0000;

float zqTubeShooterVisualizer::Blade::reach() const
{
    const float folding = float(foldedSteps - (FoldedSteps - FoldSteps)) / FoldSteps;
    const float unfolding = 1 - float(foldedSteps) / UnfoldSteps;
    return std::clamp(std::max(folding, unfolding), 0.0f, 1.0f);
}

zqTubeShooterVisualizer::Blade& zqTubeShooterVisualizer::Ring::bladeAt(float angle)
{
    const int count = int(blades.size());
    const int index = int(std::floor(angle / BladeWidth)) % count;
    return blades[size_t((index + count) % count)];
}

bool zqTubeShooterVisualizer::Ring::letsThrough(float angle)
{
    const auto isOpen = [this](float place) {
        return bladeAt(place).reach() < 0.5f;
    };
    return !isGate || isOpen(angle - Mercy) || isOpen(angle + Mercy);
}

float zqTubeShooterVisualizer::Match::speed() const
{
    const float calm = std::min(3.6f + 0.04f * float(gates), 6.0f);
    return calm * (1 + (hurry > 0 ? 0.6f : 0.4f) * hurry);
}

int zqTubeShooterVisualizer::Match::nextGate() const
{
    int index = 1;
    while (index < rings.count() && !rings[index].isGate)
        ++index;
    return index;
}

zqTubeShooterVisualizer::zqTubeShooterVisualizer()
    : zqArcadeEngine(tr("RUZUREV"), StepSeconds, 2)
{
    addSound(Fire, "shoot");
    addSound(Fold, "ruzurev/fold");
    addSound(Clang, "ruzurev/clang");
    addSound(Pass, "ruzurev/pass");
    addSound(Crash, "shexplosion");
    addSound(Tenth, "powerup");
}

QString zqTubeShooterVisualizer::scoreText() const
{
    return m_match.gates ? QString::number(m_match.gates) : QString();
}

void zqTubeShooterVisualizer::startMatch()
{
    m_match = {};
    m_match.angle = BladeWidth / 2;
    m_match.rings[m_match.rings.count() - 2].isGate = true;
    m_match.untilGate = RingsPerGate - 1;
    m_match.gateSteps = GateSteps;
    m_captions.interrupt().countDown(3, tr("SHOOT THE GATES"));
}

void zqTubeShooterVisualizer::step()
{
    const bool fires = m_keys.repeats(Qt::Key_Space, 0.25f);
    ++m_match.gateSteps;
    if (m_match.wreckSteps > 0) {
        if (--m_match.wreckSteps == 0)
            loseShip();
        return;
    }
    steer();
    if (fires) {
        m_match.shots.push_back({m_match.angle});
        m_soundEffects.play(Fire);
    }
    for (int i = 0; i < m_match.rings.count(); ++i)
        for (Blade& blade : m_match.rings[i].blades)
            blade.foldedSteps = std::max(blade.foldedSteps - 1, 0);
    moveShots();
    if (m_match.rings.approach(m_match.speed() * StepSeconds))
        reachRing();
}

void zqTubeShooterVisualizer::steer()
{
    m_match.angle = std::remainder(m_match.angle + TurnSpeed * StepSeconds * m_keys.x(), zqMaths::TwoPi);
    m_match.hurry += 0.1f * (m_keys.y() - m_match.hurry);
}

void zqTubeShooterVisualizer::moveShots()
{
    const int next = m_match.nextGate();
    const float end = m_match.rings.depth(next);
    for (Shot& shot : m_match.shots) {
        shot.depth += ShotSpeed * StepSeconds;
        shot.dead = shot.depth >= end;
        if (shot.dead && next < m_match.rings.count())
            strike(m_match.rings[next], shot.angle, end);
    }
    removeDead(m_match.shots);
}

/// Another hit keeps a folded blade open for longer.
void zqTubeShooterVisualizer::strike(Ring& gate, float angle, float depth)
{
    Blade& blade = gate.bladeAt(angle);
    const bool wasOpen = blade.reach() < 0.5f;
    if (blade.isHard) {
        m_soundEffects.play(Clang);
        addSparks(tube().place(angle, depth, ShipHeight), 4, 0.5f, 0.2f, {HardColor});
        return;
    }
    blade.foldedSteps = wasOpen ? FoldedSteps - FoldSteps : FoldedSteps;
    if (wasOpen)
        return;
    m_soundEffects.play(Fold);
    addSparks(tube().place(angle, depth, ShipHeight), 8, 0.7f, 0.3f);
}

void zqTubeShooterVisualizer::reachRing()
{
    ++m_match.passed;
    buildRing();
    Ring& ring = m_match.rings.first();
    if (!ring.isGate)
        return;
    m_match.gateSteps = 0;
    if (!ring.letsThrough(m_match.angle)) {
        m_match.wreckSteps = WreckSteps;
        m_match.shots.clear();
        shake(0.5f, 0.05f);
        addSparks(tube().place(m_match.angle, 0, ShipHeight), 24, 1.2f, 0.8f);
        m_soundEffects.play(Crash);
        return;
    }
    const bool isTenth = ++m_match.gates % 10 == 0;
    m_soundEffects.play(isTenth ? Tenth : Pass);
    if (isTenth)
        m_captions.accompany().show(QString::number(m_match.gates), {}, 0.8f);
}

/// Red blades lie side by side and never close more than half a gate, so that a way round them is always near.
void zqTubeShooterVisualizer::buildRing()
{
    if (--m_match.untilGate > 0)
        return;
    m_match.untilGate = RingsPerGate;
    Ring& gate = m_match.rings.last();
    gate.isGate = true;
    const int hardBlades = std::min((m_match.gates + 2) / 4, 3);
    const int first = zqRandomGenerator::instance()->generate(0, 5);
    for (int i = 0; i < hardBlades; ++i)
        gate.blades[size_t(first + i) % gate.blades.size()].isHard = true;
}

/// The next gate is close: the next ship has time to look at it.
void zqTubeShooterVisualizer::loseShip()
{
    if (--m_match.lives == 0)
        endMatch(tr("GAME OVER"));
    else
        m_captions.interrupt().countDown(2, tr("LIVES %1").arg(m_match.lives));
}

zqTube zqTubeShooterVisualizer::tube() const
{
    zqTube tube;
    tube.roll = m_match.angle;
    tube.bend = zqTube::winding(float(m_match.passed) - m_match.rings.depth(0));
    return tube;
}

void zqTubeShooterVisualizer::drawField(float seconds)
{
    m_lean += std::min(10 * seconds, 1.0f) * (m_keys.x() - m_lean);
    const zqTube tube = this->tube();
    const int next = m_match.nextGate();
    // A gate hides what lies behind it.
    for (int i = 0; i <= std::min(next, m_match.rings.count() - 1); ++i)
        drawRing(tube, i);
    if (next < m_match.rings.count())
        drawBlades(tube, next);
    if (m_match.wreckSteps == 0)
        drawShip(tube);
    zqDashes dashes(m_renderer);
    for (const Shot& shot : m_match.shots)
        dashes.add(tube.place(shot.angle, shot.depth, ShipHeight),
            tube.place(shot.angle, shot.depth + 0.8f, ShipHeight), ShotColor);
}

void zqTubeShooterVisualizer::drawRing(const zqTube& tube, int index)
{
    constexpr int Parts = 36;
    const float depth = m_match.rings.depth(index);
    if (depth < zqTube::nearest())
        return;
    const auto& colors = zqRainbow::Colors;
    Ring& ring = m_match.rings[index];
    const unsigned color = ring.isGate ? GateColor : colors[size_t(m_match.passed + index) % colors.size()];
    m_renderer->begin(OL_LINESTRIP);
    for (int i = 0; i <= Parts; ++i) {
        const float angle = zqMaths::TwoPi * float(i) / Parts;
        const zqVec2 point = tube.place(angle, depth);
        const Blade& blade = ring.bladeAt(angle - BladeWidth / 12);
        const unsigned openColor = blade.reach() < 0.5f ? GapColor : color;
        const bool isBehindText = shownCaptions().covers(point);
        m_renderer->vertex(point.x, point.y, isBehindText ? 0 : blade.isHard ? HardColor : openColor);
    }
    m_renderer->end();
}

/// Their inner ends turn while they close, as in the iris of an eye. Two closed blades share the edge between them.
void zqTubeShooterVisualizer::drawBlades(const zqTube& tube, int index)
{
    const auto& blades = m_match.rings[index].blades;
    const float depth = m_match.rings.depth(index);
    const float closed = std::min(float(m_match.gateSteps) / GateSteps, 1.0f);
    for (size_t i = 0; i < blades.size(); ++i) {
        const Blade& blade = blades[i];
        const Blade& before = blades[(i + blades.size() - 1) % blades.size()];
        const Blade& next = blades[(i + 1) % blades.size()];
        const float reach = closed * blade.reach();
        if (reach <= 0)
            continue;
        const unsigned color = blade.isHard ? HardColor : BladeColor;
        const unsigned edgeColor = before.isHard ? HardColor : color;
        const float angle = BladeWidth * float(i);
        const auto addCorner = [&](float place, float height, unsigned cornerColor) {
            const zqVec2 corner = tube.place(place, depth, height);
            m_renderer->vertex(corner.x, corner.y, cornerColor);
        };
        const float height = 0.76f * reach;
        m_renderer->begin(OL_LINESTRIP);
        addCorner(angle, 0, edgeColor);
        addCorner(angle + reach, height, edgeColor);
        addCorner(angle + reach, height, color);
        addCorner(angle + BladeWidth + reach, height, color);
        if (next.reach() < 1)
            addCorner(angle + BladeWidth, 0, color);
        m_renderer->end();
    }
}

/// Seen from behind; it leans into its turns.
void zqTubeShooterVisualizer::drawShip(const zqTube& tube)
{
    const zqVec2 place = tube.place(m_match.angle, 0, ShipHeight);
    zqVectorImage ship;
    ship.polylines = {{{-0.13f, -0.03f, ShipColor}, {0, 0.07f, ShipColor}, {0.13f, -0.03f, ShipColor},
        {0, 0, ShipColor}, {-0.13f, -0.03f, ShipColor}}};
    ship.draw(m_renderer, {place, -0.4f * m_lean});
}
