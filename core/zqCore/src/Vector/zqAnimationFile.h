#pragma once

#include "zqAnimationSequenceBezier.h"

/// The bytes of a vector animation, all big-endian but for the curves:
///
///     "ZQVA2" or "ZQVA4"
///     int32 render algorithm, float frames a second, float beats a minute
///     uint32 count of ranges, each int32 first and int32 last frame
///     uint32 count of frames, each
///         uint32 count of paths, each
///             ZQVA4 only: uint32 colour, uint32 count of gradient stops; with stops also four floats (the gradient's
///             start and end), then each stop's float offset and uint32 colour
///             uint32 count of curves, each eight little-endian floats: start, end, control 1, control 2
namespace zqAnimationFile {
/// False, with the animation untouched, when the bytes are damaged.
bool read(const QByteArray& bytes, zqAnimationSequenceBezier& animation);
/// The form ZQVA4.
QByteArray write(const zqAnimationSequenceBezier& animation);
} // namespace zqAnimationFile
