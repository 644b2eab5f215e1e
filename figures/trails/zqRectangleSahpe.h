#pragma once

#include "zqRendererOpenlase.h"
#include "zqShape.h"

/// An outline as large as its content, in one colour.
class zqRectangleSahpe : public zqShape
{
public:
    explicit zqRectangleSahpe(const CCSize& size) { setContentSize(size); }

    void setColor(unsigned color) { m_color = color; }
    void draw() override { m_renderer->rect(0, 0, getContentSize().width, getContentSize().height, m_color); }

private:
    unsigned m_color = 0xFFFFFF;
};
