#pragma once

#include "zqMusicFilter.h"

/// Base of the effects that treat the points inside and outside a shape apart. The base shape is a circle that blanks
/// what lies outside.
class FilterStencil : public zqMusicFilter
{
public:
    void process(zqVertex& point) override;
    QString name() const override { return tr("Dead Z circle test"); }
};
