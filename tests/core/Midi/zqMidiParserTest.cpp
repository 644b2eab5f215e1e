#include "zqMidiParser.h"

#include <gtest/gtest.h>

#include <sstream>

namespace {
using Packets = std::vector<std::vector<unsigned char>>;

/// What the parser finds, as text: "on 60 100 ch0; cc 7 127; ".
std::string parse(const Packets& packets)
{
    zqMidiParser parser;
    std::ostringstream found;
    for (const auto& packet : packets)
        parser.parse(
            packet.data(), packet.size(),
            [&found](const zqMidiNote& note) {
                found << (note.on ? "on " : "off ") << int(note.note) << ' ' << int(note.velocity) << " ch"
                      << note.channel << "; ";
            },
            [&found](const zqMidiCCMessage& m) { found << "cc " << int(m.controller) << ' ' << int(m.value) << "; "; });
    return found.str();
}
} // namespace

TEST(zqMidiParser, findsNotesAndControlChanges)
{
    const struct
    {
        const char* what;
        Packets packets;
        const char* found;
    } cases[] = {
        {"several in a packet", {{0x90, 60, 100, 0x80, 60, 0}}, "on 60 100 ch0; off 60 0 ch0; "},
        {"a release written as note-on", {{0x93, 60, 0}}, "off 60 0 ch3; "},
        {"a control change", {{0xBF, 7, 127}}, "cc 7 127; "},
        {"behind messages of other lengths", {{0xC0, 5, 0xD0, 9, 0xE0, 1, 2, 0xF8, 0x90, 60, 1}}, "on 60 1 ch0; "},
        {"cut off by the packet's end", {{0x90, 60, 1, 0x90, 61}, {0x90, 62, 1}}, "on 60 1 ch0; on 62 1 ch0; "},
        {"system-exclusive over three packets", {{0xF0, 1}, {0x10, 60, 1}, {2, 0xF7}, {0x90, 62, 1}}, "on 62 1 ch0; "},
        {"behind the end of system-exclusive", {{0xF0, 1}, {2, 0xF7, 0x90, 62, 1}}, "on 62 1 ch0; "},
        {"nothing", {{}, {0x40}}, ""},
    };
    for (const auto& c : cases)
        EXPECT_EQ(parse(c.packets), c.found) << c.what;
}
