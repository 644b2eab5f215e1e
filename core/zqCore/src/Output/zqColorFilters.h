#pragma once

#include "zqColorCurve.h"
#include "zqFilter.h"
#include "zqShared.h"

#include <atomic>

/// The plain colour stages. Their public fields are written by the settings on the main thread while the task thread
/// reads them: no stage locks.

/// Gives every point one hue; bright and pale points keep their character.
class zqHueFilter : public zqFilter
{
    Q_OBJECT
public:
    using zqFilter::zqFilter;
    void process(zqVertex& point) override;

    zqShared<bool> enabled = false; ///< tested by the chain, not by `process`
    zqShared<float> hue = 0; ///< turns
};

/// Turns every hue by the same part of the colour circle.
class zqHueShiftFilter : public zqFilter
{
    Q_OBJECT
public:
    using zqFilter::zqFilter;
    void process(zqVertex& point) override;

    zqShared<bool> enabled = false;
    zqShared<float> shift = 0.5f; ///< turns
};

/// Bends each channel by its own curve.
class zqColorCurveFilter : public zqFilter
{
    Q_OBJECT
public:
    using zqFilter::zqFilter;
    void process(zqVertex& point) override;

    zqShared<bool> enabled = false;
    zqColorCurve red, green, blue;
};

/// Scales the three channels; always runs, last in the global chain.
class zqColorFaderFilter : public zqFilter
{
    Q_OBJECT
public:
    using zqFilter::zqFilter;
    void process(zqVertex& point) override;

    zqShared<float> red = 1, green = 1, blue = 1;
};

/// Gives every lit point one colour.
class zqColorFilter : public zqFilter
{
    Q_OBJECT
public:
    using zqFilter::zqFilter;
    void process(zqVertex& point) override;

    zqShared<bool> enabled = false;
    zqShared<float> red = 1, green = 1, blue = 1;
};

/// For lasers that know only on and off: each channel becomes 0 or 1.
class zqTtlFilter : public zqFilter
{
    Q_OBJECT
public:
    using zqFilter::zqFilter;
    void process(zqVertex& point) override;

    zqShared<bool> enabled = false;
};

/// Dims the beam.
class zqPowerFilter : public zqFilter
{
    Q_OBJECT
public:
    using zqFilter::zqFilter;
    void process(zqVertex& point) override;

    zqShared<float> factor = 1; ///< 0 to 1
};

/// Blanks everything while the sound is quieter than a border value.
class zqSoundLevelFilter : public zqFilter
{
    Q_OBJECT
public:
    using zqFilter::zqFilter;
    void process(zqVertex& point) override;

    void setEnabled(bool enabled) { m_enabled = enabled; }
    bool enabled() const { return m_enabled; }
    /// Who needs the picture in silence too lets it rest, and ends that rest later: the user's choice stays as it is.
    void beginRest() { ++m_rests; }
    void endRest() { --m_rests; }
    bool isResting() const { return m_rests > 0; }
    /// Sound level from 0 to 100.
    void setBorderValue(int value) { m_border = value; }
    /// The level that holds for the next points, 0 to 100.
    void setSoundLevel(int level) { m_level = level; }

private:
    zqShared<bool> m_enabled = false;
    std::atomic<int> m_rests{0}; ///< that have not ended
    zqShared<int> m_border = 10;
    zqShared<int> m_level = 100;
};

/// Makes every second dark point white, to see the beam's dark ways.
class zqTracerFilter : public zqFilter
{
    Q_OBJECT
public:
    using zqFilter::zqFilter;
    void process(zqVertex& point) override;
    QString name() const override { return QStringLiteral("Debug Trace"); }

    zqShared<bool> enabled = false;

private:
    bool m_isOdd = false;
};
