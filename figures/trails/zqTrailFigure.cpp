#include "zqTrailFigure.h"

#include "zqMusic.h"

zqTrailFigure::zqTrailFigure(int strides, const zqVec2& room, bool countsBounces)
    : m_trails{zqWanderingTrail(strides, room, countsBounces), zqWanderingTrail(strides, room, countsBounces),
        zqWanderingTrail(strides, room, countsBounces)}
{
    m_scan.startWait = 4;
    m_scan.isOrdered = false;
}

void zqTrailFigure::gatherOnBass()
{
    constexpr float StrongBass = 0.8f;
    for (zqWanderingTrail& trail : m_trails)
        if (m_music.bass > StrongBass && !trail.isAttracted())
            trail.attract({}, m_music.bass);
}

void zqTrailFigure::wander(const std::array<float, 3>& speeds)
{
    for (size_t i = 0; i < m_trails.size(); ++i)
        m_trails[i].move(pace(), speeds[i]);
}
