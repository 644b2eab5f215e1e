#pragma once

#include "zqAnimationSequenceBezier.h"

#include <QString>

/// Turns sources into content files.
///
/// A file or folder becomes what its target's name says:
///   .zqva4  a vector animation from a folder of numbered SVG drawings, from one drawing, from another animation or
///           from a drawing script; "animation.ini" in the folder may set its "fps" and "bpm"
///   .ild    laser frames from the same sources
///   .svg    the first frame of a drawing script
///   others  a copy
/// With ".zqs" at its end the target is enciphered.
///
/// In a whole tree, folders and scripts named like content ("dance.zqva4", "show.ild.lua") become such files, all
/// others are kept.
class ContentMaker
{
public:
    bool isEnciphering = false; ///< adds ".zqs" to all files of a tree
    bool isTidying = false; ///< removes the files of a tree whose sources have gone
    QString song; ///< moments of the music that plays with a drawing script (makesong); may be empty

    /// False with a message on standard error.
    bool make(const QString& source, const QString& target) const;

private:
    bool makeTree(const QString& source, const QString& target) const;
    bool makeFile(const QString& source, const QString& target) const;
};
