#pragma once

#include "zqQSound.h"

#include <map>
#include <memory>
#include <set>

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
    /// A loop as long as something lasts, heard in play only; may be called in every step. It comes back after a pause
    /// and when sound is switched on, and ends with the match.
    void hold(int id, bool isOn);
    /// The same for music that goes on while the game is on show, before play and in a pause, too.
    void holdMusic(int id, bool isOn);
    bool isLooping(int id) const { return m_looping.count(id) != 0; }

    /// Switching off stops every sound.
    void setSoundEnabled(bool enabled);
    bool isSoundEnabled() const { return m_isEnabled; }

    /// @name For the engines' base
    /// Whether the game is in play.
    void setHeard(bool isHeard);
    void setShown(bool isShown);
    void dropHeld();

    /// The sound's own settings; null for an unknown number.
    zqQSound* operator[](int id) const;

private:
    void updateLoops();

    std::map<int, std::unique_ptr<zqQSound>> m_sounds;
    std::set<int> m_held;
    std::set<int> m_music;
    std::set<int> m_looping; ///< those of them that sound
    bool m_isHeard = false;
    bool m_isShown = false;
    bool m_isEnabled = true;
};
