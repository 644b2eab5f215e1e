#pragma once

#include <QByteArray>

/// Looks through an SVG text before it is painted: files can be made to nest or repeat their elements without end.
namespace zqSvgGuard {
/// False as well for text that is not XML.
bool isHarmless(const QByteArray& svg);
} // namespace zqSvgGuard
