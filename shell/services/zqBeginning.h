#pragma once

#include <QString>

/// Of a text that a message names: it may be as long as its user liked.
inline QString beginningOf(const QString& text)
{
    constexpr int MostLetters = 60;
    return text.size() > MostLetters ? text.left(MostLetters).trimmed() + "..." : text;
}
