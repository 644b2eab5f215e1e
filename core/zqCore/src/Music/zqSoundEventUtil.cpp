#include "zqSoundEventUtil.h"

#include "zqMusicManager.h"
#include "zqMusicReactor.h"
#include "zqTempoTracker.h"
#include "zqVantrelGate.h"

#include <algorithm>
#include <utility>

zqSoundEventUtil::zqSoundEventUtil()
    : zqSoundEventUtil(zqMusicManager::heard())
{
}

zqSoundEventUtil::zqSoundEventUtil(const zqMusicManager* musicManager)
    : silent(musicManager && musicManager->m_vantrelGate->isSilent())
    , m_musicManager(musicManager)
    , m_lastSilent(!silent)
{
}

void zqSoundEventUtil::initWithMaxChannel(int count)
{
    m_channelCount = std::max(0, count);
    for (std::vector<Channel>& channels : m_systems)
        channels.assign(m_channelCount, Channel());
}

void zqSoundEventUtil::setSystemDropAndSensibilityForChannel(System system, int channel, int drop, float sensibility)
{
    if (Channel* found = find(system, channel)) {
        found->drop = drop;
        found->sensibility = sensibility;
    }
}

void zqSoundEventUtil::update(const zqSoundData* soundData, float)
{
    if (!soundData || !m_musicManager || m_channelCount == 0)
        return;

    updateSilence();
    for (int channel = 0; channel < m_channelCount; ++channel) {
        if (m_musicReactorEnabled)
            updateSystem(MusicReactor, channel);
        updateSystem(TempoTracker, channel);
        if (m_vantrelBeatEnabled) {
            updateSystem(VantrelBeatA, channel);
            updateSystem(VantrelBeatB, channel);
        }
    }
}

void zqSoundEventUtil::updateSilence()
{
    silent = m_musicManager->m_vantrelGate->isSilent();
    if (silent == m_lastSilent)
        silenceStarted = silenceEnded = false;
    else
        (silent ? silenceStarted : silenceEnded) = true;
    m_lastSilent = silent;
}

void zqSoundEventUtil::updateSystem(System system, int channelIndex)
{
    Channel& channel = m_systems[system][channelIndex];
    channel.event = false;
    if (!silenceStarted && !silenceEnded && !isTriggered(system, channel))
        return;

    channel.event = channel.dropCounter == 0;
    channel.dropCounter = channel.event ? 1 - channel.drop : channel.dropCounter + 1;
}

bool zqSoundEventUtil::isTriggered(System system, const Channel& channel) const
{
    switch (system) {
    case MusicReactor:
        return m_musicManager->m_musicReactor1->statOutput > channel.sensibility;
    case TempoTracker:
        return m_musicManager->tempoTrackerSlow()->output() >= 1;
    default:
        return m_musicManager->isBeat();
    }
}

bool zqSoundEventUtil::isSystemEvent(System system, int channel) const
{
    const Channel* found = find(system, channel);
    return found && found->event;
}

void zqSoundEventUtil::setSystemEventBusy(System system, int channel, bool busy)
{
    if (Channel* found = find(system, channel))
        found->busy = busy;
}

bool zqSoundEventUtil::isSystemEventBusy(System system, int channel) const
{
    const Channel* found = find(system, channel);
    return found && found->busy;
}

zqSoundEventUtil::Channel* zqSoundEventUtil::find(System system, int channel)
{
    return const_cast<Channel*>(std::as_const(*this).find(system, channel));
}

const zqSoundEventUtil::Channel* zqSoundEventUtil::find(System system, int channel) const
{
    return channel >= 0 && channel < m_channelCount ? &m_systems[system][channel] : nullptr;
}
