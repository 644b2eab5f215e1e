#include "zqFilterMusic.h"

#include "zqCore.h"
#include "zqService.h"

const zqMusicManager* zqFilterMusic::s_manager = nullptr;

const zqMusicManager* zqFilterMusic::manager()
{
    if (s_manager)
        return s_manager;
    return findService(&zqCore::musicManager);
}

void zqFilterMusic::setManager(const zqMusicManager* manager)
{
    s_manager = manager;
}
