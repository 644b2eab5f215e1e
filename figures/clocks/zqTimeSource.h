#pragma once

#include <QtGlobal>

#include <functional>

/// Where clocks and timers read the time. Tests and tools replace it, before anything draws.
namespace zqTimeSource {

/// Milliseconds since midnight, by the clock on the wall.
qint64 msOfDay();
/// Milliseconds that only ever grow, also while the machine sleeps: a stopwatch must not care when somebody sets the
/// clock.
qint64 steadyMs();

/// Both tell this from now on; an empty function brings the machine's clocks back.
void replace(std::function<qint64()> ms);

} // namespace zqTimeSource
