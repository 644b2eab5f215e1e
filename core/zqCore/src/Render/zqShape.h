#pragma once

#include "CCPoint.h"

class zqRendererOpenlase;
class zqShader;

/// A drawable node: position, rotation, scale and shaders applied around `draw`.
/// A node with content size 2 x 2, anchor (0.5, 0.5) and position (1, 1) draws in plain laser coordinates.
class zqShape
{
public:
    zqShape();
    virtual ~zqShape() = default;

    void setPosition(const CCPoint& position);
    void setContentSize(const CCSize& size);
    /// Fraction of the content size.
    void setAnchorPoint(const CCPoint& anchor);
    void setScale(float scale);
    void setScaleX(float scale);
    void setScaleY(float scale);
    /// Both rotations, in degrees.
    void setRotation(float degrees);
    void setRotationX(float degrees);
    void setRotationY(float degrees);

    const CCPoint& getPosition() const { return m_position; }
    const CCSize& getContentSize() const { return m_contentSize; }
    const CCPoint& getAnchorPoint() const { return m_anchor; }
    const CCPoint& getAnchorPointInPoints() const { return m_anchorInPoints; }
    float getScaleX() const { return m_scaleX; }
    float getScaleY() const { return m_scaleY; }
    float getRotationX() const { return m_rotationX; }
    float getRotationY() const { return m_rotationY; }

    virtual void setRenderer(zqRendererOpenlase* renderer) { m_renderer = renderer; }
    zqRendererOpenlase* getRenderer() const { return m_renderer; }

    /// Shaders pushed around `draw`; not owned, null for none.
    void setVertexPreShader(zqShader* shader) { m_vertexPreShader = shader; }
    void setVertexShader(zqShader* shader) { m_vertexShader = shader; }
    void setPixelShader(zqShader* shader) { m_pixelShader = shader; }

    /// Draws the node inside its matrix and shaders.
    virtual void visit();
    virtual void draw() { }
    virtual void cleanup() { }

protected:
    void updateMatrix();

    zqRendererOpenlase* m_renderer = nullptr;
    CCPoint m_position;
    float m_rotationX = 0; ///< degrees
    float m_rotationY = 0; ///< degrees
    float m_scaleX = 1;
    float m_scaleY = 1;
    CCPoint m_anchor{0.5f, 0.5f};
    CCPoint m_anchorInPoints;
    CCSize m_contentSize;
    float m_matrix[9] = {1, 0, 0, 0, 1, 0, 0, 0, 1}; ///< row-major

private:
    template <class T> void change(T& member, const T& value);

    zqShader* m_vertexPreShader = nullptr;
    zqShader* m_vertexShader = nullptr;
    zqShader* m_pixelShader = nullptr;
};
