#pragma once

#include "zqFontSupport.h"
#include "zqProperty.h"
#include "zqPropertyObject.h"

class zqBaseTimerVisualizer;

/// A timer with its buttons: what countdown and stopwatch have in common.
class zqTimerControl : public zqPropertyObject, public zqFontSupport
{
    Q_OBJECT
    /// The time runs.
    ZQ_READONLY_PROPERTY(bool, isActive, false)
    ZQ_READONLY_PROPERTY(bool, isPaused, false)
    /// Digits that melt instead of a font.
    ZQ_PROPERTY(bool, isBezier, false)
public:
    /// The visualizer becomes its child.
    zqTimerControl(zqBaseTimerVisualizer* visualizer, QObject* parent);

    void setColorMode(int colorEffect) override;
    void setFontFamily(int fontFamily) override;

public slots:
    /// Puts it on the laser.
    void activate();
    /// Start, pause, resume.
    void toggle();
    void reset();

private:
    zqBaseTimerVisualizer* m_visualizer;
};
