#include "zqShape.h"

#include "zqRendererOpenlase.h"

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

void zqShape::setAnchorPoint(const CCPoint& anchor)
{
    change(m_anchor, anchor);
}

void zqShape::setScale(float scale)
{
    m_scaleX = scale;
    change(m_scaleY, scale);
}

void zqShape::setScaleX(float scale)
{
    change(m_scaleX, scale);
}

void zqShape::setScaleY(float scale)
{
    change(m_scaleY, scale);
}

void zqShape::setRotation(float degrees)
{
    m_rotationX = degrees;
    change(m_rotationY, degrees);
}

void zqShape::setRotationX(float degrees)
{
    change(m_rotationX, degrees);
}

void zqShape::setRotationY(float degrees)
{
    change(m_rotationY, degrees);
}

void zqShape::visit()
{
    if (!m_renderer)
        return;
    zqShaderManager& shaders = m_renderer->shaders();
    m_renderer->pushMatrix();
    m_renderer->multMatrix(m_matrix);
    if (m_vertexPreShader)
        shaders.pushVertextPreShader(m_vertexPreShader);
    if (m_vertexShader)
        shaders.pushVertextShader(m_vertexShader);
    if (m_pixelShader)
        shaders.pushPixelShader(m_pixelShader);

    // Drawing may change the shaders of this node.
    const bool hasPre = m_vertexPreShader, hasVertex = m_vertexShader, hasPixel = m_pixelShader;
    draw();

    if (hasPixel)
        shaders.popPixelShader();
    if (hasVertex)
        shaders.popVertextShader();
    if (hasPre)
        shaders.popVertextPreShader();
    m_renderer->popMatrix();
}

/// Turns clockwise and scales about the anchor point, which comes to lie on the position.
void zqShape::updateMatrix()
{
    m_anchorInPoints = {m_anchor.x * m_contentSize.width, m_anchor.y * m_contentSize.height};

    constexpr float RadiansPerDegree = float(M_PI) / 180;
    const float turnX = -m_rotationX * RadiansPerDegree;
    const float turnY = -m_rotationY * RadiansPerDegree;
    const float a = std::cos(turnY) * m_scaleX;
    const float b = std::sin(turnY) * m_scaleX;
    const float c = -std::sin(turnX) * m_scaleY;
    const float d = std::cos(turnX) * m_scaleY;
    const CCPoint& anchor = m_anchorInPoints;
    const float matrix[9] = {a, c, m_position.x - (a * anchor.x + c * anchor.y), //
        b, d, m_position.y - (b * anchor.x + d * anchor.y), //
        0, 0, 1};
    std::copy(matrix, matrix + 9, m_matrix);
}
