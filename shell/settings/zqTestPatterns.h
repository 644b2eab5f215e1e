#pragma once

#include "zqVisualizer.h"

#include <atomic>

class zqHardwareFilter;

/// @file The calibration pictures that are drawn, each in plain laser coordinates.

class zqTestPattern : public zqVisualizer
{
    Q_OBJECT
public:
    /// Rate: own points a second, 0 for none.
    explicit zqTestPattern(const QString& name, int rate = 0);

    QString visualizerName() const override { return m_name; }

private:
    QString m_name;
};

/// The border of the projection.
class zqSquareVisualizer : public zqTestPattern
{
    Q_OBJECT
public:
    zqSquareVisualizer();
    void draw() override;
};

/// How a projector's lasers answer to the colours: its three curves, greys, and ramps of all main hues.
class zqColorTestVisualizer : public zqTestPattern
{
    Q_OBJECT
public:
    zqColorTestVisualizer();
    /// The projector whose curves are drawn.
    void setHardwareFilter(zqHardwareFilter* filter) { m_filter = filter; }
    void draw() override;

private:
    void drawGreys();
    void drawCurves();
    void drawRamps();

    std::atomic<zqHardwareFilter*> m_filter{nullptr};
};

/// Border, lines in both directions with dark ends, and circles of growing brightness.
class zqShapeTestVisualizer : public zqTestPattern
{
    Q_OBJECT
public:
    zqShapeTestVisualizer();
    void draw() override;
};

/// Rings with all hues, and the corners of the projection.
class zqCircleColorTestVisualizer : public zqTestPattern
{
    Q_OBJECT
public:
    zqCircleColorTestVisualizer();
    void draw() override;
};

/// The same circle five times, with more points each time.
class zqCircleVisualizer : public zqTestPattern
{
    Q_OBJECT
public:
    zqCircleVisualizer();
    void onShouldStart() override;
    void draw() override;

    /// One strip round (x, y) in n steps. Phase and sweep are turns; a sweep of -1 runs the other way.
    /// `overlap` steps more are drawn at each end, and beyond them `lead` steps, which are dark unless in rainbow.
    static void circle(zqRendererOpenlase* renderer, int n, float x, float y, float radius, float brightness,
        float phase, int overlap, int lead, float sweep, bool rainbow);
};

/// A grid that wanders over every place of the projection.
class zqCoverageVisualizer : public zqTestPattern
{
    Q_OBJECT
public:
    zqCoverageVisualizer();
    void onShouldStart() override;
    void draw() override;

private:
    float m_way = 0; ///< turns of the grid's centre round the middle
    float m_turn = 0; ///< turns of the grid itself
};
