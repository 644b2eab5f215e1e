#include "zq3dChaosVisualizer.h"

#include "SceneCamera.h"
#include "zqColorUtil.h"
#include "zqFollow.h"
#include "zqMaths.h"
#include "zqMusic.h"
#include "zqTurn.h"

#include <cmath>
#include <numeric>

namespace {

/// What tells the three kinds apart.
struct ChaosPlan
{
    int bundles;
    int loops; ///< of a bundle
    float reach; ///< of a loop in silence
    float reachOfPulse;
    float reachOfLevel;
    float shrink; ///< from bundle to bundle
    float turns[3][3]; ///< in 16 beats, by angle and step
};
constexpr ChaosPlan ChaosPlans[] = {
    {4, 3, 0.4f, 0.4f, 0.2f, 0, {{6, 2, 4}, {6, 2, 4}, {6, 10, 8}}},
    {3, 4, 0.7f, 0.2f, 0.1f, 1.0f / 16, {{6, 8, 8}, {6, 8, 8}, {12, 8, 6}}},
    {4, 2, 0.4f, 0.4f, 0.2f, 1.0f / 8, {{6, 0.5f, 3}, {6, 0.5f, 3}, {6, 10, 8}}},
};

constexpr int PiecesPerLoop = 80;
constexpr float RingWidth = 0.1f;
constexpr float PulseLength = 1.0f / 8; ///< of the beat
constexpr float LevelSeconds = 0.1f; ///< raw, the loops tremble

/// From quiet to loud, each third of the way from one colour to another.
constexpr unsigned LevelColors[][2] = {{0x0000FF, 0x0066FF}, {0x0066FF, 0x00FF66}, {0x0066FF, 0xFF0066}};

unsigned colorOfLevel(float level)
{
    const float place = 3 * level;
    const int third = std::min(int(place), 2);
    return zqColorUtil::mix(LevelColors[third][0], LevelColors[third][1], place - float(third));
}

} // namespace

zq3dChaosVisualizer::zq3dChaosVisualizer(Kind kind)
    : m_kind(kind)
{
    m_is3d = true;
    std::vector<Trigger> triggers = {{0, Ring}};
    for (int bundle = 0; bundle < ChaosPlans[kind].bundles; ++bundle)
        for (int angle = 0; angle < 3; ++angle) {
            triggers.push_back({bundle, Turns + angle});
            m_angles[bundle][angle] = {float(bundle + angle) * 0.9f, 0.02f, 1};
        }
    setTriggers(std::move(triggers));
    setSteps({{1, 1}, {3, 2}, {3, 2}, {3, 1}});
}

void zq3dChaosVisualizer::onUpdate(zqSoundData* soundData, float seconds)
{
    zqVantrelVisualizer::onUpdate(soundData, seconds);
    follow(m_level, zqMaths::normExp(m_music.level, 1), seconds, LevelSeconds);
    m_mids.update(
        zqMaths::normLog(std::accumulate(&m_music.bands[5], &m_music.bands[10], 0.0f) / 5, 0.8333333f), seconds);
}

void zq3dChaosVisualizer::setupNextStepForAnimAndFamily(int bundle, int family, int step)
{
    if (family == Ring)
        return;
    const int angle = family - Turns;
    reverse(m_angles[bundle][angle], speedForTurns(ChaosPlans[m_kind].turns[angle][step], 16));
}

void zq3dChaosVisualizer::draw()
{
    const SceneCamera camera(m_renderer);
    const ChaosPlan& plan = ChaosPlans[m_kind];
    const bool isPulse = isStepRunning(0, Ring) && stepProgress(0, Ring) < PulseLength;
    // A turn takes two beats, so every other pulse is half as high.
    const float pulse = isPulse ? 1 - stepProgress(0, Turns + 1) : 0;
    const float reach = plan.reach + plan.reachOfPulse * pulse + plan.reachOfLevel * m_level;
    for (int bundle = 0; bundle < plan.bundles; ++bundle) {
        for (zqAnimatedAngle& angle : m_angles[bundle])
            turn(angle);
        drawBundle(bundle, reach);
    }
}

/// All loops in one stroke: they meet in the middle.
void zq3dChaosVisualizer::drawBundle(int bundle, float reach)
{
    const int loops = ChaosPlans[m_kind].loops;
    const auto& angles = m_angles[bundle];
    std::array<zqTurn, 4> turns;
    for (int loop = 0; loop < loops; ++loop)
        turns[loop] = zqTurn()
                          .turnedX(angles[2].value)
                          .turnedZ(zqMaths::TwoPi * float(loop) / float(loops) + angles[0].value)
                          .turnedY(angles[1].value);
    drawLine(loops * PiecesPerLoop, [&](float way) {
        const int loop = std::min(int(way * float(loops)), loops - 1);
        const zqVec3 place = turns[loop](pointOfLoop(bundle, reach, way * float(loops) - float(loop)));
        return Vertex{place, colorAt(place)};
    });
}

zqVec3 zq3dChaosVisualizer::pointOfLoop(int bundle, float reach, float way) const
{
    const bool isBack = way > 0.5f;
    const float out = 1 - std::fabs(2 * way - 1); // 0 in the middle, 1 at the tip
    const float hub = 0.03f + 0.05f * m_level; // the loops leave the middle from here
    const float x = (hub + reach * out) * (1 - ChaosPlans[m_kind].shrink * float(bundle));
    if (m_kind == Spirals) {
        const float radius = zqMaths::normLog(out, 0.5f) * (1 - out) * (reach + 0.5f) * 0.2f * m_mids.value();
        const float angle = 4 * zqMaths::Pi * out;
        return {x, (isBack ? -radius : radius) * std::cos(angle), radius * std::sin(angle)};
    }
    const float bulge = zqMaths::normLog(reach * out, 0.5f) * zqMaths::normLog(1 - out, 2);
    if (m_kind == Leaves)
        return {x, bulge * zqMaths::normLog(out, 0.5f) * (isBack ? 0.5f * reach + 0.1f : 0.7f * reach + 0.2f), 0};
    const float size = reach * float(bundle + 1);
    if (isBack)
        return {x, 0, -bulge * zqMaths::normLog(out, 2) * (0.1f * size + 0.1f)};
    return {x, bulge * zqMaths::normLog(out, 0.5f) * (0.3f * size + 0.2f), 0};
}

unsigned zq3dChaosVisualizer::colorAt(const zqVec3& place) const
{
    const float distance = place.magnitude();
    unsigned color = colorOfLevel(m_level);
    if (distance > 0.9f)
        color = 0x6600FF;
    else if (distance > 0.6f * (1 - m_level) && distance < 0.65f * (1 - m_level))
        color = 0xFFFF00;
    if (isStepRunning(0, Ring) && std::fabs(distance - stepProgress(0, Ring)) < RingWidth)
        color = 0x00FF00;
    return zqColorUtil::shaded(color, std::clamp(-place.z, 0.0f, 1.0f));
}
