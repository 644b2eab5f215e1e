#include "zqParticleSystem.h"

#include "zqClamp.h"
#include "zqColorUtil.h"
#include "zqMaths.h"
#include "zqRectangleSahpe.h"

#include <algorithm>
#include <cmath>

static constexpr float Degree = zqMaths::Pi / 180;
static constexpr float SmallestSize = 0.03f; ///< a smaller one would be a still beam

float zqVaried::draw() const
{
    return value + randRange(-variance, variance);
}

static unsigned drawnColor(const std::array<zqVaried, 3>& color)
{
    return zqColorUtil::colorRGBf(clamp01(color[0].draw()), clamp01(color[1].draw()), clamp01(color[2].draw()));
}

void zqParticleSystem::update(float seconds)
{
    for (Particle& particle : m_particles) {
        particle.age += seconds;
        particle.speed -= particle.place.normalize() * (particle.pull * seconds);
        particle.place += particle.speed * seconds;
    }
    const auto isGone = [](const Particle& particle) {
        return particle.age >= particle.life;
    };
    m_particles.erase(std::remove_if(m_particles.begin(), m_particles.end(), isGone), m_particles.end());

    for (m_due += emitter.rate * seconds; m_due >= 1 && m_particles.size() < m_particles.capacity(); --m_due)
        m_particles.push_back(thrown());
    m_due = std::min(m_due, 1.0f); // a full pool saves up no burst
}

zqParticleSystem::Particle zqParticleSystem::thrown()
{
    m_direction = std::fmod(m_direction + emitter.turn, 360.0f);
    zqVec2 way{1, 0};
    way.rotate(m_direction * Degree);
    return {0, emitter.life.draw(), {zqVaried{0, emitter.room}.draw(), zqVaried{0, emitter.room}.draw()},
        way * emitter.speed.draw(), emitter.pull, {emitter.startSize.draw(), emitter.endSize.draw()},
        {emitter.startSpin.draw(), emitter.endSpin.draw()},
        {drawnColor(emitter.startColor), drawnColor(emitter.endColor)}};
}

void zqParticleSystem::draw(zqRectangleSahpe& shape) const
{
    for (const Particle& particle : m_particles) {
        const float way = particle.age / particle.life;
        shape.setPosition({particle.place.x, particle.place.y});
        shape.setScale(std::max(SmallestSize, zqColorUtil::lerpF(particle.sizes[0], particle.sizes[1], way)));
        shape.setRotation(zqColorUtil::lerpF(particle.spins[0], particle.spins[1], way));
        shape.setColor(zqColorUtil::mix(particle.colors[0], particle.colors[1], way));
        shape.visit();
    }
}
