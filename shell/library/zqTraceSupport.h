#pragma once

/// A visualizer whose drawing can be traced: shown as if a pen drew it.
class zqTraceSupport
{
public:
    virtual ~zqTraceSupport() = default;

    /// True when that changed it; the setter of a property `isTrace` fits.
    virtual bool set_isTrace(const bool& isTrace) = 0;
    /// Both in seconds; they count only while the trace is on, and restart it.
    virtual void updateTraceDuration(int seconds) = 0;
    virtual void updateTraceFade(int seconds) = 0;
};
