#include "zqTurn.h"

zqTurn zqTurn::turned(const zqVec3& axis, float radians) const
{
    zqTurn turn;
    turn.m_x = m_x.rotate3d(axis, radians);
    turn.m_y = m_y.rotate3d(axis, radians);
    turn.m_z = m_z.rotate3d(axis, radians);
    return turn;
}
