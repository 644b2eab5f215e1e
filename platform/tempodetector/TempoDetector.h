#pragma once

#include <memory>

/// Hears beats and their tempo in a stream of samples.
class TempoDetector
{
public:
    /// It takes so many samples at a time (`hop`), and looks at the last `window`. Null without its library.
    static std::unique_ptr<TempoDetector> create(int window, int hop, int sampleRate);
    /// Loads the library ahead of the first detector.
    static void load();

    virtual ~TempoDetector() = default;

    /// True when a beat lies in these samples.
    virtual bool process(float* samples) = 0;
    virtual float bpm() const = 0;
    virtual float confidence() const = 0;
    /// Milliseconds since the first sample.
    virtual float lastBeat() const = 0;
};
