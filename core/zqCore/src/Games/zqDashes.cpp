#include "zqDashes.h"

#include "zqRendererOpenlase.h"
#include "zqStreak.h"

static constexpr int Light = 4; ///< points from end to end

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
    addStreak(m_renderer, from, to, color, Light);
}
