#pragma once

#include <QString>

/// Of a text that a message names: it may be as long as its user liked.
inline QString beginningOf(const QString& text)
{
    constexpr int MostLetters = 60;
    if (text.size() <= MostLetters)
        return text;
    const bool isPairCut = text.at(MostLetters - 1).isHighSurrogate(); // half of an emoji is a box
    return text.left(MostLetters - isPairCut).trimmed() + "...";
}
