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
    choose(m_preGlobal, filter);
}

void zqFilterManager::setGlobalFilter(zqFilter* filter)
{
    choose(m_global, filter);
}

void zqFilterManager::choose(Effect& effect, zqFilter* filter)
{
    std::lock_guard lock(m_mutex);
    effect.chosen = filter;
    if (!m_areEffectsHeld)
        effect.running = filter;
}

void zqFilterManager::holdEffects(bool isHeld)
{
    std::lock_guard lock(m_mutex);
    m_areEffectsHeld = isHeld;
    for (Effect* effect : {&m_preGlobal, &m_global}) {
        if (effect->running)
            effect->running->hold(isHeld);
        if (!isHeld)
            effect->running = effect->chosen;
    }
}

void zqFilterManager::forget(const zqFilter* filter)
{
    std::lock_guard lock(m_mutex);
    for (zqFilter** user : {&m_preGlobal.chosen, &m_preGlobal.running, &m_global.chosen, &m_global.running})
        if (*user == filter)
            *user = nullptr;
}

zqFilter* zqFilterManager::preGlobalFilter() const
{
    std::lock_guard lock(m_mutex);
    return m_preGlobal.chosen;
}

zqFilter* zqFilterManager::globalFilter() const
{
    std::lock_guard lock(m_mutex);
    return m_global.chosen;
}

void zqFilterManager::resetFilters()
{
    std::lock_guard lock(m_mutex);
    if (m_global.running)
        m_global.running->resetFilter();
}

void zqFilterManager::setIsPlaceHeld(bool isHeld)
{
    m_isPlaceHeld = isHeld;
    if (!isHeld)
        emit placeReleased();
}

static void run(zqFilter* filter, zqVertexFrame& frame, bool isNeeded = true, int passes = 1)
{
    if (!filter || !isNeeded)
        return;
    filter->beginFrame();
    size_t place = 0;
    for (int pass = 1; pass <= passes; ++pass) {
        filter->beginPass();
        for (; place < frame.size() * size_t(pass) / size_t(passes); ++place)
            filter->processFilter(frame[place]);
    }
    filter->endFrame();
}

void zqFilterManager::betweenFrames(const std::function<void()>& change)
{
    std::lock_guard lock(m_mutex);
    change();
}

void zqFilterManager::processEffects(zqVertexFrame& frame, int passes)
{
    std::lock_guard lock(m_mutex);
    run(m_preGlobal.running, frame, true, passes);
    run(m_global.running, frame, true, passes);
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
