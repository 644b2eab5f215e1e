#include "zqDashes.h"

#include "zqRendererOpenlase.h"

static constexpr int Wait = 3; ///< dark points, until the beam has come to rest
static constexpr int Light = 4;

zqDashes::zqDashes(zqRendererOpenlase* renderer)
    : m_renderer(renderer)
{
    m_renderer->begin(OL_POINTS);
}

zqDashes::~zqDashes()
{
    m_renderer->end();
}

void zqDashes::add(const zqVec2& from, const zqVec2& to, unsigned color)
{
    for (int i = 0; i < Wait; ++i)
        m_renderer->vertex(from.x, from.y, 0);
    for (int i = 0; i < Light; ++i) {
        const zqVec2 point = from + (to - from) * (float(i) / (Light - 1));
        m_renderer->vertex(point.x, point.y, color);
    }
}
