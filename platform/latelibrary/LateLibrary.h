#pragma once

/// Null when it can't be loaded; the reason stands on the console.
void* findLateAddress(const char* fileName, const char* function);

/// A function of a library that the program loads when it first needs it, because it brings dozens of others along: to
/// load them all would take as long as the rest of the start. What uses them is plain code in a module of its own, with
/// one function that makes it:
///
///     extern "C" VideoCamera* openCamera(int number) { ... }
///
///     static const auto open = findLate<VideoCamera*(int)>("libopencvcamera.so", "openCamera");
template <class Function> Function* findLate(const char* fileName, const char* function)
{
    return reinterpret_cast<Function*>(findLateAddress(fileName, function));
}
