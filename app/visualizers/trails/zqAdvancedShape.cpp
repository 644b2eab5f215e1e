#include "zqAdvancedShape.h"

#include "zqRendererOpenlase.h"

zqAdvancedShape::zqAdvancedShape(const CCPoint& position, const CCSize& size)
{
    setPosition(position);
    setContentSize(size);
}

zqAdvancedShape& zqAdvancedShape::addChild(std::unique_ptr<zqAdvancedShape> child)
{
    child->setRenderer(m_renderer);
    child->setColor(m_color);
    m_children.push_back(std::move(child));
    return *m_children.back();
}

void zqAdvancedShape::setRenderer(zqRendererOpenlase* renderer)
{
    zqShape::setRenderer(renderer);
    for (const auto& child : m_children)
        child->setRenderer(renderer);
}

void zqAdvancedShape::setColor(unsigned color)
{
    m_color = color;
    for (const auto& child : m_children)
        child->setColor(color);
}

void zqAdvancedShape::draw()
{
    drawOutline();
    for (const auto& child : m_children)
        child->visit();
}

void zqRectangleSahpe::drawOutline()
{
    m_renderer->rect(0, 0, getContentSize().width, getContentSize().height, m_color);
}
