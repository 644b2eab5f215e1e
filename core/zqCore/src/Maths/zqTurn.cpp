#include "zqTurn.h"

#include <algorithm>
#include <cmath>

zqTurn zqTurn::turned(const zqVec3& axis, float radians) const
{
    zqTurn turn;
    turn.m_x = m_x.rotate3d(axis, radians);
    turn.m_y = m_y.rotate3d(axis, radians);
    turn.m_z = m_z.rotate3d(axis, radians);
    return turn;
}

zqTurn zqTurn::facing(const zqVec3& direction) const
{
    return turned(zqVec3::Z_VECTOR.vectProduct(direction), std::acos(std::clamp(direction.z, -1.0f, 1.0f)));
}
