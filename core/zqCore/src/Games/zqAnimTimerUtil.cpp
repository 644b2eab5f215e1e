#include "zqAnimTimerUtil.h"

#include <algorithm>
#include <utility>

static constexpr float ReinitDuration = 0.1f;
static constexpr float DefaultDuration = 1;

void zqAnimTimerUtil::initWithAnimsAndStepFamilies(int anims, int families)
{
    m_anims = std::max(0, anims);
    m_families = std::max(0, families);
    m_cells.assign(m_anims * m_families, Cell());
}

void zqAnimTimerUtil::reinit()
{
    for (Cell& cell : m_cells)
        cell.duration = ReinitDuration;
}

void zqAnimTimerUtil::update(float seconds)
{
    for (Cell& cell : m_cells) {
        if (cell.available)
            continue;
        cell.elapsed += seconds;
        cell.progress = cell.elapsed / cell.duration;
        // The end comes a step early, so that no timer is seen beyond its end.
        if (cell.elapsed + seconds > cell.duration)
            cell = Cell();
    }
}

void zqAnimTimerUtil::startTimer(int anim, int family, float seconds)
{
    if (Cell* cell = find(anim, family))
        *cell = {false, 0, seconds > 0 ? seconds : DefaultDuration, 0};
}

bool zqAnimTimerUtil::isAnimAvailable(int anim, int family) const
{
    const Cell* cell = find(anim, family);
    return cell && cell->available;
}

float zqAnimTimerUtil::gradientForAnimAndFamily(int anim, int family) const
{
    const Cell* cell = find(anim, family);
    return cell ? cell->progress : 1;
}

zqAnimTimerUtil::Cell* zqAnimTimerUtil::find(int anim, int family)
{
    return const_cast<Cell*>(std::as_const(*this).find(anim, family));
}

const zqAnimTimerUtil::Cell* zqAnimTimerUtil::find(int anim, int family) const
{
    const bool isInside = anim >= 0 && anim < m_anims && family >= 0 && family < m_families;
    return isInside ? &m_cells[anim * m_families + family] : nullptr;
}
