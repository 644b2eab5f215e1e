#include "zqSoundEffects.h"

void zqSoundEffects::insert(int id, const QString& path)
{
    auto sound = std::make_unique<zqQSound>(path);
    sound->setLevel(m_level);
    m_sounds[id] = std::move(sound);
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

void zqSoundEffects::stopAll()
{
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
}

void zqSoundEffects::setSoundLevel(int level)
{
    m_level = level;
    for (const auto& [id, sound] : m_sounds)
        sound->setLevel(level);
}

zqQSound* zqSoundEffects::operator[](int id) const
{
    const auto sound = m_sounds.find(id);
    return sound == m_sounds.end() ? nullptr : sound->second.get();
}
