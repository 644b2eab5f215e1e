#pragma once

#include "CCPoint.h"

class zqRendererOpenlase;
class zqShader;

/// A drawable node: position, rotation, scale and shader applied around `draw`.
/// It turns and grows about the middle of its content: one of size 2 x 2 at (1, 1) draws in plain laser coordinates.
class zqShape
{
public:
    zqShape();
    virtual ~zqShape() = default;

    void setPosition(const CCPoint& position);
    void setContentSize(const CCSize& size);
    const CCSize& getContentSize() const { return m_contentSize; }
    /// A negative one turns it over as well.
    void setScale(float scale);
    /// Clockwise.
    void setRotation(float degrees);

    virtual void setRenderer(zqRendererOpenlase* renderer) { m_renderer = renderer; }
    zqRendererOpenlase* getRenderer() const { return m_renderer; }

    /// Pushed around `draw`; not owned, null for none.
    void setPixelShader(zqShader* shader) { m_pixelShader = shader; }

    /// Draws the node inside its matrix and shader.
    virtual void visit();
    virtual void draw() { }

protected:
    zqRendererOpenlase* m_renderer = nullptr;

private:
    template <class T> void change(T& member, const T& value);
    void updateMatrix();

    CCPoint m_position;
    float m_rotation = 0; ///< degrees
    float m_scale = 1;
    CCSize m_contentSize;
    float m_matrix[9] = {1, 0, 0, 0, 1, 0, 0, 0, 1}; ///< row-major
    zqShader* m_pixelShader = nullptr;
};
