#pragma once

#include "zqProperty.h"
#include "zqPropertyObject.h"

/// The tilt of the projection, which the user drags in the preview.
class zqProjectionSetup : public zqPropertyObject
{
    Q_OBJECT
    /// Half turns about the vertical axis.
    ZQ_READONLY_PROPERTY(float, x, 0)
    Q_PROPERTY(float min_x MEMBER Min CONSTANT)
    Q_PROPERTY(float max_x MEMBER Max CONSTANT)
    /// Half turns about the horizontal axis.
    ZQ_READONLY_PROPERTY(float, y, 0)
    Q_PROPERTY(float min_y MEMBER Min CONSTANT)
    Q_PROPERTY(float max_y MEMBER Max CONSTANT)
    /// The grid behind the preview.
    ZQ_PROPERTY(bool, isGridVisible, false)
public:
    static constexpr float Min = -1;
    static constexpr float Max = 1;

    explicit zqProjectionSetup(QObject* parent);

public slots:
    /// Past one end the tilt goes on from the other.
    void setX(float x);
    void setY(float y);
    void restore(bool isReset = false);
};
