#pragma once

/// Something with items of which one is current, and that can go to the next or the previous one.
class zqManagerInterface
{
public:
    virtual ~zqManagerInterface() = default;

    /// One step, in order or at random as autoplay is set.
    virtual void next() = 0;
    virtual void previous() = 0;
    /// One step in the items' plain order, whatever autoplay is set to.
    virtual void nextInSequence() { next(); }
    virtual void previousInSequence() { previous(); }
};
