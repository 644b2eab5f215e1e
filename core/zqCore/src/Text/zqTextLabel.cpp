#include "zqTextLabel.h"

zqTextLabel::zqTextLabel(const QString& text, float fontSize, const zqVec2& position)
    : zqAbstractText(text, fontSize, position)
{
}

zqBezierCurveDrawer& zqTextLabel::drawer()
{
    // The caller may change how many points a curve gets.
    m_isDrawingDataKnown = false;
    return m_drawer;
}

const zqBezierCurveDrawer::Polylines& zqTextLabel::getDrawingData() const
{
    if (!m_isDrawingDataKnown)
        m_drawingData = m_drawer.getDrawingData(getFrame(), false);
    m_isDrawingDataKnown = true;
    return m_drawingData;
}

void zqTextLabel::innerDraw(zqRendererOpenlase* renderer)
{
    const zqRect box(getPosition().x, getPosition().y, getWidth(), getHeight());
    m_drawer.innerDraw(renderer, getDrawingData(), box);
}

void zqTextLabel::onLayoutChanged()
{
    m_isDrawingDataKnown = false;
}
