#include "zqTraceManager.h"

#include "zqTraceSupport.h"
#include "zqVisualizationTask.h"
#include "zqVisualizer.h"

#include <qqml.h>

zqTraceManager::zqTraceManager(zqVisualizationTask* task, QObject* parent)
    : zqPropertyObject(parent)
    , m_task(task)
{
    qmlRegisterAnonymousType<zqTraceManager>("Corvane", 1);
    updateTraceAvailableState(task->getBaseVisualizer());
    connect(task, &zqVisualizationTask::baseVisualizerChanged, this, &zqTraceManager::updateTraceAvailableState);

    connect(this, &zqTraceManager::isTraceChanged, this, [this] {
        if (zqTraceSupport* drawing = shownDrawing())
            setTrace(*drawing);
    });
    connect(this, &zqTraceManager::traceDurationChanged, this, [this](int seconds) {
        if (zqTraceSupport* drawing = shownDrawing())
            drawing->updateTraceDuration(seconds);
    });
    connect(this, &zqTraceManager::traceFadeChanged, this, [this](int seconds) {
        if (zqTraceSupport* drawing = shownDrawing())
            drawing->updateTraceFade(seconds);
    });
}

zqTraceSupport* zqTraceManager::shownDrawing() const
{
    return dynamic_cast<zqTraceSupport*>(m_task->getBaseVisualizer());
}

void zqTraceManager::updateTraceAvailableState(zqVisualizer* visualizer)
{
    auto* drawing = dynamic_cast<zqTraceSupport*>(visualizer);
    update_isTraceAvailable(drawing != nullptr);
    if (drawing)
        setTrace(*drawing);
}

/// Begins a new trace, if one is wanted.
void zqTraceManager::setTrace(zqTraceSupport& drawing) const
{
    drawing.set_isTrace(get_isTrace());
    if (get_isTrace()) {
        drawing.updateTraceDuration(get_traceDuration());
        drawing.updateTraceFade(get_traceFade());
    }
}
