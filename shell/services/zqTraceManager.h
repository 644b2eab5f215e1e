#pragma once

#include "zqProperty.h"
#include "zqPropertyObject.h"

class zqTraceSupport;
class zqVisualizationTask;
class zqVisualizer;

/// The window's trace switch: makes drawings appear as if a pen drew them, while one is on show that can do so.
class zqTraceManager : public zqPropertyObject
{
    Q_OBJECT
    ZQ_READONLY_PROPERTY(bool, isTraceAvailable, false)
    ZQ_PROPERTY(bool, isTrace, false)
    ZQ_RANGE_PROPERTY(int, traceDuration, 5, 1, 30) ///< seconds
    ZQ_RANGE_PROPERTY(int, traceFade, -1, -1, 30) ///< seconds, -1 for none
public:
    zqTraceManager(zqVisualizationTask* task, QObject* parent);

public slots:
    void updateTraceAvailableState(zqVisualizer* visualizer);

private:
    zqTraceSupport* shownDrawing() const;
    void setTrace(zqTraceSupport& drawing) const;

    zqVisualizationTask* m_task;
};
