#include "zqAutoPlayListener.h"

#include "zqAppCore.h"
#include "zqAutoPlayCtrl.h"
#include "zqService.h"

#include <qqml.h>

static zqAutoPlay* programsAutoPlay()
{
    const zqAutoPlayCtrl* holder = findService(&zqAppCore::autoPlayCtrl);
    return holder ? holder->global() : nullptr;
}

zqAutoPlayListener::zqAutoPlayListener(QObject* parent)
    : zqAutoPlayListener(programsAutoPlay(), parent)
{
}

zqAutoPlayListener::zqAutoPlayListener(zqAutoPlay* autoPlay, QObject* parent)
    : QObject(parent)
    , m_autoPlay(autoPlay)
    , m_playMode(autoPlay ? autoPlay->playMode() : nullptr)
{
    qmlRegisterAnonymousType<zqAutoPlayListener>("Corvane", 1);
    connect(this, &zqAutoPlayListener::isActiveChanged, this, &zqAutoPlayListener::updatePlaying);
    if (!m_autoPlay)
        return;

    connect(m_playMode, &zqPlayMode::isPlayingChanged, this, &zqAutoPlayListener::updatePlaying);
    // A holder that a step brings on show takes the same step, and so shows another item than at its last visit.
    connect(m_autoPlay, &zqAutoPlay::nextTriggered, this, [this] {
        if (get_isActive())
            emit nextTriggered();
    });
    connect(m_autoPlay, &zqAutoPlay::previousTriggered, this, [this] {
        if (get_isActive())
            emit previousTriggered();
    });
}

void zqAutoPlayListener::updatePlaying()
{
    update_isPlaying(get_isActive() && m_playMode && m_playMode->get_isPlaying());
}
