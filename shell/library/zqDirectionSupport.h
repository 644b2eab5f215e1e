#pragma once

class zqVisDirectionCtrl;

/// A visualizer made of frames that can also play backwards.
class zqDirectionSupport
{
public:
    virtual ~zqDirectionSupport() = default;

    /// Called by each group that is about to show the visualizer, with its own control. Not owned.
    virtual void setDirectionCtrl(zqVisDirectionCtrl* directionCtrl) = 0;
    /// Whether a group with this visualizer lets the user choose the direction.
    virtual bool hasDirectionChoice() const = 0;
};
