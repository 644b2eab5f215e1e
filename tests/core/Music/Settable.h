#pragma once

/// What the music manager lets others only read, so that a test can say what its content hears.
template <class T> T& settable(const T& heard)
{
    return const_cast<T&>(heard);
}
