#pragma once

#include "zqFigure.h"
#include "zqLoudness.h"
#include "zqParticleSystem.h"
#include "zqRectangleSahpe.h"

/// Squares that fly about the middle; the beat throws more of them, and larger ones.
class zqParticleVisualizer : public zqFigure
{
public:
    /// How the squares fly, by what is heard.
    using Tune = void(zqParticleSystem::Emitter& emitter, const zqLoudness& loudness);
    static Tune Tumbling;
    static Tune Blooming;

    explicit zqParticleVisualizer(Tune* tune);

    void draw() override;

private:
    Tune* m_tune;
    zqRectangleSahpe m_square;
    zqParticleSystem m_particles;
};
