#include "zqSimulatorGrid.h"

static constexpr int Cells = 10; ///< along each side

zqSimulatorGrid::zqSimulatorGrid(QObject* parent)
    : QObject(parent)
{
    rebuild();
}

void zqSimulatorGrid::setRotX(float halfTurns)
{
    m_rotate.setX(halfTurns);
    rebuild();
}

void zqSimulatorGrid::setRotY(float halfTurns)
{
    m_rotate.setY(halfTurns);
    rebuild();
}

void zqSimulatorGrid::setEnabled(bool enabled)
{
    if (enabled == m_isEnabled)
        return;
    m_isEnabled = enabled;
    emit changed();
}

void zqSimulatorGrid::rebuild()
{
    m_lines.clear();
    for (int i = 0; i <= Cells; i++) {
        const float at = 2.0f * i / Cells - 1;
        m_lines.insert(m_lines.end(), {zqVertex(at, -1), zqVertex(at, 1), zqVertex(-1, at), zqVertex(1, at)});
    }
    for (zqVertex& point : m_lines)
        m_rotate.process(point);
    emit changed();
}
