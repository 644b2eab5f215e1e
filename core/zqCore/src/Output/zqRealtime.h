#pragma once

namespace zqRealtime {

/// Lets the calling thread run as soon as it has something to do, however busy the machine is. Where the user may not
/// do that, the desktop's service for audio programs is asked. For threads that mostly sleep: there, one that works for
/// a tenth of a second without a rest goes on as a usual one.
void raiseThisThread();

/// Gives the calling thread most of a processor that many want, in the same way. For threads that work a lot: others
/// still get their turns.
void favourThisThread();

} // namespace zqRealtime
