#pragma once

/// Reads a voice's line, which is written with a sign for each step: "." rests, "-" holds the event before, and
/// anything else begins one, which `readEvent(text)` adds before it moves behind it. Blanks help the eye. False for a
/// fault, as for a "|" that doesn't stand between two bars.
template <class Line, class ReadEvent>
bool readSteps(const char* text, int stepsPerBar, Line& line, ReadEvent readEvent)
{
    for (; *text; ++line.steps) {
        for (; *text == ' ' || *text == '|'; ++text)
            if (*text == '|' && line.steps % stepsPerBar)
                return false;
        if (!*text)
            break;
        if (*text == '.') {
            ++text;
        } else if (*text == '-') {
            ++text;
            if (line.events.empty())
                return false;
            ++line.events.back().steps;
        } else if (!readEvent(text)) {
            return false;
        }
    }
    return true;
}
