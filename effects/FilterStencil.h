#pragma once

#include "zqMusicFilter.h"

/// Base of the effects that treat the points inside and outside a shape apart. The base shape is a circle that blanks
/// what lies outside.
class FilterStencil : public zqMusicFilter
{
public:
    void process(zqVertex& point) override;
    QString name() const override { return tr("Dead Z circle test"); }

protected:
    virtual bool isVisible(float x, float y) const;
    virtual void onVisible(zqVertex&) const { }
    virtual void onInvisible(zqVertex& point) const { point.clearColor(); }

private:
    /// Where a stroke to this point leaves the side of the border on which it began.
    void stopAtBorder(zqVertex& point) const;

    float m_lastX = 0;
    float m_lastY = 0;
    bool m_wasVisible = false;
};

/// Gives the inside and the outside a hue each.
class FilterTwoHues : public FilterStencil
{
protected:
    FilterTwoHues(float inside, float outside)
        : m_inside(inside)
        , m_outside(outside)
    {
    }
    void onVisible(zqVertex& point) const override;
    void onInvisible(zqVertex& point) const override;

private:
    float m_inside; ///< turns of hue
    float m_outside;
};
