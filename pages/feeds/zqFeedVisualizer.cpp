#include "zqFeedVisualizer.h"

#include "zqFeedObject.h"

zqFeedVisualizer::zqFeedVisualizer()
{
    m_isMusicAware = false;
    setPosition({1, 1});
}

zqFeedVisualizer::~zqFeedVisualizer() = default;

zqFeedObject& zqFeedVisualizer::object(int service)
{
    std::unique_ptr<zqFeedObject>& object = m_objects[service];
    if (!object) {
        object = std::make_unique<zqFeedObject>();
        object->setStyle(m_style);
    }
    return *object;
}

void zqFeedVisualizer::setCurrentService(int service)
{
    const QMutexLocker lock(&m_mutex);
    if (service == m_current)
        return;
    if (m_isRunning)
        object(m_current).stop();
    m_current = service;
    if (m_isRunning)
        object(m_current).start();
}

void zqFeedVisualizer::setInfo(int service, const QVariant& info, bool isCorrection)
{
    const QMutexLocker lock(&m_mutex);
    object(service).setInfo(info, isCorrection);
}

bool zqFeedVisualizer::isReady() const
{
    const QMutexLocker lock(&m_mutex);
    const auto shown = m_objects.find(m_current);
    return shown == m_objects.end() || shown->second->isReady();
}

void zqFeedVisualizer::onShouldStart()
{
    const QMutexLocker lock(&m_mutex);
    object(m_current).startOver();
}

void zqFeedVisualizer::onShouldStop()
{
    const QMutexLocker lock(&m_mutex);
    object(m_current).stop();
}

void zqFeedVisualizer::draw()
{
    const QMutexLocker lock(&m_mutex);
    const auto shown = m_objects.find(m_current);
    if (shown != m_objects.end())
        shown->second->innerDraw(m_renderer);
}

template <typename T> void zqFeedVisualizer::restyle(T zqFeedStyle::*part, T value)
{
    const QMutexLocker lock(&m_mutex);
    m_style.*part = value;
    for (const auto& [service, object] : m_objects)
        object->setStyle(m_style);
}

void zqFeedVisualizer::setColorMode(int mode)
{
    restyle(&zqFeedStyle::colorMode, mode);
}

void zqFeedVisualizer::set3d(bool is3d, bool isRotating)
{
    restyle(&zqFeedStyle::isRotating, isRotating);
    restyle(&zqFeedStyle::is3d, is3d);
}

void zqFeedVisualizer::setFontFamily(int font)
{
    restyle(&zqFeedStyle::font, font);
}

void zqFeedVisualizer::setLetterSpace(double factor)
{
    restyle(&zqFeedStyle::letterSpace, factor);
}

void zqFeedVisualizer::setSpeed(float speed)
{
    restyle(&zqFeedStyle::speed, speed);
}

void zqFeedVisualizer::setTextSize(float factor)
{
    restyle(&zqFeedStyle::textSize, factor);
}
