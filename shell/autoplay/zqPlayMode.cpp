#include "zqPlayMode.h"

#include <qqml.h>

void zqPlayMode::registerMetatypes()
{
    qmlRegisterUncreatableType<zqPlayMode>("Corvane", 1, 0, "ZqPlayMode", "ZqPlayMode enum can't be created");
}

zqPlayMode::zqPlayMode(QObject* parent)
    : QObject(parent)
{
    connect(this, &zqPlayMode::modeChanged, this, &zqPlayMode::updateFlags);
}

void zqPlayMode::updateFlags()
{
    const int mode = get_mode();
    update_isPlaying(mode == Random || mode == Repeat);
    update_isRepeat(mode == RepeatOff || mode == Repeat);
    update_isRandom(mode == RandomOff || mode == Random);
}

void zqPlayMode::toggle()
{
    int next = get_mode() + 1;
    if (next == RepeatOff && m_isRepeatOffDisabled)
        next = Repeat;
    update_mode(next > Last ? int(First) : next);
}

void zqPlayMode::enableAutoplay()
{
    if (get_mode() == RandomOff)
        update_mode(Random);
    else if (get_mode() == RepeatOff && !m_isRepeatOffDisabled)
        update_mode(Repeat);
}

void zqPlayMode::disableAutoplay()
{
    if (get_mode() == Random)
        update_mode(RandomOff);
    else if (get_mode() == Repeat && !m_isRepeatOffDisabled)
        update_mode(RepeatOff);
}
