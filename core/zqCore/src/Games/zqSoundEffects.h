#pragma once

#include "zqQSound.h"

#include <map>
#include <memory>

/// A game's sounds by number. Unknown numbers are silent.
class zqSoundEffects
{
public:
    /// Registers a sound file in place of an earlier one of this number.
    void insert(int id, const QString& path);

    void play(int id);
    void stop(int id);
    void stopAll();
    /// Loops of later plays; -2 never ends.
    void setLoops(int id, int loops);

    /// Switching off stops every sound.
    void setSoundEnabled(bool enabled);
    bool isSoundEnabled() const { return m_isEnabled; }
    /// Volume of every sound, 0 to 100.
    void setSoundLevel(int level);

    /// The sound's own settings; null for an unknown number.
    zqQSound* operator[](int id) const;

private:
    std::map<int, std::unique_ptr<zqQSound>> m_sounds;
    bool m_isEnabled = true;
    int m_level = 100;
};
