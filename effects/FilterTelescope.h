#pragma once

#include "FilterStencil.h"
#include "zqProperty.h"

/// Magnifies the middle and shows it in a round window.
class FilterTelescope : public zqFilter
{
    Q_OBJECT
    /// Kept with the effect; the window has one size.
    ZQ_RANGE_PROPERTY(float, radius, 0.5f, 0.5f, 1)
public:
    void process(zqVertex& point) override;
    QString name() const override { return tr("Telescope"); }

private:
    FilterStencil m_window;
};
