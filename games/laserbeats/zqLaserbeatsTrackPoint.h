#pragma once

#include "zqLaserbeatsTrack.h"
#include "zqVec2.h"

class zqRendererOpenlase;

/// A note on the rail, that reaches the aim on its beat. Once hit it shows how well that was: a tap pops and is gone, a
/// bar keeps its colour.
struct zqLaserbeatsTrackPoint
{
    using TYPE = zqLaserbeatsNotes::TYPE;

    TYPE type;
    float start; ///< beat
    float end; ///< beat; a tap ends as it starts
    float height; ///< in the picture
    unsigned color = 0xFFFFFF;
    bool wasHit = false;
    float hitAt = 0; ///< seconds of the song
    float heldFrom = 0; ///< beat; of a bar that was hit
    bool wasLetGo = false; ///< of a bar: it can't be taken again

    /// How far from the beat a tap came, 1 being the last that counts.
    void showHitFeedback(float error, float now);
    /// A bar is let go; returns the part of it that was held, 0 to 1.
    float letGo(float beat);

    /// Of a tap: 1 until it is hit, then it swells and is gone within a quarter second.
    float scale(float now) const;
    void drawTap(zqRendererOpenlase* renderer, float x, float now) const;
    /// Its colours run while it is held. `left` and `right` are its ends in the picture.
    void drawBar(zqRendererOpenlase* renderer, float left, float right, bool isHeld, float now) const;
};

/// A diamond at the left that shows where notes have to be hit. It beats with the song, and turns half round with each
/// good hit.
struct zqLaserbeatsAim
{
    float height = 0;
    float angle = 0; ///< radians
    int hits = 0;

    void step();
    void draw(zqRendererOpenlase* renderer, float x, float secondsSinceBeat) const;
};
