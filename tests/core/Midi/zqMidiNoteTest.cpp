#include "zqMidiNote.h"

#include <gtest/gtest.h>

TEST(zqMidiNote, isNamedAndFoundByItsName)
{
    EXPECT_EQ(zqMidiNote::noteToString(60), "C5");
    EXPECT_EQ(zqMidiNote::noteToString(61), "C#5");
    for (int note = 0; note < 128; ++note) {
        bool ok = false;
        EXPECT_EQ(zqMidiNote::noteFromString(zqMidiNote::noteToString(note), ok), note);
        EXPECT_TRUE(ok);
    }
}

TEST(zqMidiNote, readsNamesThatPeopleType)
{
    struct
    {
        const char* text;
        int note;
        bool ok;
    } const cases[] = {{"C#4", 49, true}, {"e2", 28, true}, {"G10", 127, true}, {"G#10", 8, false}, {"C#", 1, false},
        {"H4", 0, false}, {"E#4", 4, false}, {"C22", 0, false}, {"C-1", 0, false}, {"A999999999", 9, false},
        {"", 0, false}};
    for (const auto& c : cases) {
        bool ok = !c.ok;
        EXPECT_EQ(zqMidiNote::noteFromString(c.text, ok), c.note) << c.text;
        EXPECT_EQ(ok, c.ok) << c.text;
    }
}
