#pragma once

namespace zqRealtime {

/// Lets the calling thread run as soon as it has something to do, however busy the machine is. Where the user may not
/// do that, the desktop's service for audio programs is asked. For threads that mostly sleep.
void raiseThisThread();

} // namespace zqRealtime
