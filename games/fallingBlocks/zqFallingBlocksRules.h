#pragma once

#include "zqBlockField.h"

#include <iterator>

/// What the versions of the falling blocks differ in.
struct zqFallingBlocksRules
{
    const zqBlockPiece* pieces;
    int pieceCount;
    bool slips; ///< a piece that turns at a wall
    bool showsNext;
    bool beginsAnew; ///< by itself; else the end waits for the player
};

inline constexpr zqBlockPiece NewBlockPieces[] = {
    {".... .#..", 0xFFFFFF, zqBlockPiece::Stays},
    {"###.", 0x00FFFF, zqBlockPiece::Flips},
    {".... .##. .#..", 0xFF00FF, zqBlockPiece::TurnsIn4},
    {".#.. ###. .#..", 0x00FF00, zqBlockPiece::Stays},
    {"#.#. ###.", 0xFFFF00, zqBlockPiece::TurnsIn3},
    {"#... ###. ..#.", 0x4444FF, zqBlockPiece::TurnsIn3},
    {"..#. ###. #...", 0xFFFFFF, zqBlockPiece::TurnsIn3},
    {"###. ##..", 0xFF8100, zqBlockPiece::TurnsIn3},
    {"###. ##..", 0x0000FF, zqBlockPiece::TurnsIn3},
    {"#### .#..", 0xFFFF00, zqBlockPiece::TurnsIn4},
    {"#### ..#.", 0xFF0000, zqBlockPiece::TurnsIn4},
};

inline constexpr zqBlockPiece OldBlockPieces[] = {
    {".#.. .#.. .#.. .#..", 0x00FFFF, zqBlockPiece::Flips},
    {".#.. .##. .#..", 0xFF00FF, zqBlockPiece::TurnsIn3},
    {"..#. ###.", 0xFF8000, zqBlockPiece::TurnsIn3},
    {"#... ###.", 0x0000FF, zqBlockPiece::TurnsIn3},
    {"##.. ##..", 0xFFFF00, zqBlockPiece::Stays},
    {".##. ##..", 0x00FF00, zqBlockPiece::TurnsIn3},
    {"##.. .##.", 0xFF0000, zqBlockPiece::TurnsIn3},
};

inline constexpr zqFallingBlocksRules NewFallingBlocks{
    NewBlockPieces, int(std::size(NewBlockPieces)), true, false, false};
inline constexpr zqFallingBlocksRules OldFallingBlocks{
    OldBlockPieces, int(std::size(OldBlockPieces)), false, true, true};
