#pragma once

#include "zqVec2.h"

#include <array>
#include <vector>

class zqRectangleSahpe;

/// A value that differs from particle to particle.
struct zqVaried
{
    float value = 0;
    float variance = 0; ///< the most that one lies beside it

    float draw() const;
};

/// Throws particles, lets them fly, and draws each by the same shape. The pool has a fixed size.
class zqParticleSystem
{
public:
    /// What new particles are given. They glide from the start values to the end values.
    struct Emitter
    {
        float rate = 0; ///< particles a second, while the pool has room
        zqVaried life{1, 0}; ///< seconds
        float turn = 0; ///< degrees from the way of one to that of the next
        float room = 0; ///< half the side of a box round the middle, anywhere in which one begins
        zqVaried speed; ///< laser units a second
        float pull = 0; ///< towards the middle, laser units a second, a second
        zqVaried startSize{1, 0}; ///< of the shape, as a factor
        zqVaried endSize{1, 0};
        zqVaried startSpin; ///< degrees
        zqVaried endSpin;
        std::array<zqVaried, 3> startColor; ///< red, green, blue, 0 to 1
        std::array<zqVaried, 3> endColor;
    };
    Emitter emitter;

    explicit zqParticleSystem(int pool) { m_particles.reserve(size_t(pool)); }

    void update(float seconds);
    bool isEmpty() const { return m_particles.empty(); }
    void draw(zqRectangleSahpe& shape) const;

private:
    struct Particle
    {
        float age = 0; ///< seconds
        float life = 0;
        zqVec2 place;
        zqVec2 speed;
        float pull = 0;
        float sizes[2];
        float spins[2];
        unsigned colors[2];
    };
    Particle thrown();

    std::vector<Particle> m_particles;
    float m_due = 0; ///< particles to be thrown
    float m_direction = 0; ///< of the last one, degrees
};
