#pragma once

#include "zqAnimationSequenceBezier.h"

/// Content that is drawn by a script (".lua").
///
/// The script returns a table: `draw(beat)` draws the frame of that moment, `beats` is the length of the loop. It may
/// set `framesPerBeat` and, for vector animations, the `bpm` that they are made for. README.md lists what it draws
/// with, and how it follows a song.
class ShowScript
{
public:
    static bool isScript(const QString& path) { return path.endsWith(".lua"); }

    /// All frames; none, with a message on standard error, when the script fails. The moments of a song (a Lua file
    /// of makesong) are the script's global `moments`, and it has to be as long.
    static zqAnimationSequenceBezier play(const QString& path, const QString& song = {});
};
