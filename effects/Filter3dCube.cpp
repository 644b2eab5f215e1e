#include "Filter3dCube.h"

static constexpr float CubeBpmA = 30;
static constexpr float CubeBpmB = 95;
static constexpr float LivelyEnergy = 1;
static constexpr int BeatsPerFaceB = 4;

static constexpr zqFilterMath::Perspective cubeEye()
{
    zqFilterMath::Perspective eye = zqSpace::eyeAt(2.6f, 1.3f);
    eye.dimReference = 1.7f;
    eye.dimByDistance = true;
    return eye;
}
static constexpr zqFilterMath::Perspective CubeEye = cubeEye();

Filter3dCube::Filter3dCube(bool variantB)
    : m_isB(variantB)
{
    m_pulse.wrapLimit = variantB ? 1 : 2;
    m_pulse.cycleModulo = variantB ? 4 * BeatsPerFaceB : 4;
}

void Filter3dCube::advance(float seconds, const zqMusic& music)
{
    if (m_pulse.pulsed)
        m_pulse.rate = beatRate(m_isB ? CubeBpmB : CubeBpmA);
    m_pulse.wrapAtOne = music.energy() > LivelyEnergy; // quiet music lets A rest on each face
    m_pulse.update(seconds);

    float slide = clamp01(m_pulse.phase);
    float roll = slide;
    int face = m_pulse.cycleCount;
    if (m_isB) {
        const float beats = slide + float(face % BeatsPerFaceB);
        slide = clamp01((beats - 1) / 2);
        roll = (clamp01(beats) + clamp01(beats - 3)) / 2;
        face /= BeatsPerFaceB;
    }
    const float direction = face >= 2 ? 1 : -1;
    m_isUpright = face % 2;
    m_slide = 2 * direction * slide;
    m_roll = zqFilterMath::Rotation(-0.25f * direction * roll);
}

void Filter3dCube::apply(zqVertex& point)
{
    float x = point.x();
    float y = point.y();
    float z = -1;
    float& along = m_isUpright ? y : x;
    along += m_slide;
    // What slides over an edge folds onto the next face.
    if (along > 1) {
        z = along - 2;
        along = 1;
    } else if (along < -1) {
        z = -2 - along;
        along = -1;
    }
    m_roll.apply(along, z);
    CubeEye.apply(point, x, y, z);
}
