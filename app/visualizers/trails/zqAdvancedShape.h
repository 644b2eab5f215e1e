#pragma once

#include "zqShape.h"

#include <memory>
#include <vector>

/// An outline in one colour that owns others: they are drawn after it, inside its transform and in its colour.
class zqAdvancedShape : public zqShape
{
public:
    /// Returns it.
    zqAdvancedShape& addChild(std::unique_ptr<zqAdvancedShape> child);

    void setRenderer(zqRendererOpenlase* renderer) override;
    void setColor(unsigned color);
    void draw() final;

protected:
    zqAdvancedShape(const CCPoint& position, const CCSize& size);

    virtual void drawOutline() = 0;
    unsigned m_color = 0xFFFFFF;

private:
    std::vector<std::unique_ptr<zqAdvancedShape>> m_children;
};

/// As large as its content.
class zqRectangleSahpe : public zqAdvancedShape
{
public:
    zqRectangleSahpe(const CCPoint& position, const CCSize& size)
        : zqAdvancedShape(position, size)
    {
    }

protected:
    void drawOutline() override;
};
