#pragma once

/// A visualizer traced from a picture, in as much detail as the user wants.
class zqDetailSupport
{
public:
    virtual ~zqDetailSupport() = default;

    /// Traces the picture again and keeps the value, in percent.
    virtual void setImageProcessorQuality(int quality) = 0;
};
