#include "zqShape.h"

#include "zqRendererOpenlase.h"

#include <algorithm>
#include <cmath>

zqShape::zqShape()
{
    updateMatrix();
}

template <class T> void zqShape::change(T& member, const T& value)
{
    member = value;
    updateMatrix();
}

void zqShape::setPosition(const CCPoint& position)
{
    change(m_position, position);
}

void zqShape::setContentSize(const CCSize& size)
{
    change(m_contentSize, size);
}

void zqShape::setScale(float scale)
{
    change(m_scale, scale);
}

void zqShape::setRotation(float degrees)
{
    change(m_rotation, degrees);
}

void zqShape::visit()
{
    if (!m_renderer)
        return;
    m_renderer->pushMatrix();
    m_renderer->multMatrix(m_matrix);
    // Drawing may change the shader of this node.
    const bool hasShader = m_pixelShader;
    if (hasShader)
        m_renderer->shaders().pushPixelShader(m_pixelShader);
    draw();
    if (hasShader)
        m_renderer->shaders().popPixelShader();
    m_renderer->popMatrix();
}

/// Turns clockwise and scales about the middle of the content, which comes to lie on the position.
void zqShape::updateMatrix()
{
    const float turn = -m_rotation * float(M_PI) / 180;
    const float c = std::cos(turn) * m_scale;
    const float s = std::sin(turn) * m_scale;
    const CCPoint middle(m_contentSize.width / 2, m_contentSize.height / 2);
    const float matrix[9] = {c, -s, m_position.x - (c * middle.x - s * middle.y), //
        s, c, m_position.y - (s * middle.x + c * middle.y), //
        0, 0, 1};
    std::copy(matrix, matrix + 9, m_matrix);
}
