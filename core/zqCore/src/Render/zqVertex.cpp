#include "zqVertex.h"

void zqVertex::normalize(const zqVertex& other, float t)
{
    m_x = (m_x - other.m_x) * t + other.m_x;
    m_y = (m_y - other.m_y) * t + other.m_y;
    m_r = (m_r - other.m_r) * t + other.m_r;
    m_g = (m_g - other.m_g) * t + other.m_g;
    m_b = (m_b - other.m_b) * t + other.m_b;
}
