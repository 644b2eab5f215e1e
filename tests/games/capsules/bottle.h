#pragma once

#include "zqCapsulesBottle.h"

#include <string>
#include <vector>

/// A bottle as it looks, its floor last: 1 to 3 are viruses, a to c the halves of capsules.
inline zqCapsulesBottle bottleOf(const std::vector<std::string>& rows)
{
    zqCapsulesBottle bottle;
    int y = int(rows.size());
    for (const std::string& row : rows) {
        --y;
        for (int x = 0; x < int(row.size()); ++x) {
            const char c = row[size_t(x)];
            if (c != ' ')
                bottle.put({x, y}, {c >= 'a' ? c - 'a' + 1 : c - '0', c < 'a'});
        }
    }
    return bottle;
}

/// The lowest rows, as above, without the blanks at their ends.
inline std::vector<std::string> textOf(const zqCapsulesBottle& bottle, int rows)
{
    std::vector<std::string> texts;
    for (int y = rows - 1; y >= 0; --y) {
        std::string text;
        for (int x = 0; x < zqCapsulesBottle::Columns; ++x) {
            const auto piece = bottle.at({x, y});
            text += piece.color == 0 ? ' ' : char((piece.isVirus ? '0' : 'a' - 1) + piece.color);
        }
        texts.push_back(text.substr(0, text.find_last_not_of(' ') + 1));
    }
    return texts;
}
