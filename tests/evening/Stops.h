#pragma once

/// Starts the program in a folder of its own, with projectors that outlive it, one of them on the network. That often
/// it is killed or frozen, at any moment. False when light stood on a wall afterwards.
bool staysDarkWhenStopped(int count, unsigned seed);
