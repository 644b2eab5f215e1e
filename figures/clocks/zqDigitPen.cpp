#include "zqDigitPen.h"

#include "zqColorUtil.h"
#include "zqMaths.h"
#include "zqRendererOpenlase.h"

void zqDigitPen::setBox(const zqRect& box)
{
    m_box = zqMaths::laserToUnitedCoords(box);
}

void zqDigitPen::draw(zqRendererOpenlase* renderer, float light)
{
    renderer->pushColor();
    renderer->multColor(zqColorUtil::shaded(0xFFFFFF, 1 - light));
    m_drawer.innerDraw(renderer, m_line, m_box);
    renderer->popColor();
    m_line.front().clear();
}
