#include "zqTimeSource.h"

#include "zqElapsedClock.h"

#include <QTime>

#include <chrono>

static std::function<qint64()> s_replacement;

qint64 zqTimeSource::msOfDay()
{
    return s_replacement ? s_replacement() : QTime::currentTime().msecsSinceStartOfDay();
}

qint64 zqTimeSource::steadyMs()
{
    using namespace std::chrono;
    if (s_replacement)
        return s_replacement();
    return duration_cast<milliseconds>(zqElapsedClock::now().time_since_epoch()).count();
}

void zqTimeSource::replace(std::function<qint64()> ms)
{
    s_replacement = std::move(ms);
}
