#pragma once

#include "zqMusicFilter.h"

/// Base of the effects that move by themselves. They move on every few points, in steps too small to see, so that a
/// point costs little more than its own place and colour.
class zqMovingFilter : public zqMusicFilter
{
public:
    void process(zqVertex& point) final;

protected:
    virtual void advance(float seconds, const zqMusic& music) = 0;
    /// Changes one point by where the effect stands.
    virtual void apply(zqVertex& point) = 0;

private:
    int m_pointsLeft = 0;
};
