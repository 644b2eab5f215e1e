#pragma once

#include "LateLibrary.h"

#include <aubio/aubio.h>

/// What the tempo tracker uses of the library that hears beats.
struct Aubio : LateLibrary
{
    /// Loads it with the first call.
    static const Aubio& instance()
    {
        static const Aubio aubio;
        return aubio;
    }

    LATE_FUNCTION(new_aubio_tempo);
    LATE_FUNCTION(del_aubio_tempo);
    LATE_FUNCTION(aubio_tempo_do);
    LATE_FUNCTION(aubio_tempo_get_bpm);
    LATE_FUNCTION(aubio_tempo_get_confidence);
    LATE_FUNCTION(aubio_tempo_get_last_ms);

private:
    Aubio()
        : LateLibrary("libaubio-late.so")
    {
    }
};
