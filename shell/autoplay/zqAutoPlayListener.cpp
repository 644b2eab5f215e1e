#include "zqAutoPlayListener.h"

#include "zqAutoPlayCtrl.h"
#include "zqManagerInterface.h"
#include "zqService.h"

#include <qqml.h>

static zqAutoPlay* programsAutoPlay()
{
    const zqAutoPlayCtrl* holder = findService<zqAutoPlayCtrl>();
    return holder ? holder->global() : nullptr;
}

zqAutoPlayListener::zqAutoPlayListener(zqManagerInterface* holder, QObject* parent)
    : QObject(parent)
    , m_autoPlay(programsAutoPlay())
    , m_playMode(m_autoPlay ? m_autoPlay->playMode() : nullptr)
{
    qmlRegisterAnonymousType<zqAutoPlayListener>("Corvane", 1);
    connect(this, &zqAutoPlayListener::isActiveChanged, this, &zqAutoPlayListener::updatePlaying);
    if (!m_autoPlay)
        return;

    connect(m_playMode, &zqPlayMode::isPlayingChanged, this, &zqAutoPlayListener::updatePlaying);
    // A holder that a step brings on show takes the same step, and so shows another item than at its last visit.
    connect(m_autoPlay, &zqAutoPlay::nextTriggered, this, [=] {
        if (get_isActive())
            holder->next();
    });
    connect(m_autoPlay, &zqAutoPlay::previousTriggered, this, [=] {
        if (get_isActive())
            holder->previous();
    });
}

void zqAutoPlayListener::stopForChoice() const
{
    if (m_autoPlay && !m_autoPlay->get_isFxOnly())
        m_playMode->disableAutoplay();
}

void zqAutoPlayListener::updatePlaying()
{
    update_isPlaying(get_isActive() && m_playMode && m_playMode->get_isPlaying());
}
