#include "zqFilterManager.h"

#include "zqMusicManager.h"
#include "zqRendererOpenlase.h"

zqFilterManager::zqFilterManager(QObject* parent)
    : QObject(parent)
    , m_hardware(&m_scale)
    , m_hardware2(&m_scale)
{
}

void zqFilterManager::setPreGlobalFilter(zqFilter* filter)
{
    std::lock_guard lock(m_mutex);
    m_preGlobal = filter;
}

void zqFilterManager::setGlobalFilter(zqFilter* filter)
{
    std::lock_guard lock(m_mutex);
    m_global = filter;
    if (!m_areEffectsHeld)
        m_running = filter;
}

void zqFilterManager::holdEffects(bool isHeld)
{
    std::lock_guard lock(m_mutex);
    m_areEffectsHeld = isHeld;
    if (m_running)
        m_running->hold(isHeld);
    if (!isHeld)
        m_running = m_global;
}

void zqFilterManager::forget(const zqFilter* filter)
{
    std::lock_guard lock(m_mutex);
    for (zqFilter** user : {&m_preGlobal, &m_global, &m_running})
        if (*user == filter)
            *user = nullptr;
}

zqFilter* zqFilterManager::preGlobalFilter() const
{
    std::lock_guard lock(m_mutex);
    return m_preGlobal;
}

zqFilter* zqFilterManager::globalFilter() const
{
    std::lock_guard lock(m_mutex);
    return m_global;
}

void zqFilterManager::resetFilters()
{
    std::lock_guard lock(m_mutex);
    if (m_running)
        m_running->resetFilter();
}

void zqFilterManager::setIsPlaceHeld(bool isHeld)
{
    m_isPlaceHeld = isHeld;
    if (!isHeld)
        emit placeReleased();
}

static void run(zqFilter* filter, zqVertexFrame& frame, bool isNeeded = true)
{
    if (!filter || !isNeeded)
        return;
    filter->beginFrame();
    for (zqVertex& point : frame)
        filter->processFilter(point);
    filter->endFrame();
}

void zqFilterManager::betweenFrames(const std::function<void()>& change)
{
    std::lock_guard lock(m_mutex);
    change();
}

void zqFilterManager::processEffects(zqVertexFrame& frame)
{
    std::lock_guard lock(m_mutex);
    run(m_preGlobal, frame);
    run(m_running, frame);
}

void zqFilterManager::processColours(zqVertexFrame& frame)
{
    std::lock_guard lock(m_mutex);
    const bool hasColour = !(m_frameModes & zqRendererOpenlase::SkipColour);
    const bool hasHue = hasColour && m_hueFiltersActive;
    run(&m_tracer, frame, m_tracer.enabled);
    run(&m_hueShift, frame, hasHue && m_hueShift.enabled);
    run(&m_hue, frame, hasHue && m_hue.enabled);
    run(&m_colorCurve, frame, hasHue && m_colorCurve.enabled);
    if (const zqMusicManager* music = m_music)
        m_soundLevel.setSoundLevel(music->heldSoundLevel());
    run(&m_soundLevel, frame, m_soundLevel.enabled());
    run(&m_colorFader, frame, hasColour);
}

void zqFilterManager::processData(zqVertexFrame& frame)
{
    if (m_frameModes & zqRendererOpenlase::SkipGeometry)
        return;
    run(&m_rotate, frame, m_rotate.enabled() && m_rotate.angle != 0);
    run(&m_scale, frame, m_scale.enabled());
}
