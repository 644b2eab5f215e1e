#include "zqSoundEffects.h"

void zqSoundEffects::insert(int id, const QString& path)
{
    m_sounds[id] = std::make_unique<zqQSound>(path);
}

void zqSoundEffects::play(int id)
{
    zqQSound* sound = (*this)[id];
    if (sound && m_isEnabled)
        sound->play();
}

void zqSoundEffects::stop(int id)
{
    if (zqQSound* sound = (*this)[id])
        sound->stop();
}

static void include(std::set<int>& sounds, int id, bool isOn)
{
    if (isOn)
        sounds.insert(id);
    else
        sounds.erase(id);
}

void zqSoundEffects::hold(int id, bool isOn)
{
    include(m_held, id, isOn);
    updateLoops();
}

void zqSoundEffects::holdMusic(int id, bool isOn)
{
    include(m_music, id, isOn);
    updateLoops();
}

void zqSoundEffects::setHeard(bool isHeard)
{
    m_isHeard = isHeard;
    updateLoops();
}

void zqSoundEffects::setShown(bool isShown)
{
    m_isShown = isShown;
    if (!isShown)
        stopAll();
    updateLoops();
}

void zqSoundEffects::dropHeld()
{
    m_held.clear();
    m_music.clear();
    updateLoops();
}

void zqSoundEffects::updateLoops()
{
    std::set<int> due;
    if (m_isEnabled && m_isHeard)
        due = m_held;
    if (m_isEnabled && m_isShown)
        due.insert(m_music.begin(), m_music.end());
    if (due == m_looping)
        return;
    for (const int id : m_looping)
        if (!due.count(id))
            stop(id);
    for (const int id : due) {
        if (m_looping.count(id))
            continue;
        setLoops(id, zqQSound::EndlessLoops);
        play(id);
    }
    m_looping = due;
}

void zqSoundEffects::stopAll()
{
    m_looping.clear();
    for (const auto& [id, sound] : m_sounds)
        sound->stop();
}

void zqSoundEffects::setLoops(int id, int loops)
{
    if (zqQSound* sound = (*this)[id])
        sound->setLoops(loops);
}

void zqSoundEffects::setSoundEnabled(bool enabled)
{
    m_isEnabled = enabled;
    if (!enabled)
        stopAll();
    updateLoops();
}

zqQSound* zqSoundEffects::operator[](int id) const
{
    const auto sound = m_sounds.find(id);
    return sound == m_sounds.end() ? nullptr : sound->second.get();
}
