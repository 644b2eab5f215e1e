#include "zqVisualizer.h"

#include "zqCore.h"
#include "zqMusicManager.h"
#include "zqPointRate.h"
#include "zqRendererOpenlase.h"

zqVisualizer::zqVisualizer(QObject* parent)
    : QObject(parent)
{
    setContentSize({2, 2});
    if (const zqCore* core = zqCore::instance())
        m_musicManager = core->musicManager();
}

void zqVisualizer::start()
{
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
    if (m_musicManager)
        m_music = m_musicManager->music();
    if (data)
        onUpdate(data, seconds);
    else
        clearBuffer();
}
