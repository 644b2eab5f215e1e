#pragma once

#include "zqAdvancedShape.h"
#include "zqFigure.h"
#include "zqLoudness.h"
#include "zqParticleSystem.h"

/// Squares that the beat throws out of the middle, and that fall back to it.
class zqParticleVisualizer : public zqFigure
{
public:
    /// How the squares fly, by what is heard.
    using Tune = void(zqParticleSystem::Emitter& emitter, const zqLoudness& loudness);
    static Tune Tumbling;
    static Tune Blooming;

    /// So many squares at once; each holds a number of smaller ones that stand on its sides.
    zqParticleVisualizer(Tune* tune, int squares, int inner);

    void draw() override;

private:
    Tune* m_tune;
    zqRectangleSahpe m_square;
    zqParticleSystem m_particles;
};
