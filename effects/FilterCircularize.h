#pragma once

#include "zqFilter.h"

/// Bends the picture so that one shape becomes another.
class FilterCircularize : public zqFilter
{
public:
    enum Kind
    {
        SquareToCircle,
        CircleToSquare,
        DiamondToCircle,
        CircleToDiamond,
        SquareToStar,
        Bubble ///< magnifies the middle only
    };

    explicit FilterCircularize(int kind)
        : m_kind(Kind(kind))
    {
    }
    void process(zqVertex& point) override;
    QString name() const override;

private:
    /// The square of the radius at which a point shall lie, or from which it comes.
    float squaredSize(float x, float y) const;

    Kind m_kind;
};
