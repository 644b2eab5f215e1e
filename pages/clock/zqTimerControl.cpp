#include "zqTimerControl.h"

#include "zqBaseTimerVisualizer.h"
#include "zqCore.h"
#include "zqVisualizationTask.h"

zqTimerControl::zqTimerControl(zqBaseTimerVisualizer* visualizer, QObject* parent)
    : zqPropertyObject(parent)
    , m_visualizer(visualizer)
{
    visualizer->setParent(this);
    connect(this, &zqTimerControl::isBezierChanged, visualizer, &zqBaseTimerVisualizer::setBezier);
}

void zqTimerControl::setColorMode(int colorEffect)
{
    m_visualizer->setColorMode(colorEffect);
}

void zqTimerControl::setFontFamily(int fontFamily)
{
    m_visualizer->setFontFamily(fontFamily);
}

void zqTimerControl::activate()
{
    zqCore::instance()->task()->setVisualizer(m_visualizer, 0);
}

void zqTimerControl::toggle()
{
    const bool isStarted = !get_isActive();
    if (isStarted)
        m_visualizer->startTimer();
    else
        m_visualizer->stopTimer();
    update_isActive(isStarted);
    update_isPaused(!isStarted);
}

void zqTimerControl::reset()
{
    m_visualizer->reset();
    update_isActive(false);
    update_isPaused(false);
}
