#include "Filter3dSeaCreature.h"

#include <cmath>

static constexpr float SeaCreatureBpm = 20;
static constexpr float Sqrt2 = 1.41421356f; ///< keeps the swings from ever meeting again
static constexpr float SeaCreatureWaves = 4;
static constexpr float SeaCreatureAmplitude = 0.075f;
static constexpr float Fading = 2;
static constexpr float SeaCreatureSize = 3;
static constexpr float MostTurn = 0.125f;
static constexpr float MostDrift = 0.15f;
static constexpr float MostDepth = 0.35f;
static constexpr auto SeaCreatureEye = zqSpace::eyeAt(1.75f, 1.15f);

void Filter3dSeaCreature::advance(float seconds, const zqMusic&)
{
    m_wave.rate = beatRate(SeaCreatureBpm) / 2;
    m_wave.update(seconds);
    m_redraw.update(seconds);
    if (m_redraw.pulsed)
        m_bell.set(SeaCreatureWaves, -m_wave.phase, SeaCreatureAmplitude, Fading);

    m_shiftX = MostDrift * drift(m_driftX, seconds, SeaCreatureBpm * Sqrt2);
    m_shiftY = MostDrift * drift(m_driftY, seconds, SeaCreatureBpm * 2);
    m_shiftZ = MostDepth * drift(m_driftZ, seconds, SeaCreatureBpm);
    m_nod = zqFilterMath::Rotation(MostTurn * drift(m_nodding, seconds, SeaCreatureBpm / Sqrt2));
    m_sway = zqFilterMath::Rotation(MostTurn * drift(m_swaying, seconds, SeaCreatureBpm / 2));
}

float Filter3dSeaCreature::drift(zqFilterMath::FramePulse& pulse, float seconds, float preferredBpm)
{
    pulse.rate = beatRate(preferredBpm) / 8;
    pulse.update(seconds);
    return zqFilterMath::cosine(pulse.phase);
}

void Filter3dSeaCreature::apply(zqVertex& point)
{
    const float radius = std::hypot(point.x(), point.y());
    float along;
    float z;
    m_bell.at(radius, along, z);
    const float scale = radius > 0 ? SeaCreatureSize * along / radius : 0;
    float x = scale * point.x();
    float y = scale * point.y();
    z *= SeaCreatureSize;
    m_nod.apply(y, z);
    m_sway.apply(z, x);
    SeaCreatureEye.apply(point, x + m_shiftX, y + m_shiftY, z + m_shiftZ);
}
