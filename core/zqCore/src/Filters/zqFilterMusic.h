#pragma once

class zqMusicManager;

/// Whom the filters hear: the core's music, or that of a program without a core.
class zqFilterMusic
{
public:
    /// Null without music.
    static const zqMusicManager* manager();
    /// Takes the place of the core's; null ends that. While no filter runs.
    static void setManager(const zqMusicManager* manager);

private:
    static const zqMusicManager* s_manager;
};
