#include "zqTunnelJumperVisualizer.h"

#include "zqColorUtil.h"

static constexpr float StepSeconds = 1.0f / 60;
static constexpr int JumpSteps = 36;
static constexpr int FallSteps = 45;
static constexpr float RunSpeed = 2.4f; ///< round the tube, radians a second
static constexpr float Mercy = 0.08f; ///< so far the runner may tread over the edge of a hole, radians
static constexpr int RingsPerCaption = 50;
static constexpr float WaveSpeed = 18; ///< rings a second
static constexpr float RunnerSize = 1.25f;
static constexpr unsigned RunnerColor = 0xFFFFFF;

bool zqTunnelJumperVisualizer::Ring::isOpen(float angle) const
{
    return std::abs(std::remainder(angle - hole, zqMaths::TwoPi)) < reach - Mercy;
}

float zqTunnelJumperVisualizer::Match::speed() const
{
    return std::min(3.5f + 0.012f * float(score), 8.0f);
}

zqTunnelJumperVisualizer::zqTunnelJumperVisualizer()
    : zqArcadeEngine(tr("TUNNEL JUMPER"), StepSeconds, 2)
{
    addSound(Jump, "tunnelJumper/jump");
    addSound(Land, "tunnelJumper/land");
    addSound(Fall, "tunnelJumper/fall");
    addSound(Fifty, "powerup");
}

QString zqTunnelJumperVisualizer::scoreText() const
{
    return m_match.score ? QString::number(m_match.score) : QString();
}

/// The tube is whole at first, so play begins at once.
void zqTunnelJumperVisualizer::startMatch()
{
    m_match = {};
    m_wave = float(m_match.rings.count());
    m_captions.accompany().show(tr("JUMP THE HOLES"), {}, 2);
}

void zqTunnelJumperVisualizer::enter(Stage stage, int steps)
{
    m_match.stage = stage;
    m_match.steps = steps;
}

void zqTunnelJumperVisualizer::step()
{
    const bool wantsJump = m_keys.take(Qt::Key_Space);
    ++m_match.steps;
    if (m_match.stage == Falling) {
        if (m_match.steps >= FallSteps)
            loseLife();
        return;
    }
    m_match.angle += RunSpeed * StepSeconds * m_keys.x();
    if (m_match.stage == Jumping && m_match.steps >= JumpSteps) {
        land();
    } else if (m_match.stage == Running && wantsJump) {
        enter(Jumping);
        m_soundEffects.play(Jump);
    }
    if (m_match.rings.approach(m_match.speed() * StepSeconds))
        treadNextRing();
}

void zqTunnelJumperVisualizer::land()
{
    enter(Running);
    m_match.angle = std::remainder(m_match.angle + zqMaths::Pi, zqMaths::TwoPi);
    m_wave = 0;
    m_soundEffects.play(Land);
}

void zqTunnelJumperVisualizer::treadNextRing()
{
    digHoles();
    if (m_match.stage == Running && m_match.rings.first().isOpen(m_match.angle)) {
        enter(Falling);
        shake(0.4f, 0.04f);
        m_soundEffects.play(Fall);
        return;
    }
    if (++m_match.score % RingsPerCaption)
        return;
    m_captions.accompany().show(QString::number(m_match.score), {}, 0.8f);
    m_soundEffects.play(Fifty);
}

/// The last ring goes on as the one before, or begins or ends a hole. Most holes lie opposite the one before, where the
/// runner has fled to; as none goes half round, there is always ground on the other side.
void zqTunnelJumperVisualizer::digHoles()
{
    auto& rings = m_match.rings;
    const Ring& before = rings[rings.count() - 2];
    if (--m_match.untilChange > 0) {
        rings.last() = before;
        return;
    }
    const bool isHoleOver = before.reach > 0;
    m_match.untilChange = isHoleOver ? 3 : zqRandomGenerator::instance()->generate(3, 5);
    if (isHoleOver)
        return;
    const float widest = std::min(0.8f + 0.003f * float(m_match.score), 1.4f);
    auto& hole = m_match.lastHole;
    hole = {hole.hole + zqMaths::Pi + randRange(-0.9f, 0.9f), randRange(0.6f, widest)};
    rings.last() = hole;
}

/// The next runner drops from the middle of a tube that is whole again.
void zqTunnelJumperVisualizer::loseLife()
{
    if (--m_match.lives == 0) {
        endMatch(tr("GAME OVER"));
        return;
    }
    for (int i = 0; i < m_match.rings.count(); ++i)
        m_match.rings[i] = {};
    m_match.untilChange = 1;
    enter(Jumping, JumpSteps / 2);
    m_captions.accompany().show(tr("LIVES %1").arg(m_match.lives), {}, 1.2f);
}

