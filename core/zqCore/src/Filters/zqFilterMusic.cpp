#include "zqFilterMusic.h"

#include "zqCore.h"

const zqMusicManager* zqFilterMusic::s_manager = nullptr;

const zqMusicManager* zqFilterMusic::manager()
{
    if (s_manager)
        return s_manager;
    const zqCore* core = zqCore::instance();
    return core ? core->musicManager() : nullptr;
}

void zqFilterMusic::setManager(const zqMusicManager* manager)
{
    s_manager = manager;
}
