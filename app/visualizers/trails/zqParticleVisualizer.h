#pragma once

#include "zqAdvancedShape.h"
#include "zqFigure.h"
#include "zqLoudness.h"
#include "zqParticleSystem.h"

/// Squares that fly out of the middle; the beat throws larger ones and hurries all of them.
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
    zqSwellingLevel m_surge;
};
