#include "zqVisualizer.h"

#include "zqMusicManager.h"
#include "zqPointRate.h"
#include "zqRendererOpenlase.h"

zqVisualizer::zqVisualizer(QObject* parent)
    : QObject(parent)
    , m_musicManager(zqMusicManager::heard())
    , m_heard(std::make_unique<zqMusic>())
    , m_music(*m_heard)
{
    setContentSize({2, 2});
}

zqVisualizer::~zqVisualizer() = default;

void zqVisualizer::hear()
{
    if (m_musicManager)
        *m_heard = m_musicManager->music();
}

void zqVisualizer::start()
{
    hear();
    if (m_renderer) {
        if (m_rate != 0)
            m_renderer->setRate(m_rate);
        m_renderer->setRenderParamsQuality();
    }
    onShouldStart();
    m_isRunning = true;
}

void zqVisualizer::stop()
{
    onShouldStop();
    m_isRunning = false;
    if (m_renderer && m_rate != 0)
        m_renderer->setRate(zqPointRate);
}

bool zqVisualizer::isLockedByCaller() const
{
    constexpr int LongestWorkMs = 2000;
    if (!m_mutex.tryLock(LongestWorkMs))
        return true;
    m_mutex.unlock();
    return false;
}

void zqVisualizer::updateWith(zqSoundData* data, float seconds)
{
    hear();
    if (data)
        onUpdate(data, seconds);
    else
        clearBuffer();
}
