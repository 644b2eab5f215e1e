#include "zqTrailFigure.h"

zqTrailFigure::zqTrailFigure(int strides, const zqVec2& room)
    : m_trails{zqWanderingTrail(strides, room), zqWanderingTrail(strides, room), zqWanderingTrail(strides, room)}
{
    m_scan.startWait = 4;
}

void zqTrailFigure::wander(const std::array<float, 3>& speeds)
{
    constexpr float StrongBass = 0.8f;
    for (size_t i = 0; i < m_trails.size(); ++i) {
        if (m_music.bass > StrongBass && !m_trails[i].isAttracted())
            m_trails[i].attract({}, m_music.bass);
        m_trails[i].move(pace(), speeds[i]);
    }
}
