#pragma once

#include <QString>

#include <ostream>

/// How a failed test shows a text. GoogleTest would take it for a list of letters, and those for bytes.
inline void PrintTo(const QString& text, std::ostream* stream)
{
    *stream << '"' << text.toStdString() << '"';
}
