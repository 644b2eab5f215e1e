#pragma once

#include <array>
#include <vector>

class zqMusicManager;
class zqSoundData;

/// Turns beats and silence into events for the channels of one visualizer. A channel may take only every few triggers,
/// and remembers whether the animation that its last event started still runs.
class zqSoundEventUtil
{
public:
    enum System
    {
        MusicReactor, ///< the first music reactor rises above the channel's sensibility
        TempoTracker, ///< a beat of the slow tempo tracker
        VantrelBeatA, ///< a beat
        VantrelBeatB, ///< the same again, for channels that count on their own
        SystemCount
    };

    /// Listens to the core's music manager.
    zqSoundEventUtil();
    explicit zqSoundEventUtil(const zqMusicManager* musicManager);

    void addMusicReactor() { m_musicReactorEnabled = true; }
    void addVantrelBeat() { m_vantrelBeatEnabled = true; }
    /// Gives every system this many fresh channels.
    void initWithMaxChannel(int count);
    /// Drop n: one trigger of n becomes an event; 0 lets a single one through. Sensibility: of the music reactor.
    void setSystemDropAndSensibilityForChannel(System system, int channel, int drop, float sensibility);

    /// Once a sound block.
    void update(const zqSoundData* soundData, float dt);
    /// Whether the last update brought an event.
    bool isSystemEvent(System system, int channel) const;

    void setSystemEventBusy(System system, int channel, bool busy);
    bool isSystemEventBusy(System system, int channel) const;

    bool silent = false; ///< no music at the last update
    bool silenceStarted = false; ///< the music stopped with the last update
    bool silenceEnded = false; ///< the music began with the last update

private:
    struct Channel
    {
        int drop = 0;
        int dropCounter = 0; ///< 0: the next trigger becomes an event
        float sensibility = 1;
        bool event = false;
        bool busy = false;
    };

    void updateSilence();
    void updateSystem(System system, int channel);
    bool isTriggered(System system, const Channel& channel) const;
    Channel* find(System system, int channel);
    const Channel* find(System system, int channel) const;

    const zqMusicManager* m_musicManager;
    bool m_lastSilent = false;
    bool m_musicReactorEnabled = false;
    bool m_vantrelBeatEnabled = false;
    int m_channelCount = 0;
    std::array<std::vector<Channel>, SystemCount> m_systems;
};
