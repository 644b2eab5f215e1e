#pragma once

#include <QByteArray>

/// Looks through an SVG text before it is painted: files can be made to nest or repeat their elements without end,
/// and to have other files read, themselves included.
namespace zqSvgGuard {
/// The text as zqSvgTranslator writes it for the painter. Empty when it would take too long or is not XML.
QByteArray harmless(const QByteArray& svg);
} // namespace zqSvgGuard
