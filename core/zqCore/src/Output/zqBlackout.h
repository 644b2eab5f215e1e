#pragma once

/// The way to a dark beam that needs no main thread, for a program that is ended from outside or crashes: a projector
/// that is left alone holds its last sample.
namespace zqBlackout {

/// Every output loop darkens its devices and ends, for good. A signal handler may call it.
void begin();
bool hasBegun();
/// At once, without destroying what its threads still use.
[[noreturn]] void endProgram();
/// From now on a crash waits a moment for the blackout before it takes its usual course. Ignored signals stay ignored.
void precedeCrashes();
/// From now on `exit()` ends the program at once while it has an application object: before any static data goes, which
/// its threads still use, if this thread calls it.
void precedeExit();

} // namespace zqBlackout