/// 0 to 1: how much of a jump or a fall has passed.
float zqTunnelJumperVisualizer::stagePart() const
{
    const int steps = m_match.stage == Jumping ? JumpSteps : FallSteps;
    return std::min((float(m_match.steps) + ahead()) / float(steps), 1.0f);
}

void zqTunnelJumperVisualizer::drawField(float seconds)
{
    m_wave += WaveSpeed * seconds;
    zqTube tube;
    tube.roll = m_match.angle;
    if (m_match.stage == Jumping)
        tube.roll += zqMaths::Pi * stagePart();
    tube.bend = zqTube::winding(float(m_match.score) - m_match.rings.depth(0));

    for (int i = 0; i < m_match.rings.count(); ++i)
        drawRing(tube, i);
    drawHoleEdges(tube);
    drawRunner(tube);
}

void zqTunnelJumperVisualizer::drawRing(const zqTube& tube, int index)
{
    constexpr int Parts = 36;
    const Ring& ring = m_match.rings[index];
    const float depth = m_match.rings.depth(index);
    if (depth < zqTube::nearest())
        return;
    const auto& colors = zqRainbow::Colors;
    const float light = 1 - std::abs(depth - m_wave);
    const unsigned color
        = zqColorUtil::mix(colors[size_t(m_match.score + index) % colors.size()], 0xFFFFFF, std::max(light, 0.0f));
    const float length = zqMaths::TwoPi - 2 * ring.reach;
    m_renderer->begin(OL_LINESTRIP);
    for (int i = 0; i <= Parts; ++i) {
        const zqVec2 point = tube.place(ring.hole + ring.reach + length * float(i) / Parts, depth);
        m_renderer->vertex(point.x, point.y, shownCaptions().covers(point) ? 0 : color);
    }
    m_renderer->end();
}

/// Lines along the tube join the ends of its rings.
void zqTunnelJumperVisualizer::drawHoleEdges(const zqTube& tube)
{
    const auto& rings = m_match.rings;
    const auto isHole = [&rings](int index) {
        return index < rings.count() && rings[index].reach > 0;
    };
    for (const float side : {-1.0f, 1.0f})
        for (int i = 0; i < rings.count(); ++i) {
            if (!isHole(i) || !isHole(i + 1))
                continue;
            m_renderer->begin(OL_LINESTRIP);
            for (; isHole(i); ++i) {
                const float depth = std::max(rings.depth(i), zqTube::nearest());
                const zqVec2 point = tube.place(rings[i].hole + side * rings[i].reach, depth);
                m_renderer->vertex(point.x, point.y, 0xFFFFFF);
            }
            m_renderer->end();
        }
}

/// Seen from behind. In a jump he turns a somersault.
void zqTunnelJumperVisualizer::drawRunner(const zqTube& tube)
{
    const bool isJumping = m_match.stage == Jumping;
    const float part = isJumping ? stagePart() : 0;
    float height = 1 - std::cos(zqMaths::Pi * part);
    if (m_match.stage == Falling)
        height = -0.9f * stagePart() * stagePart();

    const float stride = isJumping ? 0 : std::sin(zqMaths::Pi * (float(m_match.score) - m_match.rings.depth(0)));
    const float left = -0.13f + 0.05f * std::max(stride, 0.0f);
    const float right = -0.13f + 0.05f * std::max(-stride, 0.0f);
    const float arms = 0.04f * stride;
    zqVectorImage runner;
    runner.polylines = {
        {{-0.045f, left, RunnerColor}, {-0.035f, left + 0.06f, RunnerColor}, {0, 0, RunnerColor},
            {0.035f, right + 0.06f, RunnerColor}, {0.045f, right, RunnerColor}},
        {{0, 0, RunnerColor}, {0, 0.09f, RunnerColor}},
        {{-0.08f, 0.04f + arms, RunnerColor}, {0, 0.08f, RunnerColor}, {0.08f, 0.04f - arms, RunnerColor}},
    };
    const zqVec2 place = tube.place(m_match.angle, 0, height) + zqVec2(0, 0.13f * RunnerSize);
    m_renderer->pushMatrix();
    m_renderer->translate(place.x, place.y);
    m_renderer->rotate(-zqMaths::TwoPi * part);
    m_renderer->scale(RunnerSize, RunnerSize);
    runner.draw(m_renderer, {});
    m_renderer->drawCircle(0, 0.125f, 0.035f, RunnerColor);
    m_renderer->popMatrix();
}
